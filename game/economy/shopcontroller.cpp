#include "game/economy/shopcontroller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "game/economy/petpurchasable.h"
#include "game/economy/playercontroller.h"
#include "game/hud/purchasedpetsvisualscontroller.h"
#include "game/shell/savedstats.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/vanteleventsmanager.h"

namespace game {

namespace {
bool IsOfThisRoom(const engine::Ref<PetPurchasable>& pet) {
    return ScenesManagement::IsActiveScene(pet->Info().room);
}
bool IsOwned(const engine::Ref<PetPurchasable>& pet) {
    return PlayerController::ItemPurchased(*pet);
}
bool IsHatched(const engine::Ref<PetPurchasable>& pet) {
    return SavedStats::GetStat(pet->GetName() + "_hatch_confirmed") == 1;
}
}  // namespace

void ShopController::Created() {
    MonoSingleton::Created();
    PlayerController::OnCanBuyMayChange().Add(this, &ShopController::UpdateCanBuyStates);
}

void ShopController::Started() {
    for (const auto& pet : pets)
        if (IsOwned(pet)) pet->OnSuccessfulPurchase(false);
    UpdateCanBuyStates();
    if (!ScenesManagement::IsActiveScene(kRooms)) return;
    if (auto* visuals = PurchasedPetsVisualsController::Instance()) visuals->PrepareVisuals();
    TryToSendPetsUnlockedEvent();
}

void ShopController::Purchase(engine::Ref<Purchasable> item) {
    PurchasedSuccessfully(*item);
}

bool ShopController::PurchasedSuccessfully(Purchasable& item) {
    if (!PlayerController::Instance()->PerformPurchase(item, false)) {
        item.OnFailedPurchase();
        return false;
    }
    if (SoundsController* sounds = SoundsController::Instance()) sounds->PlayOnce("Purchase");
    item.OnSuccessfulPurchase(true);
    return true;
}

void ShopController::UpdateCanBuyStates() {
    const PlayerController* wallet = PlayerController::Instance();
    canBuyPets = wallet && std::ranges::any_of(pets, [&](const engine::Ref<PetPurchasable>& pet) {
                     return pet->GetPrice() > 0 && wallet->CanPurchase(*pet);
                 });
}

bool ShopController::IsPetBought(Breed breed) const {
    const PetPurchasable* pet = GetPetPurchasable(breed);
    return pet ? PlayerController::ItemPurchased(*pet) : breed == Breed::retriever;
}

int ShopController::GetUnlockedPetsCount() const {
    return 1 + static_cast<int>(std::ranges::count_if(pets, IsOwned));
}

int ShopController::GetPurchasedPetsAmount() const {
    return static_cast<int>(
        std::ranges::count_if(pets, [](const auto& pet) { return IsOfThisRoom(pet) && IsOwned(pet); }));
}

int ShopController::GetPurchasedAndHatchedPetsAmount() const {
    return static_cast<int>(std::ranges::count_if(
        pets, [](const auto& pet) { return IsOfThisRoom(pet) && IsOwned(pet) && IsHatched(pet); }));
}

float ShopController::GetPurchasedPetUnlockTime(Breed breed, float defaultTime) const {
    const bool isNext = nextPetToBePurchased && nextPetToBePurchased->Info().breed == breed;
    return isNext ? nextPetToBePurchased->GetUnlockTime() : defaultTime;
}

PetPurchasable* ShopController::GetPetPurchasable(Breed breed) const {
    for (const auto& pet : pets)
        if (pet->Info().breed == breed) return pet.Get();
    return nullptr;
}

void ShopController::TryToSendPetsUnlockedEvent() {
    const int count = GetUnlockedPetsCount();
    if (SavedStats::GetStat("total_pets_unlocked") >= count) return;
    SavedStats::SetStat("total_pets_unlocked", count);
    VantelEventsManager::SendCustomEvent("Player Behavior", "Progress", "Pets",
                                         std::to_string(count) + "_pets_unlocked",
                                         VantelEventsManager::TotalPlayTime());
}

void ShopController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("pets", pets);
    f("nextPetToBePurchased", nextPetToBePurchased);
}

void ShopController::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("Purchase", &ShopController::Purchase);
}

}  // namespace game
