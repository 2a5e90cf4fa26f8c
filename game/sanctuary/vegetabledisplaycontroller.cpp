/*
 * Keeps the numbers on the shelf and in the recipes in step, and flies harvested vegetables to the
 * shelf. Amounts are read from the stored data through Held, and Show hands each one to the
 * display and to CompanionHatching together. SpawnVegetable scrolls the shelf to the plant, moves
 * a picture there and ends in OnVegetableGain, which bumps the display and renews its number.
 * Created must have gathered the displays before Started fills them in.
 */
#include "game/sanctuary/vegetabledisplaycontroller.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/data/prefab.h"
#include "engine/render/camera.h"
#include "engine/tween/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/recttransform.h"
#include "game/companions/sanctuarydatacontroller.h"
#include "game/room/cameramovementcontroller.h"
#include "game/sanctuary/companionhatching.h"
#include "game/sanctuary/gathering.h"
#include "game/sanctuary/vegetabledisplay.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/scrollbarcontroller.h"

namespace game {

using namespace engine;

namespace {

constexpr const char *SPAWN_VEGETABLE_SOUND = "SN-coins-appear", *VEGETABLE_START_MOVE_SOUND = "SN-coins-click";

int Held(PlantEnum plant) {
    return SanctuaryDataController::The().GetPlantsAmount(plant);
}

}  // namespace

void VegetableDisplayController::Created() {
    MonoSingleton::Created();
    // The order found here is the order that ScrollToVegetable counts in, so it has to match the
    // shelf from left to right.
    for (auto* display : shelf->GetAllInChildren<VegetableDisplay>(true)) vegetableDisplayList.emplace_back(display);
}

void VegetableDisplayController::Started() {
    UpdateVegetableAmounts();
}

void VegetableDisplayController::UpdateVegetableAmounts() {
    // Show reaches CompanionHatching as well, so the recipes' side must exist by the time this
    // runs.
    for (const auto& display : vegetableDisplayList) Show(*display, Held(display->GetPlantType()));
}

void VegetableDisplayController::Show(VegetableDisplay& display, int amount) {
    display.UpdateAmount(amount);
    CompanionHatching::The().ShowAmount(display.GetPlantType(), amount);
}

VegetableDisplay* VegetableDisplayController::GetVegetableDisplay(PlantEnum plant) const {
    for (const auto& display : vegetableDisplayList)
        if (display->IsType(plant)) return display.Get();
    return nullptr;
}

void VegetableDisplayController::ScrollToVegetable(PlantEnum plant) {
    const Ref<VegetableDisplay> display = GetVegetableDisplay(plant);
    if (!display) return;
    const int index = static_cast<int>(std::ranges::find(vegetableDisplayList, display) - vegetableDisplayList.begin());
    const int last = static_cast<int>(vegetableDisplayList.size()) - visibleVegetableAmount;
    // The two numbers are the lowest and highest leftmost display with which this one is still in
    // view. With 10 displays and 4 visible, last is 6: index 5 gives 2 to 5, index 1 gives 0 to 1,
    // and index 9 gives 6 to 6.
    displayScrollController->ScrollToVegetable(std::max(index - visibleVegetableAmount + 1, 0), std::min(index, last));
}

// --- flying ----------------------------------------------------------------------------------------------------------

Vec3 VegetableDisplayController::PlaceOf(const VegetableDisplay& display) const {
    const auto corners = Existing(RectOf(displayScrollController->object())).WorldCorners();
    Vec3 place = display.object().Position();
    // Corners 0 and 2 lie opposite each other and give the shelf's left and right ends. On a shelf
    // from -5 to 5 a display scrolled away to 12 is placed at 5; its height stays its own.
    place.x = std::clamp(place.x, corners[0].x, corners[2].x);
    return place;
}

GameObject& VegetableDisplayController::MakeVegetable(PlantEnum plant, Vec3 position) const {
    GameObject& vegetable = Assets::Load<Prefab>("sanctuary/Vegetable")->Instantiate(&*spawnTransform);
    vegetable.SetPosition(position);
    // A plant without a display on the shelf keeps the picture that the prefab came with.
    if (const VegetableDisplay* display = GetVegetableDisplay(plant))
        vegetable.Need<Image>().SetSprite(display->GetSprite());
    return vegetable;
}

void VegetableDisplayController::SpawnVegetable(Vec3 worldPosition, PlantEnum plant) {
    PlaySound(SPAWN_VEGETABLE_SOUND);
    // The garden and the interface have different cameras, so the point goes by way of screen
    // pixels. Its depth is replaced by the flying distance from the interface's camera.
    const Vec3 pixels = mainCamera->WorldToScreen(worldPosition);
    const Vec3 start = UICamera->ScreenToWorld({pixels.x, pixels.y, vegetableFlyZAxis});
    Ref<GameObject> vegetable = &MakeVegetable(plant, start);
    ScrollToVegetable(plant);
    PlaySound(VEGETABLE_START_MOVE_SOUND);

    Ref<VegetableDisplay> target = GetVegetableDisplay(plant);
    const Vec3 scale = vegetable->LocalScale();
    tween::Value(vegetable, 0, 1, animDuration, [=, this](float share) {
        // The goal is worked out anew at each step, because the shelf may still be scrolling while
        // the vegetable flies.
        const Vec3 place = Lerp(start, PlaceOf(*target), share);
        // The curve only shifts the picture sideways. If it does not end at 0, the vegetable lands
        // beside its display.
        vegetable->SetPosition(place + Vec3(curve.At(share), 0, 0));
        vegetable->SetLocalScale(Lerp(scale, Vec3(1), share));
    }).OnComplete([=, this] {
        // The amount is read on landing, not at the start, so harvests stored during the flight
        // are counted in. Nothing here adds to the store; that is left to the caller.
        OnVegetableGain(plant, Held(plant));
        vegetable->Destroy();
    });
}

void VegetableDisplayController::OnVegetableGain(PlantEnum plant, int amount) {
    VegetableDisplay* display = GetVegetableDisplay(plant);
    if (!display) return;
    display->ScaleVegetableVisual();
    Show(*display, amount);
}

void VegetableDisplayController::OnVegetableDisplayClick() {
    if (!CameraMovementController::CanMove()) return;  // the view is led
    // Only the horizontal distance from the camera counts, with the camera's x taken once for both
    // comparisons.
    const auto distance = [x = mainCamera->object().Position().x](const GameObject& thing) {
        return std::abs(thing.Position().x - x);
    };
    // Opens the panel of whichever place is nearer to the view. With the camera at 10, hatching at
    // 12 and gathering at 5, the distances are 2 and 5 and the recipes open; a tie opens the seed
    // shop.
    if (distance(CompanionHatching::The().object()) < distance(Gathering::The().object()))
        CompanionHatching::The().OpenRecipePanel();
    else
        Gathering::The().OpenSeedShop();
}

// --- authored values -------------------------------------------------------------------------------------------------

void VegetableDisplayController::Fields(FieldList& f) {
    MonoSingleton::Fields(f);
    f("visibleVegetableAmount", visibleVegetableAmount);
    f("vegetableFlyZAxis", vegetableFlyZAxis);
    f("animDuration", animDuration);
    f("curve", curve);
    f("shelf", shelf);
    f("spawnTransform", spawnTransform);
    f("displayScrollController", displayScrollController);
    f("mainCamera", mainCamera);
    f("UICamera", UICamera);
}

void VegetableDisplayController::Operations(OperationList& o) {
    MonoSingleton::Operations(o);
    o("OnVegetableDisplayClick", &VegetableDisplayController::OnVegetableDisplayClick);
}

}  // namespace game
