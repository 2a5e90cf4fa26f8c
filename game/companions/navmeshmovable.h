#pragma once
// The base of creatures that walk through the room by themselves: standing, one is an obstacle; walking, an agent;
// never both at once, with one frame between the two. Pets drive their own agent.

#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/enum.h"
#include "engine/core/math.h"

namespace engine {
class NavAgent;
class NavObstacle;
}  // namespace engine

namespace game {

class AnimationsController;

class NavmeshMovable : public engine::Component {
public:
    ENGINE_NESTED_ENUM(Direction, NotSet, Left, Right);

    struct MoveAnimation {
        std::string animName;
        float speedPercentActivation = 0;  // of moveSpeed, from which on it is played
        void Fields(engine::FieldList& f);
    };
    struct DirectionRotation {
        Direction dir = Direction::NotSet;
        engine::Vec3 rotation{0};  // local angles
        void Fields(engine::FieldList& f);
    };

    void MoveToTarget(engine::Vec3 target);
    void MoveToTarget(engine::Vec3 target, float stoppingDistance);
    void StopMovement(bool disableAgent);
    void SetToObstacle() { StopMovement(true); }
    void EnableAgent();
    void DisableAgent();
    void DisableObstacle();
    void TeleportTo(engine::Vec3 point);
    void SetDirection(Direction direction);
    Direction GetCurrentDirection() const { return currentDirection; }

    void Created() override;  // overrides call these two
    void Update() override;
    void Fields(engine::FieldList& f) override;

protected:
    virtual void OnMoveTargetReached() = 0;

    bool CanReachTarget(engine::Vec3 point) const;
    bool IsMoving() const { return isMoving; }
    void ChangeMoveSpeed(float speed, bool updateAgent);

    float moveSpeed = 4;  // units per second
    float defaultStoppingDistance = 0.1f;
    float obstacleAvoidanceRadius = 0.5f;
    bool setToObstacleOnAwake = false;
    bool logDestination = true;
    bool useAnimations = false;
    std::vector<MoveAnimation> moveAnimations;
    engine::Ref<engine::GameObject> rotationTransform;  // turned left and right; its own object unless set
    std::vector<DirectionRotation> directionRotations{{Direction::Left, {25, 0, 0}}, {Direction::Right, {-25, 180, 0}}};

    engine::Ref<engine::NavAgent> agent;
    engine::Ref<engine::NavObstacle> obstacle;  // may be missing
    engine::Ref<AnimationsController> animationsController;

private:
    engine::Routine StartWalk(engine::Vec3 target);
    void CheckIfStuck();
    void UpdateDirection();
    void UpdateAnimation();
    void CheckArrival();

    engine::Vec3 walkTarget{0}, lastPos{0};
    engine::RoutineSlot moveCoroutine;
    Direction currentDirection = Direction::NotSet;
    bool isMoving = false, isStuck = false;
    bool gotStuck = false;  // for good: a walker that was stuck once stays thin
    int stuckCount = 0;
    float currentStuckTime = 0, timeSinceLastFlip = 0;
    double animChangeTime = 0;
};

}  // namespace game
