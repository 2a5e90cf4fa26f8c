#pragma once
// The looks that an object of a room can take. Numbers are saved, names are parts of skins and stats: change neither.

#include "engine/core/enum.h"

namespace game {

ENGINE_ENUM(Theme, Default = 0, Cash1 = 1, Special1 = 20, Special2 = 21)

}  // namespace game
