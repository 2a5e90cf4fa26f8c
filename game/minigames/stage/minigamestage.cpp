/*
 * Opens and closes the panels of a small game, with the sounds, buzzes and coin animations that go
 * with them. A win only shows its coins here, since Reward hands them over separately. After a
 * loss, OfferContinue opens the offer; CloseOffer ends it when the player goes on, while EndOffer
 * also raises onLost, where the game's own component can pay and call Lose. The countdown itself
 * belongs to TimerController and is only held and released from here.
 */
#include "game/minigames/stage/minigamestage.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/ui/label.h"
#include "game/economy/giftboxprogresshandler.h"
#include "game/minigames/stage/coingainanimation.h"
#include "game/minigames/stage/doublecoinscontroller.h"
#include "game/minigames/stage/timercontroller.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/panelscontroller.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/straytaps.h"
#include "game/wallet/playercontroller.h"
#include "services/ads/adservices.h"

namespace game {

void MiniGameStage::ShowLevel(int number) {
    for (const auto& text : levelTexts) text->SetNumber(number);
}

void MiniGameStage::Reward(int coins) {
    GiftBoxProgressHandler::The().AddReward(coins, true);
}

void MiniGameStage::ShowWin(int coins) {
    winPanel->SetActive(true);
    // Until this is set, a click on the offer to double the coins is refused.
    doubleCoins->SetCurrentReward(coins);
    if (winCoins) winCoins->AnimateCoinGain(coins);
    PlaySound("SN-match2-win");
    Vibrate(HapticDuration::Heavy);
}

void MiniGameStage::AnnounceLoss() {
    PlaySound("SN-match2-lose");
    Vibrate(HapticDuration::Heavy);
}

void MiniGameStage::OfferContinue() {
    continuePanel->SetActive(true);
    // Without a film there is no countdown to hold, so the routine below must not start: it would
    // resume the timer that PrepareLifeButton pauses.
    if (!GameManager::ShowRewarded()) return PrepareLifeButton();
    holdCountdown.Start(*this, HoldCountdown());
}

// Else it would run out for a child that taps the button all the time and is not heard yet.
engine::Routine MiniGameStage::HoldCountdown() {
    // The countdown rests for as long as stray taps keep coming, looked at once in each frame. If
    // there are none, it resumes without waiting for a frame.
    TimerController::The().PauseTimer();
    while (StrayTaps::AreComing()) co_await engine::NextFrame();
    TimerController::The().ResumeTimer();
}

void MiniGameStage::PrepareLifeButton() {
    adIcon->SetActive(false);
    timer->SetActive(false);
    // Hiding the timer is not enough: its countdown could still run out and end an offer that
    // shows no clock.
    TimerController::The().PauseTimer();
}
void MiniGameStage::CloseOffer() {
    continuePanel->SetActive(false);
}

void MiniGameStage::EndOffer() {
    // The offer closes first, so that a listener which opens the loss panel does not find it still
    // open.
    CloseOffer();
    onLost.Raise();
}

void MiniGameStage::Lose(int coins) {
    // The coins are booked before the panel opens, so they do not depend on the animation being
    // watched.
    PlayerController::The().IncreaseMoney(coins, false);
    ShowLoss(coins);
}

void MiniGameStage::ShowLoss(int coins) {
    lossPanel->SetActive(true);
    lossCoins->AnimateCoinGain(coins);
    PlaySound("SN-coins-collected");
}

void MiniGameStage::PlayAgain() {
    ScenesManagement::The().LoadScene(ScenesManagement::GetCurrentScene(), true);
}

void MiniGameStage::ClosePanels() {
    for (const auto& panel : {pausePanel, winPanel, continuePanel, lossPanel}) panel->SetActive(false);
}

void MiniGameStage::AppPaused(bool paused) {
    // A panel that is open already, or an ad on the screen, keeps the pause panel away. Coming
    // back does not close it: only paused = true has an effect.
    if (paused && !PanelsController::IsAnyPanelOpen() && !services::AdServices::IsShowing())
        pausePanel->SetActive(true);
}

void MiniGameStage::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("pausePanel", pausePanel);
    f("winPanel", winPanel);
    f("continuePanel", continuePanel);
    f("lossPanel", lossPanel);
    f("adIcon", adIcon);
    f("timer", timer);
    f("levelTexts", levelTexts);
    f("doubleCoins", doubleCoins);
    f("winCoins", winCoins);
    f("lossCoins", lossCoins);
}

void MiniGameStage::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    // Buttons of the stage call these by the quoted name, so a renamed method should keep its
    // string or have the content changed with it.
    o("PrepareLifeButton", &MiniGameStage::PrepareLifeButton);
    o("EndOffer", &MiniGameStage::EndOffer);
    o("PlayAgain", &MiniGameStage::PlayAgain);
}

}  // namespace game
