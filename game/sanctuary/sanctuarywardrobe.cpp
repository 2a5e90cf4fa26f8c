#include "game/sanctuary/sanctuarywardrobe.h"

#include <utility>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/render/camera.h"
#include "engine/tween/tween.h"
#include "game/economy/shopcontroller.h"
#include "game/room/cameramovementcontroller.h"
#include "game/sanctuary/basket.h"
#include "game/sanctuary/module.h"
#include "game/sanctuary/roommodules.h"

namespace game {

using engine::Vec3;

namespace {
constexpr float kWay = 0.6f;  // seconds
}

void SanctuaryWardrobe::Created() {
    MonoSingleton::Created();
    roomCamPos = mainCam->object().Position();
}

Vec3 SanctuaryWardrobe::PlaceInRoom() const {
    return {module->object().Position().x, roomCamPos.y, roomCamPos.z};
}

void SanctuaryWardrobe::Open() {
    if (dressUpUi->IsActive() || Basket::IsHatching()) return;
    RoomModules::The().MoveToModule(module);
    CameraMovementController::The().StopCameraScroll();
    CameraMovementController::ChangeCanMoveState(false);
    for (const auto& part : disableDuringDressUp) {
        if (part->IsActive()) hidden.push_back(part);
        part->SetActive(false);
    }
    if (auto* shop = ShopController::Instance()) shop->PrepareClothesForDressup();
    dressUpUi->SetActive(true);
    engine::tween::Move(mainCam->object(), cameraPlace->Position(), kWay).Ease(engine::Ease::InOutQuad);
}

void SanctuaryWardrobe::Close() {
    dressUpUi->SetActive(false);
    for (const auto& part : std::exchange(hidden, {})) part->SetActive(true);
    engine::tween::Move(mainCam->object(), PlaceInRoom(), kWay).Ease(engine::Ease::InOutQuad).OnComplete([] {
        CameraMovementController::ChangeCanMoveState(true);
    });
}

void SanctuaryWardrobe::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("module", module);
    f("mainCam", mainCam);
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
