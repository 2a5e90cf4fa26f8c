#pragma once
// Trembles when tiles burst. The camera hangs below it.

#include "engine/core/math.h"
#include "game/shell/monosingleton.h"

namespace game::match2 {

class CameraShake : public MonoSingleton<CameraShake> {
public:
    void Shake(float duration, float magnitude);  // takes the place of one that still runs

    void Created() override;

private:
    engine::Routine PerformShake(float duration, float magnitude);
    bool MoveTowards(engine::Vec2 target, float distance);  // true: is there

    engine::Vec3 rest{0};
    engine::RoutineSlot shake;
};

}  // namespace game::match2
