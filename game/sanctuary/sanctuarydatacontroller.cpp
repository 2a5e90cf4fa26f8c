/*
 * Holds the list of hatched companions in memory: it is loaded once on creation, starts out empty
 * if nothing was stored, and is written back in the sanctuary's step of a save.
 */
#include "game/sanctuary/sanctuarydatacontroller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "game/shell/datahandler.h"

namespace game {

namespace {
constexpr const char* kKey = "sanctuary_data";
}

void CompanionData::Fields(engine::FieldList& f) {
    f("breed", breed);
}
void SanctuaryData::Fields(engine::FieldList& f) {
    f("companionsData", companionsData);
}

void SanctuaryDataController::Created() {
    MonoSingleton::Created();
    // A second controller stops here, or it would also save its own copy under the same key.
    if (!IsInstance()) return;
    sanctuaryData = DataManager::LoadData<SanctuaryData>(kKey).value_or(SanctuaryData());
    DataHandler::OnSave(SaveStep::Sanctuary).Add(this, [this] { DataManager::SaveData(kKey, sanctuaryData); });
}

bool SanctuaryDataController::IsCompanionUnlocked(CompanionBreed breed) const {
    return std::ranges::find(sanctuaryData.companionsData, breed, &CompanionData::breed) !=
           sanctuaryData.companionsData.end();
}

}  // namespace game
