#pragma once
// The map's sun breathes: it grows and shrinks, and shines the brighter the larger it is.

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

class Sun : public engine::Component {
public:
    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    void Breathe(bool in);

    float alphaIntensityByScale = 1;
    float scaleIntensity = 0.5f;             // 0 to 1
    float scaleFrequency = 1;                // divides the times below
    engine::Vec2 scaleFrequencyRange{2, 4};  // seconds
    engine::Ref<engine::SpriteRenderer> picture;
    float initialScale = 1, initialAlpha = 1;
};

}  // namespace game
