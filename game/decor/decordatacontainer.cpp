#include "game/decor/decordatacontainer.h"

#include "game/economy/playercontroller.h"

namespace game {

bool DecorDataContainerSO::IsLockedByBuilding() const {
    return needsToBeBuilt && !PlayerController::IsMapObjectBuilt(buildableMapObject);
}

void DecorDataContainerSO::Fields(engine::FieldList& f) {
    DataAsset::Fields(f);
    f("id", id);
    f("room", room);
    f("marketPrice", marketPrice);
    f("correspondingGiftName", correspondingGiftName);
    f("needsToBeBuilt", needsToBeBuilt);
    f("buildableMapObject", buildableMapObject);
}

}  // namespace game
