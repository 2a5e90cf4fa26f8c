#include "game/minigames/match2/board.h"

#include <algorithm>
#include <array>
#include <cstdlib>

#include "engine/core/random.h"
#include "game/minigames/match2/levellayout.h"

namespace game::match2 {

using engine::Random;

namespace {

constexpr std::array kPowerups{PowerupType::Bomb, PowerupType::VerticalLine, PowerupType::HorizontalLine};

bool Contains(const Pieces& pieces, const Piece* piece) {
    return std::ranges::find(pieces, piece) != pieces.end();
}

}  // namespace

bool Piece::IsNeighbour(const Piece& other) const {
    // Side by side gives 1; diagonal cells give 1 + 1 = 2 and the same cell 0, so neither counts.
    return std::abs(lineIndex - other.lineIndex) + std::abs(columnIndex - other.columnIndex) == 1;
}

// --- the beginning ---------------------------------------------------------------------------------------------------

Board::Board(const LevelLayout& layout, std::vector<TileType> available, std::vector<Goal> wanted, int turns)
    : turnsLeft(turns),
      goals(std::move(wanted)),
      lines(layout.Lines()),
      columns(layout.Columns()),
      availableTiles(std::move(available)) {
    // Goes cell by cell in reading order. A cell whose type has no case would get no piece.
    for (int line = 0; line < lines; ++line)
        for (int column = 0; column < columns; ++column)
            switch (layout.tileLines[static_cast<std::size_t>(line)][static_cast<std::size_t>(column)]) {
                case GridTileType::n:
                    Add(AnyTreat(), column, line);
                    break;
                case GridTileType::spread:
                    Add(AnyTreat(), column, line, PowerupType::None, true);
                    break;
                case GridTileType::emptyTop:
                    Add(TileType::TopEmpty, column, line);
                    break;
                case GridTileType::emptyBot:
                    Add(TileType::BottomEmpty, column, line);
                    break;
                // Power-ups get the type Background, so clearing one doesn't count towards a goal
                // that asks for a treat.
                case GridTileType::bombA:
                    Add(TileType::Background, column, line, PowerupType::Bomb);
                    break;
                case GridTileType::bombH:
                    Add(TileType::Background, column, line, PowerupType::HorizontalLine);
                    break;
                case GridTileType::bombV:
                    Add(TileType::Background, column, line, PowerupType::VerticalLine);
                    break;
            }
}

void Board::Add(TileType type, int column, int line, PowerupType powerup, bool isSpread) {
    // New pieces go to the end of the list; SpawnNewTiles and SpawnPowerup rely on that to find
    // what they added.
    currentTiles.push_back(std::make_unique<Piece>(Piece{type, powerup, isSpread, column, line}));
}

TileType Board::AnyTreat() const {
    return Random::Any(availableTiles);
}

// --- looking ---------------------------------------------------------------------------------------------------------

Piece* Board::FindTileByIndex(int line, int column, bool excludePowerups, bool excludeSpread) const {
    // Empty cells and places outside the grid give null, which is why GetNeighbourTiles and
    // CellsHitBy can ask beyond the edge.
    for (const auto& piece : currentTiles)
        if (piece->lineIndex == line && piece->columnIndex == column && !piece->IsEmpty() &&
            !(excludePowerups && piece->IsPowerup()) && !(excludeSpread && piece->isSpread))
            return piece.get();
    return nullptr;
}

Pieces Board::GetNeighbourTiles(const Piece& piece, bool excludePowerups, bool excludeSpread) const {
    Pieces found;
    const int line = piece.lineIndex, column = piece.columnIndex;
    for (const auto& [l, c] : {std::pair(line + 1, column), {line - 1, column}, {line, column - 1}, {line, column + 1}})
        if (Piece* neighbour = FindTileByIndex(l, c, excludePowerups, excludeSpread)) found.push_back(neighbour);
    return found;
}

std::vector<PowerupPlace> Board::GetCurrentPowerups() const {
    std::vector<PowerupPlace> powerups;
    for (const auto& piece : currentTiles)
        if (piece->IsPowerup()) powerups.push_back({piece->powerupType, piece->columnIndex, piece->lineIndex});
    return powerups;
}

bool Board::AreGoalsMet() const {
    // Amounts can fall below 0 when more is cleared than was asked for. With no goals at all this
    // is true.
    return std::ranges::all_of(goals, [](const Goal& goal) { return goal.requiredAmount <= 0; });
}

void Board::ClearMarks() {
    for (const auto& piece : currentTiles) piece->marked = false;
}

// The group around `start`, which is in it already.
void Board::FindAdjacentTiles(Piece& start, Pieces& group) {
    // A power-up forms no group: it goes off alone.
    if (start.IsPowerup()) return;
    for (const auto& piece : currentTiles) {
        // Pieces already in the group are passed over, which ends the recursion.
        if (piece->type != start.type || !piece->IsFree() || !piece->IsNeighbour(start) || Contains(group, piece.get()))
            continue;
        // The mark is for FindMoves, which skips pieces that already belong to a group.
        piece->marked = true;
        group.push_back(piece.get());
        FindAdjacentTiles(*piece, group);
    }
}

std::vector<Pieces> Board::FindMoves() {
    // Taps leave marks behind too, and groups with old marks would be missed.
    ClearMarks();
    std::vector<Pieces> moves;
    for (const auto& piece : currentTiles) {
        // Ice can't start a move.
        if (piece->marked || piece->IsEmpty() || piece->isSpread) continue;
        piece->marked = true;
        Pieces group{piece.get()};
        FindAdjacentTiles(*piece, group);
        // A single treat is no move, but a single power-up is: one group of three and one bomb
        // make two moves.
        if (group.size() > 1 || piece->IsPowerup()) moves.push_back(std::move(group));
    }
    return moves;
}

int Board::CountPossibleTurns() {
    return static_cast<int>(FindMoves().size());
}

// --- a tap -----------------------------------------------------------------------------------------------------------

Turn Board::DestroySameAdjacentTiles(Piece& tapped) {
    Turn turn{tapped.columnIndex, tapped.lineIndex};
    Pieces hit{&tapped};
    FindAdjacentTiles(tapped, hit);
    // Counts the group alone. What power-ups clear in addition doesn't help to earn a reward.
    turn.count = static_cast<int>(hit.size());
    // A tap on a lone treat costs no turn and leaves the board and the goals as they were.
    if (turn.count == 1 && !tapped.IsPowerup()) return turn;

    // Found before the power-ups go off, so that LookForPowerups can see which ice is melting
    // already and doesn't list it twice.
    for (const Piece* piece : hit) FindSpreadTiles(*piece, turn.thawed);
    // Has to be noted here, before power-ups add ice of their own to the same list.
    turn.meltedByGroup = !turn.thawed.empty();
    LookForPowerups(hit, turn);
    // Removed after the search is finished, since the search needs the pieces on the board. The
    // turn owns them from now on; melted pieces stay on the board.
    for (Piece* piece : hit) turn.cleared.push_back(Remove(*piece));
    for (Piece* piece : turn.thawed) piece->isSpread = false;
    // PopulateSpreadTiles reads this: ice doesn't grow after a turn that melted some.
    thawedInTurn = !turn.thawed.empty();
    UpdateGoalList(turn.cleared);
    --turnsLeft;
    return turn;
}

void Board::FindSpreadTiles(const Piece& piece, Pieces& ice) const {
    if (piece.IsPowerup()) return;
    // Ice that touches several pieces of the group is listed once.
    for (const auto& other : currentTiles)
        if (other->isSpread && other->IsNeighbour(piece) && !Contains(ice, other.get())) ice.push_back(other.get());
}

// In waves: power-ups that are hit by others go off in the next one.
void Board::LookForPowerups(Pieces& hit, Turn& turn) {
    for (bool another = true; another;) {
        // Kept apart from `hit`, because adding to that list while the loop goes through it would
        // invalidate its iterators.
        Pieces additional;
        for (Piece* powerup : hit) {
            // Each power-up goes off once, so two bombs in reach of each other don't set each
            // other off for ever.
            if (!powerup->IsPowerup() || Contains(turn.powerupsHit, powerup)) continue;
            powerup->destroyedByPowerup = powerup->powerupType;
            turn.powerupsHit.push_back(powerup);
            for (Piece* piece : CellsHitBy(*powerup)) {
                // The first power-up to reach a piece leaves its mark on it; later ones pass it
                // over. A frozen piece loses its ice and isn't cleared.
                if (Contains(hit, piece) || Contains(additional, piece) || Contains(turn.thawed, piece)) continue;
                piece->destroyedByPowerup = powerup->powerupType;
                (piece->isSpread ? turn.thawed : additional).push_back(piece);
            }
        }
        hit.insert(hit.end(), additional.begin(), additional.end());
        // A tapped bomb that hits a line power-up needs a second wave; if that one hits nothing
        // but treats, the search ends.
        another = std::ranges::any_of(additional, &Piece::IsPowerup);
    }
}

Pieces Board::CellsHitBy(const Piece& powerup) const {
    const int line = powerup.lineIndex, column = powerup.columnIndex;
    int top = line, bottom = line, left = column, right = column;
    switch (powerup.powerupType) {
        case PowerupType::HorizontalLine:
            left = 0, right = columns - 1;
            break;
        case PowerupType::VerticalLine:
            top = 0, bottom = lines - 1;
            break;
        default:
            // A bomb reaches one cell to each side, nine in all. In the corner at 0, 0 it covers
            // -1 to 1 both ways, and at most four of those cells hold a piece.
            --top, ++bottom, --left, ++right;
    }
    Pieces found;
    for (int l = top; l <= bottom; ++l)
        for (int c = left; c <= right; ++c)
            if (Piece* piece = FindTileByIndex(l, c)) found.push_back(piece);
    return found;
}

std::unique_ptr<Piece> Board::Remove(Piece& piece) {
    // The piece has to be on the board, as the result is used without a check.
    const auto place = std::ranges::find(currentTiles, &piece, &std::unique_ptr<Piece>::get);
    std::unique_ptr<Piece> removed = std::move(*place);
    currentTiles.erase(place);
    return removed;
}

void Board::UpdateGoalList(const OwnedPieces& cleared) {
    // A goal of 5 goes to -2 when 7 of its type are cleared.
    for (Goal& goal : goals)
        goal.requiredAmount -= static_cast<int>(
            std::ranges::count_if(cleared, [&](const auto& piece) { return piece->type == goal.tileType; }));
}

// --- falling ---------------------------------------------------------------------------------------------------------

// From below, so that each tile lands on those that have fallen already.
void Board::RearrangeCurrentTiles() {
    // The bottom line can't fall, so it starts one above. It goes up to -lines because a column
    // that was cleared completely has that many new pieces stacked over it: for 8 lines, from 6 to
    // -8.
    for (int line = lines - 2; line >= -lines; --line)
        for (const auto& piece : currentTiles) {
            // Empty pieces keep their cells, as they give the board its shape.
            if (piece->lineIndex != line || piece->IsEmpty()) continue;
            while (piece->lineIndex < lines - 1 && !HasTileBelow(*piece)) ++piece->lineIndex;
        }
}

bool Board::HasTileBelow(const Piece& piece) const {
    return std::ranges::any_of(currentTiles, [&](const auto& other) {
        // Treats fall through the empty cells at the top, but rest on those at the bottom.
        return other->type != TileType::TopEmpty && other->columnIndex == piece.columnIndex &&
               other->lineIndex == piece.lineIndex + 1;
    });
}

int Board::FindEmptyTilesFromTop(int column) const {
    int found = 0;
    while (std::ranges::any_of(currentTiles, [&](const auto& piece) {
        return piece->type == TileType::TopEmpty && piece->columnIndex == column && piece->lineIndex == found;
    }))
        ++found;
    return found;
}

Pieces Board::SpawnNewTiles(const Turn& turn) {
    const std::size_t before = currentTiles.size();
    for (int column = 0; column < columns; ++column) {
        int line = FindEmptyTilesFromTop(column);
        for (const auto& piece : turn.cleared)
            if (piece->columnIndex == column) Add(AnyTreat(), column, --line);
    }
    Pieces spawned;
    for (std::size_t i = before; i < currentTiles.size(); ++i) spawned.push_back(currentTiles[i].get());
    return spawned;
}

// --- power-ups and ice -----------------------------------------------------------------------------------------------

Placed Board::CheckForPowerupReward(const Turn& turn) {
    // The power-up wants the tapped cell, which is still empty right after the tap; it can be put
    // there once a tile has fallen into it.
    return turn.count >= kTileCountForPowerup ? SpawnPowerup({PowerupType::None, turn.column, turn.line}) : Placed();
}

Placed Board::SpawnPowerup(PowerupPlace place) {
    Piece* target = FindTileByIndex(place.line, place.column);
    // If the cell can't be used, a free neighbour is drawn by chance; without one, or with no
    // piece there at all, the search goes over the whole board. The clamp brings a place outside
    // the grid back to its edge first.
    if (!target || !target->IsFree()) {
        const Pieces neighbours = target ? GetNeighbourTiles(*target, true, true) : Pieces();
        target = neighbours.empty() ? FindAvailableSpaceFromPos(std::clamp(place.line, 0, lines - 1),
                                                                std::clamp(place.column, 0, columns - 1))
                                    : Random::Any(neighbours);
    }
    // No free treat is left to replace, and the caller gets an empty result.
    if (!target) return {};
    const PowerupType type = place.type == PowerupType::None ? Random::Any(kPowerups) : place.type;
    // The replaced piece passes to the result, so its column and line can still be read for the
    // new one.
    Placed placed{Remove(*target)};
    Add(TileType::Background, placed.replaced->columnIndex, placed.replaced->lineIndex, type);
    placed.powerup = currentTiles.back().get();
    return placed;
}

// In reading order from that cell to the end, then back from it to the beginning.
Piece* Board::FindAvailableSpaceFromPos(int line, int column) const {
    const int start = line * columns + column;
    for (int cell = start; cell < lines * columns; ++cell)
        if (Piece* piece = FindTileByIndex(cell / columns, cell % columns, true, true)) return piece;
    for (int cell = start - 1; cell >= 0; --cell)
        if (Piece* piece = FindTileByIndex(cell / columns, cell % columns, true, true)) return piece;
    return nullptr;
}

Pieces Board::PopulateSpreadTiles(int amount) {
    Pieces frozen;
    if (thawedInTurn) return frozen;
    while (amount-- > 0) {
        // Collected anew for each step, so ice that has just grown can grow further in the same
        // call.
        Pieces candidates;
        for (const auto& piece : currentTiles)
            if (piece->isSpread) candidates.push_back(piece.get());
        Random::Shuffle(candidates);
        for (const Piece* ice : candidates) {
            const Pieces neighbours = GetNeighbourTiles(*ice, true, true);
            // Ice that is shut in is passed over for the next in the shuffled order. If none has a
            // free neighbour, the step adds nothing, and fewer than `amount` are returned.
            if (neighbours.empty()) continue;
            frozen.push_back(Random::Any(neighbours));
            frozen.back()->isSpread = true;
            break;
        }
    }
    return frozen;
}

Pieces Board::ThawAll() {
    Pieces thawed;
    // The exchange clears the flag and tells whether it was set, so the result holds just those
    // that were frozen.
    for (const auto& piece : currentTiles)
        if (std::exchange(piece->isSpread, false)) thawed.push_back(piece.get());
    return thawed;
}

// --- no move left ----------------------------------------------------------------------------------------------------

bool Board::AnyTwoAdjacent(bool throughIce) const {
    // Types don't matter here: two treats side by side are enough, since a reshuffle can make them
    // equal.
    return std::ranges::any_of(currentTiles, [&](const auto& piece) {
        return piece->IsTreat() && (throughIce || !piece->isSpread) &&
               !GetNeighbourTiles(*piece, true, !throughIce).empty();
    });
}

bool Board::CouldHaveMoves() const {
    // Pairs under ice count as well, so this can be true where ReshuffleBoard still returns false.
    return AnyTwoAdjacent(true) || !GetCurrentPowerups().empty();
}

bool Board::ReshuffleBoard(bool reshuffleSpread) {
    // Without two free treats side by side no draw could make a group, and the loop below might
    // never end. The board is left unchanged then.
    if (!AnyTwoAdjacent(false)) return false;
    do {
        for (const auto& piece : currentTiles)
            if (piece->IsTreat() && (reshuffleSpread || !piece->isSpread)) piece->type = AnyTreat();
        // Treats under ice are drawn anew in the first round at most; further rounds change the
        // free ones until there is a move.
        reshuffleSpread = false;
    } while (CountPossibleTurns() == 0);
    return true;
}

}  // namespace game::match2
