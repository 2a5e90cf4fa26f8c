#pragma once
// In the Christmas season a plane pulls a banner over the map now and then.

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace game {

class AnimationsController;

class HolidayPlane : public engine::Component {
public:
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    void Fly();
    float DrawPause() const;

    engine::Ref<engine::GameObject> plane, startPos, endPos;
    engine::Ref<AnimationsController> animController;
    engine::Vec2 flyIntervalRange{10, 25};  // seconds between two flights
    float flightTime = 25;                  // seconds
    float startFlyTimer = 0;
    bool isFlying = false;
};

}  // namespace game
