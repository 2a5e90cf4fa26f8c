/*
 * Flies a companion in a straight line towards its pet's follow point, or to a point it was sent
 * to. Update notices when the follow point has drawn away and starts a routine, which takes one
 * FlyOn step a frame until it arrives and reports to the controller. The flag followPet chooses
 * the target and is read again at each step, so a flight under way can change its aim. Enabled
 * flyers share a list of their boxes, in which PlaceToAvailableSpot looks for a neighbour that is
 * too close.
 */
#include "game/companions/companionflying.h"

#include <algorithm>

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "game/animation/animationscontroller.h"
#include "game/companions/companioncontrollerbase.h"

namespace game {

using engine::Vec3;

namespace {

constexpr float MIN_MOVE_TRESHOLD = 0.01f, MIN_AREA_COLLIDER_DISTANCE = 0.5f, ADDITIONAL_COLLIDER_OFFSET = 0.25f;

engine::AppStatic<std::vector<engine::Ref<engine::BoxCollider>>> flyingCompanionsColliders;

// The free place beside another flyer's box that is nearest to the point.
Vec3 ClosestFreePoint(engine::BoxCollider& box, Vec3 point) {
    Vec3 center = box.Center(), half = box.Size() / 2.f, third = box.Size() / 3.f;
    Vec3 closest = point;
    float shortest = std::numeric_limits<float>::infinity();
    // Eight places are tried, two along each side: a third of the size from the centre, and 0.25
    // outside the edge in the box's own space. For a box 3 wide and 1.5 deep around the origin,
    // they lie at x ±1 with z ±1, and at x ±1.75 with z ±0.5. On a tie the earlier one stays.
    auto consider = [&](float x, float z) {
        Vec3 place = box.object().ToWorld({center.x + x, 0, center.z + z});
        float distance = engine::Distance(place, point);
        if (distance >= shortest) return;
        shortest = distance;
        closest = place;
    };
    for (float z : {1.f, -1.f})
        for (float x : {-1.f, 1.f}) consider(x * third.x, z * (half.z + ADDITIONAL_COLLIDER_OFFSET));
    for (float x : {-1.f, 1.f})
        for (float z : {1.f, -1.f}) consider(x * (half.x + ADDITIONAL_COLLIDER_OFFSET), z * third.z);
    return closest;
}

}  // namespace

void CompanionFlying::Created() {
    companionController->SetMoveController(this);
}

void CompanionFlying::Enabled() {
    if (areaCollider) flyingCompanionsColliders->push_back(areaCollider);
}

void CompanionFlying::Disabled() {
    std::erase(*flyingCompanionsColliders, areaCollider);
}

Vec3 CompanionFlying::FollowPoint() const {
    return companionController->GetFollowTransform()->Position() + posOffset;
}

// The share of maxDistance still to go: with 10, a target 2 units off gives 0.2 and one 25 units
// off is held at 1. A maxDistance of 0 gives 0, which avoids the division.
float CompanionFlying::Behind(Vec3 target) const {
    return maxDistance == 0 ? 0 : engine::Clamp01(engine::Distance(object().Position(), target) / maxDistance);
}

void CompanionFlying::Update() {
    if (!followPet || !companionController->IsState({PetState::Walking, PetState::Idling})) return;
    Vec3 target = FollowPoint();
    // The threshold is a share, not a length: with maxDistance 10, a drift of up to 0.1 units is
    // left alone.
    if (Behind(target) <= MIN_MOVE_TRESHOLD) return;
    companionController->SetState(PetState::Walking);
    flyCoroutine.Start(*this, Fly(target));
}

engine::Routine CompanionFlying::Fly(Vec3 target) {
    while (FlyOn(followPet ? FollowPoint() : target)) co_await engine::NextFrame();
}

bool CompanionFlying::FlyOn(Vec3 target) {
    CompanionControllerBase& companion = *companionController;
    AnimationsController& animations = companion.Animations();
    float delta = companion.useUnscaledTime ? engine::Time::UnscaledDelta() : engine::Time::Delta();
    if (companion.useUnscaledTime) animations.UpdateSkeleton(delta);
    companion.SetRotation(target.x < object().Position().x ? Facing::Left : Facing::Right);
    if (companion.useTeleport) {
        companion.TeleportToPet(false);
        return false;
    }
    float behind = Behind(target);
    // Stretches the part above moveAnimThreshold to 0..1: with 0.15, a behind of 0.575 gives 0.5,
    // and moveAnimSpeedMult 0.5 then plays the animation at 1.25. A threshold of 1 would divide by
    // zero.
    float hurry = moveAnimThreshold == 1 ? 0 : engine::Clamp01((behind - moveAnimThreshold) / (1 - moveAnimThreshold));
    for (int track : {1, 4})
        if (!animations.GetCurrentAnimationName(track).empty()) animations.SetEmptyAnimation(track);
    animations.SetAnimation("00move", 0).SetLoop(true);
    animations.SetCurrentTrackTimeScale(1 + hurry * moveAnimSpeedMult);
    object().SetPosition(
        engine::MoveTowards(object().Position(), target, maxFollowSpeed * speedCurve.At(behind) * delta));
    if (Behind(target) >= MIN_MOVE_TRESHOLD) return true;
    companion.OnTargetReached();
    return false;
}

void CompanionFlying::Teleport(engine::GameObject* to) {
    object().SetPosition((to ? engine::Ref(to) : companionController->GetFollowTransform())->Position() + posOffset);
}

void CompanionFlying::CancelMoving() {
    companionController->SetWalkToPos(object().Position());
    flyCoroutine.Stop();
}

void CompanionFlying::MoveTo(Vec3 position) {
    // Must be off before the flight: Fly would otherwise chase the follow point instead of this
    // position, and Update would start flights of its own.
    followPet = false;
    flyCoroutine.Start(*this, Fly(position));
}

void CompanionFlying::PlaceToAvailableSpot() {
    engine::BoxCollider* nearest = nullptr;
    // Starting at the limit lets one pass both skip flyers 0.5 units or more away and find the
    // nearest of the rest.
    float shortest = MIN_AREA_COLLIDER_DISTANCE;
    for (auto& other : *flyingCompanionsColliders) {
        if (!other || other == areaCollider) continue;
        float distance = engine::Distance(other->object().Position(), object().Position());
        if (distance >= shortest) continue;
        shortest = distance;
        nearest = other.Get();
    }
    if (!nearest) return;
    Vec3 place = ClosestFreePoint(*nearest, object().Position());
    object().SetPosition(place);
    companionController->SetWalkToPos(place);
}

void CompanionFlying::Fields(engine::FieldList& f) {
    f("companionController", companionController);
    f("areaCollider", areaCollider);
    f("posOffset", posOffset);
    f("maxDistance", maxDistance);
    f("maxFollowSpeed", maxFollowSpeed);
    f("speedCurve", speedCurve);
    f("moveAnimThreshold", moveAnimThreshold);
    f("moveAnimSpeedMult", moveAnimSpeedMult);
}

}  // namespace game
