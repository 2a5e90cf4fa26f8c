#include "game/minigames/match2/leveldata.h"

#include <algorithm>

#include "game/shell/datahandler.h"

namespace game::match2 {

namespace {
constexpr const char* kKey = "match2_level_data";
constexpr int kHighestLevel = 999'999;  // no record of a played game says more
}  // namespace

std::optional<LevelData> LevelData::Load() {
    std::optional<LevelData> record = DataManager::LoadData<LevelData>(kKey);
    if (record) record->currentLevel = std::clamp(record->currentLevel, 0, kHighestLevel);
    return record;
}

void LevelData::Save() const {
    DataManager::SaveData(kKey, *this);
    SavedStats::SetStat("match2_level", currentLevel);  // stands on the arcade's card
    DataHandler::Save(SaveStep::Stats);
}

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
