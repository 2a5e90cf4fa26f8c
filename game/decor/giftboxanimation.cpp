/*
 * Rocks a present in an endless routine that waits, shakes and now and then waits longer.
 */
#include "game/decor/giftboxanimation.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/tween/tween.h"

namespace game {

using engine::Random;

void GiftBoxAnimation::StartAnimation() {
    shaking.Start(*this, ShakeAndRest());
}

// The first pause differs more, so that presents side by side don't move as one.
engine::Routine GiftBoxAnimation::ShakeAndRest() {
    const float restsAfter = Random::Range(4.f, 7.f);
    float pause = Random::Range(shakeTimeRange.x, shakeTimeRange.y) + Random::Range(-2.5f, 2.5f);
    float awake = 0;
    while (true) {
        co_await engine::Seconds(pause);
        Shake();
        awake += pause;
        pause = Random::Range(shakeTimeRange.x, shakeTimeRange.y);
        // With a limit of 6 and pauses of 4 seconds, the first shake brings the sum to 4 and the
        // second to 8, so the sum is cleared and the next pause grows by 3 to 6 seconds.
        if (awake < restsAfter) continue;
        awake = 0;
        pause += Random::Range(3.f, 6.f);
    }
}

void GiftBoxAnimation::Shake() {
    constexpr float kSwing = 0.09f;  // seconds
    float delay = 0;
    for (const float degrees : {5.f, -5.f, 3.f, -2.f, 0.f}) {
        // All five turns are ordered at once and follow each other by their delays, from 0 to 0.36
        // seconds; the last ends upright.
        engine::tween::RotateZ(object(), degrees, kSwing).Delay(delay);
        delay += kSwing;
    }
}

void GiftBoxAnimation::Fields(engine::FieldList& f) {
    f("shakeTimeRange", shakeTimeRange);
}

void GiftBoxAnimation::Operations(engine::OperationList& o) {
    o("StartAnimation", &GiftBoxAnimation::StartAnimation);
}

}  // namespace game
