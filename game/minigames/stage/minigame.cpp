/*
 * Keeps the books of a small game under the names that its MiniGame holds: plays and progress go
 * to SavedStats, reports to VantelEventsManager. Win writes the progress and hands over the coins
 * before it reports. OfferContinue ties a film to the countdown in TimerController: the film's
 * callback and the timer both look at whether the offer still stands, so that it has one outcome.
 */
#include "game/minigames/stage/minigame.h"

#include <algorithm>
#include <limits>

#include "engine/core/format.h"
#include "game/minigames/stage/minigamestage.h"
#include "game/minigames/stage/timercontroller.h"
#include "game/records/savedstats.h"
#include "game/shell/interstitial.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/rewardedoffer.h"
#include "services/debug/debugconsole.h"

namespace game {

using services::AdLocation;

void MiniGame::CountPlay() const {
    // Only the play that brings the count to 1 reports the total play time so far.
    if (SavedStats::Increase(playTimes) == 1) Report("first_enter_time", VantelEventsManager::TotalPlayTime());
    Report("play_times");
}

int MiniGame::LevelsWon() const {
    // The upper limit leaves room for callers that add 1 to get the level's number. A negative
    // stat counts as 0.
    return std::clamp(SavedStats::GetStat(levelsWon), 0, std::numeric_limits<int>::max() - 1);
}

void MiniGame::Win(int levels, int coins, float seconds, int value) const {
    SavedStats::SetStat(levelsWon, levels);
    MiniGameStage::The().Reward(coins);
    ReportCompleted(levels, value);
    Report("gold_gained_per_level", coins);
    Report("session_time_won", static_cast<int>(seconds));
}

bool MiniGame::WasPlayedBefore() const {
    return ScenesManagement::The().WasLastScene(std::span(&scene, 1));
}

bool MiniGame::ShowStartFilm(std::function<void()> then) const {
    return WasPlayedBefore() && ShowFilm(std::move(then));
}

bool MiniGame::ShowFilm(std::function<void()> then) const {
    return ShowInterstitial(AdLocation::KEYWORD_START, startFilm, std::move(then));
}

bool MiniGame::OfferContinue(int level, std::function<void()> goOn) const {
    TimerController& timer = TimerController::The();
    if (!timer.IsOffered()) return true;  // tapped again while the offer closes
    // The callback takes its own copies of the game and of goOn, because it may run long after
    // this call has returned.
    const auto finished = [game = *this, &timer, level, goOn = std::move(goOn)](bool completed, float) {
        if (!timer.IsOffered()) return;
        // A film that was broken off ends the offer the same way as a countdown that has run out.
        if (!completed) return timer.RaiseTimerEnd();
        // This withdraws the offer before the game goes on, so a late end of the timer can no
        // longer count as a loss.
        timer.ResetTimer();
        MiniGameStage::The().CloseOffer();
        game.ReportFilmWatched(level);
        goOn();
    };
    // The countdown must stand still before the film is asked for, or it could run out behind it.
    // It goes on below only when there is no film.
    timer.PauseTimer();
    if (OfferFilm(AdLocation::KEYWORD_INCREASE_STATUS, timer, finished)) return true;
    timer.ResumeTimer();
    return false;
}

void MiniGame::ReportFilmWatched(int level) const {
    VantelEventsManager::SendCustomEvent("Monetization", "Ads", "Rewarded", continueFilm,
                                         VantelEventsManager::kNoValue);
    Report("ad_watched_on_level_" + std::to_string(level));
}

void MiniGame::Report(const std::string& stat, int value) const {
    VantelEventsManager::SendCustomEvent("Player Behavior", "Mini Games", label, stat, value);
}

void MiniGame::ReportCompleted(int levels, int value) const {
    // Levels 1 to 19 are all reported, then 20, 25, 30 and so on up to 200; 21 and 205 are not.
    if (levels < 20 || (levels <= 200 && levels % 5 == 0)) Report(std::to_string(levels) + "_level_completed", value);
}

void MiniGame::AddLevelCommand(std::function<void(int level)> play) {
    services::DebugConsole::AddCommand(
        kLevelCommand, {"Plays a level of the small game, counted from 1", [play](const std::string& line) {
                            // Reads what follows the last space: "level 5" plays index 4, and
                            // "level 0" is raised to index 0. Anything that is not a number is
                            // ignored.
                            if (const auto level = engine::ReadNumber<int>(line.substr(line.find_last_of(' ') + 1)))
                                play(std::max(0, *level - 1));
                        }});
}

void MiniGame::PlaySpecificLevel(int level) const {
    // This writes over the saved progress, also with a lower level.
    SavedStats::SetStat(levelsWon, level);
    ScenesManagement::The().ReloadCurrentScene();
}

}  // namespace game
