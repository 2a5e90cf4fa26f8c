#pragma once
// The places of the scene's movable objects.

#include <string_view>
#include <vector>

#include "game/records/roomrecords.h"
#include "game/shell/monosingleton.h"

namespace game {

class MapItemDataController : public MonoSingleton<MapItemDataController> {
public:
    void SetMapItem(const MapItem& item) { mapItems.push_back(item); }
    MapItem* GetMapItem(std::string_view name);  // null if there is none; valid until the next SetMapItem

    void Created() override;

private:
    std::vector<MapItem> mapItems;
};

}  // namespace game
