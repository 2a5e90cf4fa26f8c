/*
 * Walks a creature to a point on the navigation mesh and keeps its facing and animation in step
 * with its velocity. MoveToTarget starts the StartWalk routine, which clears the creature's own
 * obstacle, switches the agent on and hands it the destination. From then on Update does the work
 * each frame while isMoving holds: it looks for a stuck walker, turns it, picks the animation and
 * tests for arrival. StopMovement ends a walk from either side, on arrival or on request, and puts
 * the obstacle back.
 */
#include "game/companions/navmeshmovable.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/navigation/navagent.h"
#include "engine/navigation/navigation.h"
#include "engine/navigation/navobstacle.h"
#include "game/animation/animationscontroller.h"
#include "game/shell/customcolors.h"
#include "game/shell/log.h"

namespace game {

using namespace engine;

namespace {
constexpr float kFlipMinTime = 0.3f;     // seconds between two turns
constexpr float kFlipThreshold = 0.25f;  // sideways speed, units per second
constexpr float kStuckTimer = 0.3f;      // seconds between two looks ...
constexpr float kStuckDistance = 0.01f;  // ... in which a walker must get this far
// Counted in frames, not seconds: from the default radius of 0.5 down to 0.02 takes 120 frames.
constexpr float kThinnerPerFrame = 0.004f;
constexpr float kThinnestRadius = 0.02f;
constexpr int kStuckCountToIgnoreOthers = 4;
constexpr float kAnimChangeMinTime = 0.3f;
constexpr float kMinAnimationTimeScale = 0.5f;

std::string ToText(Vec3 v) {
    return Log::FormatString("({0:F3}, {1:F3}, {2:F3})", {v.x, v.y, v.z});
}
}  // namespace

void NavmeshMovable::Created() {
    agent = GetInChildren<NavAgent>(true);
    obstacle = GetInChildren<NavObstacle>(true);
    if (!rotationTransform) rotationTransform = &object();
    // Must come after the two lookups above, because StopMovement uses both agent and obstacle.
    if (setToObstacleOnAwake) SetToObstacle();
    if (!useAnimations) return;
    animationsController = GetInChildren<AnimationsController>(true);
    // UpdateAnimation takes the last entry whose threshold is reached, which is the fastest
    // fitting one only if the list rises.
    std::stable_sort(moveAnimations.begin(), moveAnimations.end(), [](const MoveAnimation& a, const MoveAnimation& b) {
        return a.speedPercentActivation < b.speedPercentActivation;
    });
}

void NavmeshMovable::MoveToTarget(Vec3 target) {
    MoveToTarget(target, defaultStoppingDistance);
}

// The stopping distance goes to the agent at once, before the routine has run, and CheckArrival
// reads it back from there; a walk already under way is measured by the new distance too.
void NavmeshMovable::MoveToTarget(Vec3 target, float stoppingDistance) {
    agent->stoppingDistance = stoppingDistance;
    moveCoroutine.Start(*this, StartWalk(target));
}

Routine NavmeshMovable::StartWalk(Vec3 target) {
    while (obstacle && obstacle->IsEnabled()) {  // again if somebody switches it back on meanwhile
        obstacle->SetEnabled(false);
        co_await NextFrame();
    }
    // Set only after the obstacle is gone, so for a creature that was standing Update does nothing
    // during the wait.
    isMoving = true;
    EnableAgent();
    agent->SetStopped(false);
    isStuck = false;
    stuckCount = 0;
    currentStuckTime = 0;
    walkTarget = target;
    lastPos = Vec3(std::numeric_limits<float>::infinity());  // so that the first look never finds it stuck
    // Each walk begins with the full radius again, but gotStuck is not cleared, so a walker that
    // was ever stuck starts shrinking from its first frame.
    agent->radius = obstacleAvoidanceRadius;
    agent->speed = moveSpeed;
    // Counts the pause between turns as already over, so the walker may face its way immediately.
    timeSinceLastFlip = kFlipMinTime;
    if (logDestination)
        Log::MessageFormat(LogArea::Movement, "[{0}] Walk to {1}", {object().name, kOrange, ToText(walkTarget)});
    agent->SetDestination(target);
}

// Also cancels a walk that is still waiting for its obstacle to vanish. The agent goes off before
// the obstacle comes on, so the two never overlap. Without an obstacle and with disableAgent
// false, the agent stays enabled and merely halts.
void NavmeshMovable::StopMovement(bool disableAgent) {
    isMoving = false;
    moveCoroutine.Stop();
    if (agent->IsEnabled()) agent->SetStopped(true);
    if (disableAgent || obstacle) DisableAgent();
    if (obstacle) obstacle->SetEnabled(true);
}

void NavmeshMovable::EnableAgent() {
    agent->SetEnabled(true);
}
void NavmeshMovable::DisableAgent() {
    agent->SetEnabled(false);
}

void NavmeshMovable::DisableObstacle() {
    if (obstacle) obstacle->SetEnabled(false);
}

void NavmeshMovable::TeleportTo(Vec3 point) {
    agent->Warp(point);
}

// False for a creature whose agent is off, as it is while standing as an obstacle, whatever the
// path; a path that leads only part of the way counts as unreachable.
bool NavmeshMovable::CanReachTarget(Vec3 point) const {
    return agent->IsEnabled() && Navigation::FindPath(object().Position(), point, agent->agentType).complete;
}

// With updateAgent false a current walk keeps its pace, and the new speed reaches the agent at the
// next StartWalk. UpdateAnimation measures against the new moveSpeed right away in both cases.
void NavmeshMovable::ChangeMoveSpeed(float speed, bool updateAgent) {
    moveSpeed = speed;
    if (updateAgent) agent->speed = speed;
}

void NavmeshMovable::Update() {
    if (!isMoving) return;
    if (agent->IsEnabled()) CheckIfStuck();
    UpdateDirection();
    if (useAnimations) UpdateAnimation();
    CheckArrival();
}

// Compares positions once per 0.3 seconds, while the thinning above the timer runs every frame
// once gotStuck is set. stuckCount adds up all failed looks of one walk, not only consecutive
// ones; at the fourth the agent stops avoiding others.
void NavmeshMovable::CheckIfStuck() {
    if (gotStuck) {
        agent->radius = std::max(kThinnestRadius, agent->radius - kThinnerPerFrame);
        if (stuckCount >= kStuckCountToIgnoreOthers) agent->avoidance = false;
    }
    currentStuckTime += Time::Delta();
    if (currentStuckTime < kStuckTimer) return;
    currentStuckTime = 0;

    const Vec3 position = object().Position();
    isStuck = Distance(position, lastPos) < kStuckDistance;
    lastPos = position;
    if (!isStuck) return;
    gotStuck = true;
    ++stuckCount;
    Log::MessageFormat(LogArea::Movement, "[{0}] Got stuck while moving!", {object().name, kRed});
}

void NavmeshMovable::UpdateDirection() {
    const float sideways = agent->Velocity().x;
    if (timeSinceLastFlip >= kFlipMinTime && std::abs(sideways) > kFlipThreshold) {
        const Direction wanted = sideways > 0 ? Direction::Right : Direction::Left;
        if (wanted != currentDirection) timeSinceLastFlip = 0;
        SetDirection(wanted);  // others may have turned it while it stood
    }
    timeSinceLastFlip += Time::Delta();
}

// A direction without an entry in directionRotations changes nothing, not even currentDirection.
void NavmeshMovable::SetDirection(Direction direction) {
    for (const DirectionRotation& entry : directionRotations) {
        if (entry.dir != direction) continue;
        currentDirection = direction;
        rotationTransform->SetLocalEuler(entry.rotation);
        return;
    }
}

void NavmeshMovable::UpdateAnimation() {
    if (moveAnimations.empty()) return;
    const Vec3 velocity = agent->Velocity();
    const float speed = isStuck ? 0 : glm::length(velocity);
    // The first entry is the fallback even below its own threshold. With moveSpeed 4 and entries
    // at 0 and 50 percent, the second starts at speed 2; a stuck walker counts as speed 0.
    const MoveAnimation* chosen = &moveAnimations.front();
    for (const MoveAnimation& animation : moveAnimations)
        if (moveSpeed * animation.speedPercentActivation / 100 <= speed) chosen = &animation;

    if (Time::Now() - animChangeTime > kAnimChangeMinTime &&
        animationsController->GetCurrentAnimationName() != chosen->animName) {
        animationsController->SetAnimation(chosen->animName, 0).SetLoop(true);
        animChangeTime = Time::Now();
    }
    // The time scale is left alone while two animations blend.
    if (animationsController->IsMixing()) return;
    // Sideways motion counts more than depth: at moveSpeed 4, a velocity of 4 along x gives 2.1,
    // the same along z gives 0.9, and near standstill the floor of 0.5 applies.
    const float pace = 1.5f * (1.4f * std::abs(velocity.x) + 0.6f * std::abs(velocity.z)) / moveSpeed;
    animationsController->SetCurrentTrackTimeScale(std::max(kMinAnimationTimeScale, pace));
}

void NavmeshMovable::CheckArrival() {
    if (!agent->IsEnabled() || agent->RemainingDistance() > agent->stoppingDistance) return;
    if (logDestination)
        Log::MessageFormat(LogArea::Movement, "[{0}] Finish walk! Target: {1} | Position: {2}",
                           {object().name, kGreen, ToText(walkTarget), ToText(object().Position())});
    // Stop first, then notify: an override of OnMoveTargetReached may start the next walk, which a
    // later StopMovement would cancel.
    StopMovement(false);
    OnMoveTargetReached();
}

void NavmeshMovable::MoveAnimation::Fields(FieldList& f) {
    f("animName", animName);
    f("speedPercentActivation", speedPercentActivation);
}

void NavmeshMovable::DirectionRotation::Fields(FieldList& f) {
    f("dir", dir);
    f("rotation", rotation);
}

void NavmeshMovable::Fields(FieldList& f) {
    Component::Fields(f);
    f("moveSpeed", moveSpeed);
    f("defaultStoppingDistance", defaultStoppingDistance);
    f("obstacleAvoidanceRadius", obstacleAvoidanceRadius);
    f("setToObstacleOnAwake", setToObstacleOnAwake);
    f("logDestination", logDestination);
    f("useAnimations", useAnimations);
    f("moveAnimations", moveAnimations);
    f("rotationTransform", rotationTransform);
    f("directionRotations", directionRotations);
}

}  // namespace game
