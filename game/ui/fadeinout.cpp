/*
 * Keeps a graphic fading between two opacities by letting the end of each fade start the opposite
 * one.
 */
#include "game/ui/fadeinout.h"

#include "engine/core/fields.h"
#include "engine/ui/graphic.h"

namespace game {

using namespace engine;

void FadeInOut::FadeIn() {
    // The new fade replaces the finished one in the field, so Disabled cancels whichever is
    // running and thereby ends the chain.
    tween = tween::Fade(*targetRect, fadeInAlpha, fadeDuration).Ease(tweenType).OnComplete([this] { FadeOut(); });
}

void FadeInOut::FadeOut() {
    tween = tween::Fade(*targetRect, fadeOutAlpha, fadeDuration).Ease(tweenType).OnComplete([this] { FadeIn(); });
}

void FadeInOut::Fields(FieldList& f) {
    Component::Fields(f);
    f("targetRect", targetRect);
    f("fadeInAlpha", fadeInAlpha);
    f("fadeOutAlpha", fadeOutAlpha);
    f("fadeDuration", fadeDuration);
    f("tweenType", tweenType);
}

}  // namespace game
