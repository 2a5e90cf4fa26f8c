#pragma once
// What comes to the screen by itself takes no touch at first: it was meant for what lay there before.
//
//   co_await CalmFingers();

#include "engine/core/routine.h"

namespace game {

// A second. Who taps on where he tapped before he can have seen what came has to pause for longer than between two taps
// in a game; who goes to another place means it. A finger that rests on the screen does no harm.
engine::Routine CalmFingers();

}  // namespace game
