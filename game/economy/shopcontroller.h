#pragma once
// Sells everything that has a price in a scene, shows what is owned as owned, and answers what can be bought. Houses,
// rides and clothes enter by standing in the scene, and so do the cards of the room's pets; the pets of the other rooms
// come with the shop.

#include <vector>

#include "game/records/buildings.h"
#include "game/records/identities.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Sprite;
}

namespace game {

class ClothesPurchasable;
class DecorItemPurchasable;
class PetPurchasable;
class Purchasable;
class SkeletonSlotAttachment;
class SlideUpPanel;

class ShopController : public MonoSingleton<ShopController> {
public:
    // --- buying: for coins or for a film, as the item says -----------------------------------------------------------
    void Purchase(engine::Ref<Purchasable> item);
    bool PurchasedSuccessfully(Purchasable& item);
    bool DecorItemPurchasedSuccessfully(DecorItemPurchasable& item);  // it is owned once its present was delivered
    void UnlockPurchasable(Purchasable& item);                        // without payment
    void Grant(Purchasable& item);                                    // the same, and shown as owned

    // --- what can be bought now --------------------------------------------------------------------------------------
    bool CanBuyAnything() const;
    bool CanBuyClothes() const;
    bool CanBuyRooms() const;
    bool CanBuyPets() const;  // for this room

    // --- pets and houses ---------------------------------------------------------------------------------------------
    bool IsPetBought(Breed breed) const;
    int GetUnlockedPetsCount() const;              // of all rooms, with the one that every player has
    int GetHatchedPetsAmount() const;              // of all rooms
    int GetPurchasedPetsAmount() const;            // of this room
    int GetPurchasedAndHatchedPetsAmount() const;  // of this room
    bool HasPaidPet() const;                       // of this room; its first one is a present
    bool AllPetsBought() const;                    // of this room
    bool RoomPurchased(MapObjectEnum house) const;
    PetPurchasable* GetPetPurchasable(Breed breed) const;  // null if it is not for sale
    void SetAllPetsPrices(int price);                      // of this room
    void TryToSendPetsUnlockedEvent();
    void OpenShopPanel();
    void EnablePurchasedPet();  // shows the one that the scene offers next

    // --- clothes -----------------------------------------------------------------------------------------------------
    const std::vector<engine::Ref<ClothesPurchasable>>& Clothes() const { return clothes; }
    ClothesPurchasable* GetClothesPurchasable(const SkeletonSlotAttachment& attachment) const;  // null if not for sale
    void PrepareClothesForDressup();
    void UpdateClothes();                          // where their list is shown
    ClothesPurchasable* GetRandomLockedClothes();  // a reward, kept for the next three; null when all are owned
    void UnlockRewardedClothes();
    void SetRewardedClothesTo(ClothesPurchasable& item);
    engine::Sprite* GetRewardedClothesSprite() const;  // null without a reward

    // --- for the testers' tools --------------------------------------------------------------------------------------
    void UnlockAllClothes();
    void UnlockAllRoomPets();
    void UnlockAllHouses();
    void UnlockAllActivitiesObjects();
    void UnlockPetCheat(Breed breed);

    void Loaded() override;
    void Created() override;
    void Started() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void ShowPetsForSale();
    void PurchaseForAd(Purchasable& item);
    void ConfirmPurchaseWithAd(Purchasable& item, bool firstPurchase, bool sendEvent);
    bool Finish(Purchasable& item, bool paid);
    void TakePricesFromSettings();
    void UnlockPurchasedItems();
    void NoteWhetherClothesAreLeft();
    void UnlockAllMapObjects(bool rides);

    std::vector<engine::Ref<PetPurchasable>> pets;  // the cards of this room first
    std::vector<engine::Ref<PetPurchasable>> petsOfAllRooms;
    engine::Ref<PetPurchasable> nextPetToBePurchased;    // may be missing
    engine::Ref<SlideUpPanel> petsShopPanel;             // of a room
    std::vector<engine::Ref<Purchasable>> purchasables;  // all of the scene
    std::vector<engine::Ref<ClothesPurchasable>> clothes;
    engine::Ref<Purchasable> selectedPurchasableForAd;  // the latest request, also while another one's film runs
    engine::Ref<ClothesPurchasable> lastRewardedClothes;
};

}  // namespace game
