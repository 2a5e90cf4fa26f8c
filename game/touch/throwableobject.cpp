/*
 * Turns finger movement into throws and follows the body until it rests. A press makes the body
 * kinematic and starts a short history of finger places; a flick, a release or a missed release
 * leads to Throw, which hands the body back to physics. Update then keeps it in its box, waits
 * until it sleeps, moves it to a free place and only then marks it as placed. CollisionStay and
 * BounceAgain share letsThrough, the colliders it is falling past.
 */
#include "game/touch/throwableobject.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "game/shell/gamemanager.h"
#include "game/touch/objectdragcontroller.h"

namespace game {

using engine::Vec2;
using engine::Vec3;

namespace {

constexpr float kFlick = 200;        // pixels in 1/60 s
constexpr std::size_t kFrames = 3;   // a lifted finger has often stood still for the last one
constexpr float kBounce = 0.5f;      // off the sides of its box
constexpr float kSlow = 0.5f;        // units per second
constexpr float kOnTheFloor = 0.1f;  // units, with all that a soft contact allows
constexpr Vec3 kApart(0.1f);         // no longer on the thing either
constexpr float kAside = 2;          // units per second, from where others need the floor

}  // namespace

void BounceOffSides(engine::Rigidbody& body, Vec3 from, Vec3 to) {
    const Vec3 position = body.object().Position(), inside = glm::clamp(position, from, to);
    if (position == inside) return;
    body.object().SetPosition(inside);
    Vec3 velocity = body.Velocity();
    // Turns back only a velocity that points outwards; one that already points inwards would
    // otherwise be sent out again. With a limit of 13, x 13.4 and speed 6 become 13 and -3.
    for (int axis = 0; axis < 3; ++axis)
        if ((position[axis] - inside[axis]) * velocity[axis] > 0) velocity[axis] *= -kBounce;
    body.SetVelocity(velocity);
}

void ThrowableObject::Created() {
    rb = Get<engine::Rigidbody>();
}

void ThrowableObject::StopMovement() {
    rb->SetVelocity(Vec3(0));
    rb->SetAngularVelocity(Vec3(0));
}

void ThrowableObject::SetOnShelf(bool value) {
    SetEnabled(!value);
    rb->SetKinematic(true);  // it comes down in the hand
    // Coming off the shelf happens during a drag, without a new press here, so it has to count as
    // held from this moment.
    clicked = !value;
    isPlaced = value;
    finger.assign(1, FingerNow());
}

// --- the finger ------------------------------------------------------------------------------------------------------

bool ThrowableObject::IsIgnored() const {
    return GameManager::InputShouldBeBlocked() || !pickupObject->IsDragEnabled();
}

void ThrowableObject::OnPointerDown(engine::PointerEvent& event) {
    if (IsIgnored() || !pickupObject->IsPressedBy(event)) return;
    clicked = true;
    isPlaced = false;
    rollsAside.Cancel();
    rb->SetKinematic(true);
    // One entry at once, because OnDrag and OnPointerUp read the history before Update may have
    // added to it.
    finger.assign(1, FingerNow());
}

ThrowableObject::FingerPlace ThrowableObject::FingerNow() const {
    return {pickupObject->Finger().position, engine::Time::UnscaledNow()};
}

Vec2 ThrowableObject::MovementSince(const FingerPlace& place) const {
    const FingerPlace now = FingerNow();
    const auto seconds = static_cast<float>(now.time - place.time);
    // 30 pixels in 0.05 s give 10. Without elapsed time the result is zero instead of a division
    // by zero.
    return seconds > 0 ? (now.at - place.at) / (seconds * 60) : Vec2(0);
}

void ThrowableObject::OnDrag(engine::PointerEvent& event) {
    if (IsIgnored() || !clicked || !pickupObject->IsPressedBy(event)) return;
    const Vec2 movement = MovementSince(finger.back());
    // Takes the mean of both axes: 300 across and 120 up give 210, which is a flick.
    if ((std::abs(movement.x) + std::abs(movement.y)) / 2 <= kFlick) return;
    pickupObject->Place();
    Throw(movement);
}

void ThrowableObject::OnPointerUp(engine::PointerEvent& event) {
    // After a flick clicked is already false, so the release that follows does not throw a second
    // time.
    if (!clicked || event.id != pickupObject->Finger().id) return;
    Throw(MovementSince(finger.front()));
}

void ThrowableObject::Throw(Vec2 movement) {
    clicked = false;
    pickupObject->ResetProperlyPlaced();
    // Has to come before Push, since a kinematic body does not respond to forces.
    rb->SetKinematic(false);
    movement = glm::clamp(movement, Vec2(directionClamp.x), Vec2(directionClamp.y));
    // The faster axis decides. Movement up the screen becomes depth, and its size also becomes
    // lift: (10, -5) with the default factors gives the force (90, 36, -45). A slow release after
    // a longer hold gets no force and the thing just drops.
    if (std::max(std::abs(movement.x), std::abs(movement.y)) > minDirForce)
        Push(throwForce * Vec3(movement.x, std::abs(movement.y * yForceMultiplier), movement.y));
    else if (timeSinceHold < DragController::TAP_TIME)
        Push({0, bumpForce, 0});
    timeSinceHold = 0;
}

// It flies on from the height at which it was held.
void ThrowableObject::Push(Vec3 force) {
    object().SetPosition(object().Position() + Vec3(0, pickupObject->EndLift(), 0));
    rb->AddForce(force);
}

void ThrowableObject::Kick(Vec3 force) {
    isPlaced = false;
    rollsAside.Cancel();
    pickupObject->ResetProperlyPlaced();
    // Old speed is removed first, so that the kick alone sets the course.
    StopMovement();
    rb->AddForce(force);
}

// --- on its way ------------------------------------------------------------------------------------------------------

void ThrowableObject::Update() {
    BounceOffSides(*rb, {xClampMin, yClampMin, zClampMin}, {xClampMax, yClampMax, zClampMax});
    BounceAgain();
    if (clicked && !pickupObject->Finger().isDown) Throw(Vec2(0));  // the release never came
    if (clicked) {
        finger.push_back(FingerNow());
        if (finger.size() > kFrames) finger.pop_front();
        timeSinceHold += engine::Time::Delta();
        return;
    }
    if (glm::length(rb->Velocity()) > kSlow) isPlaced = false;  // a pet may have run into it
    // The running tween is checked too, or each frame of the roll would start another one.
    if (isPlaced || rollsAside.IsRunning() || !rb->IsSleeping()) return;
    const Vec3 place = pickupObject->FreePlace();
    // The duration follows from the distance: 1 unit takes 0.5 s.
    rollsAside = engine::tween::Move(object(), place, engine::Distance(object().Position(), place) / kAside);
    rollsAside.OnComplete([this] {
        isPlaced = true;
        pickupObject->PlaceObject();
    });
}

// Only the floor carries it: what else it would come to rest upon lets it through.
void ThrowableObject::CollisionStay(const engine::Collision& contact) {
    // Something in flight still bounces: at height 0.8 a speed of 2 returns here, while 0.1 counts
    // as lying on the thing.
    if (object().Position().y < kOnTheFloor || glm::length(rb->Velocity()) > kSlow) return;
    engine::Physics::IgnoreCollision(contact.own, contact.other);
    letsThrough.emplace_back(&contact.other);
    // A sleeping body would stay in the air although nothing carries it any more.
    rb->Wake();
}

// Once it is out of the thing.
void ThrowableObject::BounceAgain() {
    auto& own = Need<engine::Collider>();
    std::erase_if(letsThrough, [&own](const engine::Ref<engine::Collider>& thing) {
        if (!thing) return true;
        const engine::Bounds ours = own.WorldBounds(), theirs = thing->WorldBounds();
        // They count as together while their boxes, with 0.1 to spare, overlap on all three axes.
        // A gap of 0.05 keeps the collision off; a gap of 0.2 on one axis restores it.
        if (glm::all(glm::lessThan(ours.min - kApart, theirs.max)) &&
            glm::all(glm::lessThan(theirs.min, ours.max + kApart)))
            return false;
        engine::Physics::IgnoreCollision(own, *thing, false);
        return true;
    });
}

void ThrowableObject::Fields(engine::FieldList& f) {
    f("xClampMin", xClampMin);
    f("xClampMax", xClampMax);
    f("yClampMin", yClampMin);
    f("yClampMax", yClampMax);
    f("zClampMin", zClampMin);
    f("zClampMax", zClampMax);
    f("minDirForce", minDirForce);
    f("throwForce", throwForce);
    f("yForceMultiplier", yForceMultiplier);
    f("bumpForce", bumpForce);
    f("directionClamp", directionClamp);
    f("pickupObject", pickupObject);
}

}  // namespace game
