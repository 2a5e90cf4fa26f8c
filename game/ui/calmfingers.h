#pragma once
// What comes to the screen by itself takes no touch at first: it was meant for what lay there before.
//
//   co_await CalmFingers();

#include "engine/core/routine.h"

namespace game {

// A second, and longer for who taps all the time: he is waited for a while, and then means what he sees. A finger that
// rests on the screen does no harm.
engine::Routine CalmFingers();

}  // namespace game
