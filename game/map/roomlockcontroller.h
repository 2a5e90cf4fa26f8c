#pragma once
// The row of pets in the panel that sells a house or ride: a place for each pet that it needs, filled with the player's
// pets, hatched ones first. While places stay empty the price is grey and locked.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {
class Graphic;
class Prefab;
}  // namespace engine

namespace game {

class MapObjectHandler;
class RoomLockGridElement;

class RoomLockController : public engine::Component {
public:
    void AnimateLockedElements();  // what is missing, when the player taps the locked price

    void Created() override;
    void Started() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void CreateSlots(int count);
    void FillSlots();
    void GreyOutPrice();

    engine::Ref<MapObjectHandler> roomHandler;
    engine::Ref<engine::Graphic> priceText, buyButtonImage, coinImage;
    engine::Ref<engine::GameObject> buyButtonLockImage, gridContainer;
    float gridElementScale = 1;
    engine::Ref<engine::Prefab> gridElementPrefab;

    engine::Vec3 buyButtonLockInitialScale{1};
    std::vector<engine::Ref<RoomLockGridElement>> lockedGridElements;  // the empty ones, from left to right
};

}  // namespace game
