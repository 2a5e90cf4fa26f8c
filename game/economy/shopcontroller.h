#pragma once
// Owns the pets for sale: sells them, shows the ones that are owned, and answers what can be bought.

#include <vector>

#include "game/pets/identities.h"
#include "game/shell/monosingleton.h"

namespace game {

class PetPurchasable;
class Purchasable;

class ShopController : public MonoSingleton<ShopController> {
public:
    void Purchase(engine::Ref<Purchasable> item);
    bool PurchasedSuccessfully(Purchasable& item);

    bool CanBuyPets() const { return canBuyPets; }
    bool IsPetBought(Breed breed) const;
    int GetUnlockedPetsCount() const;              // of all rooms, with the one that every player has
    int GetPurchasedPetsAmount() const;            // of this room
    int GetPurchasedAndHatchedPetsAmount() const;  // of this room
    float GetPurchasedPetUnlockTime(Breed breed, float defaultTime) const;  // of the pet that is being bought
    PetPurchasable* GetPetPurchasable(Breed breed) const;                   // null if it is not for sale
    void TryToSendPetsUnlockedEvent();

    void Created() override;
    void Started() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void UpdateCanBuyStates();

    std::vector<engine::Ref<PetPurchasable>> pets;  // of all rooms
    engine::Ref<PetPurchasable> nextPetToBePurchased;
    bool canBuyPets = false;
};

}  // namespace game
