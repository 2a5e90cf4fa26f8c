#pragma once
// The names under which the game of the stolen fruits counts and reports.

#include "game/minigames/stage/minigame.h"

namespace game::findmissingobjects {

inline constexpr MiniGame kGame{Scenes::FindMissingObjects, "Trash Panda", "trash_panda_play_times",
                                "start_trash_panda", "trash_panda_additional_lives"};

// Stats.
inline constexpr const char *kLevelStat = "trash_panda_level",  // the next one, counted from 0
    *kSpriteOffsetStat = "trash_panda_level_sprite_offset",     // 0: pictures as they are written
        *kWasLostStat = "trash_panda_level_was_lost";

}  // namespace game::findmissingobjects
