/*
 * Runs the game around the board: it builds a level, frames it with the camera, and takes it to a
 * win, a loss or a continue. SpawnLevel and SpawnSpecificLevel get a Board from the generator and
 * pass it to Build, which replaces the old level object. CheckGameStatus then decides when the
 * level ends and starts a routine, held in ending, that waits, hides the game area and brings up
 * the next panel. gameInputAllowed is the latch between these steps: an ending closes it, Build
 * and Continue open it. Power-ups left at a win wait in powerups until the next Build.
 */
#include "game/minigames/match2/levelmanager.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/audio/audiosource.h"
#include "engine/core/format.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "engine/render/camera.h"
#include "engine/render/sprite.h"
#include "engine/tween/tween.h"
#include "engine/ui/canvasgroup.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/recttransform.h"
#include "game/minigames/match2/hintcontroller.h"
#include "game/minigames/match2/level.h"
#include "game/minigames/match2/match2game.h"
#include "game/minigames/match2/petcontroller.h"
#include "game/minigames/stage/doublecoinscontroller.h"
#include "game/minigames/stage/goaluicontainer.h"
#include "game/minigames/stage/timercontroller.h"
#include "game/records/savedstats.h"
#include "game/shell/gamemanager.h"
#include "game/shell/gamesettings.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/aspectratiolistener.h"

