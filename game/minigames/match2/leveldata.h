#pragma once
// How far the player has come, and the level that waits there, so that it stays the same until it is won.

#include <optional>
#include <string>
#include <vector>

#include "game/minigames/match2/levels.h"

namespace game::match2 {

struct LevelConfiguration {
    int turnsLeft = 0;
    std::vector<std::string> availableTilesNames;
    std::vector<int> tilesPerGoal;
    std::string layoutName;
    int currentParamIndex = 0;
    LevelParams levelParams;
    void Fields(engine::FieldList& f);
};

struct SpawnedLayouts {
    LevelParams levelParams;
    std::vector<std::string> layoutNames;
    void Fields(engine::FieldList& f);
};

struct LevelData {
    static constexpr const char* kRecord = "LevelData";

    int currentLevel = 0;          // counted from 0
    bool wasLvlGenerated = false;  // levelConfig is that of the current level
    LevelConfiguration levelConfig;
    int applyFromLevel = 0;                      // the preset of the spawned layouts
    std::vector<SpawnedLayouts> spawnedLayouts;  // those that had their turn, for each kind of level

    void UpdateToNewLevel(int level, LevelConfiguration config);
    void OnLevelComplete();

    // Of these layouts the ones that had no turn yet; when all had one, all but the last begin anew.
    std::vector<Layout> FilterAvailableLayouts(const LevelParams& levelParams, const std::vector<Layout>& levelLayouts);
    void AddToSpawnedLayouts(const LevelParams& levelParams, const std::string& layoutName);

    static std::optional<LevelData> Load();
    void Save() const;  // with the stats, so that both tell of the same level
    void Fields(engine::FieldList& f);
};

}  // namespace game::match2
