#pragma once
// A picture that breathes between two opacities while it is enabled.

#include "engine/core/component.h"
#include "engine/tween/tween.h"

namespace engine {
class Graphic;
}

namespace game {

class FadeInOut : public engine::Component {
public:
    void FadeIn();
    void FadeOut();

    void Enabled() override { FadeOut(); }
    void Disabled() override { tween.Cancel(); }
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::Graphic> targetRect;
    float fadeInAlpha = 1, fadeOutAlpha = 0.5f;
    float fadeDuration = 0.5f;  // seconds each way
    engine::Ease tweenType = engine::Ease::InQuad;
    engine::Tween tween;
};

}  // namespace game
