/*
 * Takes a room pet from place to place, either on the navigation mesh or by writing its position
 * directly. On the mesh the pet is an obstacle while it stands and an agent while it walks, and
 * the obstacle has to be gone for a moment before the agent comes. WalkToTarget starts the routine
 * that sees to this and ends in BeginWalk; from then on Walk turns, animates and frees the pet
 * frame by frame until ReachTarget stops it and tells the behaviour. Snaps, adjustments and
 * scripted moves go without the agent, and Stop ends them together with the walk.
 */
#include "game/pets/petmovement.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/navigation/navagent.h"
#include "engine/navigation/navobstacle.h"
#include "engine/render/camera.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/tween/curve.h"
#include "game/animation/animationscontroller.h"
#include "game/decor/giftitem.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/pets/powers/flyingcontroller.h"
#include "game/pets/powers/huskyruncontroller.h"
#include "game/pets/powers/teleportcontroller.h"
#include "game/room/navmeshcontroller.h"
#include "game/room/walkboundsmanager.h"
#include "game/shell/log.h"

namespace game {

using engine::Vec2;
using engine::Vec3;

namespace {

constexpr float AGENT_RANDOMIZED_WALK_STOPPING_DISTANCE = 1.2f;
constexpr float BUNNIES_ACCELERATION = 100, DEFAULT_AGENT_ACCELERATION = 4;
constexpr float CORGI_TELEPORT_CHANCE_ADULT = 0.85f, CORGI_TELEPORT_CHANCE_CHILD = 0.5f;
constexpr float GALAXY_CAT_FLY_MIN_DISTANCE = 4.5f, GALAXY_CAT_CHILD_FLY_CD = 4.5f;
constexpr float FLIP_MIN_TIME = 0.3f, FLIP_THRESHOLD = 0.25f;
constexpr float STUCK_TIMER = 0.3f;
constexpr float MIN_ANIMATION_TIME_SCALE = 0.35f;
constexpr float SNAP_REF_MAX_DISTANCE = 2.5f, SNAP_DURATION = 0.1f, SNAP_ARC_HEIGHT = 0.12f;  // per unit of distance
constexpr float kSwitchTime = 0.1f;  // seconds that the mesh takes between an obstacle and an agent at the same place
constexpr float kDepthOnScreen = 0.5f;  // how long a way into the depth looks
constexpr float kAside = 1.5f;
constexpr float kHopSpeed = 5;     // units per second
constexpr float kHopInAir = 0.7f;  // seconds of its animation
constexpr float kHighHop = 0.3f;   // seconds
constexpr int kFeelingTrack = 2, kHopTrack = 11;

// Twice a half circle's height in the middle, steep at both ends.
float SnapHeight(float share) {
    static const engine::Curve curve({{0, 0, 0, 10}, {0.5f, 2, 0, 0}, {1, 0, -10, 0}});
    return curve.At(share);
}

// Stands for "no range given": RandomizeWalkTarget then takes the walk bounds instead. The squared
// length is compared, so a range counts as zero when it is shorter than 0.00001.
bool IsZero(Vec2 range) {
    return range.x * range.x + range.y * range.y < 1e-10f;
}

// At the depth of a pet, where the player sees it: from 0 at the left edge of the screen to 1 at the right one.
float WorldX(float viewportX, Vec3 pet) {
    // The depth is the plain difference in z between pet and camera, so the same share of the
    // screen gives a different x for a pet further back.
    engine::Camera& camera = engine::Camera::The();
    return camera.ViewportToWorld({viewportX, 0, pet.z - camera.object().Position().z}).x;
}

}  // namespace

// --- setting out -----------------------------------------------------------------------------------------------------

void PetMovement::WalkToTarget(Vec3 target) {
    // Returns before the walk begins, because the routine first waits for the obstacle to go. What
    // a caller sets on the agent afterwards still counts if BeginWalk leaves it alone, as it does
    // the stopping distance.
    walkCoroutine.Start(*this, WalkRoutine(target));
}

engine::Routine PetMovement::WalkRoutine(Vec3 target) {
    co_await ClearTheWay();
    // A pet that was already walking is only given a new target: it keeps its walk animation and
    // does not take off again.
    if (!petBehaviour->WasState({PetState::Walking, PetState::WalkingToAction})) {
        walkAnimIndex = engine::Random::Range(1, 4);
        if (petBehaviour->GetBreed() == Breed::galaxyCat && CanFly(target)) {
            StartFlight(target);
            // Read after StartFlight has set the take-off animation, so this is the length of the
            // take-off. The walk waits for it, or the pet would slide away while still leaping.
            const float takeOff = petBehaviour->Animations().GetCurrentAnimationDuration();
            co_await engine::Seconds(takeOff);
            // The take-off lasts long enough for somebody to switch the obstacle on again, and the
            // agent must not start on top of it.
            if (obstacle->IsEnabled()) co_await ClearTheWay();
        }
    }
    BeginWalk(target);
}

// The obstacle leaves the mesh before the agent comes; somebody may switch it on again meanwhile. Who was just put down
// lands first.
engine::Routine PetMovement::ClearTheWay() {
    // Waits at least once, even if the obstacle was off already. A placement that ends meanwhile
    // turns the pet into an obstacle, so the loop goes round again to switch that off and wait
    // once more.
    do {
        DisableObstacle();
        co_await engine::Seconds(kSwitchTime);
    } while (placementCoroutine.IsRunning() || obstacle->IsEnabled());
}

// Whether the target is worth a flight; the caller has checked the breed. Adults need only the
// distance, 4.5 units or more. A child must also have no need and have made its last try at least
// 4.5 seconds ago.
bool PetMovement::CanFly(Vec3 target) const {
    const bool rests = engine::Time::Now() - flyStartTime < GALAXY_CAT_CHILD_FLY_CD;
    if (!petBehaviour->IsAdult() && (rests || petBehaviour->HasNeed())) return false;
    return engine::Distance(object().Position(), target) >= GALAXY_CAT_FLY_MIN_DISTANCE;
}

// A child only tries: it leaps, and walks.
void PetMovement::StartFlight(Vec3 target) {
    PetBehaviour& pet = *petBehaviour;
    Log::MessageFormat(LogArea::Movement, "[{0}] Perform flyStart | current state: {1}",
                       {object().name, pet.GetCurrentState()});
    // A child's rest in CanFly is counted from the start of the leap, not from its end.
    flyStartTime = engine::Time::Now();
    pet.SetRotationToLookAt(target);
    pet.Animations().SetAnimation(pet.IsAdult() ? "adult00flyStart" : "child00flying1", 0);
    if (pet.IsAdult()) SetFlying(true);  // only now: it may have been floating in its special idle, which ends that
}

// The flag makes ShouldRun choose running speed, UpdateMoveAnimation the flying animation and
// ReachTarget a landing. StopWalking clears it for every galaxy cat, whether it flew or walked.
void PetMovement::SetFlying(bool flying) {
    isFlying = flying;
    FlyingController& dust = FlyingController::The();
    flying ? dust.StartFlyingEffects() : dust.StopFlyingEffects();
}

// The first two cases go before mood and distance: a sad pet still runs when it flies, chases, or
// heads for an activity whose rules ask for it. Otherwise only a pet that is not sad runs, and
// only beyond minDistanceToRun.
bool PetMovement::ShouldRun(Vec3 target) const {
    const PetBehaviour& pet = *petBehaviour;
    if (isFlying || pet.IsState({PetState::LaserWindow, PetState::FrisbeeChasing})) return true;
    const ActionControllerBase* activity = pet.GetCurrentActionController();
    if (activity && pet.GetCurrentState() == PetState::WalkingToAction && activity->GetRules().petsRunThere)
        return true;
    return !pet.IsSad() && engine::Distance(object().Position(), target) > minDistanceToRun;
}

// Hands the target to the agent once the obstacle is off the mesh. The state must be set before
// this, since speed, acceleration and radius depend on it. The stopping distance is left as it is,
// so that strolls and PrepareAgentForAction can choose their own.
void PetMovement::BeginWalk(Vec3 target) {
    PetBehaviour& pet = *petBehaviour;
    float speed = pet.IsState({PetState::Walking, PetState::Roaming}) ? wanderingSpeed : walkingSpeed;
    if (ShouldRun(target)) speed = pet.IsAdult() ? runningSpeed : childRunningSpeed;
    agent->acceleration = Acceleration();
    if (pet.GetCurrentState() == PetState::Zoomies) {
        speed *= speedModifier;
        // Replaces the acceleration instead of scaling it, so in this state a bunny loses its much
        // higher one.
        agent->acceleration = accelerationModifier * 4;
    }
    // SnowballRun gives null for all but adult huskies. The extra acceleration is for those that
    // set out at running speed or more, since only at that speed can a roll begin.
    if (auto* roll = SnowballRun(); roll && speed >= runningSpeed)
        agent->acceleration *= roll->GetAccelerationMultiplier();

    pet.Animations().StopSounds();
    isWalking = true;
    // What an earlier walk gathered about being stuck must not count here, or the pet would start
    // to shrink at once.
    isStuck = false;
    stuckCount = 0;
    currentStuckTime = 0;
    lastPos = kNoStartPosition;
    // Lets the pet turn in its very first frame instead of walking backwards for 0.3 seconds.
    timeSinceLastFlip = FLIP_MIN_TIME;
    agent->SetEnabled(true);
    agent->radius = pet.GetCurrentState() == PetState::Xylophone ? 0.27f : 0.5f;
    agent->speed = speed;
    agent->SetStopped(false);
    Log::MessageFormat(LogArea::Movement, "[{0}] Walk to {1}  |  walk target: {2}  |  current state: {3}",
                       {object().name, target, pet.GetStateAfterWalking(), pet.GetCurrentState()});
    agent->SetDestination(target);
}

float PetMovement::Acceleration() const {
    return petBehaviour->GetSpecies() == Species::bunny ? BUNNIES_ACCELERATION : DEFAULT_AGENT_ACCELERATION;
}

// Both settings last until ResetAgent, which StopWalking calls. The flag can only switch avoidance
// off; passing false leaves it as it is.
void PetMovement::PrepareAgentForAction(float stoppingDistance, bool changeAvoidanceType) {
    agent->stoppingDistance = stoppingDistance;
    if (changeAvoidanceType) agent->avoidance = false;
}

// While the agent is off, for instance before the pet has set out, the new position is dropped and
// WalkRoutine goes to the target it was started with.
void PetMovement::UpdateAgentDestination(Vec3 position) {
    if (agent->IsEnabled()) agent->SetDestination(position);
}

// --- on its way ------------------------------------------------------------------------------------------------------

void PetMovement::Walk() {
    if (!isWalking) return;
    FaceWhereItWalks();
    if (agent->IsEnabled()) CheckIfStuck();
    // Must come before the arrival check: ReachTarget may set the landing animation, which this
    // would replace in the same frame.
    UpdateMoveAnimation();
    if (walkCoroutine.IsRunning()) return;  // it is about to turn round: what it reaches now is no longer its target
    if (agent->IsEnabled() && agent->RemainingDistance() <= agent->stoppingDistance) ReachTarget();
}

// A snap counts in any case. A walk to an activity counts only once BeginWalk has run, so a
// standing pet that still waits for its obstacle to go is not yet on its way.
bool PetMovement::IsOnItsWay() const {
    const PetState state = petBehaviour->GetCurrentState();
    return state == PetState::SnappingToAction || (isWalking && state == PetState::WalkingToAction);
}

void PetMovement::FaceWhereItWalks() {
    ActionControllerBase* activity = petBehaviour->GetCurrentActionController();
    const engine::GameObject* target = activity ? activity->GetTargetObject() : nullptr;
    const Facing facing = petBehaviour->GetRotationEnum();
    Facing wanted = facing;
    // At most one turn in 0.3 seconds, so that a pet pushed about in a crowd does not flicker.
    // Sideways speeds from 0.05 to 0.25 change nothing: the pet keeps the side it has.
    if (timeSinceLastFlip >= FLIP_MIN_TIME) {
        const float speed = agent->Velocity().x;
        if (speed > FLIP_THRESHOLD) wanted = Facing::Right;
        if (speed < -FLIP_THRESHOLD) wanted = Facing::Left;
        // Almost no sideways speed: it stands, or walks straight into the depth. Then it looks
        // towards the object of its activity, if there is one; at exactly the same x it stays as
        // it is.
        if (std::abs(speed) < 0.05f && target && agent->speed >= wanderingSpeed / 3.5f) {
            const float distance = target->Position().x - object().Position().x;
            if (distance > 0) wanted = Facing::Right;
            if (distance < 0) wanted = Facing::Left;
        }
    }
    if (wanted != facing) {
        petBehaviour->SetRotation(wanted);
        timeSinceLastFlip = 0;
    }
    timeSinceLastFlip += engine::Time::Delta();
}

// A pet that gets nowhere grows thinner, and in the end walks through what is in its way.
void PetMovement::CheckIfStuck() {
    // Once set, isStuck holds until the next BeginWalk, even if the pet gets moving again. The
    // radius shrinks with every frame: from 0.5 down to 0.02 takes 120 frames.
    if (isStuck) {
        agent->radius = std::max(agent->radius - 0.004f, 0.02f);
        // Reached at the fourth sample without movement, so after 1.2 seconds of standing at the
        // earliest. The samples need not follow one another.
        if (stuckCount > 3) agent->avoidance = false;
    }
    currentStuckTime += engine::Time::Delta();
    // Movement is judged over 0.3 seconds, not per frame, where even a healthy step could be
    // smaller than the limits below.
    if (currentStuckTime < STUCK_TIMER) return;
    const float moved = engine::Distance(lastPos, object().Position());
    if (moved < 0.01f) {
        isStuck = true;
        ++stuckCount;
    }
    // Less than 0.06 in 0.3 seconds is slower than 0.2 units per second. Each such sample triples
    // the distance again: 1.2 becomes 3.6, then 10.8, until the pet counts as arrived. ResetAgent
    // puts it back.
    if (moved < 0.06f && petBehaviour->GetCurrentState() == PetState::Walking)
        agent->stoppingDistance *= 3;  // a crowded stroll ends early
    lastPos = object().Position();
    currentStuckTime = 0;
}

HuskyRunController* PetMovement::SnowballRun() const {
    const bool canRoll = petBehaviour->GetBreed() == Breed::huskyDog && petBehaviour->IsAdult();
    return canRoll ? &HuskyRunController::The() : nullptr;
}

// True when the snowball run of a husky decides what is seen in this frame.
bool PetMovement::UpdateSnowball(float speed) {
    HuskyRunController* roll = SnowballRun();
    if (!roll) return false;
    const float distance = engine::Distance(object().Position(), agent->Destination());
    // A roll goes on until the pet is within the stopping distance. Then the agent drops back to
    // running speed, and this frame still belongs to the roll; the next one chooses an ordinary
    // animation again.
    if (roll->IsRolling()) {
        if (distance > roll->GetStoppingDistance()) return true;
        agent->speed = runningSpeed;
        roll->EndRoll();
        return true;
    }
    // Starts only at full running speed and at least twice the stopping distance away, so that a
    // roll does not end as soon as it began. With a stopping distance of 1 it starts no nearer
    // than 2 and ends at 1.
    if (speed - runningSpeed < -0.001f || distance < 2 * roll->GetStoppingDistance()) return false;
    roll->SetToRoll();
    agent->speed *= roll->GetSpeedMultiplier();
    return true;
}

void PetMovement::UpdateMoveAnimation() {
    const PetBehaviour& pet = *petBehaviour;
    const Vec3 velocity = agent->Velocity();
    const float speed = glm::length(velocity);
    if (UpdateSnowball(speed)) return;
    // The index counts from one, the list from zero. Each choice below overrides those above it,
    // so flying wins over all.
    std::string animation = pet.Names().walk.GetByIndex(walkAnimIndex - 1);
    // Goes by the speed it really has, not the one it was given: a pet that is still gathering
    // speed walks first, then runs.
    if (speed > walkingSpeed + 0.1f) animation = pet.Names().run.run;
    if (pet.GetSpecies() == Species::cat && pet.GetCurrentState() == PetState::LaserWindow)
        animation = pet.Names().toys.cats.laserAnimations.laserRun + "2";
    if (isFlying) animation = "adult00fly";
    pet.Animations().SetAnimation(animation, 0).SetLoop(true);
    KeepStep(velocity);
}

// Paws stay where they are put down, whatever the pace.
void PetMovement::KeepStep(Vec3 velocity) {
    AnimationsController& animations = petBehaviour->Animations();
    const float gait = animations.GetGaitSpeed();
    // Also keeps the division below from dividing by zero.
    if (gait == 0) return;  // it flies
    // Movement into the depth counts half, as it looks shorter on the screen. At 2 units per
    // second straight into the depth, 1 is seen; with a gait of 2 the animation plays at 0.5. It
    // never falls below 0.35, so a crawling pet still moves its legs.
    const float seen = glm::length(Vec2(velocity.x, velocity.z * kDepthOnScreen));
    animations.SetCurrentTrackTimeScale(std::max(MIN_ANIMATION_TIME_SCALE, seen / gait));
}

// --- arriving, or giving up ------------------------------------------------------------------------------------------

void PetMovement::ReachTarget() {
    PetBehaviour& pet = *petBehaviour;
    const ActionControllerBase* activity = pet.GetCurrentActionController();
    Log::MessageFormat(LogArea::Movement, "Target reached! [{0}]  |  current state: {1}",
                       {object().name, activity ? activity->GetActionType() : pet.GetCurrentState()});
    // Has to be asked before StopWalking, which clears the flag. The behaviour hears of the
    // arrival only when the landing animation is complete; until then the pet already stands as an
    // obstacle.
    if (isFlying) {
        StopWalking(true);
        pet.Animations().SetAnimation("adult00flyEnd", 0).SetOnComplete(this, [this] {
            petBehaviour->WalkTargetReached();
        });
    } else if (pet.GetCurrentState() != PetState::FrisbeeChasing) {  // the frisbee keeps moving the target
        StopWalking(true);
        pet.WalkTargetReached();
    }
}

void PetMovement::StopWalking(bool setToObstacle) {
    // Read before the routine is stopped, since afterwards a pet that was waiting to leave looks
    // just like one at rest. For one at rest nothing at all is changed.
    const bool wasSettingOff = !isWalking && walkCoroutine.IsRunning();
    walkCoroutine.Stop();
    if (!isWalking && !wasSettingOff) return;
    isWalking = false;
    if (petBehaviour->GetBreed() == Breed::galaxyCat) SetFlying(false);
    if (agent->IsEnabled()) agent->SetStopped(true);
    ResetAgent();
    // With setToObstacle false, a pet caught in mid-walk keeps its agent on but stopped. One that
    // was still waiting had given up its obstacle and gets it back in any case.
    const bool stands = setToObstacle || wasSettingOff;  // who has not left yet does so as before
    // A running placement turns the pet into an obstacle itself when it ends, and needs the agent
    // until then.
    if (stands && !placementCoroutine.IsRunning()) SetToObstacle();
}

// Undoes what a walk, a stroll, being stuck and PrepareAgentForAction have changed. The speed is
// not among it: AdjustmentRoutine uses the last one when it plays no walk animation.
void PetMovement::ResetAgent() {
    agent->agentType = NavMeshController::The().GetDefaultAgentID();
    agent->stoppingDistance = AGENT_STOPPING_DISTANCE;
    agent->avoidance = true;
    agent->radius = 0.5f;
    agent->acceleration = Acceleration();
}

void PetMovement::Stop() {
    StopWalking(true);
    CancelMoves();
    CancelPlacement();
}

// Leaves the agent's walk and a placement alone; Stop deals with those. EndTeleport is called only
// for a running teleport, because the particles it stops belong to one shared controller.
void PetMovement::CancelMoves() {
    if (teleportCoroutine.IsRunning()) EndTeleport();
    CancelPositionAdjustment();
    snappingTween.Cancel();
    CancelScriptedMoves();
}

// --- strolls and teleports -------------------------------------------------------------------------------------------

void PetMovement::RandomizeWalkTarget(Vec2 rangeX, Vec2 rangeZ) {
    PetBehaviour& pet = *petBehaviour;
    if (pet.IsState({PetState::Sleeping, PetState::Hatching})) return;
    Log::MessageFormat(LogArea::Movement, "[{0}] Randomize walk target!", {object().name});
    if (IsZero(rangeX)) rangeX = WalkBoundsManager::The().GetXClamp();
    if (IsZero(rangeZ)) rangeZ = WalkBoundsManager::The().GetZClamp();
    const Vec3 position = object().Position();
    float x = engine::Random::Range(rangeX.x, rangeX.y);
    const float z = engine::Random::Range(rangeZ.x, rangeZ.y);

    // A sad pet stays in view, between 20 and 80 percent of the screen's width, and never
    // teleports. The given x range does not count for it.
    if (pet.IsSad()) {
        x = WorldX(engine::Random::Range(0.2f, 0.8f), position);
    } else if (pet.GetBreed() == Breed::rainbowCorgi &&
               engine::Random::Chance(pet.IsAdult() ? CORGI_TELEPORT_CHANCE_ADULT : CORGI_TELEPORT_CHANCE_CHILD) &&
               position.x >= WorldX(0.03f, position) && position.x <= WorldX(0.97f, position)) {
        PerformTeleport(z);
        return;
    }
    // Set before the walk begins, as BeginWalk takes the wandering speed from this state.
    pet.SetState(PetState::Walking);
    WalkToTarget({x, position.y, z});
    // A stroll may end 1.2 units short of its point, which matters little as that was random
    // anyway.
    agent->stoppingDistance = AGENT_RANDOMIZED_WALK_STOPPING_DISTANCE;
}

void PetMovement::PerformTeleport(float targetZ) {
    teleportCoroutine.Start(*this, TeleportRoutine(targetZ));
}

engine::Routine PetMovement::TeleportRoutine(float targetZ) {
    PetBehaviour& pet = *petBehaviour;
    const PetState before = pet.GetCurrentState();
    const float drop = pet.FreeItsMouth();
    if (drop > 0) co_await engine::Seconds(drop);
    // Leaves before BeginTeleport, so whatever the pet has turned to meanwhile is not disturbed.
    if (pet.GetCurrentState() != before) co_return;  // it is about something else by now

    BeginTeleport();
    const engine::Ref body = pet.GetAnimControl();
    bool stays = false;
    if (pet.IsAdult()) {
        stays = co_await Played(body, "adult00teleportOut");
        if (stays) {
            // The move happens between the two animations, once the first has played to make the
            // pet vanish.
            Reappear(targetZ);
            stays = co_await Played(body, "adult00teleportIn");
        }
    } else {  // tries, and stays where it is
        stays = co_await Played(body, "child00teleportOut");
    }
    EndTeleport();
    // The effects are cleared up either way, but the state and the obstacle are touched only if
    // the teleport played through.
    if (!stays) co_return;
    SetToObstacle();
    pet.SetState(PetState::Idling);
}

void PetMovement::BeginTeleport() {
    StopWalking(true);
    petBehaviour->SetState(PetState::Teleport);
    AnimationsController& animations = petBehaviour->Animations();
    animations.SetEmptyAnimation(kFeelingTrack);
    // Registered under this, the key by which EndTeleport removes it again. The two belong
    // together, or the handler would go on passing events after the teleport.
    animations.AddEventHandleCallback(
        this, [this](const std::string& event) { petBehaviour->HandleDirtActiveStateEvents(event); });
    if (petBehaviour->IsAdult()) TeleportController::The().PlayTeleportParticles();
}

void PetMovement::Reappear(float targetZ) {
    const Vec3 place = object().Position();
    const float x = WorldX(engine::Random::Range(0.15f, 0.85f), place);
    object().SetPosition(NavMeshController::NearestWalkable({x, place.y, targetZ}, 3));
}

// Called at the end of a teleport and by CancelMoves at any point of it, even while the pet is
// still dropping what it holds. It does not set a state; that is left to the caller.
void PetMovement::EndTeleport() {
    teleportCoroutine.Stop();
    TeleportController::The().StopTeleportParticles();
    petBehaviour->Animations().RemoveEventHandleCallback(this);
    petBehaviour->HandleDirtActiveStateEvents("enableDirt");  // it may have been caught in between
}

// --- places ----------------------------------------------------------------------------------------------------------

void PetMovement::SetPosition(Vec3 position) {
    // Takes an attached companion along at once, which object().SetPosition alone does not do.
    object().SetPosition(position);
    if (auto* companion = petBehaviour->GetAttachedCompanion()) companion->TeleportToPos(position);
}

void PetMovement::ComeToGround() {
    const Vec3 place = object().Position();
    object().SetPosition({place.x, 0, place.z});
}

void PetMovement::SetRandomPosition() {
    if (petBehaviour->GetStage() == Stage::Baby) return;
    object().SetPosition(WalkBoundsManager::The().GetRandomSpawnPosition(object()));
    placementCoroutine.Start(*this, PlacementRoutine(0));
    if (auto* companion = petBehaviour->GetAttachedCompanion()) companion->TeleportToPet(false);
}

void PetMovement::PlacePetToAvailableSpot() {
    placementCoroutine.Start(*this, PlacementRoutine(kHopSpeed));
}

// The agent, once it is on, moves the pet onto the mesh and out of others.
engine::Routine PetMovement::PlacementRoutine(float speed) {
    // These pets are being moved by something else, which the agent would work against. Obstacle
    // and agent stay as they were.
    if (petBehaviour->IsState({PetState::SnappingToAction, PetState::Dragged})) co_return;
    DisableObstacle();
    agent->settlingSpeed = speed;
    agent->SetEnabled(true);
    // How long the settling takes is asked only after the agent has been on for a frame.
    co_await engine::NextFrame();
    // Ways shorter than this are covered without a hop. At 5 units per second, 0.1 seconds is half
    // a unit.
    if (agent->TimeToSettle() > kSwitchTime) HopAside();
    while (agent->TimeToSettle() > 0) co_await engine::NextFrame();
    // A pet that was walking when it was placed still needs its agent to go on.
    if (!isWalking) SetToObstacle();
}

// On top of whatever it plays.
void PetMovement::HopAside() {
    petBehaviour->SetRotationToLookAt(agent->Destination());
    petBehaviour->Animations().PlayOnTop("11hopAside", kHopTrack, [this](engine::TrackEntry& hop) {
        // Stretches the time in the air over the whole way: a settling time of 0.35 seconds plays
        // the hop at double speed, 1.4 seconds at half. The caller has checked that the time is
        // above 0.1, so it is not zero here. At 0.15 seconds the hop gets half its height.
        hop.SetTimeScale(kHopInAir / agent->TimeToSettle());
        hop.SetWeight(std::min(1.f, agent->TimeToSettle() / kHighHop));  // a short one is low
    });
}

// Cut short, the pet becomes an obstacle where it is now, even if it had not reached a free spot.
void PetMovement::CancelPlacement() {
    if (!placementCoroutine.IsRunning()) return;
    placementCoroutine.Stop();
    SetToObstacle();
}

// The agent goes first, so that the two are not on together at the same place.
void PetMovement::SetToObstacle() {
    agent->SetEnabled(false);
    obstacle->SetEnabled(true);
}
void PetMovement::DisableObstacle() {
    obstacle->SetEnabled(false);
}

// Stop can switch the obstacle on, so switching it off has to come last. The agent is reset here
// as well, because StopWalking skips that for a pet that was not walking.
void PetMovement::LeaveFloor() {
    Stop();
    ResetAgent();
    agent->SetEnabled(false);
    DisableObstacle();
}

void PetMovement::FindAvailablePositionAfterSequence(OnActionFinishState finish) {
    if (finish == OnActionFinishState::RandomizeWalk) {
        RandomizeWalkTarget();
        return;
    }
    const Vec3 position = object().Position();
    Vec3 wanted = position;
    // Up to 1.5 to either side: from x = 2 it wants a place between 0.5 and 3.5.
    if (finish == OnActionFinishState::OffsetOnNavMesh) wanted.x += engine::Random::Range(-kAside, kAside);
    const auto [found, point] = NavMeshController::The().FindPositionWithinNavmesh(wanted, 4);
    // The point found is brought down to floor height. If none is found the pet stays where it is,
    // and the sequence ends at once below.
    const Vec3 target = found ? Vec3(point.x, 0, point.z) : position;
    if (engine::Distance(position, target) <= 0.001f)
        ExecuteAfterRepositionSequence();
    else
        AnimateMovementToPosition(target, true, PetState::AfterActionAdjustingPos,
                                  [this] { ExecuteAfterRepositionSequence(); });
}

// The common end of an adjustment, whether the pet walked, had no way to go or was cancelled
// halfway.
void PetMovement::ExecuteAfterRepositionSequence() {
    SetToObstacle();
    petBehaviour->SetState(PetState::Idling);
}

// --- moves without the agent -----------------------------------------------------------------------------------------

void PetMovement::AnimateMovementToPosition(Vec3 target, bool startWalkAnimation, PetState state,
                                            std::function<void()> onFinish) {
    // An earlier adjustment ends without its onFinish being called.
    CancelPositionAdjustment();
    walkAdjustmentCoroutine.Start(*this, AdjustmentRoutine(target, startWalkAnimation, state, std::move(onFinish)));
}

engine::Routine PetMovement::AdjustmentRoutine(Vec3 target, bool startWalkAnimation, PetState state,
                                               std::function<void()> onFinish) {
    PetBehaviour& pet = *petBehaviour;
    Log::MessageFormat(LogArea::Movement, "Adjusting position for [{0}]  |  Starting action: {1}",
                       {object().name, pet.GetCurrentState()});
    // With the walk animation it goes at one unit per second, otherwise at whatever speed the
    // agent last had.
    const float speed = startWalkAnimation ? 1 : agent->speed;
    if (startWalkAnimation) {
        pet.Animations().SetAnimation(pet.Names().walk.walk1, 0).SetLoop(true);
        // Set once, as the pace stays the same all the way. The target must not be the pet's own
        // position, which has no direction to normalise; FindAvailablePositionAfterSequence sees
        // to that with its 0.001.
        KeepStep(glm::normalize(target - object().Position()) * speed);
    }
    if (state != PetState::None) pet.SetState(state);
    // The position is written by hand from here on, and an agent that is on would move the pet
    // too.
    agent->SetEnabled(false);
    while (true) {
        const Vec3 way = target - object().Position();
        // Compares the squared distance, so it ends about 0.07 units away; the rest is made up by
        // setting the target itself.
        if (glm::dot(way, way) < 0.005f) break;
        // Leaves without onFinish, which would otherwise put the pet to idling on its new way.
        if (pet.GetCurrentState() == PetState::WalkingToAction) co_return;  // it was sent elsewhere
        pet.SetRotationToLookAt(target);
        object().SetPosition(engine::MoveTowards(object().Position(), target, speed * engine::Time::Delta()));
        co_await engine::NextFrame();
    }
    object().SetPosition(target);
    Log::MessageFormat(LogArea::Movement, "Finished adjusting position for [{0}].", {object().name});
    if (onFinish) onFinish();
}

void PetMovement::CancelPositionAdjustment() {
    if (!walkAdjustmentCoroutine.IsRunning()) return;
    Log::MessageFormat(LogArea::Movement, "Canceled position adjustment for [{0}].", {object().name});
    walkAdjustmentCoroutine.Stop();
    // Only the adjustment after an action is brought to its proper end here. With any other state,
    // what comes next is up to whoever cancelled.
    if (petBehaviour->GetCurrentState() == PetState::AfterActionAdjustingPos) ExecuteAfterRepositionSequence();
}

void PetMovement::SnapTo(ActionControllerBase& activity) {
    snappingTween.Cancel();
    const float pause = GiftItem::TimeUntilBurst();
    if (pause == 0) return StartSnap(activity);
    // The pause is kept in snappingTween like the arc itself, so CancelMoves or another SnapTo
    // calls it off as well.
    snappingTween = engine::tween::Call(this, pause, [this, onto = engine::Ref(&activity)] { StartSnap(*onto); });
}

void PetMovement::StartSnap(ActionControllerBase& activity) {
    const Vec3 target = activity.GetActionStartPosition(*petBehaviour);
    // An activity without a start position takes the pet where it is: the snap is finished at
    // once, and the actions of its middle are not executed.
    if (HasStartPosition(target)) return SnapAlongArc(activity, target);
    petBehaviour->FinishSnapping(activity);
}

void PetMovement::SnapAlongArc(ActionControllerBase& activity, Vec3 target) {
    const Vec3 start = object().Position();
    float distance = engine::Distance(start, target);
    // Keeps long snaps from taking too long. A distance of 3.5 counts as 3.5 - 1 = 2.5, which
    // gives 0.25 seconds and a height of 0.3; as SnapHeight reaches 2, the peak is 0.6. The pet
    // still covers the whole way.
    if (distance > SNAP_REF_MAX_DISTANCE) distance -= std::sqrt(distance - SNAP_REF_MAX_DISTANCE);
    const float height = SNAP_ARC_HEIGHT * distance;
    const engine::Ref onto = &activity;
    // Shared, because the lambda is copied into both callbacks below; with a flag of its own in
    // each copy the middle would be executed twice.
    auto isHalfWay = std::make_shared<bool>(false);
    auto passHalfWay = [this, onto, isHalfWay] {
        if (!std::exchange(*isHalfWay, true)) petBehaviour->ExecuteMidSnapActions(*onto);
    };
    snappingTween = engine::tween::Value(this, 0, 1, SNAP_DURATION * distance, [=, this](float share) {
        object().SetPosition(start + engine::Clamp01(share) * (target - start) +
                             Vec3(0, SnapHeight(share) * height, 0));
        if (share > 0.5f) passHalfWay();
    });
    snappingTween.Ease(engine::Ease::InSine).OnComplete([this, onto, passHalfWay] {
        // A short snap may have no frame between its half and its end: 0.5 units take just 0.05
        // seconds. The middle is then made up for here, before the finish.
        passHalfWay();
        petBehaviour->FinishSnapping(*onto);
    });
}

// It rides on the bone's height: the object's skeleton draws the jump.
void PetMovement::SimulateJumpAnimation(float durationVertical, float durationHorizontal, engine::GameObject& bone,
                                        Vec3 target) {
    CancelScriptedMoves();
    const Vec3 start = object().Position();
    const engine::Ref rides = &bone;
    // This tween writes only the height and the next one only x and z. Each reads the rest afresh,
    // so they can differ in length without undoing one another. The height of the target is not
    // used.
    scriptedMoves[0] = engine::tween::Value(this, 0, 1, durationVertical, [this, rides](float) {
        const Vec3 position = object().Position();
        object().SetPosition({position.x, rides->Position().y, position.z});
    });
    scriptedMoves[1] = engine::tween::Value(this, 0, 1, durationHorizontal, [=, this](float share) {
        const Vec3 position = start + engine::Clamp01(share) * (target - start);
        object().SetPosition({position.x, object().Position().y, position.z});
    });
}

void PetMovement::SimulateMovementInFixedDuration(float duration, engine::GameObject& target, bool followRotation) {
    if (RefusesAsEgg()) return;
    CancelScriptedMoves();
    const engine::Ref goal = &target;
    if (followRotation) {
        const engine::Quat from = object().Rotation();
        scriptedMoves[0] = engine::tween::Value(this, 0, 1, duration, [=, this](float share) {
            engine::Quat to = goal->Rotation();
            // A quaternion and its negative are the same rotation; with the sign turned, the blend
            // takes the shorter way round.
            if (glm::dot(from, to) < 0) to = -to;
            engine::Quat rotation = glm::normalize(from * (1 - share) + to * share);
            rotation.x = 0;
            object().SetRotation(rotation);
        });
    } else {
        petBehaviour->SetRotationToLookAt(target.Position());
    }
    const Vec3 start = object().Position();
    // The goal is read in every step, so a target that moves is followed and the pet ends where it
    // is by then. The start stays fixed.
    scriptedMoves[1] = engine::tween::Value(this, 0, 1, duration, [=, this](float share) {
        object().SetPosition(start + engine::Clamp01(share) * (goal->Position() - start));
    });
}

void PetMovement::SimulateMovementInFixedDuration(float duration, Vec3 target, bool followRotation, Vec3 euler) {
    if (RefusesAsEgg()) return;
    CancelScriptedMoves();
    // The angles count only with followRotation; without it the pet turns to the target once and
    // keeps that side.
    if (followRotation)
        scriptedMoves[0] = engine::tween::Rotate(object(), euler, duration);
    else
        petBehaviour->SetRotationToLookAt(target);
    scriptedMoves[1] = engine::tween::Move(object(), target, duration);
}

// Clears both slots even if the new move fills only one. A rotation left over from the move before
// would otherwise go on turning the pet.
void PetMovement::CancelScriptedMoves() {
    for (engine::Tween& move : scriptedMoves) move.Cancel();
}

// Asked before anything is cancelled, so a refused call leaves running moves as they are.
bool PetMovement::RefusesAsEgg() const {
    if (petBehaviour->GetStage() != Stage::Baby) return false;
    engine::LogError(engine::Format("[{}] cannot simulate movement because stage is: Baby", object().name));
    return true;
}

// --- authored values -------------------------------------------------------------------------------------------------

void PetMovement::Fields(engine::FieldList& f) {
    // Lists the parts the pet works with and its tuning values. The timers and counts of a walk
    // are not here, as BeginWalk sets them afresh.
    f("petBehaviour", petBehaviour);
    f("agent", agent);
    f("obstacle", obstacle);
    f("wanderingSpeed", wanderingSpeed);
    f("walkingSpeed", walkingSpeed);
    f("runningSpeed", runningSpeed);
    f("childRunningSpeed", childRunningSpeed);
    f("speedModifier", speedModifier);
    f("accelerationModifier", accelerationModifier);
    f("minDistanceToRun", minDistanceToRun);
}

}  // namespace game
