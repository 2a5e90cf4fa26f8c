/*
 * Runs one level from setup to win or loss. Started builds the layout and the first ball; a throw
 * then passes from Throw through a short delay to ReleaseBall, and the ball reports back through
 * AddBallToList and RemoveBallFromList. Those reports and each counted hit lead to
 * CheckGameStatus, which decides how the level stands. goalComplete is set as soon as the goals
 * are reached, but gamePaused, which ends play, waits until no ball is in flight. A continue
 * clears gamePaused and lets the level go on.
 */
#include "game/minigames/bubbleshooter/levelmanager.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "engine/physics/rigidbody2d.h"
#include "engine/render/camera.h"
#include "engine/tween/tween.h"
#include "engine/ui/label.h"
#include "game/animation/animationscontroller.h"
#include "game/companions/minigamecompanioncontroller.h"
#include "game/minigames/bubbleshooter/ball.h"
#include "game/minigames/bubbleshooter/bubbleshootergame.h"
#include "game/minigames/bubbleshooter/cat.h"
#include "game/minigames/bubbleshooter/target.h"
#include "game/minigames/bubbleshooter/trajectory.h"
#include "game/minigames/stage/doublecoinscontroller.h"
#include "game/minigames/stage/goaluicontainer.h"
#include "game/records/savedstats.h"
#include "game/shell/gamemanager.h"
#include "game/shell/gamesettings.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/aspectratiolistener.h"
#include "game/ui/pulsate.h"
#include "game/wallet/playercontroller.h"

