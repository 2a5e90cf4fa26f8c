#pragma once
// The names under which the runner counts and reports.

#include "game/minigames/stage/minigame.h"

namespace game::runner {

inline constexpr MiniGame kGame{Scenes::Runner, "Runner", "runner_play_times", "start_runner",
                                "runner_additional_lives"};

}  // namespace game::runner
