/*
 * Switches the mark's object on and off to follow ShouldShow, with an animation each way. Show
 * plays "appear" and then loops "pulse"; closing waits, plays "disappear" and ends in Hide. Both
 * share isClosing, which late callbacks check before they act.
 */
#include "game/hud/badge.h"

#include <utility>

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/tween/tween.h"
#include "game/animation/animationscontrollerui.h"
#include "game/records/savedstats.h"
#include "game/ui/pulsate.h"

namespace game {

namespace {
constexpr float DELAY_BEFORE_CLOSE_ANIMATION = 0.5f;  // seconds
}

void Badge::Started() {
    Listen();
    if (ShouldShow())
        Show();
    else
        object().SetActive(false);
}

// Its screen is back: a button that was away no longer pulsates.
void Badge::Enabled() {
    if (HasStarted()) PulsateButton();
}

// Its screen was left while it closed.
void Badge::Disabled() {
    Hide();
}

void Badge::Refresh() {
    // A closing mark counts as gone, so if it is wanted again Show runs and calls off the closing.
    const bool shown = object().IsActive() && !isClosing;
    if (shown == ShouldShow()) return;
    if (!shown)
        Show();
    else if (object().IsActiveInHierarchy())
        CloseWithAnimation();
    else
        object().SetActive(false);
}

void Badge::Show() {
    engine::tween::Cancel(this);
    isClosing = false;
    // Switching the object on leads to Enabled, which pulsates the button; an object already
    // active gets no such call.
    if (object().IsActiveInHierarchy())
        PulsateButton();
    else
        object().SetActive(true);
    auto& animations = Need<AnimationsControllerUI>();
    animations.SetAnimation("appear", 0).SetOnComplete(this, [this, &animations] {
        if (!isClosing) animations.SetAnimation("pulse", 0).SetLoop(true);
    });
}

void Badge::PulsateButton() {
    // A stat of 0 means the player has never gone there.
    if (buttonPulsate && SavedStats::GetStat(enterTimesStat) == 0) buttonPulsate->StartPulsate(true);
}

void Badge::CloseWithAnimation() {
    isClosing = true;
    if (buttonPulsate) buttonPulsate->StopPulsate();
    engine::tween::Call(this, DELAY_BEFORE_CLOSE_ANIMATION, [this] {
        Need<AnimationsControllerUI>().SetAnimation("disappear", 0).SetOnComplete(this, [this] { Hide(); });
    });
}

// Unless it has been called back meanwhile.
void Badge::Hide() {
    // The flag is cleared before the object goes off, because that leads to Disabled and back
    // here; the second call then does nothing.
    if (std::exchange(isClosing, false)) object().SetActive(false);
}

void Badge::Fields(engine::FieldList& f) {
    f("buttonPulsate", buttonPulsate);
    f("enterTimesStat", enterTimesStat);
}

}  // namespace game
