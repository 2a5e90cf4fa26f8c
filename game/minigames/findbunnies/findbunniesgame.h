#pragma once
// The names under which the hidden bunnies are counted and reported.

#include "game/minigames/stage/minigame.h"

namespace game::findbunnies {

inline constexpr MiniGame kGame{
    .scene = Scenes::FindBunnies,
    .label = "Find Bunnies",
    .levelsWon = "current_find_bunnies_level",
    .playTimes = "find_bunnies_play_times",
    .startFilm = "start_find_bunnies",
    .continueFilm = "find_bunnies_hint",
};

}  // namespace game::findbunnies
