#include "game/minigames/stage/minigamestage.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/ui/label.h"
#include "game/economy/giftboxprogresshandler.h"
#include "game/economy/playercontroller.h"
#include "game/minigames/stage/doublecoinscontroller.h"
#include "game/shell/datahandler.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/panelscontroller.h"
#include "services/ads/adservices.h"

namespace game {

namespace {

void Sound(const char* name) {
    PlaySound(name);
    Vibrate(HapticDuration::Heavy);
}

}  // namespace

void MiniGameStage::ShowLevel(int number) {
    for (const auto& text : levelTexts) text->SetNumber(number);
}

void MiniGameStage::Win(int coins) {
    if (auto* gifts = GiftBoxProgressHandler::Instance()) gifts->AddReward(coins, true);
    ShowWin(coins);
}

void MiniGameStage::ShowWin(int coins) {
    winPanel->SetActive(true);
    doubleCoins->SetCurrentReward(coins);
    Sound("SN-match2-win");
}

void MiniGameStage::OfferContinue() {
    continuePanel->SetActive(true);
}
void MiniGameStage::CloseOffer() {
    continuePanel->SetActive(false);
}

void MiniGameStage::EndOffer() {
    CloseOffer();
    onLost.Raise();
}

void MiniGameStage::Lose(int coins) {
    if (PlayerController* wallet = PlayerController::Instance()) wallet->IncreaseMoney(coins, false);
    DataHandler::SaveSoon();
    ShowLoss(coins);
}

void MiniGameStage::ShowLoss(int coins) {
    coinsLostText->SetText("+" + std::to_string(coins));
    lossPanel->SetActive(true);
    Sound("SN-match2-lose");
}

void MiniGameStage::PlayAgain() {
    if (ScenesManagement* scenes = ScenesManagement::Instance())
        scenes->LoadScene(ScenesManagement::GetCurrentScene(), true);
}

void MiniGameStage::ClosePanels() {
    for (const auto& panel : {pausePanel, winPanel, continuePanel, lossPanel}) panel->SetActive(false);
}

void MiniGameStage::AppPaused(bool paused) {
    const ScenesManagement* scenes = ScenesManagement::Instance();
    if (scenes && scenes->IsMaskMoving()) return;  // it would stand still too, closed
    const PanelsController* panels = PanelsController::Instance();
    if (paused && panels && !panels->AnyPanelEnabled() && !services::AdServices::IsShowing())
        pausePanel->SetActive(true);
}

void MiniGameStage::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("pausePanel", pausePanel);
    f("winPanel", winPanel);
    f("continuePanel", continuePanel);
    f("lossPanel", lossPanel);
    f("levelTexts", levelTexts);
    f("doubleCoins", doubleCoins);
    f("coinsLostText", coinsLostText);
}

void MiniGameStage::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("EndOffer", &MiniGameStage::EndOffer);
    o("PlayAgain", &MiniGameStage::PlayAgain);
}

}  // namespace game
