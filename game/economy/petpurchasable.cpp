/*
 * Takes a pet's name and price from its info and shows its object in the room once it is bought. A
 * free pet gets the price 0 and goes through OnSuccessfulPurchase as soon as it is created.
 */
#include "game/economy/petpurchasable.h"

#include "game/economy/shopcontroller.h"

namespace game {

const PetPurchasableInfoSO& PetPurchasable::Info() const {
    // Needs purchasableInfo to be set; Loaded checks for that before it asks for a price.
    return *purchasableInfo;
}
std::string PetPurchasable::GetName() const {
    return Info().GetName();
}

void PetPurchasable::Loaded() {
    if (!purchasableInfo) return;  // a card without a pet, for others to copy
    SetPrice(priceType == PriceType::Free ? 0 : Info().GetPrice());
}

void PetPurchasable::Created() {
    if (priceType == PriceType::Free) OnSuccessfulPurchase(false);
}

void PetPurchasable::OnSuccessfulPurchase(bool sendEvent) {
    if (petsShopPanel) petsShopPanel->SetActive(false);
    SetCorrespondingPetActive(true);
    // False for free pets: no purchase time and no unlock event are sent, but onSuccessfulPurchase
    // is still raised.
    if (sendEvent) {
        ReportPurchaseTime();
        ShopController::The().TryToSendPetsUnlockedEvent();
    }
    onSuccessfulPurchase.Raise();
}

void PetPurchasable::SetCorrespondingPetActive(bool active) {
    if (correspondingPet) correspondingPet->SetActive(active);
}

void PetPurchasable::Fields(engine::FieldList& f) {
    Purchasable::Fields(f);
    f("purchasableInfo", purchasableInfo);
    f("correspondingPet", correspondingPet);
    f("petsShopPanel", petsShopPanel);
    f("onSuccessfulPurchase", onSuccessfulPurchase);
}

}  // namespace game
