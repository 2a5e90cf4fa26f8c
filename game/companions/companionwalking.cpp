/*
 * Walks a companion over the navigation mesh to its pet's follow point, and fits speed and
 * animation to the way still left. Each Update first lets FollowPet choose a target, then lets
 * NavmeshMovable do the moving, and then sets speed and animation from what the agent reports. The
 * field lastWalkPos remembers the target last chosen, so that an unchanged one starts no new walk;
 * clearing it makes FollowPet choose afresh. MoveTo switches following off, and CancelMoving
 * switches it on again.
 */
#include "game/companions/companionwalking.h"

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/navigation/navagent.h"
#include "game/animation/animationscontroller.h"
#include "game/companions/companioncontrollerbase.h"
#include "game/room/navmeshcontroller.h"

namespace game {

using engine::Vec3;

namespace {

constexpr float NAVMESH_MAX_SEARCH_DISTANCE = 20;
constexpr float kBesideFloor = 2;  // units
constexpr const char *kWalk = "00walk", *kRun = "00run", *kRunStart = "00runStart", *kRunEnd = "00runEnd";

// Compares squared lengths, so points less than 0.00001 units apart count as one.
bool AreSame(Vec3 a, Vec3 b) {
    Vec3 way = a - b;
    return glm::dot(way, way) < 1e-10f;
}

}  // namespace

void CompanionWalking::Created() {
    NavmeshMovable::Created();
    companionController->SetMoveController(this);
}

void CompanionWalking::Update() {
    if (followPet && companionController->IsState({PetState::Walking, PetState::Idling})) FollowPet();
    NavmeshMovable::Update();
    if (IsMoving()) UpdateSpeedAndAnimation();
    // The state is asked for again because FollowPet may have changed it to Walking in this same
    // frame.
    if (companionController->IsState({PetState::Idling})) DisableAgent();
}

// Pets also stand at the very edge of the floor, and beyond it in the bath.
Vec3 CompanionWalking::FollowTarget() const {
    Vec3 follow = companionController->GetFollowTransform()->Position();
    // Only x and z of the follow point and the offset count; the search starts at height 0.
    return NavMeshController::NearestWalkable({follow.x + posOffset.x, 0, follow.z + posOffset.z}, kBesideFloor);
}

void CompanionWalking::FollowPet() {
    CompanionControllerBase& companion = *companionController;
    if (companion.useUnscaledTime) companion.Animations().UpdateSkeleton(engine::Time::UnscaledDelta());
    if (companion.useTeleport) {
        companion.TeleportToPet(false);
        return;
    }
    Vec3 position = object().Position(), target = FollowTarget();
    float followDepth = companion.GetFollowTransform()->Position().z;
    // When the new target is out of reach, the old one takes its place. The next check then finds
    // no change and returns, so the walk under way goes on.
    if (lastWalkPos != Vec3(0) && agent->IsEnabled() && !CanReachTarget(target)) target = lastWalkPos;
    if (AreSame(lastWalkPos, target)) return;
    // Being near is not enough to stay. At 0.1 units with a threshold of 0.15, it rests only if
    // its z is below the follow point's or the pet is busy; otherwise it still walks the short
    // way.
    if (engine::Distance(position, target) <= moveThreshold && (position.z < followDepth || companion.IsPetBusy()))
        return;
    companion.SetState(PetState::Walking);
    lastWalkPos = target;
    MoveToTarget(target);
}

void CompanionWalking::UpdateSpeedAndAnimation() {
    float behind = maxDistance == 0 ? 0 : engine::Clamp01(agent->RemainingDistance() / maxDistance);
    ChangeMoveSpeed(maxFollowSpeed * speedCurve.At(behind), !followPet);
    AnimationsController& animations = companionController->Animations();
    bool shouldRun = runAnimThreshold * maxFollowSpeed < behind;
    const char* cycle = shouldRun ? kRun : kWalk;
    for (int track : {1, 4})
        if (useAnimationTimeScaling && !animations.GetCurrentAnimationName(track).empty())
            animations.SetEmptyAnimation(track);

    switch (walkType) {
        case WalkType::Default:
            animations.SetAnimation(cycle, 0).SetLoop(true);
            break;
        case WalkType::SeparateRunAnim: {
            const std::string playing = animations.GetCurrentAnimationName();
            // The start of a run counts as running, so it is not begun twice. Both transitions
            // play out undisturbed unless the wish changes: during the run's end a new wish to run
            // starts it again, while a wish to walk waits for the end.
            if (shouldRun != (playing == kRunStart || playing == kRun))
                ChangeRun(shouldRun);
            else if (playing != kRunStart && playing != kRunEnd)
                animations.SetAnimation(cycle, 0).SetLoop(true);
            break;
        }
        case WalkType::ChangeAnimOnlyOnFinish:
            // Noted every frame but used only when the cycle in play completes. PlayCycle is
            // called here just to get in from another animation, such as an idle.
            nextAnim = cycle;
            if (std::string playing = animations.GetCurrentAnimationName(); playing != kRun && playing != kWalk)
                PlayCycle(cycle, false);
    }
    // The curve is read on a small scale: with maxFollowSpeed 10 and behind 0.5, at 0.05.
    if (useAnimationTimeScaling)
        animations.SetCurrentTrackTimeScale(1 + animScaleCurve.At(maxFollowSpeed / 100 * behind));
}

void CompanionWalking::ChangeRun(bool run) {
    companionController->Animations().SetAnimation(run ? kRunStart : kRunEnd, 0).SetOnComplete(this, [this, run] {
        companionController->Animations().SetAnimation(run ? kRun : kWalk, 0).SetLoop(true);
    });
}

void CompanionWalking::PlayCycle(const std::string& cycle, bool dontBlend) {
    // Not looped: each completion calls PlayCycle again with whatever nextAnim holds by then, so
    // walk and run change over at the end of a cycle.
    companionController->Animations().SetAnimation(cycle, 0, dontBlend).SetOnComplete(this, [this] {
        PlayCycle(nextAnim, true);
    });
}

void CompanionWalking::OnMoveTargetReached() {
    DisableAgent();
    // The follow point may have moved on during the walk. Without the reset, an unreachable new
    // target would be replaced by the place just reached.
    if (followPet && engine::Distance(FollowTarget(), lastWalkPos) > moveThreshold)
        lastWalkPos = Vec3(0);  // and goes on
    companionController->OnTargetReached();
}

void CompanionWalking::Teleport(engine::GameObject* to) {
    if (to)
        agent->Warp(to->Position());
    else
        object().SetPosition(companionController->GetFollowTransform()->Position() + posOffset);
}

void CompanionWalking::CancelMoving() {
    DisableAgent();
    StopMovement(true);
    followPet = true;
    companionController->SetWalkToPos(object().Position() + posOffset);
    // Otherwise a pet that has not moved would give the same target again, and FollowPet would
    // return without walking.
    lastWalkPos = Vec3(0);
}

void CompanionWalking::MoveTo(Vec3 position) {
    followPet = false;
    MoveToTarget(position);
}

void CompanionWalking::PlaceToAvailableSpot() {
    const NavMeshController& mesh = NavMeshController::The();
    const auto [found, place] = mesh.FindPositionWithinNavmesh(object().Position(), NAVMESH_MAX_SEARCH_DISTANCE);
    if (found) agent->Warp(place);
}

void CompanionWalking::SetObstacleState(bool on) {
    if (on)
        StopMovement(true);
    else
        DisableObstacle();
}

void CompanionWalking::Fields(engine::FieldList& f) {
    // The fields lastWalkPos, nextAnim and followPet are not listed, as they change while it
    // walks.
    NavmeshMovable::Fields(f);
    f("companionController", companionController);
    f("walkType", walkType);
    f("useAnimationTimeScaling", useAnimationTimeScaling);
    f("posOffset", posOffset);
    f("maxDistance", maxDistance);
    f("moveThreshold", moveThreshold);
    f("maxFollowSpeed", maxFollowSpeed);
    f("speedCurve", speedCurve);
    f("runAnimThreshold", runAnimThreshold);
    f("animScaleCurve", animScaleCurve);
}

}  // namespace game
