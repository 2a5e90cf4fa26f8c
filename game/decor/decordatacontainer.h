#pragma once
// What is authored about one object that can be redecorated, in a file of its own below content/data/decor. The item
// that stands beside the object names it: game/decor/decoritem.h.

#include <string>
#include <vector>

#include "engine/data/dataasset.h"
#include "game/records/buildings.h"
#include "game/records/theme.h"

namespace engine {
class Sprite;
}

namespace game {

ENGINE_ENUM(LockType, None, Coins, Ad)  // how a theme is got: free, bought, or for a film

struct ItemThemeChangeData {
    Theme theme = Theme::Default;
    LockType lockType = LockType::None;
    int price = 0;  // coins
    engine::Ref<engine::Sprite> buttonImage;
    void Fields(engine::FieldList& f);
};

class DecorDataContainerSO : public engine::DataAsset {
public:
    int marketPrice = 0;
    std::string correspondingGiftName;  // the object of the present in which it is delivered

    static std::vector<const DecorDataContainerSO*> All();  // of all rooms and the map

    std::string Id() const;  // its file's name, by which its look is saved
    RoomType Room() const { return room; }
    const ItemThemeChangeData& GetItemThemeChangeData(Theme theme) const;  // an empty one for what is not offered
    bool HasCorrespondingGift() const { return !correspondingGiftName.empty(); }
    bool IsLockedByBuilding() const;      // stands at a building of the map that is not built yet
    bool IsLockedByRoomProgress() const;  // its room is not built yet

    // A theme is marked from the moment when the player gets it as a present until he sees it.
    bool HasNotification(Theme theme) const;
    void AddNotification(Theme theme) const;
    void RemoveNotification(Theme theme) const;
    bool AnyThemeHasNotification() const;

    void Fields(engine::FieldList& f) override;

private:
    std::string GetNotificationKey(Theme theme) const;

    RoomType room = RoomType::DogsRoom;
    bool needsToBeBuilt = false;
    MapObjectEnum buildableMapObject = MapObjectEnum::DogsRoom;
    std::vector<ItemThemeChangeData> items;  // the themes that it offers
};

}  // namespace game
