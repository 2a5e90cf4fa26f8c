#include "game/sanctuary/sanctuarywardrobe.h"

#include <utility>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "game/economy/shopcontroller.h"
#include "game/sanctuary/basket.h"
#include "game/sanctuary/roommodules.h"
#include "game/sanctuary/sanctuarymanager.h"

namespace game {

namespace {
const RoomModules::Way kWay{.seconds = 0.6f, .ease = engine::Ease::InOutQuad};
}

void SanctuaryWardrobe::Open() {
    if (dressUpUi->IsActive() || Basket::IsHatching() || SanctuaryManager::The().IsCelebrating()) return;
    for (const auto& part : disableDuringDressUp) {
        if (part->IsActive()) hidden.push_back(part);
        part->SetActive(false);
    }
    ShopController::The().PrepareClothesForDressup();
    dressUpUi->SetActive(true);
    RoomModules::The().ZoomIn(*cameraPlace, kWay);
}

void SanctuaryWardrobe::Close() {
    dressUpUi->SetActive(false);
    for (const auto& part : std::exchange(hidden, {})) part->SetActive(true);
    RoomModules::The().ZoomOut(kWay);
}

void SanctuaryWardrobe::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("cameraPlace", cameraPlace);
    f("dressUpUi", dressUpUi);
    f("disableDuringDressUp", disableDuringDressUp);
}

void SanctuaryWardrobe::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("Open", &SanctuaryWardrobe::Open);
    o("Close", &SanctuaryWardrobe::Close);
}

}  // namespace game
