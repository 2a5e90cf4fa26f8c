/*
 * Shows a gain in two steps: the text reads +0 at once, and after the delay a routine starts the
 * pulse and puts in the real amount when kSwellTime has passed.
 */
#include "game/minigames/stage/coingainanimation.h"

#include "engine/core/fields.h"
#include "engine/ui/label.h"
#include "game/ui/pulse.h"

namespace game {

namespace {
constexpr float kSwellTime = 0.275f, kSwellScale = 1.5f;  // there, and back again
}

void CoinGainAnimation::AnimateCoinGain(int coins) {
    SetText(0);
    Start(Gain(coins));
}

engine::Routine CoinGainAnimation::Gain(int coins) {
    co_await engine::Seconds(delay);
    // Only the copy is activated, so coinParticles stays a template for the next gain.
    coinParticles->Clone(&object()).SetActive(true);
    Pulse(*coinVisual, kSwellScale, kSwellTime);
    co_await engine::Seconds(kSwellTime);
    SetText(coins);
}

void CoinGainAnimation::SetText(int coins) {
    coinGainText->SetText("+" + std::to_string(coins));
}

void CoinGainAnimation::Fields(engine::FieldList& f) {
    f("coinGainText", coinGainText);
    f("coinVisual", coinVisual);
    f("coinParticles", coinParticles);
    f("delay", delay);
}

}  // namespace game
