/*
 * Gives decor items their colour pulses and their bounce when they are selected or change their
 * theme. The running tweens are kept in color and bounce, so that each effect can be cancelled
 * before the next one starts.
 */
#include "game/decor/decoratable.h"

#include "engine/core/fields.h"
#include "game/decor/decorcontroller.h"

namespace game {

using namespace engine;

namespace {
constexpr float kPulsePause = 1;  // seconds
const Color kWhite{1, 1, 1, 1};
}  // namespace

void Decoratable::ChangeItemTheme(Theme theme, bool useSelectionEffect, bool canBounce) {
    // A scale of zero means that none has been noted yet. It has to be taken before the first
    // bounce, which multiplies it and would otherwise grow from a wrong size.
    if (initialScale == Vec3(0)) initialScale = Shown().LocalScale();
    currentTheme = theme;
    OnDeselect();
    ChangeTheme(theme);
    if (useSelectionEffect) PlaySelectedEffect();
    if (canBounce && useBounceAnim) Bounce();
}

void Decoratable::Bounce() {
    const DecorEffects& effects = DecorController::The().Effects();
    bounce.Cancel();
    // Half the duration each way: with 0.4 seconds it takes 0.2 out and 0.2 back.
    bounce = tween::Scale(Shown(), initialScale * effects.bounceScaleMult, effects.selectionEffectDuration / 2);
    bounce.PingPong(2);
}

void Decoratable::OnSelect() {
    initialScale = Shown().LocalScale();
    const DecorEffects& effects = DecorController::The().Effects();
    AnimateColor(effects.selectionEffectColor, effects.selectionEffectDuration);
}

void Decoratable::PlaySelectedEffect() {
    const DecorEffects& effects = DecorController::The().Effects();
    AnimateColor(effects.selectedEffectColor, effects.selectedEffectDuration);
}

// There and back; after a pause the next pulse.
void Decoratable::AnimateColor(Color target, float seconds) {
    // Each stage stores its successor in color, so this one cancel stops the chain wherever it is.
    // The first pulse has the given colour, and later ones come from PlaySelectedEffect.
    color.Cancel();
    const auto show = [this, target](float share) { SetColor(Lerp(kWhite, target, Clamp01(share))); };
    color = tween::Value(this, 0, 1, seconds, show).Ease(Ease::InSine).OnComplete([this, seconds, show] {
        color = tween::Value(this, 1, 0, seconds, show).Ease(Ease::InSine).OnComplete([this] {
            color = tween::Call(this, kPulsePause, [this] { PlaySelectedEffect(); });
        });
    });
}

void Decoratable::StopEffects() {
    color.Cancel();
    SetColor(kWhite);
    // Only a bounce cut short leaves a wrong scale behind.
    if (!bounce.IsRunning()) return;
    bounce.Cancel();
    Shown().SetLocalScale(initialScale);
}

void Decoratable::EnableLockedItemEffect() {
    SetColor(DecorController::The().Effects().lockedItemEffectColor);
}

void Decoratable::Fields(FieldList& f) {
    f("useBounceAnim", useBounceAnim);
}

}  // namespace game
