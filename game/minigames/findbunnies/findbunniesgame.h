#pragma once
// The names under which the hidden bunnies are counted and reported.

#include "game/minigames/stage/minigame.h"

namespace game::findbunnies {

inline constexpr MiniGame kGame{Scenes::FindBunnies, "Find Bunnies", "find_bunnies_play_times", "start_find_bunnies",
                                "find_bunnies_hint"};

}  // namespace game::findbunnies
