#pragma once
// A string of lights whose glow fades on and off.

#include "engine/core/component.h"
#include "engine/tween/tween.h"

namespace engine {
class SkeletonAnimation;
}

namespace game {

class LedsController : public engine::Component {
public:
    void ChangeGlowState();

    void Started() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Ref<engine::SkeletonAnimation> glow;  // the lit bulbs, over the dark ones
    bool glowOnStart = true, glowOn = true;
    float glowChangeDuration = 0.25f;  // seconds
    engine::Tween fade;
};

}  // namespace game
