/*
 * Holds the registered map items in memory and passes each to DataHandler in the map item save
 * step; among equal names the lookup finds the first.
 */
#include "game/touch/mapitemdatacontroller.h"

#include <algorithm>

#include "game/shell/datahandler.h"

namespace game {

void MapItemDataController::Created() {
    MonoSingleton::Created();
    DataHandler::OnSave(SaveStep::MapItems).Add(this, [this] {
        for (const MapItem& item : mapItems) DataHandler::SaveMapItemData(item);
    });
}

MapItem* MapItemDataController::GetMapItem(std::string_view name) {
    auto found = std::ranges::find(mapItems, name, &MapItem::name);
    return found == mapItems.end() ? nullptr : &*found;
}

}  // namespace game
