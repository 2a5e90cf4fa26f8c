/*
 * Keeps the bones, lives and play time of one run and turns them into coins at its end. Losing the
 * last life sets the game over and offers to continue, which gives one life back. FinishLevel must
 * run before ShowWin, because it works out the reward that ShowWin shows.
 */
#include "game/minigames/runner/playerstatscontroller.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/audiosource.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/ui/label.h"
#include "game/minigames/runner/background.h"
#include "game/minigames/runner/collisionshandler.h"
#include "game/minigames/runner/levelgenerator.h"
#include "game/minigames/runner/movementcontroller.h"
#include "game/minigames/runner/runnergame.h"
#include "game/shell/gamemanager.h"
#include "game/shell/gamesettings.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/pulse.h"
#include "game/wallet/playercontroller.h"

namespace game::runner {

namespace {

constexpr float kInvincibleAfterContinue = 3;  // seconds
// Who loses the second level gets enough for a first purchase.
constexpr int kFirstLossLevel = 1, kFirstLossWallet = 20, kFirstLossMinimum = 5;

constexpr float kBonesInRowTime = 0.6f;  // seconds
constexpr int kHighestBone = 12;
constexpr float kPulseScale = 1.25f, kPulseTime = 0.1f;  // of what has just been won

// The cast cuts off the fraction: 3 coins at a factor of 1.5 give 4.
int WithFactor(int coins) {
    const float factor = GameManager::The().GetCurrentGameSettings().GetRunnerRewardModifier();
    return static_cast<int>(factor * static_cast<float>(coins));
}

}  // namespace

void PlayerStatsController::Started() {
    MiniGameBaseManager::Started();
    playerMoney->SetNumber(0);
    ShowLives();
    // The generator counts levels from 0, the player from 1.
    MiniGameStage::The().ShowLevel(LevelGenerator::The().GetCurrentLevel() + 1);
}

void PlayerStatsController::Update() {
    if (!MovementController::The().GetPause()) playTime += engine::Time::Delta();
}

void PlayerStatsController::AddMoney(int amount) {
    pd.money += amount;
    playerMoney->SetNumber(pd.money);
    Pulse(*bone, kPulseScale, kPulseTime);
}

void PlayerStatsController::PlayBoneSound(const char* name, float volume) {
    const bool goesOn = engine::Time::Now() - lastBone < kBonesInRowTime;
    // A bone after a longer gap starts again at step 0, the plain pitch. Each quick one goes a
    // step higher up to 12, where exp2(12 / 12) = 2 doubles the pitch, and it stays there while
    // the row lasts.
    bonesInRow = goesOn ? std::min(bonesInRow + 1, kHighestBone) : 0;
    lastBone = engine::Time::Now();
    const float pitch = std::exp2(static_cast<float>(bonesInRow) / 12);  // by half-tones
    SoundsController::The().PlayOneShot(name, boneSounds.Get(), volume, pitch);
}

// --- lives -----------------------------------------------------------------------------------------------------------

void PlayerStatsController::AddLife() {
    if (pd.livesAmount >= kMaxLives) return;
    ++pd.livesAmount;
    ShowLives();
    // The new heart is the last one shown: going from 2 lives to 3 pulses hearts[2].
    Pulse(*hearts.at(static_cast<std::size_t>(pd.livesAmount - 1)), kPulseScale, kPulseTime);
}

// Nobody loses the first level.
void PlayerStatsController::RemoveLife() {
    // Without lives a further hit stops here, so the steps of losing below run once for each loss.
    if (!HasLives() || LevelGenerator::The().GetCurrentLevel() == 0) return;
    --pd.livesAmount;
    ShowLives();
    if (HasLives()) return;
    SoundsController::The().PlayOneShot("SN-lose", MovementController::The().GetEffectsAudioSource(), 1);
    Vibrate(HapticDuration::Heavy);
    MovementController::The().SetGameOver(true);
    Background::The().SetGameOverBg();
    MiniGameStage::The().OfferContinue();
}

void PlayerStatsController::ShowLives() {
    for (std::size_t i = 0; i < hearts.size(); ++i) hearts[i]->SetActive(static_cast<int>(i) < pd.livesAmount);
}

void PlayerStatsController::ContinueGameForAd() {
    // The controller is looked up when the offer calls back, so the callback holds no pointer to
    // this one.
    kGame.OfferContinue(LevelGenerator::The().GetCurrentLevel(), [] { PlayerStatsController::The().ContinueGame(); });
}

// AddLife brings the lives from 0 to 1, so that HasLives holds again and a later hit counts. The
// obstacles are disabled for a while, so that the dog does not lose this life at once.
void PlayerStatsController::ContinueGame() {
    Background::The().SetGameBg();
    MovementController::The().SetGameOver(false);
    AddLife();
    CollisionsHandler::The().DisableObstacles(kInvincibleAfterContinue);
    MovementController::The().EnableCollider();
}

// --- the end ---------------------------------------------------------------------------------------------------------

void PlayerStatsController::FinishLevel() {
    reward = CoinsForBones();
    MiniGameStage::The().Reward(reward);
    LevelGenerator::The().SaveCurrentLevel();
    SendAfterGameEvents(CoinsAfterGame());
}

void PlayerStatsController::ShowWin() const {
    MiniGameStage::The().ShowWin(reward);
}

void PlayerStatsController::OnLost() {
    // Counted once, so that the stage and the report get the same number.
    const int coins = CoinsAfterGame();
    MiniGameStage::The().Lose(coins);
    SoundsController::The().PlayOneShot("SN-match2-lose");
    SendAfterGameEvents(coins);
}

int PlayerStatsController::CoinsForBones() const {
    // Before the factor, 30 bones give 4 coins, as 4.5 is cut off; 10 bones would give 1 and are
    // raised to the minimum of 3.
    const int share = static_cast<int>(static_cast<float>(pd.money) * kCoinsRewardModifier);
    return WithFactor(std::max(kMinCoinsReward, share));
}

int PlayerStatsController::CoinsAfterGame() const {
    if (LevelGenerator::The().GetCurrentLevel() != kFirstLossLevel) return CoinsForBones();
    const Player* player = PlayerController::GetPlayer();
    // Fills the wallet up to 20: with 12 in it 8 are given, with 18 the minimum of 5. A missing
    // player counts as an empty wallet. The factor comes on top.
    return WithFactor(std::max(kFirstLossMinimum, kFirstLossWallet - (player ? player->GetMoney() : 0)));
}

void PlayerStatsController::SendAfterGameEvents(int coins) const {
    kGame.Report(HasLives() ? "session_time_won" : "session_time_lost", static_cast<int>(playTime));
    kGame.Report("gold_gained_per_level", coins);
}

// --- authored values -------------------------------------------------------------------------------------------------

void PlayerStatsController::Fields(engine::FieldList& f) {
    MiniGameBaseManager::Fields(f);
    f("playerMoney", playerMoney);
    f("bone", bone);
    f("hearts", hearts);
    f("boneSounds", boneSounds);
}

void PlayerStatsController::Operations(engine::OperationList& o) {
    MiniGameBaseManager::Operations(o);
    o("ContinueGameForAd", &PlayerStatsController::ContinueGameForAd);
}

}  // namespace game::runner
