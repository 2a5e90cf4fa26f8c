#pragma once
// What is authored about one object that can be redecorated.

#include <string>

#include "engine/data/dataasset.h"
#include "game/shell/scenes.h"

namespace game {

class DecorDataContainerSO : public engine::DataAsset {
public:
    int marketPrice = 0;
    std::string correspondingGiftName;  // the object of the present in which it is delivered

    const std::string& Id() const { return id; }
    RoomType Room() const { return room; }
    bool IsLockedByBuilding() const;  // stands at a building of the map that is not built yet

    void Fields(engine::FieldList& f) override;

private:
    std::string id;  // unique in the whole game; the key of its saved look
    RoomType room = RoomType::DogsRoom;
    bool needsToBeBuilt = false;
    MapObjectEnum buildableMapObject = MapObjectEnum::DogsRoom;
};

}  // namespace game
