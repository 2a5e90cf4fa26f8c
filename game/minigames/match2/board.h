#pragma once
// The rules of match-two, without pictures and without time: what a tap clears, what falls, what comes anew. Level
// shows it.
//
//   Turn turn = board.DestroySameAdjacentTiles(*piece);   // nothing cleared: no move
//   board.RearrangeCurrentTiles();
//   board.SpawnNewTiles(turn);
//   board.RearrangeCurrentTiles();
//
// Cells are counted from the upper left corner; new tiles begin above the board, in lines below 0. Wherever two tiles
// could answer, the one that has been on the board for longer does.

#include <memory>
#include <optional>
#include <vector>

#include "engine/core/object.h"
#include "game/minigames/match2/tiletype.h"

namespace game::match2 {

class LevelLayout;
class Tile;

struct Piece {
    TileType type = TileType::Background;
    PowerupType powerupType = PowerupType::None;
    bool isSpread = false;  // under ice
    int columnIndex = 0, lineIndex = 0;
    PowerupType destroyedByPowerup = PowerupType::None;
    bool marked = false;     // by the search that runs
    engine::Ref<Tile> tile;  // shows it

    bool IsEmpty() const { return type == TileType::BottomEmpty || type == TileType::TopEmpty; }
    bool IsPowerup() const { return powerupType != PowerupType::None; }
    bool IsTreat() const { return !IsEmpty() && !IsPowerup(); }
    bool IsFree() const { return IsTreat() && !isSpread; }
    bool IsNeighbour(const Piece& other) const;
};

using Pieces = std::vector<Piece*>;
using OwnedPieces = std::vector<std::unique_ptr<Piece>>;

struct Goal {
    TileType tileType = TileType::Background;
    int requiredAmount = 0;  // still wanted; 0 or below: met
};

struct PowerupPlace {
    PowerupType type = PowerupType::None;  // None: any
    int column = 0, line = 0;
};

struct Turn {
    int column = 0, line = 0;  // of the tap
    int count = 0;             // the group that was tapped, without what power-ups added
    OwnedPieces cleared;       // in the order in which they were found
    Pieces thawed;
    bool meltedByGroup = false;  // ice lay beside the group
    Pieces powerupsHit;          // among the cleared, in the order in which they went off
    int ComboMoves() const { return static_cast<int>(powerupsHit.size()) / 2; }
};

// A power-up in the place of a tile.
struct Placed {
    std::unique_ptr<Piece> replaced;
    Piece* powerup = nullptr;  // none: no cell could take it
};

class Board {
public:
    static constexpr int kTileCountForPowerup = 6;

    Board(const LevelLayout& layout, std::vector<TileType> availableTiles, std::vector<Goal> goals, int turnsLeft);

    int turnsLeft = 0;
    std::vector<Goal> goals;
    bool AreGoalsMet() const;

    // --- a turn, in this order ---------------------------------------------------------------------------------------
    Turn DestroySameAdjacentTiles(Piece& tapped);
    void RearrangeCurrentTiles();            // all fall
    Pieces SpawnNewTiles(const Turn& turn);  // above the board
    Placed CheckForPowerupReward(const Turn& turn);
    Pieces PopulateSpreadTiles(int amount);  // answers the frozen ones; none after a turn that thawed some ...
    void ForgetThawedTiles() { thawedInTurn = false; }  // ... unless that is forgotten
    int CountPossibleTurns();

    // New treats until there is a move. False: no treats could ever make one, and nothing was changed.
    bool ReshuffleBoard(bool reshuffleSpread);
    Pieces ThawAll();
    bool CouldHaveMoves() const;  // were there no ice

    Placed SpawnPowerup(PowerupPlace place);

    // --- looking -----------------------------------------------------------------------------------------------------
    int Lines() const { return lines; }
    int Columns() const { return columns; }
    const OwnedPieces& CurrentTiles() const { return currentTiles; }
    Piece* FindTileByIndex(int line, int column, bool excludePowerups = false, bool excludeSpread = false) const;
    Pieces GetNeighbourTiles(const Piece& piece, bool excludePowerups, bool excludeSpread) const;
    std::vector<Pieces> FindMoves();  // what each possible tap would clear by itself; power-ups alone
    std::vector<PowerupPlace> GetCurrentPowerups() const;
    std::unique_ptr<Piece> Remove(Piece& piece);  // nothing comes in its place

private:
    void Add(TileType type, int column, int line, PowerupType powerup = PowerupType::None, bool isSpread = false);
    TileType AnyTreat() const;
    void ClearMarks();
    void FindAdjacentTiles(Piece& start, Pieces& group);
    void FindSpreadTiles(const Piece& piece, Pieces& ice) const;
    void LookForPowerups(Pieces& hit, Turn& turn);
    Pieces CellsHitBy(const Piece& powerup) const;
    void UpdateGoalList(const OwnedPieces& cleared);
    bool AnyTwoAdjacent(bool throughIce) const;
    bool HasTileBelow(const Piece& piece) const;
    int FindEmptyTilesFromTop(int column) const;
    Piece* FindAvailableSpaceFromPos(int line, int column) const;

    int lines = 0, columns = 0;
    std::vector<TileType> availableTiles;
    OwnedPieces currentTiles;
    bool thawedInTurn = false;
};

}  // namespace game::match2
