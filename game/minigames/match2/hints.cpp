/*
 * Picks one tap out of those the board finds possible. One pass over the moves notes a power-up,
 * the biggest group and the biggest group that a goal still wants; the lesson and the turns left
 * then decide between them. Without moves the suggestion stays empty.
 */
#include "game/minigames/match2/hints.h"

#include <algorithm>

namespace game::match2 {

namespace {

constexpr int kManyPowerups = 5, kTurnsForPowerups = 2;
constexpr int kBigGroup = 8;
// A group that is so much larger than the one that is asked for comes first, while there are turns enough.
constexpr float kMuchSmaller = 0.2f;
constexpr int kTurnsForBigGroups = 6;

bool IsWanted(const Board& board, TileType type) {
    return std::ranges::any_of(board.goals,
                               [type](const Goal& goal) { return goal.tileType == type && goal.requiredAmount > 0; });
}

// No group yet counts as 0, so the first one found wins the comparison.
std::size_t SizeOf(const Pieces* group) {
    return group ? group->size() : 0;
}

}  // namespace

Hint ChooseHint(Board& board, Lesson lesson) {
    Hint hint{.otherMoves = board.FindMoves()};
    const Pieces *powerup = nullptr, *biggest = nullptr, *biggestWanted = nullptr;
    int powerups = 0;
    for (const Pieces& move : hint.otherMoves) {
        if (move.front()->IsPowerup()) {
            powerup = &move;
            ++powerups;
            continue;
        }
        if (move.size() > SizeOf(biggest)) biggest = &move;
        if (IsWanted(board, move.front()->type) && move.size() >= SizeOf(biggestWanted)) biggestWanted = &move;
    }

    const bool timeForPowerups = powerups >= kManyPowerups && board.turnsLeft > kTurnsForPowerups;
    const Pieces* chosen = biggest;
    if (powerup && (lesson == Lesson::Powerups || timeForPowerups)) {
        chosen = powerup;
    } else if (biggestWanted) {
        // A wanted group has also been compared with biggest, so biggest is set here. With 2
        // wanted against 10 the share is 0.2, which is not above the limit: the 10 are suggested
        // while 6 or more turns are left. With 3 against 10 the wanted ones are.
        const float share = static_cast<float>(biggestWanted->size()) / static_cast<float>(biggest->size());
        if (lesson != Lesson::None || share > kMuchSmaller || board.turnsLeft < kTurnsForBigGroups)
            chosen = biggestWanted;
    } else if (powerup && SizeOf(biggest) < kBigGroup) {
        chosen = powerup;
    }
    if (chosen) hint.suggested = *chosen;
    return hint;
}

}  // namespace game::match2
