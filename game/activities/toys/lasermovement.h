#pragma once
// Leads the dot of the laser over the floor: it circles where it is, and when it is asked to, it runs on in waves to
// the next point of a route that goes from side to side.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/tween/tween.h"

namespace engine {
class Collider;
}

namespace game {

class LaserMovementController : public engine::Component {
public:
    void StartLaserSequence();  // with a new route
    void ChangeToNextTarget(bool fast);
    void SetIdleState();
    void TerminateSequence();
    engine::Vec3 GetLaserPointPosition() const;
    engine::Vec3 GetLaserMoveTargetPosition() const { return currentTarget; }  // where it goes, or has gone last

    void Fields(engine::FieldList& f) override;

private:
    void GeneratePoints();
    engine::Vec3 GeneratePoint(float x) const;
    engine::Routine RunOn(float seconds);
    engine::Routine Circle();

    engine::Ref<engine::Collider> movementBounds;  // the part of the floor
    engine::Ref<engine::GameObject> laserEndPoint;
    float minDistanceBetweenPoints = 2;
    float fastMoveDuration = 0.7f;                                      // seconds
    engine::Vec2 numberOfPoints{4, 7}, moveDuration{2.2f, 3.4f};        // ranges, as all below
    engine::Vec2 frequency{2, 4}, amplitude{0.15f, 0.4f};               // of the waves
    engine::Vec2 movementFrequency{2, 4}, wanderDistance{0.2f, 0.35f};  // petals and size of the circles

    engine::RoutineSlot run;
    engine::Tween glide;
    std::vector<engine::Vec3> points;
    engine::Vec3 currentTarget{0};
};

}  // namespace game
