#pragma once
// The names under which the game of the stolen fruits counts and reports.

#include "game/minigames/stage/minigame.h"

namespace game::findmissingobjects {

inline constexpr MiniGame kGame{
    .scene = Scenes::FindMissingObjects,
    .label = "Trash Panda",
    .levelsWon = "trash_panda_level",
    .playTimes = "trash_panda_play_times",
    .startFilm = "start_trash_panda",
    .continueFilm = "trash_panda_additional_lives",
};

// Stats.
inline constexpr const char *kSpriteOffsetStat = "trash_panda_level_sprite_offset",  // 0: pictures as they are written
    *kWasLostStat = "trash_panda_level_was_lost";

}  // namespace game::findmissingobjects
