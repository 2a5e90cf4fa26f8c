/*
 * Swaps the garden's view for the dress-up screen and back. Open hides the listed objects,
 * prepares the clothes, shows the screen and sends the camera in; Close reverses the screen, the
 * hiding and the camera with the same timing. Between the two calls hiddenInterface carries what
 * has to come back.
 */
#include "game/sanctuary/sanctuarywardrobe.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "game/economy/shopcontroller.h"
#include "game/sanctuary/basket.h"
#include "game/sanctuary/roommodules.h"
#include "game/sanctuary/sanctuarymanager.h"
#include "game/ui/straytaps.h"

namespace game {

namespace {
const RoomModules::Way kWay{.seconds = 0.6f, .ease = engine::Ease::InOutQuad};
}

void SanctuaryWardrobe::Open() {
    // The active screen serves as the mark that the wardrobe is open, so a second Open before
    // Close does nothing.
    if (dressUpUi->IsActive() || Basket::IsHatching() || SanctuaryManager::The().IsCelebrating()) return;
    hiddenInterface.Hide(disableDuringDressUp);
    ShopController::The().PrepareClothesForDressup();
    dressUpUi->SetActive(true);
    StrayTaps::Catch();  // its way out lies where the wardrobe stood
    RoomModules::The().ZoomIn(*cameraPlace, kWay);
}

void SanctuaryWardrobe::Close() {
    dressUpUi->SetActive(false);
    hiddenInterface.Restore();
    RoomModules::The().ZoomOut(kWay);
}

void SanctuaryWardrobe::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("cameraPlace", cameraPlace);
    f("dressUpUi", dressUpUi);
    f("disableDuringDressUp", disableDuringDressUp);
}

// Operations is static and hides the one of the base class, so the base is called by name to keep
// its operations too.
void SanctuaryWardrobe::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("Open", &SanctuaryWardrobe::Open);
    o("Close", &SanctuaryWardrobe::Close);
}

}  // namespace game
