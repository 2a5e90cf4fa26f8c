#pragma once
// What a level is made of: its platforms from the bottom up, one a row, without the first and the last one.

#include <vector>

#include "engine/data/dataasset.h"

namespace game::jumper {

ENGINE_ENUM(PlatformType, Basic, Spaceship, Cracked, Win, Tutorial)
ENGINE_ENUM(SpawnModifier,
            IsTutorial,     // the player learns something here: keeps its pace beside a magnet, ships their distance
            MagnetPowerup,  // lies on it
            Coin)

struct SpawnPlatform {
    PlatformType type = PlatformType::Basic;
    std::vector<SpawnModifier> spawnModifiers;
    bool Has(SpawnModifier modifier) const;
    void Fields(engine::FieldList& f);
};

class LevelParamsSO : public engine::DataAsset {
public:
    virtual std::vector<SpawnPlatform> GetPlatforms() const { return platforms; }
    float GetPlatformSpeed() const { return platformSpeed; }
    void Fields(engine::FieldList& f) override;

private:
    bool isBonusLevel = false;  // for those who write levels
    float platformSpeed = 2;    // units per second
    std::vector<SpawnPlatform> platforms;
};

struct PlatformSpawnChance {
    PlatformType type = PlatformType::Basic;
    float spawnChance = 0;  // 0..1
    void Fields(engine::FieldList& f);
};

// A level that is another one each time.
class GeneratedLevelParamsSO : public LevelParamsSO {
public:
    std::vector<SpawnPlatform> GetPlatforms() const override;  // drawn anew by each call
    void Fields(engine::FieldList& f) override;

private:
    PlatformType DrawType() const;

    int platformCount = 0;
    float magnetSpawnChance = 0;  // of each row, until one has it
    std::vector<PlatformSpawnChance> extraPlatformSpawnChance;
};

}  // namespace game::jumper
