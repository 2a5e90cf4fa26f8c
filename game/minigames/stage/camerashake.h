#pragma once
// Makes the camera that hangs below its object tremble.

#include "engine/core/math.h"
#include "game/shell/monosingleton.h"

namespace game {

class CameraShake : public MonoSingleton<CameraShake> {
public:
    void Shake() { Shake(duration, magnitude); }
    void Shake(float seconds, float distance);  // takes the place of one that still runs

    void Created() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Routine PerformShake(float seconds, float distance);
    bool MoveTowards(engine::Vec2 target, float distance);  // true: is there

    float intensity = 0.01f;  // units per frame
    float magnitude = 0.08f;  // units to each side
    float duration = 0.5f;    // seconds
    engine::Vec3 rest{0};
    engine::RoutineSlot shake;
};

}  // namespace game
