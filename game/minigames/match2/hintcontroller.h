#pragma once
// When moves are suggested, and the hand that points at them.

#include "engine/core/math.h"
#include "game/shell/monosingleton.h"

namespace game::match2 {

class HintController : public MonoSingleton<HintController> {
public:
    float timeForFirstHint = 3, timeForHint = 6;            // seconds without a move, in levels that teach
    float timeForDefaultHint = 8, defaultHintDuration = 4;  // in all others
    engine::Color grayOutColor{0.6f, 0.6f, 0.66f, 1};       // of tiles that can't be matched

    void HintAt(engine::Vec3 position);
    void DisableHint();

    void Fields(engine::FieldList& f) override;

private:
    engine::Vec2 handOffset{0.25f, -0.35f};
    engine::Ref<engine::GameObject> handObject;
};

}  // namespace game::match2
