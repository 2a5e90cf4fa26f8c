#pragma once
// How a child plays the small games: a simple strategy for each, that reads where things are.

#include "tests/bench/bench.h"

// Whether a small game waits for its player now, and no panel asks for an answer.
bool IsSmallGameRunning();

// Plays until a panel asks what to do next. A clumsy child loses. The hands are quicker than a child's: answers how
// much longer a child would have looked and thought.
Bench::Seconds PlaySmallGame(Bench& game, bool clumsy);
