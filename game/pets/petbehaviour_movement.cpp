// How pets get about: walks over the navigation mesh, scripted moves, the arc onto an activity, and finding a free
// spot.

#include <algorithm>
#include <cmath>

#include "engine/audio/audiosource.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/navigation/navagent.h"
#include "engine/navigation/navobstacle.h"
#include "engine/render/camera.h"
#include "engine/skeleton/bonefollower.h"
#include "engine/tween/curve.h"
#include "game/animation/animationscontroller.h"
#include "game/decor/giftitem.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/pets/petuimodule.h"
#include "game/pets/powers/flyingcontroller.h"
#include "game/pets/powers/huskyruncontroller.h"
#include "game/pets/powers/teleportcontroller.h"
#include "game/room/navmeshcontroller.h"
#include "game/room/walkboundsmanager.h"
#include "game/shell/customcolors.h"
#include "game/shell/log.h"

namespace game {

using engine::Vec2;
using engine::Vec3;

namespace {

constexpr float AGENT_STOPPING_DISTANCE = 0.1f, AGENT_RANDOMIZED_WALK_STOPPING_DISTANCE = 1.2f;
constexpr float CORGI_TELEPORT_CHANCE_ADULT = 0.85f, CORGI_TELEPORT_CHANCE_CHILD = 0.5f;
constexpr float GALAXY_CAT_FLY_MIN_DISTANCE = 4.5f, GALAXY_CAT_CHILD_FLY_CD = 4.5f;
// Least seconds between two turns, and the sideways speed from which the direction of travel
// decides the facing.
constexpr float FLIP_MIN_TIME = 0.3f, FLIP_THRESHOLD = 0.25f;
constexpr float STUCK_TIMER = 0.3f;
constexpr float MIN_ANIMATION_TIME_SCALE = 0.35f;
// Duration and height are per unit of distance: an arc of 2 units takes 0.2 s.
constexpr float SNAP_REF_MAX_DISTANCE = 2.5f, SNAP_DURATION = 0.1f, SNAP_ARC_HEIGHT = 0.12f;  // per unit of distance
constexpr float kGiftOpenPause = 0.3f;

// Twice a half circle's height in the middle, steep at both ends.
float SnapHeight(float share) {
    static const engine::Curve curve({{0, 0, 0, 10}, {0.5f, 2, 0, 0}, {1, 0, -10, 0}});
    return curve.At(share);
}

void StopFlyingEffects() {
    // The controller may be absent from a scene, and then there are no effects to stop.
    if (auto* flying = FlyingController::Instance()) flying->StopFlyingEffects();
}

void StopTeleportParticles() {
    if (auto* teleport = TeleportController::Instance()) teleport->StopTeleportParticles();
}

bool IsZero(Vec2 range) {
    // An all-zero range means that none was given, and RandomizeWalkTarget then takes the room's
    // bounds. The squared length is compared, so lengths below 0.00001 count as zero.
    return range.x * range.x + range.y * range.y < 1e-10f;
}

}  // namespace

// --- walking over the mesh -------------------------------------------------------------------------------------------

void PetBehaviour::WalkToTarget(Vec3 target) {
    // The coroutine only covers setting off. Once BeginWalk has set isWalking, Walk carries the
    // pet on frame by frame.
    walkCoroutine.Start(*this, WalkRoutine(target));
}
void PetBehaviour::CancelWalkCoroutine() {
    walkCoroutine.Stop();
}

engine::Routine PetBehaviour::WalkRoutine(Vec3 target) {
    DisableObstacle();
    co_await engine::Seconds(0.1f);  // the obstacle leaves the mesh before the agent comes
    // Something may have made the pet an obstacle again during the wait. Setting off starts over
    // then, since agent and obstacle must not both be on.
    if (obstacle->IsEnabled()) {
        WalkToTarget(target);
        co_return;
    }
    // A pet that was already walking and gets a new target keeps its gait and does not take off.
    if (!WasState({PetState::Walking, PetState::WalkingToAction})) {
        walkAnimIndex = engine::Random::Range(1, 4);
        if (breed == Breed::galaxyCat && CanFly(target)) {
            StartFlight(target);
            // Read after StartFlight, so it is the length of the take-off, which has to be over
            // before the agent moves the pet.
            float takeOff = petAnimationsController->GetCurrentAnimationDuration();
            co_await engine::Seconds(takeOff);
            if (obstacle->IsEnabled()) {
                WalkToTarget(target);
                co_return;
            }
        }
    }
    BeginWalk(target);
}

bool PetBehaviour::CanFly(Vec3 target) {
    // A child must have waited 4.5 s since its last take-off and must have no need; an adult is
    // bound only by the distance. An adult 5 units away from its target flies, and one 4 units
    // away walks.
    if (!IsAdult() && (engine::Time::Now() - flyStartTime < GALAXY_CAT_CHILD_FLY_CD || HasNeed())) return false;
    return engine::Distance(object().Position(), target) >= GALAXY_CAT_FLY_MIN_DISTANCE;
}

void PetBehaviour::StartFlight(Vec3 target) {
    Log::MessageFormat(LogArea::Movement, "[{0}] Perform flyStart | current state: {1}", {object().name, currentState});
    flyStartTime = engine::Time::Now();
    // Only an adult really flies. A child plays its animation on the spot and then walks, but its
    // cooldown starts as well.
    isFlying = IsAdult();
    if (auto* flying = FlyingController::Instance(); flying && isFlying) flying->StartFlyingEffects();
    // The colliders follow the flying body from here until StopWalking puts them back.
    for (auto& follower : collidersBoneFollowers) follower->SetEnabled(true);
    SetRotationToLookAt(target);
    petAnimationsController->SetAnimation(IsAdult() ? "adult00flyStart" : "child00flying1", 0)
        .SetOnInterrupt(this, StopFlyingEffects);
}

bool PetBehaviour::ShouldRun(Vec3 target) const {
    // These cases come before the question of sadness, so even a sad pet runs in them.
    if (isFlying || IsState({PetState::LaserWindow, PetState::FrisbeeChasing})) return true;
    if (currentState == PetState::WalkingToAction && currentActionController &&
        currentActionController->GetRules().petsRunThere)
        return true;
    return !IsSad() && engine::Distance(object().Position(), target) > minDistanceToRun;
}

void PetBehaviour::BeginWalk(Vec3 target) {
    // Strolling pets wander and others walk, until ShouldRun overrides either. Zoomies then
    // multiply whichever speed was chosen, so the order of these steps matters.
    targetMovementSpeed = IsState({PetState::Walking, PetState::Roaming}) ? wanderingSpeed : walkingSpeed;
    if (ShouldRun(target)) targetMovementSpeed = IsAdult() ? runningSpeed : childRunningSpeed;
    agent->acceleration = agentAcceleration;
    if (currentState == PetState::Zoomies) {
        targetMovementSpeed *= speedModifier;
        agent->acceleration = accelerationModifier * 4;
    }
    // Only a walk that starts at running speed or more can become a snowball run, so only that one
    // gets the changed acceleration.
    if (auto* roll = SnowballRun(); roll && targetMovementSpeed >= runningSpeed)
        agent->acceleration *= roll->GetAccelerationMultiplier();

    petAudioSource->Stop();
    isWalking = true;
    // What an earlier walk counted must not make this one look stuck.
    isStuck = false;
    stuckCount = 0;
    currentStuckTime = 0;
    lastPos = kNoStartPosition;
    // Starts at the full waiting time, so the pet may turn in the very first frame.
    timeSinceLastFlip = FLIP_MIN_TIME;
    // The agent has to be on before it can be released and given a destination; WalkRoutine has
    // taken the obstacle away by now.
    ChangeAgentEnableState(true);
    agent->radius = currentState == PetState::Xylophone ? 0.27f : 0.5f;
    agent->speed = targetMovementSpeed;
    agent->SetStopped(false);
    petAnimationsController->StopSounds();
    Log::MessageFormat(LogArea::Movement, "[{0}] Walk to {1}  |  walk target: {2}  |  current state: {3}",
                       {object().name, target, GetStateAfterWalking(), currentState});
    agent->SetDestination(target);
    actualTargetPosition = target;
}

// One frame of a walk. The stuck check comes before the test for arrival because it may widen the
// stopping distance, and the speed is measured before the animation is chosen by it.
void PetBehaviour::Walk() {
    if (!isWalking) return;
    FaceWhereItWalks();
    if (agent->IsEnabled()) CheckIfStuck();
    currentMovementSpeed = glm::length(agent->Velocity());
    UpdateMoveAnimation();
    if (walkCoroutine.IsRunning()) return;  // it is about to turn round: what it reaches now is no longer its target
    if (agent->IsEnabled() && agent->RemainingDistance() <= agent->stoppingDistance) ReachTarget();
}

void PetBehaviour::FaceWhereItWalks() {
    Facing facing = GetRotationEnum(), wanted = facing;
    float speed = agent->Velocity().x;
    engine::GameObject* target = currentActionController ? currentActionController->GetTargetObject() : nullptr;
    if (timeSinceLastFlip >= FLIP_MIN_TIME) {
        if (speed > FLIP_THRESHOLD) wanted = Facing::Right;
        if (speed < -FLIP_THRESHOLD) wanted = Facing::Left;
        // A pet that hardly moves sideways looks at its activity's object instead. Between 0.05
        // and 0.25 it keeps its facing, so a slow drift does not make it flicker.
        if (std::abs(speed) < 0.05f && target && agent->speed >= wanderingSpeed / 3.5f) {
            float distance = target->Position().x - object().Position().x;
            if (distance > 0) wanted = Facing::Right;
            if (distance < 0) wanted = Facing::Left;
        }
    }
    if (wanted != facing) {
        SetRotation(wanted);
        timeSinceLastFlip = 0;
    }
    timeSinceLastFlip += engine::Time::Delta();
}

// A pet that gets nowhere grows thinner, and in the end walks through what is in its way.
void PetBehaviour::CheckIfStuck() {
    if (isStuck) {
        // Per frame, so a radius of 0.5 takes 120 frames to shrink to 0.02.
        agent->radius = std::max(agent->radius - 0.004f, 0.02f);
        // True from the fourth window without progress, which is at least 1.2 s. The count runs
        // over the whole walk and does not go back when the pet gets moving again.
        if (stuckCount > 3) agent->avoidance = false;
    }
    currentStuckTime += engine::Time::Delta();
    if (currentStuckTime < STUCK_TIMER) return;
    // Distance covered in one window of about 0.3 s, not in one frame.
    float moved = engine::Distance(lastPos, object().Position());
    if (moved < 0.01f) {
        isStuck = true;
        ++stuckCount;
    }
    // A stroll's stopping distance grows from 1.2 to 3.6 and then to 10.8, until the pet counts as
    // arrived. Walks with a real goal keep theirs.
    if (moved < 0.06f && currentState == PetState::Walking)
        agent->stoppingDistance *= 3;  // a crowded stroll ends early
    lastPos = object().Position();
    currentStuckTime = 0;
}

HuskyRunController* PetBehaviour::SnowballRun() const {
    // Null for any other breed, for a child, or without the controller, and callers take that as
    // no snowball run.
    return breed == Breed::huskyDog && IsAdult() ? HuskyRunController::Instance() : nullptr;
}

// True when the snowball run of a husky decides what is seen in this frame.
bool PetBehaviour::UpdateSnowball() {
    HuskyRunController* roll = SnowballRun();
    if (!roll) return false;
    float distance = engine::Distance(object().Position(), agent->Destination());
    if (roll->IsRolling()) {
        // The roll ends short of the target, and the callback then brings the agent back to
        // ordinary running speed.
        if (distance <= roll->GetStoppingDistance()) roll->EndRoll([this] { agent->speed = runningSpeed; });
        return true;
    }
    // Starts only at running speed, with a slack of 0.001, and with at least twice the stopping
    // distance to go. If that distance is 2, a roll begins no nearer than 4 and ends at 2.
    if (currentMovementSpeed - runningSpeed < -0.001f || distance < 2 * roll->GetStoppingDistance()) return false;
    roll->SetToRoll();
    agent->speed *= roll->GetSpeedMultiplier();
    return true;
}

void PetBehaviour::UpdateMoveAnimation() {
    if (UpdateSnowball()) return;
    // The index counts from 1 and the list from 0. Each of the later choices overrides the ones
    // before, so flying wins over running and over the laser.
    std::string animation = animNames.walk.GetByIndex(walkAnimIndex - 1);
    if (currentMovementSpeed > walkingSpeed + 0.1f) animation = animNames.run.run;
    if (species == Species::cat && currentState == PetState::LaserWindow)
        animation = animNames.toys.cats.laserAnimations.laserRun + "2";
    if (isFlying) animation = "adult00fly";
    petAnimationsController->SetAnimation(animation, 0).SetLoop(true);

    bool isMixing = petAnimationsController->IsMixing();
    // These keep the time scale they have; their steps are not matched to the ground speed.
    if (species == Species::bunny || isFlying || (isMixing && wasRecentlyPickedUp)) return;
    // While the animation blends out of something other than idling or walking, a new time scale
    // would alter that blend too.
    if (isMixing && !WasState({PetState::Idling, PetState::Walking})) return;
    Vec3 velocity = agent->Velocity();
    // Sideways movement counts more than movement in depth. At full target speed straight sideways
    // the scale is 1.4 * 1.5 = 2.1, and straight into depth it is 0.6 * 1.5 = 0.9. The floor keeps
    // a nearly halted pet from freezing in mid-step.
    float share = std::abs(velocity.x) / targetMovementSpeed * 1.4f + std::abs(velocity.z) / targetMovementSpeed * 0.6f;
    petAnimationsController->SetTimeScale(std::max(MIN_ANIMATION_TIME_SCALE, share * 1.5f));
}

void PetBehaviour::ReachTarget() {
    PetState goal = currentActionController ? currentActionController->GetActionType() : currentState;
    Log::MessageFormat(LogArea::Movement, "Target reached! [{0}]  |  current state: {1}", {object().name, goal});
    // Asked before StopWalking, which clears the flag. A flying pet lands first, and its arrival
    // is reported only when that animation completes.
    if (isFlying) {
        StopWalking(true);
        petAnimationsController->SetAnimation("adult00flyEnd", 0)
            .SetOnInterrupt(this, StopFlyingEffects)
            .SetOnComplete(this, [this] {
                StopFlyingEffects();
                WalkTargetReached();
            });
    } else if (currentState != PetState::FrisbeeChasing) {  // the frisbee keeps moving the target
        // Stopped before the arrival is reported, since that may start a new walk which must not
        // be stopped here.
        StopWalking(true);
        WalkTargetReached();
    }
}

void PetBehaviour::StopWalking(bool setToObstacle) {
    // Read before the coroutine is cancelled. Such a pet has already given up its obstacle but
    // does not walk yet.
    const bool wasSettingOff = !isWalking && walkCoroutine.IsRunning();
    CancelWalkCoroutine();
    // Nothing was under way, so agent, obstacle and time scale stay as they are.
    if (!isWalking && !wasSettingOff) return;
    isWalking = isFlying = false;
    for (auto& follower : collidersBoneFollowers) {
        follower->SetEnabled(false);
        // Removes the offset that the flight left on the colliders.
        follower->object().SetLocalPosition(Vec3(0));
    }
    if (agent->IsEnabled()) agent->SetStopped(true);
    // Takes back the shrunken radius, the wider stopping distance and the switched-off avoidance
    // of a stuck walk.
    ResetAgent();
    if (setToObstacle || wasSettingOff) SetToObstacle();  // who has not left yet stands there as before
    petAnimationsController->SetTimeScale(1);
    if (breed == Breed::galaxyCat) StopFlyingEffects();
}

// With false the flags are cleared but agent and obstacle stay as they are, so the caller has to
// settle those.
void PetBehaviour::ResetState(bool setToObstacle) {
    if (setToObstacle) StopWalking(true);
    CancelPositionAdjustment();
    isWalking = isFlying = false;
    petAnimationsController->SetTimeScale(1);
}

// --- agent and obstacle ----------------------------------------------------------------------------------------------

void PetBehaviour::SetToObstacle() {
    // The agent goes off before the obstacle comes on, so the two are not on together and the
    // agent is not pushed out by its own pet's obstacle.
    ChangeAgentEnableState(false);
    obstacle->SetEnabled(true);
}

void PetBehaviour::DisableObstacle() {
    obstacle->SetEnabled(false);
}
void PetBehaviour::ChangeAgentEnableState(bool on) {
    agent->SetEnabled(on);
}

void PetBehaviour::SetAgentAcceleration(float acceleration) {
    // Kept beside the agent's own value because BeginWalk and ResetAgent copy it back from here.
    agentAcceleration = acceleration;
    agent->acceleration = acceleration;
}

void PetBehaviour::ResetAgent() {
    // Without a mesh controller the agent keeps the type it has, but the rest is still reset.
    if (auto* mesh = NavMeshController::Instance()) agent->agentType = mesh->GetDefaultAgentID();
    agent->stoppingDistance = AGENT_STOPPING_DISTANCE;
    agent->avoidance = true;
    agent->radius = 0.5f;
    agent->acceleration = agentAcceleration;
}

// --- strolls and teleports -------------------------------------------------------------------------------------------

void PetBehaviour::RandomizeWalkTarget(Vec2 rangeX, Vec2 rangeZ) {
    if (IsState({PetState::Sleeping, PetState::Hatching})) return;
    Log::MessageFormat(LogArea::Movement, "[{0}] Randomize walk target!", {object().name});
    if (auto* bounds = WalkBoundsManager::Instance()) {
        if (IsZero(rangeX)) rangeX = bounds->GetXClamp();
        if (IsZero(rangeZ)) rangeZ = bounds->GetZClamp();
    }
    Vec3 position = object().Position();
    float x = engine::Random::Range(rangeX.x, rangeX.y), z = engine::Random::Range(rangeZ.x, rangeZ.y);
    // A viewport position only becomes a world position at a given depth, and here that is the
    // pet's own distance from the camera.
    float depth = position.z - mainCam->object().Position().z;
    auto worldX = [&](float viewportX) { return mainCam->ViewportToWorld({viewportX, 0, depth}).x; };

    if (IsSad()) {
        x = worldX(engine::Random::Range(0.2f, 0.8f));  // where the player sees it
    } else if (breed == Breed::rainbowCorgi &&
               engine::Random::Chance(IsAdult() ? CORGI_TELEPORT_CHANCE_ADULT : CORGI_TELEPORT_CHANCE_CHILD) &&
               position.x >= worldX(0.03f) && position.x <= worldX(0.97f)) {
        // Reached only while the pet is between 3% and 97% of the screen's width, so the player
        // sees it vanish. The teleport chooses its own x, hence only z is passed on.
        PerformTeleport(z);
        return;
    }
    // Set before the walk starts, because BeginWalk chooses the speed by the current state.
    SetState(PetState::Walking);
    WalkToTarget({x, position.y, z});
    // BeginWalk does not touch the stopping distance, so this wider one holds until ResetAgent. A
    // stroll need only come within 1.2 units of its random point.
    agent->stoppingDistance = AGENT_RANDOMIZED_WALK_STOPPING_DISTANCE;
}

void PetBehaviour::PerformTeleport(float targetZ) {
    AnimationsController& animations = *petAnimationsController;
    // Registered for the length of the teleport and removed when its last animation completes, for
    // a child as for an adult.
    animations.AddEventHandleCallback(this, [this](const std::string& event) { HandleDirtActiveStateEvents(event); });
    animations.SetEmptyAnimation(2);
    // The walk ends before the state changes, so the agent cannot carry the pet on while it
    // vanishes.
    StopWalking(true);
    SetState(PetState::Teleport);
    if (!IsAdult()) {  // a child tries, and stays where it is
        animations.SetAnimation("child00teleportOut", 0).SetOnComplete(this, [this] {
            petAnimationsController->RemoveEventHandleCallback(this);
            SetState(PetState::Idling);
        });
        return;
    }
    if (auto* teleport = TeleportController::Instance()) teleport->PlayTeleportParticles();
    animations.SetAnimation("adult00teleportOut", 0)
        .SetOnInterrupt(this, StopTeleportParticles)
        .SetOnComplete(this, [this, targetZ] { ArriveByTeleport(targetZ); });
}

void PetBehaviour::ArriveByTeleport(float targetZ) {
    float depth = object().Position().z - mainCam->object().Position().z;
    // Lands between 15% and 85% of the screen's width, well within view.
    float x = mainCam->ViewportToWorld({engine::Random::Range(0.15f, 0.85f), 0, depth}).x;
    // The random point may lie off the mesh, so the pet is put on walkable ground near it.
    object().SetPosition(NavMeshController::NearestWalkable({x, object().Position().y, targetZ}, 3));
    petAnimationsController->SetAnimation("adult00teleportIn", 0)
        .SetOnInterrupt(this, StopTeleportParticles)
        .SetOnComplete(this, [this] {
            StopTeleportParticles();
            petAnimationsController->RemoveEventHandleCallback(this);
            SetState(PetState::Idling);
        });
}

// --- places ----------------------------------------------------------------------------------------------------------

void PetBehaviour::SetPosition(Vec3 position) {
    // Sets the place directly, without asking the mesh, and takes the companion along so that it
    // need not run after the pet.
    object().SetPosition(position);
    if (companion) companion->TeleportToPos(position);
}

void PetBehaviour::ComeToGround() {
    const Vec3 place = object().Position();
    object().SetPosition({place.x, 0, place.z});
}

void PetBehaviour::SetRandomPosition() {
    if (stage == Stage::Baby) return;
    // Without bounds the pet stays where it is and is only moved clear of others.
    if (auto* bounds = WalkBoundsManager::Instance()) object().SetPosition(bounds->GetRandomSpawnPosition(object()));
    PlacePetToAvailableSpot();
    if (companion) companion->TeleportToPet(false);
}

void PetBehaviour::PlacePetToAvailableSpot() {
    placementCoroutine.Start(*this, PlacementRoutine());
}
void PetBehaviour::CancelPlacement() {
    placementCoroutine.Stop();
}

// The agent, once it is on, moves the pet onto the mesh and out of others.
engine::Routine PetBehaviour::PlacementRoutine() {
    // Set even if the placement ends early. UpdateMoveAnimation uses it to leave the pace alone
    // while animations blend.
    wasRecentlyPickedUp = true;
    lastPickUpTime = engine::Time::Now();
    // The arc decides where a falling pet goes, and an agent would pull it off its course.
    if (currentState == PetState::SnappingToAction) co_return;
    if (obstacle->IsEnabled()) {
        // A standing pet gives up its obstacle first, and the restarted routine then gets past
        // this branch and switches on the agent.
        DisableObstacle();
        PlacePetToAvailableSpot();
        co_return;
    }
    // Tested after the obstacle is gone, so a pet in the hand leaves none behind on the floor.
    if (currentState == PetState::Dragged) co_return;
    ChangeAgentEnableState(true);
    co_await engine::Seconds(0.1f);
    // In that tenth of a second the pet may have been picked up or sent walking, and an obstacle
    // would hinder either.
    if (currentState != PetState::Dragged && !isWalking) SetToObstacle();
}

// --- scripted moves --------------------------------------------------------------------------------------------------

void PetBehaviour::AnimateMovementToPosition(Vec3 target, bool startWalkAnimation, PetState state,
                                             std::function<void()> onFinish) {
    // Cancelling may itself set the pet to Idling, so it has to be over before the new move sets
    // its own state.
    CancelPositionAdjustment();
    walkAdjustmentCoroutine.Start(*this, AdjustmentRoutine(target, startWalkAnimation, state, std::move(onFinish)));
}

engine::Routine PetBehaviour::AdjustmentRoutine(Vec3 target, bool startWalkAnimation, PetState state,
                                                std::function<void()> onFinish) {
    Log::MessageFormat(LogArea::Movement, "Adjusting position for [{0}]  |  Starting action: {1}",
                       {object().name, currentState});
    // The slow walk shown here goes with 1 unit per second; without it the pet slides at the
    // agent's last speed.
    float speed = startWalkAnimation ? 1 : agent->speed;
    if (startWalkAnimation) petAnimationsController->SetAnimation(animNames.walk.walk1, 0).SetLoop(true);
    if (state != PetState::None) SetState(state);
    // An agent left on would fight over the position that is written here each frame.
    ChangeAgentEnableState(false);
    while (true) {
        Vec3 way = target - object().Position();
        // This is the squared distance, so the loop ends at about 0.07 units, and the last bit is
        // bridged by setting the target exactly.
        if (glm::dot(way, way) < 0.005f) break;
        // The routine ends without calling onFinish, because the new activity now decides what
        // follows.
        if (currentState == PetState::WalkingToAction) co_return;  // it was sent elsewhere
        SetRotationToLookAt(target);
        object().SetPosition(engine::MoveTowards(object().Position(), target, speed * engine::Time::Delta()));
        co_await engine::NextFrame();
    }
    object().SetPosition(target);
    Log::MessageFormat(LogArea::Movement, "Finished adjusting position for [{0}].", {object().name});
    if (onFinish) onFinish();
}

void PetBehaviour::CancelPositionAdjustment() {
    if (!walkAdjustmentCoroutine.IsRunning()) return;
    Log::MessageFormat(LogArea::Movement, "Canceled position adjustment for [{0}].", {object().name});
    walkAdjustmentCoroutine.Stop();
    // The stopped routine no longer calls onFinish, so a pet that was on its way back from an
    // activity would stay in this state. Its ending is made up for here.
    if (currentState == PetState::AfterActionAdjustingPos) ExecuteAfterRepositionSequence();
}

void PetBehaviour::ExecuteAfterRepositionSequence() {
    SetToObstacle();
    SetState(PetState::Idling);
}

void PetBehaviour::SnapToAction(ActionControllerBase& activity) {
    if (stage == Stage::Baby) {
        engine::LogError(engine::Format("[{}] cannot snap because stage is: {}", object().name, ToString(stage)));
        return;
    }
    SetState(PetState::SnappingToAction);
    DisableUiModule();
    activity.OnSnapPetToAction(*this);
    BeginAction(activity);
    auto start = [this, onto = engine::Ref(&activity)] {
        // Asked when the arc starts rather than at the call, because the pause below may lie
        // between the two.
        Vec3 target = onto->GetActionStartPosition(*this);
        // An activity that names no place gets no arc: the pet leaves the hand's sorting order and
        // the snap is finished at once.
        if (HasStartPosition(target)) return SnapAlongArc(*onto, target);
        ResetSortingOrder();
        FinishSnapping(*onto);
    };
    // For a gift opened at 10.0 s, a drop at 10.1 s waits another 0.2 s, while one at 10.4 s gives
    // -0.1 and starts immediately.
    double pause = GiftItem::LastGiftOpenTime() + kGiftOpenPause - engine::Time::Now();
    if (pause <= 0) return start();
    snappingTween.Cancel();  // the box that brought the object is still bursting
    snappingTween = engine::tween::Call(this, static_cast<float>(pause), start);
}

void PetBehaviour::SnapAlongArc(ActionControllerBase& activity, Vec3 target) {
    Vec3 start = object().Position();
    float distance = engine::Distance(start, target);
    // Long falls are shortened so that they do not drag: 6.5 units count as 6.5 - 2 = 4.5, which
    // takes 0.45 s instead of 0.65. Only duration and height use this value; the path still runs
    // to the target.
    if (distance > SNAP_REF_MAX_DISTANCE) distance -= std::sqrt(distance - SNAP_REF_MAX_DISTANCE);
    // SnapHeight reaches 2 in the middle, so a counted distance of 4.5 gives 0.54 here and a rise
    // of 1.08 above the straight line.
    float height = SNAP_ARC_HEIGHT * distance;
    engine::Ref<ActionControllerBase> onto = &activity;
    // Shared, because the lambda that holds it is copied into both callbacks and they must see the
    // same flag.
    auto isHalfWay = std::make_shared<bool>(false);
    auto passHalfWay = [this, onto, isHalfWay] {
        // Returns the old value while setting the flag, so what follows happens only once per arc.
        if (std::exchange(*isHalfWay, true)) return;
        ResetSortingOrder();  // no longer in the hand
        ExecuteMidSnapActions(*onto);
    };
    snappingTween.Cancel();
    snappingTween = engine::tween::Value(this, 0, 1, SNAP_DURATION * distance, [=, this](float share) {
        object().SetPosition(start + engine::Clamp01(share) * (target - start) +
                             Vec3(0, SnapHeight(share) * height, 0));
        if (share > 0.5f) passHalfWay();
    });
    snappingTween.Ease(engine::Ease::InSine).OnComplete([this, onto, passHalfWay] {
        // Makes sure that the middle has been passed before the end, even if no update reported a
        // share above one half.
        passHalfWay();
        FinishSnapping(*onto);
    });
}

void PetBehaviour::SimulateJumpAnimation(float durationVertical, float durationHorizontal, engine::GameObject& bone,
                                         Vec3 target) {
    Vec3 start = object().Position();
    engine::Ref<engine::GameObject> rides = &bone;
    scriptedMoves[0].Cancel();
    // Takes only the height from the bone and leaves x and z to the second move. Both read the
    // present position and write their own axes, so they can run together with different
    // durations.
    scriptedMoves[0] = engine::tween::Value(this, 0, 1, durationVertical, [this, rides](float) {
        Vec3 position = object().Position();
        object().SetPosition({position.x, rides->Position().y, position.z});
    });
    scriptedMoves[1].Cancel();
    scriptedMoves[1] = engine::tween::Value(this, 0, 1, durationHorizontal, [=, this](float share) {
        Vec3 position = start + engine::Clamp01(share) * (target - start);
        object().SetPosition({position.x, object().Position().y, position.z});
    });
}

void PetBehaviour::SimulateMovementInFixedDuration(float duration, engine::GameObject& target, bool followRotation) {
    if (stage == Stage::Baby) {
        engine::LogError(
            engine::Format("[{}] cannot simulate movement because stage is: {}", object().name, ToString(stage)));
        return;
    }
    // The goal is read again each frame, so a moving object is still met at the end; only the
    // start is fixed.
    engine::Ref<engine::GameObject> goal = &target;
    if (followRotation) {
        engine::Quat from = object().Rotation();
        scriptedMoves[0].Cancel();
        scriptedMoves[0] = engine::tween::Value(this, 0, 1, duration, [=, this](float share) {
            engine::Quat to = goal->Rotation();
            // A quaternion and its negative are the same rotation, and flipping the sign makes the
            // blend take the shorter way.
            if (glm::dot(from, to) < 0) to = -to;
            engine::Quat rotation = glm::normalize(from * (1 - share) + to * share);
            rotation.x = 0;
            object().SetRotation(rotation);
        });
    } else {
        // Without following, the pet faces the goal once at the start and does not turn again if
        // the goal moves.
        SetRotationToLookAt(target.Position());
    }
    Vec3 start = object().Position();
    scriptedMoves[1].Cancel();
    // The second slot holds the position and the first the rotation, so a new move replaces only
    // its own kind.
    scriptedMoves[1] = engine::tween::Value(this, 0, 1, duration, [=, this](float share) {
        object().SetPosition(start + engine::Clamp01(share) * (goal->Position() - start));
    });
}

void PetBehaviour::SimulateMovementInFixedDuration(float duration, Vec3 target, bool followRotation, Vec3 euler) {
    if (stage == Stage::Baby) {
        engine::LogError(
            engine::Format("[{}] cannot simulate movement because stage is: {}", object().name, ToString(stage)));
        return;
    }
    if (followRotation)
        engine::tween::Rotate(object(), euler, duration);
    else
        SetRotationToLookAt(target);
    Vec3 start = object().Position();
    scriptedMoves[1].Cancel();
    scriptedMoves[1] = engine::tween::Value(this, 0, 1, duration, [=, this](float share) {
        object().SetPosition(start + engine::Clamp01(share) * (target - start));
    });
}

void PetBehaviour::CancelScriptedMoves() {
    // The pet stays wherever the moves had brought it. An arc onto an activity has a tween of its
    // own and is not stopped here.
    for (engine::Tween& move : scriptedMoves) move.Cancel();
}

}  // namespace game
