/*
 * Two tweens per half-breath, one of scale and one of alpha, run for the same random time, and the
 * end of the scale tween starts the opposite half. Targets are taken from the scale and alpha read
 * at the start, so the random sizes never add up to a drift.
 */
#include "game/map/sun.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/render/spriterenderer.h"
#include "engine/tween/tween.h"

namespace game {

using engine::Random;

void Sun::Started() {
    picture = Get<engine::SpriteRenderer>();
    initialScale = object().LocalScale().x;
    initialAlpha = picture->color.a;
    Breathe(true);
}

void Sun::Breathe(bool in) {
    const float smallest = 1 - scaleIntensity;
    // With scaleIntensity 0.5, smallest is 0.5: breathing in picks 1 to 2, breathing out 0.5 to 1.
    const float size = in ? Random::Range(1.f, 1 / smallest) : Random::Range(smallest, 1.f);
    const float seconds = Random::Range(scaleFrequencyRange.x, scaleFrequencyRange.y) / scaleFrequency;
    const float brightness = in ? size * alphaIntensityByScale : size / alphaIntensityByScale;
    engine::tween::Fade(*picture, initialAlpha * brightness, seconds);
    engine::tween::Scale(object(), engine::Vec3(initialScale * size, initialScale * size, 1), seconds)
        .OnComplete([this, in] { Breathe(!in); });
}

void Sun::Fields(engine::FieldList& f) {
    f("alphaIntensityByScale", alphaIntensityByScale);
    f("scaleIntensity", scaleIntensity);
    f("scaleFrequency", scaleFrequency);
    f("scaleFrequencyRange", scaleFrequencyRange);
}

}  // namespace game
