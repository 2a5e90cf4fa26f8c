#pragma once
// Builds a level: the world behind it, and its platforms in even rows, from the one where the bunny stands to the one
// with the flag. Knows in which row the bunny is, and how each world sounds.

#include <vector>

#include "engine/core/math.h"
#include "game/minigames/jumper/environment.h"
#include "game/minigames/jumper/levelparamsso.h"
#include "game/minigames/stage/difficulty.h"
#include "game/shell/monosingleton.h"

namespace engine {
class AudioSource;
class Prefab;
}  // namespace engine

namespace game::jumper {

class LevelBackground;
class PlatformBase;

// One platform, or all the ships that cross the screen at one height.
struct PlatformRow {
    std::vector<engine::Ref<PlatformBase>> platforms;
};

class LevelGenerator : public MonoSingleton<LevelGenerator> {
public:
    void SpawnLevel(int levelIndex, float height);  // of a wide screen, in units
    void RespawnPlatform(float height);             // to go on from there
    void DeletePlatforms();                         // nothing is left to stand on
    void SetEnvironmentAmbience(Environment environment);

    void UpdateRow(const PlatformBase& platform);  // the bunny has touched it
    int GetCurrentRow() const { return currentRow; }
    const std::vector<PlatformRow>& GetPlatformRows() const { return platformRows; }

    float GetPlatformSpeed() const { return platformMovementSpeed; }
    float GetLeftBound() const { return leftBound; }  // platforms swing between these two
    float GetRightBound() const { return rightBound; }
    float GetLeftMaxBound() const { return leftMaxBound; }  // the edges of the screen
    float GetRightMaxBound() const { return rightMaxBound; }

    void ChangeParallaxStrength(float share);  // 0..1; from the next level on
    void ChangeParallaxLayers(float share);
    float GetParallaxStrength() const;  // the shares
    float GetParallaxLayers() const;

    void Created() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    static constexpr float kSpaceshipSpawnDistanceTargetSpeed = 4;  // at which ships keep their full distance

    struct LevelData {
        engine::Ref<LevelParamsSO> levelParams;
        engine::Ref<engine::Prefab> levelBackground;
        float startHeight = 0;
        engine::Vec2 startHeightRange{0};  // drawn from it instead, unless one of the two is 0
        float DrawStartHeight() const;
        void Fields(engine::FieldList& f);
    };
    struct EnvironmentAmbience {
        Environment environment = Environment::Dirt;
        engine::Ref<engine::AudioSource> audioSource;
        float maxVolume = 1;
        void Fields(engine::FieldList& f);
    };
    struct PlatformPrefab {
        PlatformType type = PlatformType::Basic;
        engine::Ref<engine::Prefab> prefab;
        void Fields(engine::FieldList& f);
    };

    const LevelData& GetLevel(int level) const;
    const LevelData& GetDynamicLevel(int level) const;
    void SetDefaultDebugValues();
    void SetSavedDebugValues();
    static void AddCommands();
    void SetBounds(const LevelParamsSO& params);
    static int CalculateLevelReward(const std::vector<SpawnPlatform>& platforms);
    engine::Vec3 GetPlatformPosition() const;  // of the next row
    PlatformBase& Place(PlatformType type, engine::Vec3 position) const;
    void SpawnBase(float height);
    void SpawnPlatform(const jumper::SpawnPlatform& platform);
    void SpawnSpaceships(PlatformRow& row, bool forTutorial) const;
    static void ApplyPlatformModifiers(PlatformBase& platform, const jumper::SpawnPlatform& wanted);

    std::vector<LevelData> levels;
    LevelData easyLevelDynamicPreset, mediumLevelDynamicPreset, hardLevelDynamicPreset;
    std::vector<Difficulty> loopLevelDifficulties;  // after the last level
    std::vector<PlatformPrefab> platformsPrefabs;
    std::vector<EnvironmentAmbience> environmentsAmbiences;
    engine::Ref<engine::GameObject> bunny;
    float platformSpeedToBoundsMult = 1;       // half of the way that platforms swing, for each unit of speed ...
    float maxBoundsDistance = 4;               // ... and at most
    float heightDistance = 2.8f;               // between two rows
    float spaceshipPlatformSpawnDistance = 3;  // largest gap between two ships
    engine::Vec2 parallaxRange{0}, parallaxIncrementRange{0};
    float defaultParallax = 0.75f, defaultParallaxIncrement = 0;
    float ambienceTransitionDur = 2;  // seconds

    engine::Ref<LevelBackground> levelBackground;
    std::vector<PlatformRow> platformRows;
    int currentRow = 0;
    float levelStartHeight = 0;
    float platformMovementSpeed = 0;
    float leftBound = 0, rightBound = 0, leftMaxBound = 0, rightMaxBound = 0;
    float parallax = 0, parallaxIncrement = 0;
    bool envAmbienceWasSet = false;
};

}  // namespace game::jumper
