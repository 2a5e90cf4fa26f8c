/*
 * Runs one visit of a pet to the ball, from assignment to kick, and the moves of the ball through
 * a portal. A visit goes from AssignPetToAction to the spot given by GetActionStartPosition, then
 * ExecuteActionSequence checks the reach and StartKick plays the animation, whose "kick" event
 * sets the ball flying. Dragging is off from StartKick until ResetObject, which a visit must reach
 * however it ends. The side the pet stands on decides the direction of the kick. The portal
 * methods share a single tween, so a new scaling replaces the one before.
 */
#include "game/activities/toys/ballcontroller.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "game/animation/animationscontroller.h"
#include "game/decor/decorcontroller.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petmovement.h"
#include "game/room/navmeshcontroller.h"
#include "game/shell/log.h"
#include "game/touch/objectdragcontroller.h"
#include "game/touch/throwableobject.h"

namespace game {

using engine::Vec3;

namespace {

constexpr float kStoppingDistance = 0.13f;
constexpr float kEndOfRoom = 10;  // beyond it the ball is kicked back
constexpr float kReach = 1.5f, kReachUp = 1;

// The height is dropped before the lookup, so a place in the air is judged by the floor below it.
bool IsWalkable(Vec3 place) {
    return NavMeshController::The().FindPositionWithinNavmesh({place.x, 0, place.z}, 1).first;
}

}  // namespace

void BallController::Loaded() {
    // Hands over the two points where a pet may stand, offset to the left and right of the ball:
    // -0.95 and 0.95 with the default.
    for (const float side : {-offset, offset}) objectDragController->KeepInRoom({side, 0, 0});
}

void BallController::Created() {
    ActionWithObject::Created();
    // Has to be read before the first ScaleIn, which sets the scale to zero; ScaleIn and
    // ResetScale both return to this value.
    initialScale = object().LocalScale();
    DecorController::OnEnterAction().Add(this, [this] { throwableObject->StopMovement(); });
}

// --- a pet comes -----------------------------------------------------------------------------------------------------

bool BallController::CanPetBeAssigned() {
    return ActionWithObject::CanPetBeAssigned() && !throwableObject->IsNotAvailable();
}

void BallController::AssignPetToAction(PetBehaviour& pet) {
    ActionWithObject::AssignPetToAction(pet);
    pet.Movement().PrepareAgentForAction(kStoppingDistance, false);
    for (auto* part : pet.object().GetAllInChildren<engine::Collider>(true))  // it would push the ball along
        engine::Physics::IgnoreCollision(Need<engine::Collider>(), *part);
}

// On the floor, also while the ball hops.
Vec3 BallController::GetActionStartPosition(PetBehaviour& pet) {
    Vec3 ball = object().Position();
    // The pet keeps to the side it comes from, except beyond the ends. A ball at x = 11 puts it at
    // 11.95 even if it comes from the left, so the kick goes back towards the middle.
    bool standsRight = pet.object().Position().x > ball.x;
    if (ball.x < -kEndOfRoom) standsRight = false;
    if (ball.x > kEndOfRoom) standsRight = true;
    return {ball.x + (standsRight ? offset : -offset), 0, ball.z};
}

bool BallController::IsWithinReach(const PetBehaviour& pet) const {
    Vec3 ball = object().Position(), at = pet.object().Position();
    float distance = engine::Distance({at.x, 0, at.z}, ball), up = std::abs(at.y - ball.y);
    if (distance < kReach && up < kReachUp) return true;
    Log::Message(Log::FormatString("[{0}] Cannot handle {1}, ", {object().name, actionType}) +
                 Log::FormatString("distance too big: zx = {0} | y = {1}", {distance, up}));
    return false;
}

void BallController::ExecuteActionSequence(PetBehaviour& pet) {
    // The ball may have moved since the start position was worked out, so the reach is measured
    // again on arrival.
    if (IsWithinReach(pet)) {
        StartKick(pet);
        return;
    }
    ResetObject();  // it was kept in its place for a pet that was dropped on it
    CancelPetGoingToAction(&pet);
}

// --- the kick --------------------------------------------------------------------------------------------------------

void BallController::StartKick(PetBehaviour& pet) {
    objectDragController->DisableDrag();
    pet.SetRotationToLookAt(object().Position());
    AnimationsController& animations = pet.Animations();
    // Drops a handler left from an earlier visit, so that one "kick" event gives one impulse.
    animations.RemoveEventHandleCallback(this);
    animations.AddEventHandleCallback(this, [this, &pet](const std::string& event) {
        if (event == "kick") Kick(pet);
    });
    const auto& names = pet.Names().toys.ball;
    animations.SetAnimation(engine::Random::Chance(0.5f) ? names.toyBall1 : names.toyBall2, 0)
        .SetOnComplete(this, [this, &pet] {
            // Dragging comes back only when the whole animation is over, not at the moment of the
            // kick.
            ResetObject();
            pet.OnActionFinish(OnActionFinishState::AdjustToNavMesh);
        });
}

void BallController::Kick(const PetBehaviour& pet) {
    assignedPet->Animations().RemoveEventHandleCallback(this);
    // Away from the pet: one standing to the right gives -2, and with a kickForce of 110 the
    // impulse is (-220, 220, 0).
    float away = pet.object().Position().x > object().Position().x ? -2.f : 2.f;
    throwableObject->Kick(kickForce * Vec3(away, 2, 0));
}

void BallController::ResetObject() {
    // The visit can end before the "kick" event came, with the handler still waiting on the pet.
    if (assignedPet) assignedPet->Animations().RemoveEventHandleCallback(this);
    objectDragController->EnableDrag();
}

void BallController::ResetObjectMidAction(PetBehaviour&) {
    ResetObject();
}

// --- out of a portal -------------------------------------------------------------------------------------------------

bool BallController::CanBeMovedWithPortal(PetBehaviour& pet, Vec3 target) {
    // Both ends of the x and z ranges count as inside. The pet's standing place is worked out from
    // where the ball lies now, not from the target.
    engine::Vec2 depth = throwableObject->GetDepthClamp();
    return CanPetBeAssigned() && target.x >= xRangeToKick.x && target.x <= xRangeToKick.y && target.z >= depth.x &&
           target.z <= depth.y && IsWalkable(GetActionStartPosition(pet)) && IsWalkable(target);
}

void BallController::AppearAt(Vec3 place, float seconds) {
    object().SetPosition(place);
    throwableObject->Kick(Vec3(0));  // it falls
    ScaleIn(seconds);
}

void BallController::ScaleIn(float seconds) {
    // A tween still running from ScaleOut would go on writing the scale against the new one.
    scaling.Cancel();
    object().SetLocalScale(Vec3(0));
    scaling = engine::tween::Scale(object(), initialScale, seconds);
}

void BallController::ScaleOut(float seconds) {
    scaling.Cancel();
    scaling = engine::tween::Scale(object(), Vec3(0), seconds);
}

void BallController::ResetScale() {
    scaling.Cancel();
    object().SetLocalScale(initialScale);
}

void BallController::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("objectDragController", objectDragController);
    f("throwableObject", throwableObject);
    f("xRangeToKick", xRangeToKick);
    f("kickForce", kickForce);
    f("offset", offset);
}

}  // namespace game
