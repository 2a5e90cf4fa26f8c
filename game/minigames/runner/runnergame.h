#pragma once
// The names under which the runner counts and reports.

#include "game/minigames/stage/minigame.h"

namespace game::runner {

inline constexpr MiniGame kGame{
    .scene = Scenes::Runner,
    .label = "Runner",
    .levelsWon = "current_runner_level",
    .playTimes = "runner_play_times",
    .startFilm = "start_runner",
    .continueFilm = "runner_additional_lives",
};

}  // namespace game::runner
