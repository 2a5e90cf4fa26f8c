/*
 * Lays the way slot by slot at currentGroundX and takes old pieces away behind the dog. Started
 * picks the level, sets the dog and the flags and builds the first stretch; after that, Update
 * looks up the intensity zone and lets Recycle swap passed pieces for new slots. What goes into a
 * slot depends on the zone's difficulty, on the dog's distance and on counters of plain tiles laid
 * since the last thing of each kind. Every piece placed goes into objectsToDestroy in building
 * order, which is how Recycle finds the oldest.
 */
#include "game/minigames/runner/levelgenerator.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/data/prefab.h"
#include "engine/render/spriterenderer.h"
#include "game/minigames/runner/movementcontroller.h"
#include "game/minigames/runner/runnergame.h"
#include "game/minigames/runner/tutorial.h"
#include "game/records/savedstats.h"

namespace game::runner {

using engine::Random;
using engine::Vec3;

namespace {

constexpr float kBehindStart = 10;  // the way begins so far before the start
constexpr float kFreeBeforeFinish = 13, kNoBonesBeforeFinish = 10;
constexpr float kRaisedDepth = -0.1f;  // before the tile on which it stands
constexpr float kTileDepth = 0.0001f;  // each tile lies before the last one
constexpr float kDifficultyForBigThings = 0.4f;
constexpr float kFreeAroundPlaced = 12;
constexpr float kMissedLesson = 15;  // behind the start
constexpr float kAlways = -1;
constexpr float kZoneChangeTime = 1;  // seconds

// Thresholds are compared with how far the dog has got, not with where the next piece goes.
float Travelled() {
    return MovementController::The().GetDistanceTravelled();
}

}  // namespace

// --- the level -------------------------------------------------------------------------------------------------------

void LevelGenerator::Created() {
    MonoSingleton::Created();
    MiniGame::AddLevelCommand([](int level) { kGame.PlaySpecificLevel(level); });
}

void LevelGenerator::Started() {
    kGame.CountPlay();
    // The order matters: the range depends on the chosen level, the zone on the distance given to
    // SetStart, and PrepareLevel on the zone, which is null until RecalculateModifiers, and on
    // where the lesson was put.
    ChooseLevel();
    const Vec2 range = GetCurrentLevelInfo().range;
    currentGroundX = range.x - kBehindStart;
    MovementController::The().SetStart(range.x);
    startFlag->SetPosition({range.x, 0, 0});
    finishFlag->SetPosition({range.y, 0, 0});
    RepeatMissedLesson();
    RecalculateModifiers();
    PrepareLevel(levelChunkSize);
}

void LevelGenerator::ChooseLevel() {
    visibleLevel = currentLevel = kGame.LevelsWon();
    const int count = static_cast<int>(levels.size()), first = zoneIndexOffsetAfterLoop;
    if (visibleLevel < count) return;
    // With 10 levels and a loop from index 4, level 10 plays 4, level 15 plays 9 and level 16
    // plays 4 again. The max keeps the modulo from dividing by zero.
    currentLevel = first + (visibleLevel - count) % std::max(count - first, 1);
    intensityZoneIndexOffset = first;
}

// What an earlier level should have taught: one lesson in each run.
void LevelGenerator::RepeatMissedLesson() const {
    const float start = GetCurrentLevelInfo().range.x;
    for (engine::GameObject* piece : placedByHand->Children()) {
        const auto* lesson = piece->GetInChildren<TutorialCollider>();
        if (!lesson || lesson->IsLearnt() || piece->Position().x >= start) continue;
        // Standing 15 units after the start, the lesson keeps other obstacles away from about 3 to
        // 27 units after it.
        piece->SetPosition({start + kMissedLesson, 0, 0});
        return;
    }
}

// The distance shown goes on growing through all loops.
float LevelGenerator::GetStartingDistance() const {
    const int count = static_cast<int>(levels.size()), first = zoneIndexOffsetAfterLoop;
    const int loop = std::max(count - first, 1);
    // Rounds up: with 10 levels looping from 4, levels 0 to 9 give 0 loops, 10 to 15 give 1, and
    // 16 gives 2. Each is worth the way from the first looped level's start to the last level's
    // end.
    const int loops = (std::max(0, visibleLevel - count + 1) + loop - 1) / loop;
    return static_cast<float>(loops) *
           (levels.at(levels.size() - 1).range.y - levels.at(static_cast<std::size_t>(first)).range.x);
}

void LevelGenerator::SaveCurrentLevel() {
    // Only the number shown moves on. currentLevel stays, so the range in use is still that of the
    // level just won.
    SavedStats::SetStat(kGame.levelsWon, ++visibleLevel);
    kGame.ReportCompleted(visibleLevel);
}

const Theme& LevelGenerator::GetTheme(float x) const {
    // The first theme not beyond x wins, so the list must run from far to near: with 500, 200 and
    // 0, an x of 300 gets the one at 200. Before all of them, the last theme serves.
    const auto reached = std::ranges::find_if(themes, [x](const Theme& theme) { return theme.distance <= x; });
    return reached == themes.end() ? themes.at(themes.size() - 1) : *reached;
}

// --- how hard it is --------------------------------------------------------------------------------------------------

const IntensityZone& LevelGenerator::GetCurrentIntensityZone() const {
    // Starting at the offset skips the zones from before the loop, and the zone there also serves
    // until its distance is reached. The last match wins, which needs zones in growing order.
    const IntensityZone* reached = &intensityZones.at(static_cast<std::size_t>(intensityZoneIndexOffset));
    for (const IntensityZone* next = reached; next != intensityZones.data() + intensityZones.size(); ++next)
        if (next->minDistance <= Travelled()) reached = next;
    return *reached;
}

float LevelGenerator::GetModifiedValue(Vec2 range) const {
    return engine::Lerp(range.x, range.y, zone->difficultyModifier);
}

void LevelGenerator::RecalculateModifiers() {
    const IntensityZone& reached = GetCurrentIntensityZone();
    if (zone == &reached) return;
    zone = &reached;
    // Cut down to whole tiles: 3 to 6 at a difficulty of 0.5 is 4.5, so 4 tiles are needed.
    const auto space = [this](Vec2 range) { return static_cast<int>(GetModifiedValue(range)); };
    neededSpaces = {space(minSpaceFromSmallObstacle), space(minSpaceFromBigObstacle), space(minSpaceFromSmallPlatform),
                    space(minSpaceFromBigPlatform)};
    MovementController::The().UpdateSpeed(kZoneChangeTime);
}

bool LevelGenerator::Spaces::Reach(const Spaces& needed) const {
    // All four must be met, whatever is due next, so the strictest one decides.
    return smallObstacle >= needed.smallObstacle && bigObstacle >= needed.bigObstacle &&
           smallPlatform >= needed.smallPlatform && bigPlatform >= needed.bigPlatform;
}

void LevelGenerator::Spaces::Grow() {
    ++smallObstacle, ++bigObstacle, ++smallPlatform, ++bigPlatform;
}

// --- the way ---------------------------------------------------------------------------------------------------------

void LevelGenerator::Update() {
    RecalculateModifiers();
    Recycle();
}

void LevelGenerator::Recycle() {
    // Pieces can be gone before they are recycled, and their positions must not be read then.
    std::erase_if(objectsToDestroy, [](const auto& piece) { return !piece || piece->IsDestroyed(); });
    // With 20 pieces and a share of 0.25 the sixth is the mark: once the dog is more than 10 units
    // past it, the five before it go. Then 14 * 0.25 gives 3 new slots.
    const auto passed = static_cast<int>(chunkSizeToDestroy * static_cast<float>(objectsToDestroy.size()));
    const float edge =
        objectsToDestroy.at(static_cast<std::size_t>(passed))->Position().x + minDistanceToDestroyedObject;
    if (MovementController::The().object().Position().x <= edge) return;
    for (int i = 0; i < passed; ++i) objectsToDestroy[static_cast<std::size_t>(i)]->Destroy();
    objectsToDestroy.erase(objectsToDestroy.begin(), objectsToDestroy.begin() + passed);
    PrepareLevel(static_cast<int>(chunkSizeToDestroy * static_cast<float>(levelChunkSize)));
}

bool LevelGenerator::CanSpawnObstacle() const {
    return spaces.Reach(neededSpaces) && static_cast<float>(groundCountFromBonesPattern) >= minSpaceFromRestZone &&
           currentGroundX < GetCurrentLevelInfo().range.y - kFreeBeforeFinish && !IsTakenByHand();
}

bool LevelGenerator::IsTakenByHand() const {
    return std::ranges::any_of(placedByHand->Children(), [this](const engine::GameObject* piece) {
        return std::abs(piece->Position().x - currentGroundX) < kFreeAroundPlaced;
    });
}

bool LevelGenerator::CanSpawnBonesWave() const {
    return zone->IsQuiet() && currentGroundX < GetCurrentLevelInfo().range.y - kNoBonesBeforeFinish &&
           static_cast<float>(groundCountFromBonesPattern) >= minDistanceBetweenBonesPatterns &&
           spaces.Reach(neededSpaces);
}

// A pond replaces the tile of its slot, while raised pieces and bones stand over plain ground.
// Trying a raised piece uses up two slots and lays one tile, even if the piece's own chance then
// fails.
void LevelGenerator::PrepareLevel(int slots) {
    for (int slot = 0; slot < slots; ++slot) {
        if (!zone->IsQuiet() && CanSpawnObstacle()) {
            if (Random::Value() < GetModifiedValue(smallPlatformChance)) {
                PlaceRaisedPiece();
                ++slot;  // it takes the room of two
            } else if (Travelled() >= minDistanceForSmallGroundObstacles) {
                PlaceGroundObstacle();
                continue;
            }
        }
        if (CanSpawnBonesWave()) PlaceBonesWave();
        PlaceGround();
    }
}

void LevelGenerator::PlaceRaisedPiece() {
    if (Random::Value() < GetModifiedValue(smallRoadObstacleChance))
        PlaceRoadObstacle();
    else
        PlacePlatform();
}

// Big ones come first, then the hoop, then small ones, and the first kind that is due is the sole
// one tried. If its chance fails, the slot stays plain ground.
void LevelGenerator::PlaceRoadObstacle() {
    const float depth = curGroundZ + kRaisedDepth;
    if (Travelled() >= minDistanceForBigRoadObstacle && zone->difficultyModifier >= minDifficultyForBigObstacles)
        SpawnObstacle(bigRoadObstaclePrefab, roadObstacleHeight, depth, spaces.bigObstacle,
                      GetModifiedValue(bigRoadObstacleChance));
    else if (Travelled() >= minDistanceForHoop)
        SpawnObstacle(hoopPrefab, hoopHeight, depth, spaces.smallObstacle, GetModifiedValue(hoopChance));
    else
        SpawnObstacle(smallRoadObstaclePrefab, roadObstacleHeight, depth, spaces.smallObstacle, kAlways);
}

void LevelGenerator::PlacePlatform() {
    if (Travelled() < minDistanceForSmallPlatform) return;
    if (zone->difficultyModifier >= kDifficultyForBigThings && Travelled() >= minDistanceForBigPlatform)
        SpawnObstacle(bigPlatformPrefab, platformHeight, 0, spaces.bigPlatform, GetModifiedValue(bigPlatformChance));
    else
        SpawnObstacle(platformPrefab, platformHeight, 0, spaces.smallPlatform, kAlways);
}

void LevelGenerator::PlaceGroundObstacle() {
    const float difficulty = zone->difficultyModifier;
    // The difficulty has to reach both limits, so the higher one rules.
    const bool isBig = Random::Value() < GetModifiedValue(bigGroundObstacleChance) &&
                       difficulty >= kDifficultyForBigThings && difficulty >= minDifficultyForBigObstacles &&
                       Travelled() >= minDistanceForBigGroundObstacle;
    (isBig ? spaces.bigObstacle : spaces.smallObstacle) = 0;
    AppendTile(isBig ? bigGroundObstaclePrefab : smallGroundObstaclePrefab);
}

void LevelGenerator::PlaceBonesWave() {
    // Handing over the bones counter as the space resets it when a wave is placed. Both the next
    // wave and the next obstacle wait for it to grow again.
    SpawnObstacle(bonesWavePatternPrefab, bonesWavePatternHeight, 0, groundCountFromBonesPattern,
                  bonesWavePatternChance);
}

void LevelGenerator::PlaceGround() {
    // The tile under a raised piece counts as well: with 3 needed, that tile and two more are laid
    // before the next obstacle can come.
    spaces.Grow();
    ++groundCountFromBonesPattern;
    AppendTile(groundPrefab);
}

bool LevelGenerator::SpawnObstacle(const Template& piece, float height, float depth, int& space, float chance) {
    // A negative chance skips the roll. When the roll fails, space is not reset, so the next slot
    // may try again.
    if (chance >= 0 && Random::Value() >= chance) return false;
    engine::GameObject& placed = piece->Instantiate({currentGroundX, height, depth}, Vec3(0), platformsParent.Get());
    objectsToDestroy.emplace_back(&placed);
    space = 0;
    return true;
}

void LevelGenerator::AppendTile(const Template& tile) {
    engine::GameObject& placed = tile->Instantiate(groundParent.Get());
    const float half = placed.Need<engine::SpriteRenderer>().Size().x / 2;
    // Tiles are placed by their middle, so the edge moves by half before and half after: from 10,
    // a tile 4 wide stands at 12 and the edge becomes 14.
    currentGroundX += half;
    placed.SetPosition({currentGroundX, groundHeight, curGroundZ});
    currentGroundX += half;
    curGroundZ -= kTileDepth;
    objectsToDestroy.emplace_back(&placed);
}

// --- authored values -------------------------------------------------------------------------------------------------

void LevelInfo::Fields(engine::FieldList& f) {
    f("range", range);
}

void IntensityZone::Fields(engine::FieldList& f) {
    f("minDistance", minDistance);
    f("difficultyModifier", difficultyModifier);
    f("speedModifier", speedModifier);
}

void LevelGenerator::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("levels", levels);
    f("intensityZones", intensityZones);
    // One index for both levels and intensityZones, so the two lists must agree on where the loop
    // begins.
    f("zoneIndexOffsetAfterLoop", zoneIndexOffsetAfterLoop);
    f("themes", themes);
    f("startFlag", startFlag);
    f("finishFlag", finishFlag);
    f("groundParent", groundParent);
    f("platformsParent", platformsParent);
    f("placedByHand", placedByHand);
    f("groundPrefab", groundPrefab);
    f("smallGroundObstaclePrefab", smallGroundObstaclePrefab);
    f("bigGroundObstaclePrefab", bigGroundObstaclePrefab);
    f("platformPrefab", platformPrefab);
    f("bigPlatformPrefab", bigPlatformPrefab);
    f("smallRoadObstaclePrefab", smallRoadObstaclePrefab);
    f("bigRoadObstaclePrefab", bigRoadObstaclePrefab);
    f("hoopPrefab", hoopPrefab);
    f("bonesWavePatternPrefab", bonesWavePatternPrefab);
    f("groundHeight", groundHeight);
    f("platformHeight", platformHeight);
    f("roadObstacleHeight", roadObstacleHeight);
    f("hoopHeight", hoopHeight);
    f("bonesWavePatternHeight", bonesWavePatternHeight);
    f("minDistanceForSmallGroundObstacles", minDistanceForSmallGroundObstacles);
    f("minDistanceForBigGroundObstacle", minDistanceForBigGroundObstacle);
    f("minDistanceForSmallPlatform", minDistanceForSmallPlatform);
    f("minDistanceForBigPlatform", minDistanceForBigPlatform);
    f("minDistanceForHoop", minDistanceForHoop);
    f("minDistanceForBigRoadObstacle", minDistanceForBigRoadObstacle);
    f("minDifficultyForBigObstacles", minDifficultyForBigObstacles);
    f("smallPlatformChance", smallPlatformChance);
    f("smallRoadObstacleChance", smallRoadObstacleChance);
    f("bigGroundObstacleChance", bigGroundObstacleChance);
    f("bigPlatformChance", bigPlatformChance);
    f("bigRoadObstacleChance", bigRoadObstacleChance);
    f("hoopChance", hoopChance);
    f("minSpaceFromSmallPlatform", minSpaceFromSmallPlatform);
    f("minSpaceFromBigPlatform", minSpaceFromBigPlatform);
    f("minSpaceFromSmallObstacle", minSpaceFromSmallObstacle);
    f("minSpaceFromBigObstacle", minSpaceFromBigObstacle);
    f("bonesWavePatternChance", bonesWavePatternChance);
    f("minDistanceBetweenBonesPatterns", minDistanceBetweenBonesPatterns);
    f("minSpaceFromRestZone", minSpaceFromRestZone);
    // The product of these two, cut to a whole number, is what each recycling builds, so it must
    // be at least 1 for the way to go on.
    f("levelChunkSize", levelChunkSize);
    f("chunkSizeToDestroy", chunkSizeToDestroy);
    f("minDistanceToDestroyedObject", minDistanceToDestroyedObject);
}

}  // namespace game::runner
