/*
 * Draws the platforms of generated levels and lists the authored values of the level assets.
 * GetPlatforms asks DrawType once a row.
 */
#include "game/minigames/jumper/levelparamsso.h"

#include <algorithm>

#include "engine/core/random.h"

namespace game::jumper {

using engine::Random;

bool SpawnPlatform::Has(SpawnModifier modifier) const {
    return std::ranges::find(spawnModifiers, modifier) != spawnModifiers.end();
}

std::vector<SpawnPlatform> GeneratedLevelParamsSO::GetPlatforms() const {
    std::vector<SpawnPlatform> drawn;
    bool hasMagnet = false;
    for (int row = 0; row < platformCount; ++row) {
        SpawnPlatform& platform = drawn.emplace_back();
        platform.type = DrawType();
        // The first row to win the draw takes the magnet, and later rows no longer draw. At a
        // chance of 0.1, the third row gets it with 0.9 * 0.9 * 0.1 = 0.081.
        if (hasMagnet || !Random::Chance(magnetSpawnChance)) continue;
        hasMagnet = true;
        platform.spawnModifiers.push_back(SpawnModifier::MagnetPowerup);
    }
    return drawn;
}

// Each extra type passes or fails by itself, then one of those that passed is picked, so the
// chances need not add up to 1. With two types at 0.5, a quarter of the rows stay Basic.
PlatformType GeneratedLevelParamsSO::DrawType() const {
    std::vector<PlatformType> candidates;
    for (const PlatformSpawnChance& extra : extraPlatformSpawnChance)
        if (Random::Chance(extra.spawnChance)) candidates.push_back(extra.type);
    return candidates.empty() ? PlatformType::Basic : Random::Any(candidates);
}

void SpawnPlatform::Fields(engine::FieldList& f) {
    f("type", type);
    f("spawnModifiers", spawnModifiers);
}
void PlatformSpawnChance::Fields(engine::FieldList& f) {
    f("type", type);
    f("spawnChance", spawnChance);
}
void LevelParamsSO::Fields(engine::FieldList& f) {
    DataAsset::Fields(f);
    f("isBonusLevel", isBonusLevel);
    f("platformSpeed", platformSpeed);
    f("platforms", platforms);
}
void GeneratedLevelParamsSO::Fields(engine::FieldList& f) {
    LevelParamsSO::Fields(f);
    f("platformCount", platformCount);
    f("magnetSpawnChance", magnetSpawnChance);
    f("extraPlatformSpawnChance", extraPlatformSpawnChance);
}

}  // namespace game::jumper