namespace game::bubbleshooter {

using engine::Vec2;
using engine::Vec3;
namespace tween = engine::tween;

namespace {

constexpr const char* kRoomBackground = "Bg_Room";
constexpr float kTimeToThrow = 0.2f;   // until the ball leaves the paw
constexpr float kNarrowScale = 0.65f;  // as wide as a narrow screen, for each unit of its width
constexpr int kBallsOfContinue = 2;
constexpr float kLossCoins = 5;

// Scales the coins of a win and of a loss alike.
float Factor() {
    return GameManager::The().GetCurrentGameSettings().GetBubbleShooterRewardModifier();
}

}  // namespace

// --- the level is set up ---------------------------------------------------------------------------------------------

void LevelManager::Started() {
    MiniGameBaseManager::Started();
    const int level = kGame.LevelsWon();
    visibleLevelIndex = level + 1;
    MiniGameStage::The().ShowLevel(visibleLevelIndex);
    levelText->SetNumber(visibleLevelIndex);
    // The number of levels won serves as a zero-based index: after 4 wins the player sees level 5
    // and the list is asked for 4. at() throws if the result lies outside the list.
    currentLevel = &levels->levels.at(static_cast<std::size_t>(levels->GetLevelIndex(level)));
    difficultyText->SetText("(" + engine::ToString(currentLevel->difficulty) + ")");
    // Has to be set before the first ball is made, since InstantiateNewBall makes none at 0.
    ballsLeft = currentLevel->ballsAmount;

    // The layout and its authored scale must exist before InstantiateNewBall, which rescales both
    // layout and ball.
    layout = &currentLevel->layout->Instantiate(layoutParent.Get());
    initialLevelScale = layout->LocalScale();
    isInRoom = currentLevel->background->Instantiate().name == kRoomBackground;
    InstantiateNewBall();
    AspectRatioListener::AddAspectChangeCallback(this, [this](float aspect) { AdjustScaleToAspect(aspect); });

    // The counts are kept by target type, so goals of the same type would share one count, with
    // the last amount.
    for (const GoalInfo& info : currentLevel->goals) goalsList[info.goal->targetType] = info.amount;
    for (std::size_t slot = 0; slot < goalSlots.size(); ++slot)
        if (slot < currentLevel->goals.size())
            goalSlots[slot]->PrepareForLevel();
        else
            goalSlots[slot]->object().SetActive(false);
    UpdateUserInterface();
    // Shows the number of balls and sets the cat's aiming before the first throw.
    CheckGameStatus();

    kGame.CountPlay();
    kGame.ShowStartFilm();
    MiniGame::AddLevelCommand([](int wanted) { kGame.PlaySpecificLevel(wanted); });
}

void LevelManager::AdjustScaleToAspect(float aspect) {
    // The smallest limit wins. At aspect 0.5 the last one is 0.325, whatever the authored values
    // allow beyond that.
    const float scale = std::min({std::sqrt(aspect) * levelScaleModifier, maxLevelScale, aspect * kNarrowScale});
    layout->SetLocalScale(initialLevelScale * scale);
    // The reach of a throw grows with the square of its speed, so the root keeps reach in step
    // with the layout: scale 0.25 halves the force and quarters the reach.
    throwScale = std::sqrt(scale);
    if (currentBall) currentBall->object().SetLocalScale(Vec3(ballScaleModifier * aspect));
}

void LevelManager::InstantiateNewBall() {
    if (ballsLeft == 0) return;
    engine::GameObject& ball = ballPrefab->Instantiate(throwingHand.Get());
    ball.SetLocalPosition(Vec3(ballSpawnPos, 0));
    currentBall = &ball.Need<Ball>();
    // A new ball needs its size now and can't wait for the next change of aspect.
    AdjustScaleToAspect(engine::Camera::The().Aspect());
}

const GoalInfo& LevelManager::GetGoalInfo(int goalIndex) const {
    const auto& goals = currentLevel->goals;
    // Clamps the index: with three goals, -1 gives the first and 7 the third. With no goals at
    // all, at() throws.
    return goals.at(std::min(static_cast<std::size_t>(std::max(0, goalIndex)), goals.size() - 1));
}

// Relies on isInRoom, which Started takes from the background. That flag and the way the companion
// moves choose one of four places.
void LevelManager::SetCompanion(MinigameCompanionController& companion) {
    cat->SetCompanion(companion);
    companion.SetRotation(Facing::Left);
    const bool flies = companion.GetMovementType() == CompanionMovementType::Flying;
    if (!flies && isInRoom) {
        companion.SetSortingOrder(1);
        companion.Animations().SetAnimation("06shadowOff", 6).SetLoop(true);
    }
    const auto& place = flies ? (isInRoom ? flyPosOne : flyPosTwo) : (isInRoom ? sitPosOne : sitPosTwo);
    companion.object().SetParent(place.Get(), false);
}

// --- aim and throw ---------------------------------------------------------------------------------------------------

bool LevelManager::IsPlaying() const {
    // Either pause stops play: the level's own, set when it ends, or the game's.
    return !gamePaused && !GameManager::The().IsGamePaused();
}

bool LevelManager::IsAiming() const {
    return !gamePaused && !goalComplete && ballsLeft > 0 && currentBall;
}

void LevelManager::Update() {
    if (IsPlaying()) playTime += engine::Time::Delta();
}

void LevelManager::Throw() {
    // Blocks another throw until the release and stops LateUpdate from moving the dots or the
    // force meanwhile.
    canThrow = false;
    cat->Throw();
    SoundsController::The().PlayOneShot("SN-crouch");
    // Handed over now, so the ball flies with the force the player saw when tapping.
    currentBall->SetForce(currentThrowForce);
    tween::Call(this, kTimeToThrow, [this] { ReleaseBall(); });
}

void LevelManager::ReleaseBall() {
    // Comes before the early return, or throwing would stay blocked after it.
    canThrow = true;
    if (!IsAiming()) return;  // the fruits were all hit meanwhile
    // The throwing motion has carried the paw away, so the ball is put back where the dots began.
    currentBall->object().SetPosition(throwPlace);
    currentBall->Throw();
    // Must follow the throw: AddBallToList has by then lowered the count and cleared currentBall,
    // and after the last ball nothing new is made.
    InstantiateNewBall();
}

void LevelManager::LateUpdate() {
    if (!IsPlaying() || !canThrow) return;
    if (!IsAiming()) return Trajectory::The().HideAllPoints();
    const engine::GameObject& ball = currentBall->object();
    // The direction of the throw is that from the hand's origin to the ball in it, so turning the
    // hand is what aims.
    const Vec2 way(ball.Position() - throwingHand->Position());
    const float length = glm::length(way);
    // A ball right at the hand's origin has no direction; the test avoids dividing by zero.
    currentThrowForce = length > 1e-5f ? way / length * throwForce * throwScale : Vec2(0);
    // During other motions the paw wanders, so the last place seen in the aiming pose is kept.
    if (cat->IsReady()) throwPlace = ball.Position();
    Trajectory::The().UpdateDots(Vec2(throwPlace), ball.Need<engine::Rigidbody2D>().GravityScale(), currentThrowForce);
}

void LevelManager::AddBallToList(Ball& ball) {
    --ballsLeft;
    currentBall = {};
    // Listed before the check: after the last throw ballsLeft is 0, and an empty list would count
    // as a loss while the ball still flies.
    activeBalls.push_back(&ball);
    CheckGameStatus();
}

void LevelManager::RemoveBallFromList(Ball& ball) {
    // Taken out before the check, so that the last ball to leave can end the level.
    std::erase(activeBalls, engine::Ref<Ball>(&ball));
    CheckGameStatus();
}

// --- how the level stands --------------------------------------------------------------------------------------------

void LevelManager::UpdateGoals(const Target& hit) {
    const auto goal = goalsList.find(hit.GetTargetType());
    // Targets of a type that no goal asks for change nothing.
    if (goal == goalsList.end()) return;
    --goal->second;
    UpdateUserInterface();
    CheckGameStatus();
}

void LevelManager::UpdateUserInterface() {
    for (std::size_t i = 0; i < std::min(currentLevel->goals.size(), goalSlots.size()); ++i) {
        const Goal& goal = *currentLevel->goals[i].goal;
        goalSlots[i]->Show(goal.thumbnail, goalsList.at(goal.targetType));
    }
}

// The order matters. Goals are tested first, because FinishGoals sets the flag that the cat's
// aiming depends on. Then any ball in flight postpones the end. A win is asked for before a loss,
// so a last ball that hits the last target wins even with none left.
void LevelManager::CheckGameStatus() {
    if (gamePaused) return;  // each level ends once
    ballsLeftText->SetNumber(ballsLeft);
    if (std::ranges::all_of(goalsList, [](const auto& goal) { return goal.second <= 0; })) FinishGoals();
    cat->SetAiming(!goalComplete && ballsLeft > 0);
    if (!activeBalls.empty()) return;
    if (goalComplete) return ShowWin();
    if (ballsLeft <= 0) RunOutOfBalls();
}

void LevelManager::FinishGoals() {
    // Balls still in flight bring further checks after the goals are reached; the cheer, reward
    // and report must happen once.
    if (goalComplete) return;
    goalComplete = true;
    Trajectory::The().HideAllPoints();
    if (currentBall) currentBall->object().SetActive(false);
    cat->Cheer();
    // ballsLeft still includes the ball in the paw, as a ball is subtracted when it is thrown.
    reward = CalculateReward(ballsLeft, currentLevel->difficulty, Factor());
    kGame.Win(visibleLevelIndex, reward, playTime, VantelEventsManager::TotalPlayTime());
}

int CalculateReward(int ballsLeft, Difficulty difficulty, float factor) {
    constexpr std::array kBonus{15, 25, 30};
    // The difficulty is the index into the bonuses and must be 0 to 2. With 4 balls left,
    // difficulty 1 and factor 1.5 this is (4 + 25) * 1.5 = 43.5, cut to 43.
    return static_cast<int>(static_cast<float>(ballsLeft + kBonus[static_cast<std::size_t>(difficulty)]) * factor);
}

// Once the last ball has come down.
void LevelManager::ShowWin() {
    // Makes later calls of CheckGameStatus return at once, so the win is shown once.
    gamePaused = true;
    MiniGameStage::The().ShowWin(reward);
    doubleCoinsController->CountUpReward(scoreCountDuration - 0.4f).OnComplete([this] {
        for (const auto& pulsating : pulsateList) pulsating->SetEnabled(false);
    });
}

// --- out of balls ----------------------------------------------------------------------------------------------------

void LevelManager::RunOutOfBalls() {
    gamePaused = true;
    // Fractions are cut off: a factor of 1.5 gives 7 coins. They are paid before the continue is
    // offered, and OnLost just shows the sum.
    coinsForLoss = static_cast<int>(kLossCoins * Factor());
    PlayerController::The().IncreaseMoney(coinsForLoss, false);
    MiniGameStage::The().AnnounceLoss();
    MiniGameStage::The().OfferContinue();
    ShowMissingGoals();
}

// Goals already reached are handed on too, with a count of 0 or less.
void LevelManager::ShowMissingGoals() {
    std::vector<WantedThing> missing;
    for (const GoalInfo& info : currentLevel->goals)
        missing.push_back({info.goal->thumbnail, goalsList.at(info.goal->targetType)});
    ShowMissing(missing, missingGoals);
}

void LevelManager::GiveAdditionalMovesForAd() {
    // The callback captures nothing and looks the manager up when it runs, so it holds no pointer
    // to this one.
    kGame.OfferContinue(visibleLevelIndex, [] { LevelManager::The().GiveAdditionalMoves(); });
}

void LevelManager::GiveAdditionalMoves() {
    // Set before the new ball is made, which needs a count above 0.
    ballsLeft = kBallsOfContinue;
    InstantiateNewBall();
    // Cleared before the check, which returns at once while paused and would leave the cat not
    // aiming and the old number on show.
    gamePaused = false;
    CheckGameStatus();
}

void LevelManager::OnLost() {
    MiniGameStage::The().ShowLoss(coinsForLoss);
    // Whole seconds; playTime grows only while IsPlaying holds, so pauses aren't in it.
    kGame.Report("session_time_lost", static_cast<int>(playTime));
}

// --- authored values -------------------------------------------------------------------------------------------------

void LevelManager::Fields(engine::FieldList& f) {
    // The base class lists its fields first. What a level changes as it runs, such as ballsLeft or
    // goalsList, isn't listed.
    MiniGameBaseManager::Fields(f);
    f("levels", levels);
    f("throwingHand", throwingHand);
    f("ballsParent", ballsParent);
    f("layoutParent", layoutParent);
    f("cat", cat);
    f("ballPrefab", ballPrefab);
    f("ballSpawnPos", ballSpawnPos);
    f("goalSlots", goalSlots);
    f("missingGoals", missingGoals);
    f("ballsLeftText", ballsLeftText);
    f("levelText", levelText);
    f("difficultyText", difficultyText);
    f("doubleCoinsController", doubleCoinsController);
    f("pulsateList", pulsateList);
    f("throwForce", throwForce);
    f("scoreCountDuration", scoreCountDuration);
    f("levelScaleModifier", levelScaleModifier);
    f("ballScaleModifier", ballScaleModifier);
    f("maxLevelScale", maxLevelScale);
    f("sitPosOne", sitPosOne);
    f("sitPosTwo", sitPosTwo);
    f("flyPosOne", flyPosOne);
    f("flyPosTwo", flyPosTwo);
}

void LevelManager::Operations(engine::OperationList& o) {
    MiniGameBaseManager::Operations(o);
    // The offer is what can be called by name; GiveAdditionalMoves itself is reached through its
    // callback.
    o("GiveAdditionalMovesForAd", &LevelManager::GiveAdditionalMovesForAd);
}

}  // namespace game::bubbleshooter
