#pragma once
// How a companion gets about: on foot or in the air.

#include "engine/core/math.h"

namespace engine {
class GameObject;
}

namespace game {

class ICompanionMovement {
public:
    virtual void EnableMovement() = 0;
    virtual void Teleport(engine::GameObject* to) = 0;  // null: to its follow point
    virtual void CancelMoving() = 0;                    // and follows again
    virtual void MoveTo(engine::Vec3 position) = 0;     // stops following; arrival calls OnTargetReached
    virtual void SetFollowState(bool follow) = 0;
    virtual void PlaceToAvailableSpot() = 0;  // off a spot that another companion has
    virtual void SetObstacleState(bool obstacle) = 0;

protected:
    ~ICompanionMovement() = default;
};

}  // namespace game