namespace game::match2 {

using engine::Seconds;
using engine::Vec3;
namespace tween = engine::tween;

namespace {

// Levels 0 and 1.
constexpr int kTeachingLevels = 2;
constexpr int kLoseReward = 5, kMovesOfContinue = 7;
constexpr const char *kLosses = "match2_level_lose_counter", *kLossAfterFilm = "match2_level_lost_after_ad_event_sent";
constexpr float kWideScreen = 16 / 9.f, kNarrowScreen = 1.4f;  // width / height
constexpr float kCameraAboveBoard = 0.5f;                      // units

// Levels are reported counted from 1: level 4 with "_level_lost_after_ad" is sent as
// "5_level_lost_after_ad".
void ReportDifficultLevel(int level, const std::string& what) {
    VantelEventsManager::SendCustomEvent("Player Behavior", "Mini Games", "Match2 Difficult Levels",
                                         std::to_string(level + 1) + what, VantelEventsManager::kNoValue);
}

}  // namespace

// --- levels come and go ----------------------------------------------------------------------------------------------

void LevelManager::Started() {
    MiniGameBaseManager::Started();
    AspectRatioListener::AddAspectChangeCallback(this, [this](float aspect) { SetupCamera(aspect); });
    MiniGame::AddLevelCommand([](int level) {
        // Looks the manager up when the command is given, so that without one nothing happens.
        if (LevelManager* manager = Instance()) manager->SpawnSpecificLevel(level);
    });
    // Must come before SpawnLevel, which asks the generator for its board. Without a record the
    // current level is 0.
    generator.emplace(LevelData::Load());
    if (overrideLayout) generator->overrideLayout = levelLayout;
    currentLevel = generator->CurrentLevel();
    kGame.CountPlay();
    SpawnLevel();
}

void LevelManager::Update() {
    // Runs on through the waits and panels after a level; Build sets it back to 0.
    playTime += engine::Time::Delta();
}

void LevelManager::OnNextLevelClicked() {
    RestartLevel();
}

// Serves both a new try and the next level: Win has already raised currentLevel, while after a
// loss it is unchanged and the saved level returns.
void LevelManager::RestartLevel() {
    kGame.Report("play_times");
    kGame.ShowFilm();
    SpawnLevel();
}

void LevelManager::SpawnLevel() {
    if (disableSavedLevelLoad) return SpawnSpecificLevel(currentLevel);
    // Asked before GenerateLevel, which marks the level as generated. A new try at the saved level
    // keeps its counters, so that repeated losses add up.
    if (!generator->HasLevelBeenGenerated(currentLevel)) ResetLossCounters();
    Build(generator->GenerateLevel(currentLevel));
}

void LevelManager::SpawnSpecificLevel(int level) {
    currentLevel = level;
    ResetLossCounters();
    // Always drawn anew and saved, so this level replaces the one that waited in the record.
    Build(generator->CreateNewLevel(level));
}

void LevelManager::ResetLossCounters() const {
    SavedStats::SetStat(kLosses, 0);
    SavedStats::SetStat(kLossAfterFilm, 0);
}

void LevelManager::Build(Board board) {
    // An ending still waiting from the level before would otherwise hide the new one or bring up
    // its panel.
    ending.Stop();
    MiniGameStage::The().ClosePanels();
    MiniGameStage::The().ShowLevel(currentLevel + 1);
    currentLevelText->SetNumber(currentLevel + 1);
    PetController::The().OnNewLevel();
    HintController::The().DisableHint();
    if (spawnedLevel) {
        spawnedLevel->object().SetActive(false);
        spawnedLevel->object().Destroy();
        // Emptied so that ShowGameArea doesn't switch the old level on again.
        spawnedLevel = {};
    }
    ShowGameArea();
    spawnedLevel = &baseLevel->Instantiate().Need<Level>();
    const LevelParams& params = generator->GetCurrentLevelParams();
    spawnedLevel->object().name = engine::Format("Level[{}]-{} ({})", currentLevel, engine::ToString(params.difficulty),
                                                 engine::ToString(params.type));
    // The exchange empties powerups, so those carried over from a win serve one level only.
    spawnedLevel->InitializeLevel(std::move(board), std::exchange(powerups, {}), currentLevel < kTeachingLevels);
    // Comes after InitializeLevel, as the frame is taken from the area of the level's cells.
    SetupCamera(gameCam->Aspect());
    playTime = 0;
    adWasWatched = false;
    gameInputAllowed = true;
}

// orthographicSize is half the visible height, so a width is divided by the aspect and by 2. For
// an area of 9 by 9 at 16:9, with offsets of 10 percent in width and 20 in height, the width needs
// 9 * 1.1 / 1.78 / 2, about 2.8, and the height 9 * 1.2 / 2 = 5.4; the larger, 5.4, is used.
void LevelManager::SetupCamera(float aspect) {
    const engine::Rect area = spawnedLevel->Area();
    const float wide = aspect / kWideScreen, margin = wide * widthOffsetPercent / 100;
    float sizeByWidth = area.width * (1 + margin) / aspect / 2;
    // Below an aspect of 1.4 the view widens with the left inset of the safe area: 2 * size *
    // aspect is the visible width, and AnchorMin().x the share of it that is inset. The division
    // by margin needs a widthOffsetPercent other than 0.
    if (aspect < kNarrowScreen) sizeByWidth += 2 * sizeByWidth * aspect * safeAreaRect->AnchorMin().x * 1.75f / margin;
    const float sizeByHeight = area.height * (1 + heightOffsetPercent / 100) / 2;
    gameCam->orthographicSize = std::max(sizeByWidth, sizeByHeight);
    // The camera's parent is moved rather than the camera, so it must have one. Its depth stays.
    engine::GameObject& holder = *gameCam->object().Parent();
    const Vec3 place = holder.LocalPosition();
    holder.SetLocalPosition({area.Center().x, area.Center().y + kCameraAboveBoard, place.z});
}

Level& LevelManager::SpawnedLevel() const {
    return *spawnedLevel;
}

engine::GameObject& LevelManager::EffectsParent() const {
    return spawnedLevel->object();
}

// --- what the board tells --------------------------------------------------------------------------------------------

bool LevelManager::IsInputAllowed() const {
    // The level closes input during a turn, the manager from the end of a level until the next or
    // a continue.
    return gameInputAllowed && spawnedLevel->IsInputAllowed();
}

void LevelManager::ShowTurnsLeft(int turns) {
    turnsLeftText->SetNumber(turns);
}

void LevelManager::ShowPossibleTurns(int turns) {
    possibleTurnsText->SetText(engine::Format("Possible turns: {}", turns));
}

float LevelManager::ShakeMagnitudeFor(float tiles) const {
    // With 0.1 as the base and 0.02 for each tile, 10 tiles give 0.3, then held within the
    // authored range, whose x must not exceed its y.
    return std::clamp(cameraShakeMagnitude + shakeMultByTileCount * tiles, shakeMagnitudeRange.x,
                      shakeMagnitudeRange.y);
}

void LevelManager::RewardForCombo(int movesRewarded) {
    comboRewardText->SetText("+" + std::to_string(movesRewarded));
    // The picture grows with the combo up to the last one: of 5 sprites, 3 moves show index 2 and
    // 8 moves index 4. Needs at least one move and one sprite, since 1 is taken off below.
    const std::size_t size = std::min(static_cast<std::size_t>(movesRewarded), comboSprites.size());
    comboPicture->SetSprite(comboSprites[size - 1]);
    engine::GameObject& label = comboPicture->object();
    label.SetActive(false);  // a combo right after another springs up again
    label.SetLocalScale(Vec3(0));
    label.SetActive(true);
}

void LevelManager::CheckGameStatus() {
    if (!gameInputAllowed) return;  // each level ends once
    const Board& board = spawnedLevel->GetBoard();
    // Goals are looked at before turns, so meeting them with the very last turn wins.
    if (board.AreGoalsMet()) return Win();
    if (board.turnsLeft > 0) return;
    gameInputAllowed = false;
    ending.Start(*this, RunOutOfMoves());
}

// --- won -------------------------------------------------------------------------------------------------------------

int CalculateReward(int level, int turnsLeft, Difficulty difficulty, float factor) {
    // Levels count from 0 here, so this is the hundredth; its reward leaves the factor out.
    if (level == 99) return 100;
    const auto times = [factor](int coins) { return static_cast<int>(factor * static_cast<float>(coins)); };
    if (level == 0) return times(25);
    if (level == 3 || level == 9) return times(50);
    // Indexed by the value of the difficulty, which must be 0 to 2.
    constexpr std::array kByDifficulty{7.f, 12.f, 19.f};
    const float base = level == 7 || level == 8 ? 18 : kByDifficulty[static_cast<std::size_t>(difficulty)];
    // Each turn left is worth 0.7 coins before rounding up. A base of 12 with 4 turns left gives
    // (12 + 1.4) * 2 = 26.8, so 27; a factor of 1.5 makes that 40.5, cut to 40.
    const float coins = std::ceil((base + static_cast<float>(turnsLeft) * 0.35f) * 2);
    return times(std::max(static_cast<int>(coins), 10));
}

void LevelManager::Win() {
    gameInputAllowed = false;
    // Worked out first, because the level's number is raised further down.
    const int reward =
        CalculateReward(currentLevel, spawnedLevel->GetBoard().turnsLeft, generator->GetCurrentLevelParams().difficulty,
                        GameManager::The().GetCurrentGameSettings().GetMatch2RewardModifier());
    // Saved before the closing sequence, so leaving the game during it doesn't lose the win.
    generator->OnLevelComplete();
    kGame.Win(++currentLevel, reward, playTime);
    ending.Start(*this, FinishWonLevel(reward));
}

engine::Routine LevelManager::FinishWonLevel(int reward) {
    PetController::The().Cheer();
    co_await Seconds(onFinishDelay);
    // Taken while the level is still there; Build hands them to the next one.
    powerups = spawnedLevel->GetBoard().GetCurrentPowerups();
    // Runs beside this routine, so the wait below has to be as long as the sequence.
    spawnedLevel->Start(spawnedLevel->TileDestroySequence(destroySequenceDuration));
    co_await Seconds(destroySequenceDuration);
    co_await HideGameArea();
    doubleCoinsController->Initialize();
    MiniGameStage::The().ShowWin(reward);
}

// --- lost ------------------------------------------------------------------------------------------------------------

engine::Routine LevelManager::RunOutOfMoves() {
    co_await Seconds(onFinishDelay);
    MiniGameStage::The().AnnounceLoss();
    SendLossAfterFilm();
    co_await HideGameArea();
    // More turns can't help a board without possible moves, so the loss is settled at once and no
    // continue is offered.
    if (!spawnedLevel->GetBoard().CouldHaveMoves()) {
        OnLost();
        co_return;
    }
    MiniGameStage::The().OfferContinue();
    ShowMissingGoals();
}

void LevelManager::SendLossAfterFilm() const {
    // The film is asked about first, so a loss without one leaves the mark untouched. The mark is
    // cleared with the loss counters, which lets a newly drawn level report again.
    if (adWasWatched && SavedStats::MarkFirst(kLossAfterFilm))
        ReportDifficultLevel(currentLevel, "_level_lost_after_ad");
}

void LevelManager::ShowMissingGoals() {
    std::vector<WantedThing> missing;
    for (const Goal& goal : spawnedLevel->GetBoard().goals)
        missing.push_back({Level::GetGoalSprite(goal.tileType), goal.requiredAmount});
    ShowMissing(missing, endScreenGoals);
}

void LevelManager::OnWatchAdClicked() {
    // When no continue can be offered, the timer's end is raised at once, as if the time to decide
    // had run out.
    if (!kGame.OfferContinue(currentLevel + 1, [] { LevelManager::The().Continue(); }))
        TimerController::The().RaiseTimerEnd();
}

void LevelManager::Continue() {
    // HideGameArea switched the level off, so it is shown before it gets its turns. Input opens
    // last, which also lets CheckGameStatus end the level a second time.
    ShowGameArea();
    spawnedLevel->ContinueWith(kMovesOfContinue);
    adWasWatched = gameInputAllowed = true;
}

void LevelManager::OnLost() {
    MiniGameStage::The().Lose(kLoseReward);
    kGame.Report("session_time_lost", static_cast<int>(playTime));
    // Counts losses of the same drawn level, and reports from a count of 2 on.
    if (SavedStats::Increase(kLosses) >= 2) ReportDifficultLevel(currentLevel, "_level_lost_twice_or_more");
}

// --- for testers -----------------------------------------------------------------------------------------------------

void LevelManager::TogglePossibleTurns() {
    engine::GameObject& text = possibleTurnsText->object();
    text.SetActive(!text.IsActive());
}

void LevelManager::Reshufle() {
    spawnedLevel->ReshuffleBoard();
}

void LevelManager::PopulateSpread() {
    spawnedLevel->GetBoard().ForgetThawedTiles();
    spawnedLevel->PopulateSpreadTiles();
    // New ice may have taken the last possible move, so the board is searched again.
    spawnedLevel->FindNextMove();
}

// --- what is seen of the game ----------------------------------------------------------------------------------------

void LevelManager::ShowGameArea() {
    // Build comes here with no level, Continue with the hidden one.
    if (spawnedLevel) spawnedLevel->object().SetActive(true);
    for (const auto& goal : goalUiContainers) goal->PrepareForLevel();
    pupCanvasGroup->object().SetActive(true);
    // A fade still under way would pull alpha down again after it is set to 1.
    tween::Cancel(gameAreaCanvasGroup);
    gameAreaCanvasGroup->alpha = 1;
    PetController::The().FadeCompanion(1, 0);
    PetController::The().UnmuteSound();
}

engine::Routine LevelManager::HideGameArea() {
    // Both are shares of one delay, so the fade ends before things are switched off: a delay of 2
    // seconds gives a fade of 1.1 and a wait of 1.7.
    const float fade = onFinishDelay * 0.55f, wait = onFinishDelay * 0.85f;
    tween::Fade(*gameAreaCanvasGroup, 0, fade).Ease(engine::Ease::OutQuart);
    for (const auto& goal : goalUiContainers) goal->DisableOutline();
    PetController::The().FadeCompanion(0, fade);
    PetController::The().GraduallyMuteSound(fade);
    co_await Seconds(wait);
    for (const auto& goal : goalUiContainers) goal->object().SetActive(false);
    pupCanvasGroup->object().SetActive(false);
    spawnedLevel->object().SetActive(false);
}

// --- authored values -------------------------------------------------------------------------------------------------

void LevelManager::Fields(engine::FieldList& f) {
    // This override stands in for the base's method, so without the call the base's own fields
    // would be missing.
    MiniGameBaseManager::Fields(f);
    f("baseLevel", baseLevel);
    f("levelLayout", levelLayout);
    f("overrideLayout", overrideLayout);
    f("disableSavedLevelLoad", disableSavedLevelLoad);
    f("onFinishDelay", onFinishDelay);
    f("destroySequenceDuration", destroySequenceDuration);
    f("effectsAudioSource", effectsAudioSource);
    f("destroyParticle", destroyParticle);
    f("customDestroyParticle", customDestroyParticle);
    f("secondaryParticle", secondaryParticle);
    f("bombSecondaryParticle", bombSecondaryParticle);
    f("rocketSecondaryParticle", rocketSecondaryParticle);
    f("gameCam", gameCam);
    f("heightOffsetPercent", heightOffsetPercent);
    f("widthOffsetPercent", widthOffsetPercent);
    f("safeAreaRect", safeAreaRect);
    f("cameraShakeMagnitude", cameraShakeMagnitude);
    f("shakeMultByTileCount", shakeMultByTileCount);
    f("shakeMagnitudeRange", shakeMagnitudeRange);
    f("goalUiContainers", goalUiContainers);
    f("turnsLeftText", turnsLeftText);
    f("possibleTurnsText", possibleTurnsText);
    f("currentLevelText", currentLevelText);
    f("comboRewardText", comboRewardText);
    f("comboPicture", comboPicture);
    f("comboSprites", comboSprites);
    f("gameAreaCanvasGroup", gameAreaCanvasGroup);
    f("pupCanvasGroup", pupCanvasGroup);
    f("endScreenGoals", endScreenGoals);
    f("doubleCoinsController", doubleCoinsController);
}

void LevelManager::Operations(engine::OperationList& o) {
    MiniGameBaseManager::Operations(o);
    o("RestartLevel", &LevelManager::RestartLevel);
    o("OnWatchAdClicked", &LevelManager::OnWatchAdClicked);
}

}  // namespace game::match2
