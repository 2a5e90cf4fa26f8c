/*
 * Keeps one saved record of the player's progress: the current level, the choices that level was
 * drawn with, and the layouts already used. Load reads and bounds it, the other methods change it
 * in memory, and those changes last only once Save is called. The flag wasLvlGenerated ties
 * levelConfig to currentLevel, so both are set together and the flag falls when the level is won.
 */
#include "game/minigames/match2/leveldata.h"

#include <algorithm>

#include "engine/core/log.h"
#include "game/minigames/match2/match2game.h"
#include "game/shell/datahandler.h"

namespace game::match2 {

namespace {
constexpr const char* kKey = "match2_level_data";
constexpr int kHighestLevel = 999'999;  // no record of a played game says more
}  // namespace

std::optional<LevelData> LevelData::Load() {
    std::optional<LevelData> record = DataManager::LoadData<LevelData>(kKey);
    // A damaged record must not give an impossible level: -5 becomes 0.
    if (record) record->currentLevel = std::clamp(record->currentLevel, 0, kHighestLevel);
    return record;
}

void LevelData::Save() const {
    DataManager::SaveData(kKey, *this);
    // Levels count from 0, so the number equals that of the levels before it: at 3, levels 0, 1
    // and 2.
    SavedStats::SetStat(kGame.levelsWon, currentLevel);  // stands on the arcade's card
    DataHandler::SaveSoon();
}

void LevelData::UpdateToNewLevel(int level, LevelConfiguration config) {
    currentLevel = level;
    levelConfig = std::move(config);
    wasLvlGenerated = true;
}

void LevelData::OnLevelComplete() {
    // levelConfig still describes the won level after this; the lowered flag keeps it from being
    // taken for the next one.
    wasLvlGenerated = false;
    ++currentLevel;
}

// --- layouts that take turns -----------------------------------------------------------------------------------------

std::vector<Layout> LevelData::FilterAvailableLayouts(const LevelParams& levelParams,
                                                      const std::vector<Layout>& levelLayouts) {
    const auto entry = std::ranges::find(spawnedLayouts, levelParams, &SpawnedLayouts::levelParams);
    if (entry == spawnedLayouts.end()) return levelLayouts;
    std::vector<std::string> used = entry->layoutNames;
    if (used.size() >= levelLayouts.size()) {
        // With A, B and C used in the order B, A, C, the record is emptied and the local copy
        // shrinks to C, so A and B are offered and C can't come twice running. A single layout is
        // not held back, or nothing would remain.
        entry->layoutNames.clear();
        used.erase(used.begin(), used.end() - (levelLayouts.size() > 1 ? 1 : 0));
    }
    std::vector<Layout> available = levelLayouts;
    std::erase_if(available, [&used](const Layout& layout) {
        return std::ranges::find(used, layout.levelLayout->name) != used.end();
    });
    if (!available.empty()) return available;
    // Reached when the given list is empty, or when layouts share a name and so are struck out
    // together.
    engine::LogError("Safety check!");
    return levelLayouts;
}

void LevelData::AddToSpawnedLayouts(const LevelParams& levelParams, const std::string& layoutName) {
    auto entry = std::ranges::find(spawnedLayouts, levelParams, &SpawnedLayouts::levelParams);
    // insert answers the place of the new entry, so the name below is added the same way for old
    // and new kinds.
    if (entry == spawnedLayouts.end()) entry = spawnedLayouts.insert(entry, {levelParams, {}});
    entry->layoutNames.push_back(layoutName);
}

// --- saved fields ----------------------------------------------------------------------------------------------------

void LevelConfiguration::Fields(engine::FieldList& f) {
    f("turnsLeft", turnsLeft);
    f("availableTilesNames", availableTilesNames);
    f("tilesPerGoal", tilesPerGoal);
    f("layoutName", layoutName);
    f("currentParamIndex", currentParamIndex);
    f("levelParams", levelParams);
}
void SpawnedLayouts::Fields(engine::FieldList& f) {
    f("levelParams", levelParams);
    f("layoutNames", layoutNames);
}
void LevelData::Fields(engine::FieldList& f) {
    f("currentLevel", currentLevel);
    f("wasLvlGenerated", wasLvlGenerated);
    f("levelConfig", levelConfig);
    f("applyFromLevel", applyFromLevel);
    f("spawnedLayouts", spawnedLayouts);
}

}  // namespace game::match2
