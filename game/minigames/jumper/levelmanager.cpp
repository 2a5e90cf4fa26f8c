/*
 * Runs a climb from the start of the scene to its win or loss, and the coin counter that pops up
 * on the way. Created takes the level and the authored sizes, then Started builds the platforms
 * and allows jumping. After a loss, PartialRestart undoes what GameLost did without building the
 * level again. Coins reach the player in AddMoney, while the number on the panel catches up
 * through ShowArrival.
 */
#include "game/minigames/jumper/levelmanager.h"

#include <algorithm>

#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "engine/render/camera.h"
#include "engine/ui/label.h"
#include "game/minigames/jumper/bunny.h"
#include "game/minigames/jumper/camerafollow.h"
#include "game/minigames/jumper/jumpergame.h"
#include "game/minigames/jumper/levelgenerator.h"
#include "game/minigames/jumper/tutorialmanager.h"
#include "game/records/savedstats.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/aspectratiolistener.h"
#include "game/ui/pulse.h"
#include "game/wallet/playercontroller.h"

namespace game::jumper {

using engine::Vec3;

namespace {

constexpr float kWidestView = 22 / 9.f;  // wider screens see as much of the level as this one
constexpr float kWinDelay = 0.35f;       // seconds after the landing
constexpr int kCoinsForLoss = 5;
constexpr float kCoinPulse = 0.275f;  // seconds, up and down each

}  // namespace

// --- the climb -------------------------------------------------------------------------------------------------------

void LevelManager::Created() {
    MiniGameBaseManager::Created();
    currentLevel = kGame.LevelsWon();
    // Kept before anything changes them: the panel grows from 0 back to this scale, and
    // SetupCamSize starts from this size, so repeated changes of the window do not add up.
    moneyPanelScale = moneyPanel->LocalScale();
    initialCameraSize = vCam->GetCamera().orthographicSize;
    MiniGame::AddLevelCommand(SpawnSpecificLevel);
}

void LevelManager::Started() {
    MiniGameBaseManager::Started();
    MiniGameStage::The().ShowLevel(currentLevel + 1);
    AspectRatioListener::AddAspectChangeCallback(this, [this](float ratio) { SetupCamSize(ratio); });
    kGame.CountPlay();
    kGame.ShowStartFilm();
    inputAllowed = true;
    SetupCamSize(vCam->GetCamera().Aspect());
    // Takes the authored camera size, not the one just set, so the shape of the window does not
    // change the level.
    levelGenerator->SpawnLevel(currentLevel, 2 * initialCameraSize);
    vCam->JumpTo(bunny->object());
    if (currentLevel == 0) TutorialManager::The().PrepareForTutorialLevel();
    moneyPanel->SetActive(false);
}

void LevelManager::Update() {
    playTime += engine::Time::Delta();
}

// A tall window shows the platforms on all of their way, and more of what lies ahead.
void LevelManager::SetupCamSize(float aspectRatio) {
    // From square to 22:9 both factors are 1. With a size of 5, a ratio of 0.5 gives 10, which
    // keeps half the width at 5; a ratio of 3 gives about 4.07, which keeps it at about 12.2, as
    // at 22:9.
    const float wide = std::max(1.f, aspectRatio / kWidestView), tall = std::max(1.f, 1 / aspectRatio);
    vCam->GetCamera().orthographicSize = initialCameraSize / wide * tall;
}

void LevelManager::GameWon() {
    won = true;
    // The count goes up first, so a win on level 0 passes 1. A second call would count one more
    // level.
    kGame.Win(++currentLevel, rewardAmount, playTime);
    kGame.Report("gold_gained_from_collectables_per_level", moneyCollected);
    engine::tween::Call(this, kWinDelay, [this] { MiniGameStage::The().ShowWin(rewardAmount); });
}

void LevelManager::GameLost() {
    inputAllowed = false;
    vCam->Follow(nullptr);
    engine::tween::Call(this, noMoreLivesPopupDelay, [] {
        MiniGameStage::The().AnnounceLoss();
        MiniGameStage::The().OfferContinue();
    });
}

void LevelManager::OnWatchAdClicked() {
    kGame.OfferContinue(currentLevel + 1, [] { The().PartialRestart(); });
}

void LevelManager::PartialRestart() {
    inputAllowed = true;
    bunny->Respawn();
    vCam->Follow(&bunny->object());
}

void LevelManager::OnLost() {
    MiniGameStage::The().Lose(kCoinsForLoss);
    kGame.Report("session_time_lost", static_cast<int>(playTime));
}

void LevelManager::SpawnSpecificLevel(int level) {
    // Written before the load, because the next manager takes its level from kGame in Created.
    SavedStats::SetStat(kGame.levelsWon, level);
    ScenesManagement::The().LoadScene(Scenes::Jumper, true);
}

// The panel itself stops time and sounds.
void LevelManager::Pause() {
    // A flag of its own, so that Resume cannot give back the input that a loss has taken away.
    paused = true;
    bunny->FadeOut();
}

void LevelManager::Resume() {
    paused = false;
    bunny->FadeIn();
}

// --- coins on the way ------------------------------------------------------------------------------------------------

void LevelManager::AddMoney(int amount, float flyDuration) {
    // A new coin puts the hiding off: with a flight of 0.5 seconds, the panel starts to shrink
    // 1.05 seconds after the latest one.
    moneyPanelHiding.Cancel();
    EnableMoneyPanel();
    moneyPanelHiding = engine::tween::Call(this, flyDuration + kMoneyGainAnimDuration, [this] { DisableMoneyPanel(); });
    // Has to follow EnableMoneyPanel, which may read the player's money. With 100 coins and 5 to
    // come the panel shows 100, and ShowArrival makes it 105; added earlier, the 5 would count
    // twice.
    PlayerController::The().PerformMoneyAddition(amount);
    moneyCollected += amount;
}

void LevelManager::EnableMoneyPanel() {
    moneyPanelTween.Cancel();
    // A panel that is still active, even a shrinking one, keeps its number: reading the money
    // again would include coins still in flight.
    if (!moneyPanel->IsActive()) {
        ShowMoney(engine::Existing(PlayerController::GetPlayer()).GetMoney());
        moneyPanel->SetLocalScale(Vec3(0));
        moneyPanel->SetActive(true);
    }
    moneyPanelTween = engine::tween::Scale(*moneyPanel, moneyPanelScale, kMoneyPanelScaleDuration);
}

void LevelManager::DisableMoneyPanel() {
    moneyPanelTween.Cancel();
    moneyPanelTween = engine::tween::Scale(*moneyPanel, 0, kMoneyPanelScaleDuration).OnComplete([this] {
        // Inactive only once it has shrunk, which tells the next EnableMoneyPanel to read the
        // money afresh.
        moneyPanel->SetActive(false);
    });
}

void LevelManager::ShowMoney(int amount) {
    shownMoney = amount;
    moneyText->SetNumber(amount);
}

void LevelManager::ShowArrival(int amount) {
    coinParticles->Instantiate(coinUI.Get());
    SoundsController::The().PlayOneShot("SN-coins-collected", 0.4f);
    ShowMoney(shownMoney + amount);
    Pulse(*coinUI, 1.3f, kCoinPulse);
}

// --- authored values -------------------------------------------------------------------------------------------------

void LevelManager::Fields(engine::FieldList& f) {
    MiniGameBaseManager::Fields(f);
    f("vCam", vCam);
    f("bunny", bunny);
    f("levelGenerator", levelGenerator);
    f("noMoreLivesPopupDelay", noMoreLivesPopupDelay);
    f("moneyPanel", moneyPanel);
    f("coinUI", coinUI);
    f("moneyText", moneyText);
    f("coinParticles", coinParticles);
    f("collectablesFlyTarget", collectablesFlyTarget);
}

void LevelManager::Operations(engine::OperationList& o) {
    MiniGameBaseManager::Operations(o);
    o("OnWatchAdClicked", &LevelManager::OnWatchAdClicked);
    o("Pause", &LevelManager::Pause);
    o("Resume", &LevelManager::Resume);
}

}  // namespace game::jumper
