#pragma once
// The names under which the jumper counts and reports.

#include "game/minigames/stage/minigame.h"

namespace game::jumper {

inline constexpr MiniGame kGame{Scenes::Jumper, "Jumper", "jumper_play_times", "start_jumper",
                                "jumper_additional_life"};

}  // namespace game::jumper
