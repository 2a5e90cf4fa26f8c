#pragma once
// Shows a board and plays its turns: a tap, what it clears, the fall, what comes anew. One for each level, from the
// prefab match2/Level.

#include <optional>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/tween/tween.h"
#include "game/minigames/match2/board.h"

namespace engine {
class Prefab;
class Sprite;
}  // namespace engine

namespace game::match2 {

class Level : public engine::Component {
public:
    // teaches: hints come early and with a hand, and no power-ups are won.
    void InitializeLevel(Board newBoard, const std::vector<PowerupPlace>& powerups, bool teaches);
    void DestroySameAdjacentTiles(Tile& tapped);
    bool IsInputAllowed() const { return inputAllowed; }  // no turn is under way
    void ContinueWith(int additionalTurns);
    bool ReshuffleBoard();                                // false: nothing could ever match, and nothing was changed
    void PopulateSpreadTiles();                           // ice spreads
    void FindNextMove();                                  // without any the board is mixed, or the level ends
    engine::Routine TileDestroySequence(float duration);  // at the end of a won level; power-ups stay

    void ShowGoals() const;
    void EnableHints(bool showClickHand);

    Board& GetBoard() { return *board; }
    engine::Rect Area() const;  // of all cells
    engine::Ref<engine::Prefab> SpreadTileMask() const { return spreadTileMask; }
    static engine::Ref<engine::Sprite> GetGoalSprite(TileType type);

    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Vec2 PlaceOf(int column, int line) const;
    void BuildBackground();
    Tile& ShowPiece(Piece& piece);
    void ShowTurnsLeft() const;
    void ShowSpawnedPowerup(const Placed& placed);

    float BurstAll();  // answers how long it takes
    void PlayTileSound(PowerupType type) const;
    void ShowRocket(const Piece& powerup);
    void FeedPet(engine::Vec3 from) const;
    engine::Routine FinishTurn(float pause);
    void MoveTiles();
    void SpawnNewTiles();
    int CountPossibleTurns();

    void ClearHint(bool fade);

    // --- authored
    engine::Vec2 delayRangeAfterDestroy{0.12f, 0.5f};  // seconds between a burst and the fall
    float distanceBetweenTiles = 1;
    engine::Vec2 topCornerPos{0};
    float animationDuration = 0.3f;    // seconds that tiles fall
    float inputBlockDuration = 0.45f;  // seconds from the fall to the next tap; longer than the fall
    int spreadIncrease = 1;            // tiles that freeze after a turn
    engine::Ref<engine::Prefab> backgroundTile, bottomTile, spreadTileMask, rocketTrail;
    engine::Ref<engine::Sprite> otherBackground;  // of every second cell
    engine::Ref<engine::GameObject> tilesParent, backgroundTilesParent;

    std::optional<Board> board;
    Turn turn;  // the last one
    bool inputAllowed = true;
    bool isTutorial = false, firstPowerupShown = false;
    bool showingHint = false, firstHintShown = false;
    float hintTimer = 0;  // seconds without a move
    engine::Tween hintEnd;
};

}  // namespace game::match2
