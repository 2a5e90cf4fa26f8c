/*
 * Shows a Board and plays its turns out in time. The board changes at once and the tiles follow: a
 * tap goes to DestroySameAdjacentTiles, whose result stays in turn, BurstAll shows what was
 * cleared, and the routine FinishTurn lets tiles fall, brings new ones and looks for a next move.
 * Since those later steps still read turn, no other tap may replace it before the routine ends;
 * inputAllowed is false for that time. Update counts the idle time and starts hints, which the
 * next successful tap ends.
 */
#include "game/minigames/match2/level.h"

#include <algorithm>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "engine/render/particlesystem.h"
#include "engine/render/sprite.h"
#include "engine/render/spriterenderer.h"
#include "game/minigames/match2/hintcontroller.h"
#include "game/minigames/match2/hints.h"
#include "game/minigames/match2/levelmanager.h"
#include "game/minigames/match2/petcontroller.h"
#include "game/minigames/match2/tile.h"
#include "game/minigames/stage/camerashake.h"
#include "game/minigames/stage/goaluicontainer.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"

namespace game::match2 {

using engine::GameObject;
using engine::Seconds;
using engine::Vec2;
using engine::Vec3;
namespace tween = engine::tween;

namespace {

constexpr float kTimePerTile = 0.03f;  // a large group takes longer to burst
constexpr float kRippleShare = 0.7f;   // of that time, in which one tile after the other bursts
constexpr float kIceSoundDelay = 0.15f;
constexpr float kGrayOutTime = 0.65f;
constexpr float kWave = 0.03f;  // seconds from one diagonal of appearing tiles to the next

// For a power-up the prefab is chosen by its kind, and the type of the piece plays no part.
engine::Ref<engine::Prefab> PrefabOf(const Piece& piece) {
    return engine::Assets::Load<engine::Prefab>(
        "match2/" + (piece.IsPowerup() ? engine::ToString(piece.powerupType) : engine::ToString(piece.type)));
}

void PlayGroup(const char* sound) {
    SoundsController::The().PlayRandom(sound);
}

}  // namespace

// --- the board is laid out -------------------------------------------------------------------------------------------

void Level::InitializeLevel(Board newBoard, const std::vector<PowerupPlace>& powerups, bool teaches) {
    board.emplace(std::move(newBoard));
    isTutorial = teaches;
    // Power-ups and the reshuffle come before any tile is shown, so ShowPiece meets the final
    // pieces and nothing has to be swapped on screen.
    for (const PowerupPlace& powerup : powerups) board->SpawnPowerup(powerup);
    board->ReshuffleBoard(true);
    BuildBackground();
    for (const auto& piece : board->CurrentTiles())
        if (!piece->IsEmpty())
            ShowPiece(*piece).Appear(kWave * static_cast<float>(piece->columnIndex + piece->lineIndex));
    const bool hasIce = std::ranges::any_of(board->CurrentTiles(), [](const auto& piece) { return piece->isSpread; });
    if (hasIce) SoundsController::The().PlayOnce("SN-match2-ice-spread");
    ShowTurnsLeft();
    CountPossibleTurns();
    ShowGoals();
}

// The centre of a cell. Lines count downwards while y grows upwards, hence the minus; a line below
// 0 lands above the board, where new tiles begin.
Vec2 Level::PlaceOf(int column, int line) const {
    return topCornerPos + Vec2(static_cast<float>(column), static_cast<float>(-line)) * distanceBetweenTiles;
}

// PlaceOf gives centres, so the corner lies half a cell further out. With a distance of 1 and the
// top corner at 0, 0, a board of 6 columns and 5 lines starts at -0.5, -4.5 and measures 6 by 5.
engine::Rect Level::Area() const {
    const float half = distanceBetweenTiles / 2;
    const Vec2 corner = PlaceOf(0, board->Lines() - 1) - Vec2(half);
    return {corner.x, corner.y, static_cast<float>(board->Columns()) * distanceBetweenTiles,
            static_cast<float>(board->Lines()) * distanceBetweenTiles};
}

void Level::BuildBackground() {
    for (const auto& piece : board->CurrentTiles()) {
        if (piece->type == TileType::TopEmpty) continue;
        const bool isBottom = piece->type == TileType::BottomEmpty;
        const Vec3 place(PlaceOf(piece->columnIndex, piece->lineIndex), 0);
        GameObject& cell =
            (isBottom ? bottomTile : backgroundTile)->Instantiate(place, Vec3(0), backgroundTilesParent.Get());
        if (!isBottom && (piece->columnIndex + piece->lineIndex) % 2 == 1)
            cell.Need<engine::SpriteRenderer>().sprite = otherBackground;
    }
}

// Ties the two sides together: the tile is given its piece, and the piece refers to its tile. Code
// that goes through piece->tile relies on this having run for the piece.
Tile& Level::ShowPiece(Piece& piece) {
    Tile& tile = PrefabOf(piece)->Instantiate(tilesParent.Get()).Need<Tile>();
    tile.PrepareTile(piece, PlaceOf(piece.columnIndex, piece.lineIndex));
    if (piece.isSpread) tile.ConvertToSpread();
    piece.tile = &tile;
    return tile;
}

void Level::ShowTurnsLeft() const {
    LevelManager::The().ShowTurnsLeft(board->turnsLeft);
}

engine::Ref<engine::Sprite> Level::GetGoalSprite(TileType type) {
    return engine::Assets::Load<engine::Sprite>("match2/" + engine::ToString(type));
}

void Level::ShowGoals() const {
    const auto& containers = LevelManager::The().GetGoalUiContainers();
    for (std::size_t i = 0; i < containers.size(); ++i) {
        GoalUIContainer& container = *containers[i];
        // Containers beyond the number of goals are hidden.
        if (i >= board->goals.size()) {
            container.object().SetActive(false);
            continue;
        }
        const Goal& goal = board->goals[i];
        container.Show(GetGoalSprite(goal.tileType), goal.requiredAmount);
    }
}

// --- a turn ----------------------------------------------------------------------------------------------------------

void Level::DestroySameAdjacentTiles(Tile& tapped) {
    const Vec3 place = tapped.object().Position();
    const PowerupType tappedType = tapped.GetPiece()->powerupType;
    // The turn owns the cleared pieces, so their tiles can still be reached through them after the
    // board has let go. Assigning it also frees the pieces of the turn before.
    turn = board->DestroySameAdjacentTiles(*tapped.GetPiece());
    // A tap that clears nothing ends here, before input is blocked or the hint and its timer are
    // touched.
    if (turn.cleared.empty()) return tapped.Refuse();
    inputAllowed = false;
    ClearHint(false);
    // ClearHint resets the timer only if a hint was showing, so it is done here for the other
    // case.
    hintTimer = 0;
    // Power-ups get their sounds in BurstAll, one for each that went off.
    if (tappedType == PowerupType::None) PlayTileSound(tappedType);
    FeedPet(place);
    const float pause = BurstAll();
    ShowGoals();
    ShowTurnsLeft();
    Start(FinishTurn(pause));
}

// Starts the whole show of a turn without waiting for it, and returns the seconds that FinishTurn
// has to wait before tiles may fall. The caller has made sure that something was cleared, so count
// is not 0 in the divisions below.
float Level::BurstAll() {
    for (const Piece* powerup : turn.powerupsHit) {
        PlayTileSound(powerup->powerupType);
        ShowRocket(*powerup);
    }
    if (!turn.powerupsHit.empty()) HapticFeedbackController::The().Vibrate(HapticDuration::Heavy);
    if (turn.meltedByGroup)
        tween::Call(this, kIceSoundDelay, [] { SoundsController::The().PlayOneShot("SN-match2-ice-break"); });
    // Thawed pieces stay on the board and lose only their ice, so their tiles are not destroyed.
    for (const Piece* piece : turn.thawed) piece->tile->RemoveSpread(piece->destroyedByPowerup);

    const auto count = static_cast<float>(turn.cleared.size());
    const Vec2 range = delayRangeAfterDestroy;
    // Ten tiles ask for 0.3 seconds, kept within the range. Any power-up takes the upper end,
    // which is also how long a rocket flies.
    const float pause = turn.powerupsHit.empty() ? std::clamp(count * kTimePerTile, range.x, range.y) : range.y;
    float delay = 0;
    for (const auto& piece : turn.cleared) {
        piece->tile->Destroy(piece->destroyedByPowerup, delay);
        // With 10 tiles and a pause of 0.3 the step is 0.021 seconds, so the last tile begins at
        // 0.189 and has the rest of the pause to burst in.
        delay += pause * kRippleShare / count;
    }
    CameraShake::The().Shake(pause, LevelManager::The().ShakeMagnitudeFor(count));
    return pause;
}

void Level::PlayTileSound(PowerupType type) const {
    if (type == PowerupType::None)
        PlayGroup("SN-match2-tile-pop");
    else
        SoundsController::The().PlayOneShot(type == PowerupType::Bomb ? "SN-match2-bomb" : "SN-match2-firework");
}

void Level::ShowRocket(const Piece& powerup) {
    if (powerup.powerupType == PowerupType::Bomb) return;
    const bool upwards = powerup.powerupType == PowerupType::VerticalLine;
    // Two trails leave in opposite directions. Along a line the rotations are -90 for the one to
    // the right and 90 for the one to the left; in a column they are 0 and 180.
    for (const float way : {-1.f, 1.f}) {
        const Vec3 start = powerup.tile->object().Position();
        GameObject& trail = rocketTrail->Instantiate(start, Vec3(0), backgroundTilesParent.Get());
        trail.Need<engine::ParticleSystem>().startRotation = (upwards ? 0.f : -90.f) + (way < 0 ? 180.f : 0.f);
        // The flight is as long as the whole board, so a trail gets past the edge from whichever
        // cell it starts.
        const auto cells = static_cast<float>(upwards ? board->Lines() : board->Columns());
        const Vec3 end = Vec3(upwards ? 0.f : way, upwards ? way : 0.f, 0) * (cells * distanceBetweenTiles);
        // The capture refers to the game object itself, not to a variable of the loop, so it still
        // holds when the tween completes.
        tween::Move(trail, start + end, delayRangeAfterDestroy.y).OnComplete([&trail] { trail.Destroy(); });
    }
}

// The pet gets the number of treats and each different picture once: 4 of one type and 2 of
// another give a count of 6 and two sprites. Cleared power-ups are left out.
void Level::FeedPet(Vec3 from) const {
    std::vector<engine::Ref<engine::Sprite>> sprites;
    int count = 0;
    for (const auto& piece : turn.cleared) {
        if (piece->IsPowerup()) continue;
        ++count;
        const engine::Ref<engine::Sprite> sprite = GetGoalSprite(piece->type);
        if (std::ranges::find(sprites, sprite) == sprites.end()) sprites.push_back(sprite);
    }
    PetController::The().SpawnFoodToBowl(from, sprites, count);
}

// The board falls twice in a turn: here to close the gaps, and again in SpawnNewTiles once new
// pieces wait above it.
engine::Routine Level::FinishTurn(float pause) {
    co_await Seconds(pause);
    board->RearrangeCurrentTiles();
    MoveTiles();
    // Half of the power-ups that went off, rounded down, come back as moves: 5 give 2, a single
    // one gives none. They are added before CheckGameStatus, so that turnsLeft already includes
    // them.
    if (const int moves = turn.ComboMoves()) {
        board->turnsLeft += moves;
        LevelManager::The().RewardForCombo(moves);
        ShowTurnsLeft();
    }
    LevelManager::The().CheckGameStatus();

    // Lets the fall that MoveTiles began come to its end before new tiles set out.
    co_await Seconds(animationDuration);
    SpawnNewTiles();
    FindNextMove();
    // inputBlockDuration runs from the start of the first fall, and animationDuration of it has
    // passed: 0.5 and 0.3 leave 0.2. If the block is the shorter one, nothing is left to wait.
    const float rest = std::max(0.f, inputBlockDuration - animationDuration);
    co_await Seconds(rest);
    inputAllowed = true;
}

void Level::MoveTiles() {
    // Empty cells have pieces but were given no tile, so they are skipped.
    for (const auto& piece : board->CurrentTiles())
        if (piece->tile) piece->tile->UpdatePos(PlaceOf(piece->columnIndex, piece->lineIndex), animationDuration);
}

void Level::SpawnNewTiles() {
    SoundsController::The().PlayRandomOneShot("SN-match2-tile-drop", LevelManager::The().effectsAudioSource.Get());
    // New pieces are shown while they are still above the board; the rearranging below then gives
    // them their cells, and MoveTiles lets them drop from one to the other.
    for (Piece* piece : board->SpawnNewTiles(turn)) ShowPiece(*piece);
    board->RearrangeCurrentTiles();
    MoveTiles();
    // Comes after the pieces have their final cells, since ShowPiece puts the power-up straight
    // into its place. Levels that teach give no such reward.
    if (!isTutorial) ShowSpawnedPowerup(board->CheckForPowerupReward(turn));
    PopulateSpreadTiles();
}

void Level::PopulateSpreadTiles() {
    const Pieces frozen = board->PopulateSpreadTiles(spreadIncrease);
    if (!frozen.empty()) SoundsController::The().PlayOneShot("SN-match2-ice-spread");
    // Needs the tiles of the new pieces, which is one reason why ice spreads at the end of
    // SpawnNewTiles.
    for (const Piece* piece : frozen) piece->tile->ConvertToSpread();
}

void Level::ShowSpawnedPowerup(const Placed& placed) {
    if (!placed.powerup) return;
    // The replaced piece belongs to placed and goes when that does, so its tile is told now.
    placed.replaced->tile->Replace();
    ShowPiece(*placed.powerup).Appear();
}

// --- when no move is left --------------------------------------------------------------------------------------------

int Level::CountPossibleTurns() {
    const int turns = board->CountPossibleTurns();
    LevelManager::The().ShowPossibleTurns(turns);
    return turns;
}

void Level::FindNextMove() {
    // The reshuffle is tried only when no turn is possible. If that fails too, the turns are set
    // to 0 before the status is checked again.
    if (CountPossibleTurns() > 0 || ReshuffleBoard()) return;
    board->turnsLeft = 0;
    ShowTurnsLeft();
    LevelManager::The().CheckGameStatus();
}

bool Level::ReshuffleBoard() {
    if (!board->ReshuffleBoard(false)) return false;
    for (const auto& piece : board->CurrentTiles()) {
        // Power-ups and frozen tiles keep their looks, since this reshuffle leaves ice alone.
        if (!piece->IsFree()) continue;
        // The pattern exists only so that the tile on the board can copy the look of its new type
        // from it; it is gone again within the same pass.
        GameObject& pattern = PrefabOf(*piece)->Instantiate(tilesParent.Get());
        piece->tile->ChangeType(pattern.Need<Tile>());
        pattern.DestroyNow();
        piece->tile->Appear(kWave * static_cast<float>(piece->columnIndex + piece->lineIndex));
    }
    CountPossibleTurns();
    return true;
}

// Tries the mildest remedy first: the moves there are, then new treats, and only then thawing the
// whole board. Treats that were frozen are free after that, so a second reshuffle can change them
// as well.
void Level::ContinueWith(int additionalTurns) {
    board->turnsLeft += additionalTurns;
    ShowTurnsLeft();
    ShowGoals();
    if (CountPossibleTurns() > 0 || ReshuffleBoard()) return;
    for (const Piece* piece : board->ThawAll()) piece->tile->RemoveSpread(PowerupType::None);
    if (CountPossibleTurns() == 0) ReshuffleBoard();
}

// --- the end of a won level ------------------------------------------------------------------------------------------

engine::Routine Level::TileDestroySequence(float duration) {
    // The pieces are gathered before the first one goes, because Remove changes the board. They go
    // column by column, from the top down, and power-ups stay.
    Pieces left;
    for (int column = 0; column < board->Columns(); ++column)
        for (int line = 0; line < board->Lines(); ++line)
            if (Piece* piece = board->FindTileByIndex(line, column, true)) left.push_back(piece);
    // At least 1, so that an empty list does not divide by 0. Thirty pieces in 3 seconds go 0.1
    // seconds apart.
    const float step = duration / static_cast<float>(std::max<std::size_t>(left.size(), 1));
    int column = -1;
    for (Piece* piece : left) {
        // exchange hands back the column of the piece before, so the sound plays once per column;
        // the -1 makes the first column count as new.
        if (std::exchange(column, piece->columnIndex) != piece->columnIndex) PlayGroup("SN-match2-tile-pop");
        piece->tile->Destroy(PowerupType::None);
        // The returned owner is dropped, so the piece is gone after this line and its tile has to
        // be told before.
        board->Remove(*piece);
        co_await Seconds(step);
    }
}

// --- hints -----------------------------------------------------------------------------------------------------------

void Level::Update() {
    // The time stands still while a hint is up or the level is not running.
    if (showingHint || !LevelManager::The().IsLevelRunning()) return;
    hintTimer += engine::Time::Delta();
    const HintController& hints = HintController::The();
    const float wait = !isTutorial      ? hints.timeForDefaultHint
                       : firstHintShown ? hints.timeForHint
                                        : hints.timeForFirstHint;
    if (hintTimer >= wait) EnableHints(isTutorial);
}

void Level::EnableHints(bool showClickHand) {
    // Set even if nothing turns out to be suggested, so Update does not search again in the next
    // frame but waits for ClearHint.
    showingHint = firstHintShown = true;
    HintController& hints = HintController::The();
    // A level that teaches asks for power-ups until one has been suggested, and from then on for
    // goals.
    const Lesson lesson = !isTutorial ? Lesson::None : firstPowerupShown ? Lesson::Goals : Lesson::Powerups;
    const Hint hint = ChooseHint(*board, lesson);
    if (hint.suggested.empty()) return;
    firstPowerupShown |= hint.suggested.front()->IsPowerup();
    if (showClickHand) hints.HintAt(hint.suggested.front()->tile->object().Position());
    for (const Piece* piece : hint.suggested) piece->tile->Pulsate();
    for (const auto& piece : board->CurrentTiles()) {
        // The suggested tiles are among otherMoves too, so what gets greyed out is what no
        // possible tap would clear.
        const bool matches = std::ranges::any_of(
            hint.otherMoves, [&](const Pieces& move) { return std::ranges::find(move, piece.get()) != move.end(); });
        if (!matches && piece->tile) piece->tile->Tint(hints.grayOutColor, kGrayOutTime);
    }
    // In levels that teach the hint stays until ClearHint is called from elsewhere, such as by a
    // tap that clears something.
    if (!isTutorial) hintEnd = tween::Call(this, hints.defaultHintDuration, [this] { ClearHint(true); });
}

void Level::ClearHint(bool fade) {
    // Otherwise the end of this hint could fall into a later one and cut it short.
    hintEnd.Cancel();
    HintController::The().DisableHint();
    if (!std::exchange(showingHint, false)) return;
    hintTimer = 0;
    for (const auto& piece : board->CurrentTiles())
        if (piece->tile) piece->tile->EndHint(fade);
}

// --- authored values -------------------------------------------------------------------------------------------------

void Level::Fields(engine::FieldList& f) {
    // Seconds, the shortest pause in x and the longest in y; x must not be above y, as std::clamp
    // demands.
    f("delayRangeAfterDestroy", delayRangeAfterDestroy);
    f("distanceBetweenTiles", distanceBetweenTiles);
    f("topCornerPos", topCornerPos);
    f("animationDuration", animationDuration);
    f("inputBlockDuration", inputBlockDuration);
    // How many tiles the ice is asked to take at the end of a turn.
    f("spreadIncrease", spreadIncrease);
    f("backgroundTile", backgroundTile);
    f("bottomTile", bottomTile);
    f("spreadTileMask", spreadTileMask);
    f("rocketTrail", rocketTrail);
    f("otherBackground", otherBackground);
    f("tilesParent", tilesParent);
    f("backgroundTilesParent", backgroundTilesParent);
}

}  // namespace game::match2
