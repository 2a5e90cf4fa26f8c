/*
 * Offers the coins of a won level a second time for a film, and moves the coins and their bar to
 * make room for the button. SetCurrentReward has to come first, because the click on the offer and
 * both count-ups read currentReward. A film seen to its end pays that amount once more, takes the
 * offer away and counts the text on to the double. ShowAmount keeps shownAmount in step with the
 * text, and a count-up compares against it to see whether there is a new number to show.
 */
#include "game/minigames/stage/doublecoinscontroller.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/operations.h"
#include "engine/ui/label.h"
#include "engine/ui/recttransform.h"
#include "game/minigames/stage/adtimer.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/pulse.h"
#include "game/ui/rewardedoffer.h"
#include "game/wallet/playercontroller.h"

namespace game {

using engine::Vec3;

namespace {
constexpr float kPulseTime = 1 / 6.f, kPulseScale = 1.5f;    // there, and back again
constexpr float kOfferTime = 12, kTimeBeforeOfferFades = 2;  // seconds
}  // namespace

// --- the offer -------------------------------------------------------------------------------------------------------

void DoubleCoinsController::Initialize() {
    if (!buttonGO) return;  // a game without the offer
    if (auto* timer = buttonGO->Get<AdTimer>()) timer->StartTimer(kOfferTime, kTimeBeforeOfferFades);
    SetToDoubleCoinsBar();
}

void DoubleCoinsController::SetToDoubleCoinsBar() {
    LayOut(true);
}
void DoubleCoinsController::SetToDefaultBar() {
    LayOut(false);
}

// Switches the button, the coins and the bar together, so that they agree on one layout. It uses
// buttonGO without asking, which is why Initialize returns early where there is none.
void DoubleCoinsController::LayOut(bool offered) {
    buttonGO->SetActive(offered);
    Vec3 place = coinsContainer->LocalPosition();
    place.x = (offered ? coinsContainerWithDoubleCoinsPos : coinsContainerDefaultPos).x;
    coinsContainer->SetLocalPosition(place);
    if (!coinsBar) return;
    // Only the width differs between the two layouts; the height is read back and kept.
    coinsBar->SetSize({offered ? coinsBarWithDoubleCoinsWidth : coinsBarDefaultWidth, coinsBar->Size().y});
    Vec3 barPlace = coinsBar->object().LocalPosition();
    barPlace.x = offered ? coinsBarWithDoubleCoinsXPos : coinsBarDefaultXPos;
    coinsBar->object().SetLocalPosition(barPlace);
}

void DoubleCoinsController::SetCurrentReward(int reward) {
    currentReward = reward;
    ShowAmount(reward);
}

void DoubleCoinsController::ShowAmount(int amount) {
    shownAmount = amount;
    coinsEarnedText->SetText("+" + std::to_string(amount));
}

void DoubleCoinsController::OnWatchAdClicked() {
    // Since 0 stands for a reward that is not set, a level that paid no coins is turned away here
    // too.
    if (currentReward == 0) return engine::LogError("Reward was not set yet... double coins unavailable");
    OfferFilm(services::AdLocation::KEYWORD_DOUBLE_COINS, *this,
              [this](bool completed, float) { AfterAdMethod(completed); });
}

// --- the coins, again ------------------------------------------------------------------------------------------------

void DoubleCoinsController::AfterAdMethod(bool completed) {
    if (!completed) return;
    VantelEventsManager::SendCustomEvent("Monetization", "Ads", "Rewarded",
                                         engine::ToString(sceneNameEventPrefix) + "_double_coins", currentReward);
    afterAdEvent.Raise();
    // This is the second share only. With a reward of 30, the player gets 30 more here, while the
    // text below runs from +30 to +60.
    PlayerController::The().IncreaseMoney(currentReward, kAnimationDuration, true);
    SetToDefaultBar();
    PlaySound(kCoinsSound);
    CountUp(currentReward, 2 * currentReward, kAnimationDuration);
}

engine::Tween DoubleCoinsController::CountUpReward(float seconds) {
    // SetCurrentReward has left shownAmount at the full reward, and CountUp passes over amounts
    // that are not above it. Without this step back to 0 the text would stand still.
    ShowAmount(0);
    return CountUp(0, currentReward, seconds);
}

engine::Tween DoubleCoinsController::CountUp(int from, int to, float seconds) {
    return engine::tween::Value(this, 0, 1, seconds, [this, from, to](float share) {
        // The fraction is cut off: from 30 to 60, a share of 0.49 gives 30 + 14 = 44. The clamp
        // keeps the amount between from and to, and a share of 1 lands on to.
        const int amount = from + static_cast<int>(static_cast<float>(to - from) * engine::Clamp01(share));
        // Frames in which the whole number has not grown are skipped, so the coin is pulsed for a
        // new number and not for every frame.
        if (amount <= shownAmount) return;
        ShowAmount(amount);
        PulseCoin();
    });
}

void DoubleCoinsController::PulseCoin() {
    // Particles are tied to the result of Pulse: when it returns false, no copy is made.
    if (Pulse(*coinVisual, kPulseScale, kPulseTime))
        coinsParticles->Clone(coinsParticlesContainer.Get()).SetActive(true);
}

// --- authored values -------------------------------------------------------------------------------------------------

void DoubleCoinsController::Fields(engine::FieldList& f) {
    f("sceneNameEventPrefix", sceneNameEventPrefix);
    f("coinsContainer", coinsContainer);
    f("coinsContainerDefaultPos", coinsContainerDefaultPos);
    f("coinsContainerWithDoubleCoinsPos", coinsContainerWithDoubleCoinsPos);
    f("coinsBar", coinsBar);
    f("coinsBarDefaultXPos", coinsBarDefaultXPos);
    f("coinsBarWithDoubleCoinsXPos", coinsBarWithDoubleCoinsXPos);
    f("coinsBarDefaultWidth", coinsBarDefaultWidth);
    f("coinsBarWithDoubleCoinsWidth", coinsBarWithDoubleCoinsWidth);
    f("coinsEarnedText", coinsEarnedText);
    f("coinsParticles", coinsParticles);
    f("coinVisual", coinVisual);
    f("coinsParticlesContainer", coinsParticlesContainer);
    f("buttonGO", buttonGO);
    f("afterAdEvent", afterAdEvent);
}

void DoubleCoinsController::Operations(engine::OperationList& o) {
    o("OnWatchAdClicked", &DoubleCoinsController::OnWatchAdClicked);
    o("SetToDefaultBar", &DoubleCoinsController::SetToDefaultBar);
}

}  // namespace game
