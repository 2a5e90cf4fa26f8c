#pragma once
// How hard a level is. Saved as a number.

#include "engine/core/enum.h"

namespace game {

ENGINE_ENUM(Difficulty, Easy, Medium, Hard)

}  // namespace game
