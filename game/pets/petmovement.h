#pragma once
// Where a pet goes, and whether it may: walks over the navigation mesh, flights, teleports, free places on the floor,
// and the moves that activities play with it. Nobody else drives its agent and its obstacle.
//
// A standing pet is a navigation obstacle, a walking one an agent; the two are never on together. One that was lifted
// off the floor is neither. At most one walk, one placement, one adjustment, one snap and one teleport run at a time:
// starting one ends the one before. Who is being placed lands before it walks.

#include <array>
#include <functional>
#include <limits>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/tween/tween.h"
#include "game/records/identities.h"

namespace engine {
class NavAgent;
class NavObstacle;
}  // namespace engine

namespace game {

class ActionControllerBase;
class HuskyRunController;
class PetBehaviour;
enum class PetState : int;

class PetMovement : public engine::Component {
public:
    static constexpr float AGENT_STOPPING_DISTANCE = 0.1f;  // units from the target

    // --- walking -----------------------------------------------------------------------------------------------------
    void WalkToTarget(engine::Vec3 target);  // starts 0.1 s later, when the pet is no obstacle any more
    // A stroll within the ranges (x: from, y: to); zero ranges stand for the walk bounds.
    void RandomizeWalkTarget(engine::Vec2 rangeX = engine::Vec2(0), engine::Vec2 rangeZ = engine::Vec2(0));
    void UpdateAgentDestination(engine::Vec3 position);  // of a walk that has begun
    void PrepareAgentForAction(float stoppingDistance, bool changeAvoidanceType);
    void Walk();  // the frame's step
    void StopWalking(bool setToObstacle);
    void CancelMoves();  // all but the walk, and the landing
    void Stop();         // whatever moves it
    bool IsPetWalkingOrFlying() const { return isWalking || isFlying; }
    bool IsOnItsWay() const;      // to an activity: others make room
    void SetFlying(bool flying);  // on the spot
    float GetMinDistanceToRun() const { return minDistanceToRun; }
    void PerformTeleport(float targetZ);

    // --- standing ----------------------------------------------------------------------------------------------------
    void SetPosition(engine::Vec3 position);  // the companion comes along
    void SetRandomPosition();
    void PlacePetToAvailableSpot();  // the nearest one: it hops there
    void FindAvailablePositionAfterSequence(OnActionFinishState finish);
    void ComeToGround();  // it may have been flying, or up on a toy
    void SetToObstacle();
    void DisableObstacle();
    void LeaveFloor();  // into the player's hand, or out of the scene

    // --- moves without the agent -------------------------------------------------------------------------------------
    // Straight on, at the agent's speed, or at 1 with the walk animation.
    void AnimateMovementToPosition(engine::Vec3 target, bool startWalkAnimation, PetState state,
                                   std::function<void()> onFinish);
    void SnapTo(ActionControllerBase& activity);  // the arc onto it after a drop
    void SimulateJumpAnimation(float durationVertical, float durationHorizontal, engine::GameObject& bone,
                               engine::Vec3 target);
    void SimulateMovementInFixedDuration(float duration, engine::GameObject& target, bool followRotation);
    void SimulateMovementInFixedDuration(float duration, engine::Vec3 target, bool followRotation, engine::Vec3 euler);
    void CancelScriptedMoves();

    void Fields(engine::FieldList& f) override;

private:
    engine::Routine WalkRoutine(engine::Vec3 target);
    engine::Routine ClearTheWay();
    bool CanFly(engine::Vec3 target) const;
    void StartFlight(engine::Vec3 target);
    bool ShouldRun(engine::Vec3 target) const;
    void BeginWalk(engine::Vec3 target);
    void FaceWhereItWalks();
    void CheckIfStuck();
    void UpdateMoveAnimation();
    void KeepStep(engine::Vec3 velocity);
    HuskyRunController* SnowballRun() const;  // null unless it is an adult husky
    bool UpdateSnowball(float speed);
    void ReachTarget();
    void ResetAgent();
    float Acceleration() const;

    engine::Routine TeleportRoutine(float targetZ);
    void BeginTeleport();
    void Reappear(float targetZ);
    void EndTeleport();

    engine::Routine PlacementRoutine(float speed);
    void HopAside();
    void CancelPlacement();
    engine::Routine AdjustmentRoutine(engine::Vec3 target, bool startWalkAnimation, PetState state,
                                      std::function<void()> onFinish);
    void CancelPositionAdjustment();
    void ExecuteAfterRepositionSequence();
    void StartSnap(ActionControllerBase& activity);
    void SnapAlongArc(ActionControllerBase& activity, engine::Vec3 target);
    bool RefusesAsEgg() const;

    engine::Ref<PetBehaviour> petBehaviour;
    engine::Ref<engine::NavAgent> agent;
    engine::Ref<engine::NavObstacle> obstacle;

    // units per second
    float wanderingSpeed = 1.2f, walkingSpeed = 2, runningSpeed = 4, childRunningSpeed = 3;
    float speedModifier = 1.3f, accelerationModifier = 3;  // of zoomies
    float minDistanceToRun = 5;

    engine::RoutineSlot walkCoroutine, teleportCoroutine, placementCoroutine, walkAdjustmentCoroutine;
    engine::Tween snappingTween;
    std::array<engine::Tween, 2> scriptedMoves;  // turning or rising, and moving

    bool isWalking = false, isFlying = false;
    int walkAnimIndex = 1;  // 1 to 3
    float timeSinceLastFlip = 0;
    double flyStartTime = -std::numeric_limits<double>::infinity();

    bool isStuck = false;
    int stuckCount = 0;
    float currentStuckTime = 0;
    engine::Vec3 lastPos{0};
};

}  // namespace game
