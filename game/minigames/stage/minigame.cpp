#include "game/minigames/stage/minigame.h"

#include <algorithm>

#include "engine/core/format.h"
#include "game/minigames/stage/timercontroller.h"
#include "game/shell/interstitial.h"
#include "game/shell/savedstats.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/rewardedoffer.h"
#include "services/debug/debugconsole.h"

namespace game {

using services::AdLocation;

void MiniGame::CountPlay() const {
    const int times = SavedStats::GetStat(playTimes);
    if (times == 0) Report("first_enter_time", VantelEventsManager::TotalPlayTime());
    SavedStats::SetStat(playTimes, times + 1);
    Report("play_times");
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
    const auto finished = [game = *this, &timer, level, goOn = std::move(goOn)](bool completed, float) {
        if (!timer.IsOffered()) return;
        if (!completed) return timer.RaiseTimerEnd();
        timer.ResetTimer();
        game.ReportFilmWatched(level);
        goOn();
    };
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
    if (levels < 20 || (levels <= 200 && levels % 5 == 0)) Report(std::to_string(levels) + "_level_completed", value);
}

void MiniGame::AddLevelCommand(const std::string& name, std::function<void(int level)> play) {
    services::DebugConsole::AddCommand(
        name, {"Plays a level, counted from 1", [play](const std::string& line) {
                   if (const auto level = engine::ReadNumber<int>(line.substr(line.find_last_of(' ') + 1)))
                       play(std::max(0, *level - 1));
               }});
}

}  // namespace game
