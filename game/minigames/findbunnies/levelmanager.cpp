/*
 * Runs one level from its choice to its prize. Started turns the number of won levels into an
 * index, wakes the bunnies of that level and sets the mask to the part before, from where the
 * camera leads on. A bunny reports twice: at the tap to OnBunnyFound, which starts the wait for
 * help anew and wins the level once none is left untapped, and in the hat to RemoveBunny, which
 * moves the counter and, after the last one, brings up the panel. Update measures the wait that
 * makes the hints appear.
 */
#include "game/minigames/findbunnies/levelmanager.h"

#include <algorithm>

#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "engine/tween/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "game/minigames/findbunnies/bunny.h"
#include "game/minigames/findbunnies/cameramovementcontroller.h"
#include "game/minigames/findbunnies/findbunniesgame.h"
#include "game/minigames/findbunnies/magicianbunnycontroller.h"
#include "game/shell/customcolors.h"
#include "game/shell/gamemanager.h"
#include "game/shell/gamesettings.h"
#include "game/shell/log.h"
#include "game/ui/hinthand.h"
#include "game/ui/pulsate.h"
#include "game/ui/rewardedoffer.h"
#include "services/ads/adlocation.h"

namespace game::findbunnies {

namespace {

constexpr int kLevelsOffset = 2;       // are never played again
constexpr float kTimeToSeeAll = 0.8f;  // in the hat, and on the counter, before the panel covers them
constexpr float kTimeToShowTutorialHand = 5, kTimeToPulsateHint = 15, kTimeToShowHintHand = 30;  // seconds

}  // namespace

// With 10 levels, 9 won ones give index 9, the last. Then 10 give (10 + 1 - 10) % 8 + 2 = 3, 16
// give 9 and 17 give 2, so the later rounds run from 3 to 9 and then 2. Needs more than
// kLevelsOffset levels, or the modulus is no longer positive.
int LevelIndexFor(int levelsWon, int levelCount) {
    if (levelsWon < levelCount) return levelsWon;
    return (levelsWon + 1 - levelCount) % (levelCount - kLevelsOffset) + kLevelsOffset;
}

int RewardFor(Difficulty difficulty, float factor) {
    const float coins = difficulty == Difficulty::Easy     ? 15
                        : difficulty == Difficulty::Medium ? 20
                        : difficulty == Difficulty::Hard   ? 25
                                                           : 5;
    // The cast cuts the fraction off: Hard with a factor of 1.5 is 37.5 and pays 37.
    return static_cast<int>(coins * factor);
}

// --- a level begins --------------------------------------------------------------------------------------------------

void LevelManager::Started() {
    MiniGameBaseManager::Started();
    MiniGame::AddLevelCommand([](int level) { kGame.PlaySpecificLevel(level); });
    kGame.ShowStartFilm();
    kGame.CountPlay();
    // Has to come before all that asks GetCurrentLevel or visibleLevelIndex; until then both stand
    // for the first level.
    ChooseLevel();
    MiniGameStage::The().ShowLevel(visibleLevelIndex);
    hintButton->object().SetActive(visibleLevelIndex > 1);
    // A copy: RemoveBunny erases from it, while hiddenBunnies stays whole and gives UpdateGoals
    // the total.
    bunniesInLevel = GetCurrentLevel().hiddenBunnies;
    for (const auto& bunny : bunniesInLevel) bunny->object().SetActive(true);
    ShowPreviousPart();
    UpdateGoals();
}

void LevelManager::ChooseLevel() {
    const int levelsWon = kGame.LevelsWon();
    visibleLevelIndex = levelsWon + 1;
    currentLevelIndex = LevelIndexFor(levelsWon, static_cast<int>(levels.size()));
}

// The camera leads from there to the part of this level.
void LevelManager::ShowPreviousPart() const {
    // The neighbour in the list, not the level played last: index 2 starts from 1 even when it
    // follows 9. Index 0 has none before it and starts from its own part.
    const Level& previous = levels.at(static_cast<std::size_t>(std::max(0, currentLevelIndex - 1)));
    maskBackground->SetPosition(previous.maskPos);
    maskBackground->SetLocalScale(previous.maskScale);
}

// --- bunnies come home -----------------------------------------------------------------------------------------------

void LevelManager::OnBunnyFound() {
    SetHintButtonInteractable(false);
    DisableAllHints();
    ResetHints();
    // The tapped bunny must already answer WasClicked with true, or NextBunny finds it again and
    // the last tap does not win. So the level is won while the last one still flies.
    if (!NextBunny()) Win();
}

void LevelManager::RemoveBunny(Bunny& bunny) {
    const auto found = std::ranges::find(bunniesInLevel, engine::Ref(&bunny));
    if (found == bunniesInLevel.end())
        return Log::Message("Bunny " + bunny.object().name + " not found!", kRed, LogArea::FindBunnies);
    bunniesInLevel.erase(found);
    Log::Message("Removed " + bunny.object().name, kGreen, LogArea::FindBunnies);
    UpdateGoals();
    // The reward is read when the delay is over; Win has set it at the last tap, before this
    // landing.
    if (bunniesInLevel.empty())
        engine::tween::Call(this, kTimeToSeeAll, [this] { MiniGameStage::The().ShowWin(reward); });
}

void LevelManager::UpdateGoals() {
    // Counts landings, not taps: of 5 hidden ones with 2 still in the list it shows 3/5, even if
    // those 2 are flying.
    const std::size_t all = GetCurrentLevel().hiddenBunnies.size(), found = all - bunniesInLevel.size();
    goalText->SetText(std::to_string(found) + "/" + std::to_string(all));
}

void LevelManager::Win() {
    // From here on IsGamePaused holds, whatever UnpauseGame does, so playTime stands still.
    won = true;
    const float factor = GameManager::The().GetCurrentGameSettings().GetFindBunniesRewardModifier();
    reward = RewardFor(GetCurrentLevel().difficulty, factor);
    kGame.Win(visibleLevelIndex, reward, playTime);
}

// --- help for who finds nothing --------------------------------------------------------------------------------------

void LevelManager::Update() {
    if (IsGamePaused()) return;
    playTime += engine::Time::Delta();
    // The wait for help grows only while the button can be used, playTime also without it. This
    // holds in the first level too, where the button is hidden but its state still counts.
    if (!hintButton->IsInteractable()) return;
    timeSinceLastBunnyFound += engine::Time::Delta();
    if (visibleLevelIndex == 1)
        HelpInFirstLevel();
    else
        PointAtHints();
}

void LevelManager::HelpInFirstLevel() {
    if (timeSinceLastBunnyFound <= kTimeToShowTutorialHand) return;
    const bool shown = std::ranges::any_of(bunniesInLevel, [](const auto& b) { return b->TutorialHandActive(); });
    if (Bunny* bunny = NextBunny(); bunny && !shown) bunny->EnableTutorialHand();
}

void LevelManager::PointAtHints() {
    // The flag lets the pulsating start once per wait; ResetHints clears it together with the
    // time. The hand below has no such flag and is called on every update past its time.
    if (timeSinceLastBunnyFound >= kTimeToPulsateHint && !pulsatingActivated) {
        hintButton->Need<Pulsate>().StartPulsate(true);
        pulsatingActivated = true;
    }
    if (timeSinceLastBunnyFound >= kTimeToShowHintHand) hintHand->Activate();
}

void LevelManager::ResetHints() {
    hintButton->Need<Pulsate>().StopPulsate();
    pulsatingActivated = false;
    timeSinceLastBunnyFound = 0;
    hintHand->Deactivate();
    for (const auto& bunny : bunniesInLevel) bunny->DisableTutorialHand();
}

void LevelManager::DisableAllHints() {
    for (const auto& bunny : bunniesInLevel) bunny->DisableHint();
}

void LevelManager::SetHintButtonInteractable(bool value) {
    hintButton->SetInteractable(value);
    adTag->SetActive(value);
}

void LevelManager::EnableHintButton() {
    if (NextBunny()) SetHintButtonInteractable(true);
}

void LevelManager::GiveHintForAd() {
    OfferFilm(services::AdLocation::KEYWORD_INCREASE_STATUS, *this, [this](bool completed, float) {
        if (completed) GiveHint();
    });
}

void LevelManager::GiveHint() {
    // The film is reported before the search for a bunny, so it counts even if the last one was
    // tapped in the meantime.
    kGame.ReportFilmWatched(visibleLevelIndex);
    Bunny* bunny = NextBunny();
    if (!bunny) return;
    ResetHints();
    SetHintButtonInteractable(false);
    bunny->EnableHint();
    MagicianBunnyController::The().PlayAnimation("Hint", true);
    CameraMovementController::The().MoveCameraToBunny(*bunny);
}

// One that flies already needs no hint.
Bunny* LevelManager::NextBunny() const {
    // Erasing keeps the order, so this is the first untapped one in the authored order.
    const auto next = std::ranges::find_if(bunniesInLevel, [](const auto& bunny) { return !bunny->WasClicked(); });
    return next == bunniesInLevel.end() ? nullptr : next->Get();
}

// --- authored values -------------------------------------------------------------------------------------------------

void Level::Fields(engine::FieldList& f) {
    f("maskPos", maskPos);
    f("maskScale", maskScale);
    f("hiddenBunnies", hiddenBunnies);
    f("difficulty", difficulty);
}

void LevelManager::Fields(engine::FieldList& f) {
    MiniGameBaseManager::Fields(f);
    f("levels", levels);
    f("goalText", goalText);
    f("bunnyTarget", bunnyTarget);
    f("bunniesFlyParticles", bunniesFlyParticles);
    f("maskBackground", maskBackground);
    f("hintButton", hintButton);
    f("adTag", adTag);
    f("hintHand", hintHand);
    f("bunnyFlyCurve", bunnyFlyCurve);
}

void LevelManager::Operations(engine::OperationList& o) {
    MiniGameBaseManager::Operations(o);
    o("GiveHintForAd", &LevelManager::GiveHintForAd);
    o("PauseGame", &LevelManager::PauseGame);
    o("UnpauseGame", &LevelManager::UnpauseGame);
}

}  // namespace game::findbunnies
