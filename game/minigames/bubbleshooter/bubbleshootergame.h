#pragma once
// The names under which the ball game counts and reports.

#include "game/minigames/stage/minigame.h"

namespace game::bubbleshooter {

inline constexpr MiniGame kGame{
    .scene = Scenes::BubbleShooter,
    .label = "Bubble Shooter",
    .levelsWon = "current_bubble_shooter_lvl",
    .playTimes = "bubble_shooter_play_times",
    .startFilm = "start_bubble_shooter",
    .continueFilm = "bubble_shooter_additional_moves",
};

}  // namespace game::bubbleshooter
