#pragma once
// The names under which the jumper counts and reports.

#include "game/minigames/stage/minigame.h"

namespace game::jumper {

inline constexpr MiniGame kGame{
    .scene = Scenes::Jumper,
    .label = "Jumper",
    .levelsWon = "jumper_level",
    .playTimes = "jumper_play_times",
    .startFilm = "start_jumper",
    .continueFilm = "jumper_additional_life",
};

}  // namespace game::jumper
