#pragma once
// The names under which the ball game counts and reports.

#include "game/minigames/stage/minigame.h"

namespace game::bubbleshooter {

inline constexpr MiniGame kGame{Scenes::BubbleShooter, "Bubble Shooter", "bubble_shooter_play_times",
                                "start_bubble_shooter", "bubble_shooter_additional_moves"};

}  // namespace game::bubbleshooter
