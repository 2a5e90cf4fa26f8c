#pragma once
// What all small games count, save, report and offer in the same way, under names of their own (runnergame.h):
//
//   kGame.CountPlay();
//   kGame.Win(level, coins, playTime);

#include <functional>
#include <string>

#include "game/records/scenes.h"

namespace game {

struct MiniGame {
    Scenes scene;
    const char* label;         // in reports
    const char* levelsWon;     // the stat that counts them: the next level, counted from 0
    const char* playTimes;     // the stat that counts its levels played
    const char* startFilm;     // reports of films before a level
    const char* continueFilm;  // and of those that let the player go on

    void CountPlay() const;  // when a level begins
    int LevelsWon() const;

    // Saves the progress and the present at once: whatever the player does now, nothing is lost. `value` is reported.
    void Win(int levels, int coins, float seconds, int value = -1) const;

    // Between two levels, or before another try: may show a film. False: none, and `then` is not called.
    bool ShowStartFilm(std::function<void()> then = {}) const;
    bool WasPlayedBefore() const;                          // the player comes from this very game
    bool ShowFilm(std::function<void()> then = {}) const;  // the same, where all levels play in one scene

    // After a loss: goes on when the player has seen a film to its end, after another end the game is lost for good.
    // False: there is no film, and the panel that says so is open.
    bool OfferContinue(int level, std::function<void()> goOn) const;

    void ReportFilmWatched(int level) const;  // to its end, for help in this level
    void Report(const std::string& stat, int value = -1) const;
    void ReportCompleted(int levels, int value = -1) const;  // some of the first 200

    // For testers: the console's command, followed by a number that is counted from 1.
    static constexpr const char* kLevelCommand = "level";
    static void AddLevelCommand(std::function<void(int level)> play);
    void PlaySpecificLevel(int level) const;
};

}  // namespace game
