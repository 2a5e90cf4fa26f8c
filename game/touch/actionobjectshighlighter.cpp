/*
 * Pulses outlines in one of two colours, depending on whether the action can be performed. Each
 * sprite gets a tween of its own that moves the outline's alpha, while skeletons join one of two
 * shared pulses, good or bad, whose single tween sets the width for the whole list.
 */
#include "game/touch/actionobjectshighlighter.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/render/spriterenderer.h"
#include "engine/skeleton/skeletonrenderer.h"

namespace game {

namespace {
constexpr float kThinnest = 0.4f;  // of the full width
}

void ActionObjectsHighlighter::EnableActionOutline(engine::SpriteRenderer& sprite, bool canPerform) {
    engine::Color color = canPerform ? outlineColorGood : outlineColorBad;
    engine::Ref<engine::SpriteRenderer> outlined = &sprite;
    sprite.outlineWidth = outlineWidth;
    // The alpha runs from 1 to 0.2 in half a second and back, until DisableActionOutline cancels
    // it. The colour is copied, so a later SetOutlineColor does not reach an outline that is
    // already pulsing.
    engine::tween::Value(sprite, 1, MIN_FADE_ALPHA_VALUE, FADE_SPEED, [outlined, color](float alpha) {
        outlined->outlineColor = color.WithAlpha(alpha);
    }).PingPong();
}

void ActionObjectsHighlighter::DisableActionOutline(engine::SpriteRenderer& sprite) {
    engine::tween::Cancel(sprite);
    sprite.outlineWidth = 0;
}

void ActionObjectsHighlighter::AnimateSkeletonActionOutline(engine::SkeletonRenderer& skeleton, bool canPerform) {
    Pulse& pulse = canPerform ? good : bad;
    engine::Ref<engine::SkeletonRenderer> outlined = &skeleton;
    if (std::find(pulse.skeletons.begin(), pulse.skeletons.end(), outlined) == pulse.skeletons.end())
        pulse.skeletons.push_back(outlined);
    skeleton.outlineColor = canPerform ? outlineColorGood : outlineColorBad;
    // A running pulse is left alone, so a skeleton that joins late falls in step with the others.
    if (!pulse.width) Start(pulse, skeleton.outlineColor);
}

// With the default width the outline goes from 0.14 to 0.14 * 0.4 = 0.056 and back. The callback
// may hold the pulse by reference because good and bad are members of the object that the tween
// belongs to.
void ActionObjectsHighlighter::Start(Pulse& pulse, engine::Color color) {
    pulse.width =
        engine::tween::Value(this, outlineWidth, outlineWidth * kThinnest, FADE_SPEED, [&pulse, color](float width) {
            for (auto& skeleton : pulse.skeletons) {
                // A skeleton may have gone without being stopped first.
                if (!skeleton) continue;
                skeleton->outlineColor = color;
                skeleton->outlineWidth = width;
            }
        });
    pulse.width.Ease(engine::Ease::InSine).PingPong();
}

void ActionObjectsHighlighter::StopAnimatingSkeletonActionOutline(engine::SkeletonRenderer& skeleton) {
    skeleton.outlineWidth = 0;
    // The caller does not say which pulse the skeleton is in, so both are searched. A pulse
    // without skeletons ends its tween.
    for (Pulse* pulse : {&good, &bad}) {
        std::erase(pulse->skeletons, engine::Ref(&skeleton));
        if (pulse->skeletons.empty()) pulse->width.Cancel();
    }
}

void ActionObjectsHighlighter::Fields(engine::FieldList& f) {
    f("outlineColorGood", outlineColorGood);
    f("outlineColorBad", outlineColorBad);
    f("outlineWidth", outlineWidth);
}

}  // namespace game
