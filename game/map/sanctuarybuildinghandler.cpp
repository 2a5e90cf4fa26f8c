#include "game/map/sanctuarybuildinghandler.h"

#include "engine/core/fields.h"
#include "game/shell/savedstats.h"

namespace game {

void SanctuaryBuildingHandler::Started() {
    if (SavedStats::GetStat("sanctuary_panel_shown") != 0) return;
    sanctuaryHandler->SetActive(false);
    object().SetActive(false);
}

void SanctuaryBuildingHandler::Fields(engine::FieldList& f) {
    f("sanctuaryHandler", sanctuaryHandler);
}

}  // namespace game
