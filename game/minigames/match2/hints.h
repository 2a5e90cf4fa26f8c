#pragma once
// Which move to suggest.

#include "game/minigames/match2/board.h"

namespace game::match2 {

struct Hint {
    Pieces suggested;                // would be cleared by one tap
    std::vector<Pieces> otherMoves;  // whose tiles are not greyed out
};

// preferPowerup: teaches them, whatever else there is.
Hint ChooseHint(Board& board, bool preferPowerup);

}  // namespace game::match2
