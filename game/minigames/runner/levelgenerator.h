#pragma once
// Builds the way while the dog rides: tiles with ponds between them, things to jump over and to duck under, platforms,
// and bones in the quiet stretches. Knows the levels and how hard the way is at each distance.
//
// Pairs of values belong to a difficulty of 0 and of 1. Spaces and counts are in tiles, distances in units: the dog's
// x.

#include <string>
#include <vector>

#include "engine/core/math.h"
#include "game/minigames/runner/theme.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Prefab;
}  // namespace engine

namespace game::runner {

using engine::Vec2;

struct LevelInfo {
    Vec2 range{0};  // distance at which it starts and ends
    void Fields(engine::FieldList& f);
};

struct IntensityZone {
    float minDistance = 0;         // it begins here
    float difficultyModifier = 0;  // 0..1; 0: bones, and nothing in the way
    float speedModifier = 0;       // 0..1
    bool IsQuiet() const { return difficultyModifier < 0.001f; }
    void Fields(engine::FieldList& f);
};

class LevelGenerator : public MonoSingleton<LevelGenerator> {
public:
    const LevelInfo& GetCurrentLevelInfo() const { return levels.at(static_cast<std::size_t>(currentLevel)); }
    int GetCurrentLevel() const { return visibleLevel; }  // counted from 0, on and on
    const IntensityZone& GetCurrentIntensityZone() const;
    const Theme& GetTheme(float x) const;
    float GetStartingDistance() const;  // of the loops before this level
    void SaveCurrentLevel();            // it was won

    void Created() override;
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    using Template = engine::Ref<engine::Prefab>;

    struct Spaces {  // in tiles, for each kind of thing
        int smallObstacle = 0, bigObstacle = 0, smallPlatform = 0, bigPlatform = 0;
        bool Reach(const Spaces& needed) const;
        void Grow();
    };

    void ChooseLevel();
    void RepeatMissedLesson() const;
    void RecalculateModifiers();
    float GetModifiedValue(Vec2 range) const;
    void Recycle();

    void PrepareLevel(int slots);
    bool CanSpawnObstacle() const;
    bool IsTakenByHand() const;
    bool CanSpawnBonesWave() const;
    void PlaceRaisedPiece();
    void PlaceRoadObstacle();
    void PlacePlatform();
    void PlaceGroundObstacle();
    void PlaceBonesWave();
    void PlaceGround();
    bool SpawnObstacle(const Template& piece, float height, float depth, int& space, float chance);
    void AppendTile(const Template& tile);

    std::vector<LevelInfo> levels;
    std::vector<IntensityZone> intensityZones;  // by growing distance
    int zoneIndexOffsetAfterLoop = 0;           // first level and first zone of the loop after the last level
    std::vector<Theme> themes;                  // the farthest first
    engine::Ref<engine::GameObject> startFlag, finishFlag, groundParent, platformsParent;
    engine::Ref<engine::GameObject> placedByHand;  // around these nothing else is put in the way

    Template groundPrefab, smallGroundObstaclePrefab, bigGroundObstaclePrefab, platformPrefab, bigPlatformPrefab,
        smallRoadObstaclePrefab, bigRoadObstaclePrefab, hoopPrefab, bonesWavePatternPrefab;
    float groundHeight = 0, platformHeight = 0, roadObstacleHeight = 0, hoopHeight = 0, bonesWavePatternHeight = 0;

    float minDistanceForSmallGroundObstacles = 0, minDistanceForBigGroundObstacle = 0, minDistanceForSmallPlatform = 0,
          minDistanceForBigPlatform = 0, minDistanceForHoop = 0, minDistanceForBigRoadObstacle = 0;
    float minDifficultyForBigObstacles = 0;
    Vec2 smallPlatformChance{0};      // of a raised thing at a free slot, rather than a pond
    Vec2 smallRoadObstacleChance{0};  // that it stands in the way, rather than being a platform
    Vec2 bigGroundObstacleChance{0}, bigPlatformChance{1}, bigRoadObstacleChance{1}, hoopChance{1};  // once it is due
    Vec2 minSpaceFromSmallPlatform{0}, minSpaceFromBigPlatform{0}, minSpaceFromSmallObstacle{0},
        minSpaceFromBigObstacle{0};
    float bonesWavePatternChance = 1, minDistanceBetweenBonesPatterns = 0, minSpaceFromRestZone = 0;

    int levelChunkSize = 14;                  // slots built at the start
    float chunkSizeToDestroy = 0.25f;         // share of the pieces that is recycled at a time
    float minDistanceToDestroyedObject = 10;  // behind the dog

    int currentLevel = 0, visibleLevel = 0, intensityZoneIndexOffset = 0;
    const IntensityZone* zone = nullptr;                            // in force
    std::vector<engine::Ref<engine::GameObject>> objectsToDestroy;  // every piece, as built
    float currentGroundX = 0, curGroundZ = 0;                       // end and depth of the way built so far
    Spaces spaces, neededSpaces;
    int groundCountFromBonesPattern = 0;
};

}  // namespace game::runner
