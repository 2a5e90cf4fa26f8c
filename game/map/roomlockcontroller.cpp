/*
 * Builds a row of places and fills it from the left with the skins of the player's pets. Filled
 * places leave lockedGridElements, so what remains there is what is missing, and that list alone
 * decides whether the price is locked and what AnimateLockedElements moves.
 */
#include "game/map/roomlockcontroller.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/data/prefab.h"
#include "engine/tween/tween.h"
#include "engine/ui/graphic.h"
#include "game/map/mapmanager.h"
#include "game/map/mapobjecthandler.h"
#include "game/map/mappetbehaviour.h"
#include "game/map/roomlockgridelement.h"
#include "game/shell/log.h"

namespace game {

namespace {
constexpr float kApart = 0.05f;  // seconds from one empty place to the next
}

void RoomLockController::Created() {
    // The size is noted before a tween can change it; AnimateLockedElements goes back to it.
    buyButtonLockInitialScale = buyButtonLockImage->LocalScale();
    buyButtonLockImage->SetActive(false);
}

void RoomLockController::Started() {
    CreateSlots(roomHandler->GetPetsNeededToUnlock());
    FillSlots();
    // With 3 pets needed and 2 owned, one place remains and the price is locked; with 3 or more,
    // the list is empty and the button keeps its look.
    if (lockedGridElements.empty()) return;
    GreyOutPrice();
    buyButtonLockImage->SetActive(true);
}

void RoomLockController::CreateSlots(int count) {
    for (int i = 0; i < count; ++i) {
        engine::GameObject& slot = gridElementPrefab->Instantiate(gridContainer.Get());
        slot.SetLocalScale(engine::Vec3(gridElementScale));
        lockedGridElements.emplace_back(slot.Get<RoomLockGridElement>());
    }
}

void RoomLockController::FillSlots() {
    // Takes the leftmost empty place out of the list. It needs a list that isn't empty, which is
    // why both loops test that first.
    auto takeSlot = [this] {
        const engine::Ref<RoomLockGridElement> slot = lockedGridElements.front();
        lockedGridElements.erase(lockedGridElements.begin());
        return slot;
    };
    for (const auto& pet : MapManager::The().GetHatchedPets()) {
        // Full already, so the cradles are skipped too. With 4 places, 2 hatched pets and 1
        // cradle, the pets take the first two, the egg the third, and the fourth stays empty.
        if (lockedGridElements.empty()) return;
        Log::Message("HATCHED change pet skin to: " + pet->object().name + "  actual skin: " + pet->GetSkinName());
        takeSlot()->EnablePetSkeleton(pet->GetSkinName(), pet->GetAgeAnimationAlpha());
    }
    for (const auto& pet : MapManager::The().GetCradlePets()) {
        if (lockedGridElements.empty()) return;
        Log::Message("CRADLE change pet skin to: " + pet->object().name + "  actual skin:'" + pet->GetBreedString() +
                     "'");
        takeSlot()->EnableCradleSkeleton(pet->GetBreedString());
    }
}

void RoomLockController::GreyOutPrice() {
    for (const auto& part : {priceText, buyButtonImage, coinImage}) part->gray = 1;
}

void RoomLockController::AnimateLockedElements() {
    if (lockedGridElements.empty()) return;
    float delay = 0;
    for (const auto& slot : lockedGridElements) {
        // The slot is copied into the callback because it runs after the loop is over.
        engine::tween::Call(slot, delay, [slot] { slot->AnimateLockedPet(); });
        delay += kApart;
    }
    constexpr float kHalf = RoomLockGridElement::ANIM_DURATION / 2;
    // A second tap may come while the lock is still growing, so the old tween is dropped and the
    // size restored before the new one starts.
    engine::tween::Cancel(buyButtonLockImage);
    buyButtonLockImage->SetLocalScale(buyButtonLockInitialScale);
    engine::tween::Scale(*buyButtonLockImage, buyButtonLockInitialScale * 1.5f, kHalf)
        .Delay((delay + RoomLockGridElement::ANIM_DURATION) * 0.75f)
        .PingPong(2);
}

void RoomLockController::Fields(engine::FieldList& f) {
    f("roomHandler", roomHandler);
    f("priceText", priceText);
    f("buyButtonImage", buyButtonImage);
    f("coinImage", coinImage);
    f("buyButtonLockImage", buyButtonLockImage);
    f("gridElementScale", gridElementScale);
    f("gridElementPrefab", gridElementPrefab);
    f("gridContainer", gridContainer);
}

void RoomLockController::Operations(engine::OperationList& o) {
    o("AnimateLockedElements", &RoomLockController::AnimateLockedElements);
}

}  // namespace game
