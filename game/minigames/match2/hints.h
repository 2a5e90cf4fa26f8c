#pragma once
// Which move to suggest.

#include "game/minigames/match2/board.h"

namespace game::match2 {

struct Hint {
    Pieces suggested;                // would be cleared by one tap
    std::vector<Pieces> otherMoves;  // whose tiles are not greyed out
};

// What a beginner is taught: to take what is asked for, or, whatever else there is, a power-up.
enum class Lesson { None, Goals, Powerups };

Hint ChooseHint(Board& board, Lesson lesson);

}  // namespace game::match2
