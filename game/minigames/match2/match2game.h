#pragma once
// The names under which match-two counts and reports.

#include "game/minigames/stage/minigame.h"

namespace game::match2 {

inline constexpr MiniGame kGame{Scenes::Match2, "Match2", "match2_play_times", "start_match2",
                                "match2_additional_moves"};

}  // namespace game::match2
