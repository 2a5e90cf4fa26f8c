#pragma once
// The names under which match-two counts and reports.

#include "game/minigames/stage/minigame.h"

namespace game::match2 {

inline constexpr MiniGame kGame{
    .scene = Scenes::Match2,
    .label = "Match2",
    .levelsWon = "match2_level",
    .playTimes = "match2_play_times",
    .startFilm = "start_match2",
    .continueFilm = "match2_additional_moves",
};

}  // namespace game::match2
