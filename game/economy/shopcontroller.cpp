/*
 * Runs the scene's shop: it collects what is for sale, takes prices from the settings, marks what
 * is already owned and carries out purchases. Loaded completes the pet list, Created collects the
 * clothes, and Started collects the purchasables and then works through them in a fixed order. A
 * purchase for coins goes through PlayerController and ends in Finish; one for a film ends in
 * ConfirmPurchaseWithAd once the film is completed. Ownership is not stored here but asked of
 * PlayerController, or of GiftBoxController for decor, so the queries give the present state on
 * each call.
 */
#include "game/economy/shopcontroller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/core/world.h"
#include "engine/render/sprite.h"
#include "engine/ui/scrollrect.h"
#include "game/animation/skeletonslotattachment.h"
#include "game/decor/decordatacontainer.h"
#include "game/decor/giftboxcontroller.h"
#include "game/economy/clothespurchasable.h"
#include "game/economy/decoritempurchasable.h"
#include "game/economy/giftboxprogresshandler.h"
#include "game/economy/petpurchasable.h"
#include "game/economy/purchasedpetsvisualscontroller.h"
#include "game/economy/roompurchasable.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/shell/activebranch.h"
#include "game/shell/datahandler.h"
#include "game/shell/gamemanager.h"
#include "game/shell/gamesettings.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/rewardedoffer.h"
#include "game/ui/slideuppanel.h"
#include "game/wallet/playercontroller.h"

namespace game {

namespace {

using PriceType = Purchasable::PriceType;

bool IsOfThisRoom(const engine::Ref<PetPurchasable>& pet) {
    return ScenesManagement::IsActiveScene(pet->Info().room);
}
bool IsOwned(const engine::Ref<PetPurchasable>& pet) {
    return PlayerController::ItemPurchased(*pet);
}
bool IsForSaleHere(const engine::Ref<PetPurchasable>& pet) {
    return IsOfThisRoom(pet) && !IsOwned(pet);
}
// The stat's key is built from the pet's name, so a changed name would look up a different record.
bool IsHatched(const engine::Ref<PetPurchasable>& pet) {
    return SavedStats::GetStat(saved::OfPet(pet->GetName(), saved::kHatchConfirmed)) == 1;
}

// Taking a Ref to the base class lets the pet and clothes lists use this test too.
bool CanBuy(const engine::Ref<Purchasable>& item) {
    return PlayerController::The().CanPurchase(*item);
}

// Things for the room are owned once their present was delivered.
bool IsOwned(Purchasable& item) {
    // The cast gives null for all that is not decor, and those items fall through to the ordinary
    // ownership record.
    const auto* decor = dynamic_cast<DecorItemPurchasable*>(&item);
    return decor ? GiftBoxController::The().WasDelivered(decor->ItemData()) : PlayerController::ItemPurchased(item);
}

// Rides derive from RoomPurchasable, so a cast to that class finds houses and rides alike. Code
// that means just one of the two must ask this as well.
bool IsRide(const RoomPurchasable& house) {
    return dynamic_cast<const MapObjectPurchasable*>(&house) != nullptr;
}

// Swaps each entry's info for the one in the settings with the same key, where key is a pointer to
// the member to compare. An entry without a match keeps its info; with several matches the last
// one set stays. Entries need an info beforehand, as the key is read from it.
template <class Entries, class Infos, class Key>
void TakeInfos(const Entries& entries, const Infos& infos, Key key) {
    for (const auto& entry : entries)
        for (const auto& info : infos)
            if (entry->Info().*key == (*info).*key) entry->SetInfo(info);
}

}  // namespace

// Before anybody asks for a pet: the cards of this room count, the entries of the other rooms complete them.
void ShopController::Loaded() {
    // The search covers the list while it grows, so repeated breeds are dropped too: cards A, B
    // and entries A, C, C give A, B, C. Because the cards stand first, lookups by breed find them.
    for (const auto& pet : petsOfAllRooms)
        if (!GetPetPurchasable(pet->Info().breed)) pets.push_back(pet);
}

void ShopController::Created() {
    MonoSingleton::Created();
    for (ClothesPurchasable* item : engine::World::FindAll<ClothesPurchasable>(true)) clothes.emplace_back(item);
    // The stat about remaining clothes is brought up to date whenever this event is raised,
    // besides the first check in Started.
    PlayerController::OnCanBuyMayChange().Add(this, &ShopController::NoteWhetherClothesAreLeft);
}

// The order matters. The list must be full before prices and ownership are worked through, the
// settings' infos must be in place before price types are asked for, and presents must be unlocked
// before the pets are counted for the event.
void ShopController::Started() {
    for (Purchasable* item : engine::World::FindAll<Purchasable>(true)) purchasables.emplace_back(item);
    TakePricesFromSettings();
    UnlockPurchasedItems();
    NoteWhetherClothesAreLeft();
    if (!ScenesManagement::IsActiveScene(kRooms)) return;
    PurchasedPetsVisualsController::The().PrepareVisuals();
    TryToSendPetsUnlockedEvent();
}

void ShopController::TakePricesFromSettings() {
    const GameSettings& settings = GameManager::The().GetCurrentGameSettings();
    TakeInfos(pets, settings.pets, &PetPurchasableInfoSO::breed);
    for (const auto& item : purchasables) {
        auto* house = dynamic_cast<RoomPurchasable*>(item.Get());
        if (!house) continue;
        // TakeInfos wants a list, so this one house is wrapped in a list of its own. That allows
        // the source to be chosen per item: activityObjects for a ride, rooms for a house.
        const std::vector houses{engine::Ref<RoomPurchasable>(house)};
        TakeInfos(houses, IsRide(*house) ? settings.activityObjects : settings.rooms,
                  &MapObjectPurchasableInfoSO::mapObject);
        // This comes after the new info is set, so the price passed on is the one the item reports
        // with it.
        house->SetPrice(house->GetPrice());
    }
}

void ShopController::UnlockPurchasedItems() {
    // Free pets become owned simply by their room being started. This runs before the loop below,
    // so that a present on the scene's list is already found owned there.
    for (const auto& pet : pets)  // the presents that wait in their rooms
        if (pet->GetPriceType() == PriceType::Free && IsOfThisRoom(pet)) UnlockPurchasable(*pet);
    // Passing false keeps this from being treated as a new purchase: items bought in earlier
    // sessions are only shown as owned again.
    for (const auto& item : purchasables)
        if (IsOwned(*item)) item->OnSuccessfulPurchase(false);
}

// --- buying ----------------------------------------------------------------------------------------------------------

void ShopController::Purchase(engine::Ref<Purchasable> item) {
    // The result is dropped, since this is the form registered in Operations; callers that need it
    // use PurchasedSuccessfully.
    PurchasedSuccessfully(*item);
}

// For an ad item, true means only that the film was offered. Ownership follows later, and not at
// all if the film is not completed.
bool ShopController::PurchasedSuccessfully(Purchasable& item) {
    if (item.GetPriceType() == PriceType::Ad) {
        PurchaseForAd(item);
        return true;
    }
    return Finish(item, PlayerController::The().PerformPurchase(item, false));
}

// Refusals come before any payment, so a piece already delivered cannot be paid for twice. They
// still go through Finish, which tells the item that its purchase failed.
bool ShopController::DecorItemPurchasedSuccessfully(DecorItemPurchasable& item) {
    const bool hasNoRoom = item.ItemData().Room() == RoomType::MainMap;  // nobody would deliver it
    if (hasNoRoom || IsOwned(item)) return Finish(item, false);
    if (item.GetPriceType() == PriceType::Ad) {
        PurchaseForAd(item);
        return true;
    }
    return Finish(item, PlayerController::The().PerformPurchase(item, true));
}

// The common end of purchases with payment: a failed one is told to the item and makes no sound.
// The returned value is simply whether it was paid.
bool ShopController::Finish(Purchasable& item, bool paid) {
    if (!paid) {
        item.OnFailedPurchase();
        return false;
    }
    SoundsController::The().PlayOnce("Purchase");
    item.OnSuccessfulPurchase(true);
    return true;
}

// Changes ownership alone. The item itself is not told, so a caller that wants it shown as owned
// calls OnSuccessfulPurchase afterwards or uses Grant.
void ShopController::UnlockPurchasable(Purchasable& item) {
    PlayerController::The().UnlockPurchasable(item);
}

// Ownership is set first, so that the item already counts as owned when it reacts.
void ShopController::Grant(Purchasable& item) {
    UnlockPurchasable(item);
    item.OnSuccessfulPurchase(false);
    DataHandler::SaveSoon();
}

// The callback reads the member when the film ends, not the item passed in here. If A is requested
// and then B before A's film is over, completing that film unlocks B. A film that is broken off
// changes nothing.
void ShopController::PurchaseForAd(Purchasable& item) {
    selectedPurchasableForAd = &item;
    OfferFilm(services::AdLocation::KEYWORD_DRESS_UP_ITEM, *this, [this](bool completed, float) {
        if (completed) ConfirmPurchaseWithAd(*selectedPurchasableForAd, true, true);
    });
}

// Takes the place of Finish for films: no coins are involved, so ownership is set directly and a
// save is requested. The two flags are independent: sendEvent governs the custom event here, while
// firstPurchase is handed to the item's own reaction.
void ShopController::ConfirmPurchaseWithAd(Purchasable& item, bool firstPurchase, bool sendEvent) {
    if (sendEvent)
        VantelEventsManager::SendCustomEvent("Monetization", "Ads",
                                             "Rewarded Clothes " + ScenesManagement::GetActiveSceneName(),
                                             item.GetName() + "_purchased_for_ad", VantelEventsManager::kNoValue);
    UnlockPurchasable(item);
    item.OnSuccessfulPurchase(firstPurchase);
    DataHandler::SaveSoon();
}

// --- what can be bought now ------------------------------------------------------------------------------------------

bool ShopController::CanBuyAnything() const {
    return std::ranges::any_of(purchasables, CanBuy);
}

bool ShopController::CanBuyClothes() const {
    // Free clothes are left out, so they alone never make the answer true.
    return std::ranges::any_of(
        clothes, [](const auto& item) { return item->GetPriceType() != PriceType::Free && CanBuy(item); });
}

bool ShopController::CanBuyRooms() const {
    return std::ranges::any_of(purchasables, [](const auto& item) {
        const auto* house = dynamic_cast<RoomPurchasable*>(item.Get());
        // The ride test is needed because rides pass the cast above as well.
        return house && !IsRide(*house) && CanBuy(item);
    });
}

bool ShopController::CanBuyPets() const {
    // The list holds pets of all rooms, hence the room test. A price of 0 is no offer, so presents
    // priced that way do not count.
    return std::ranges::any_of(pets,
                               [](const auto& pet) { return IsOfThisRoom(pet) && pet->GetPrice() > 0 && CanBuy(pet); });
}

void ShopController::NoteWhetherClothesAreLeft() {
    // The key begins with the room, so each room has its own flag. It is only ever set to 1 here
    // and not taken back.
    if (!CanBuyClothes() && ScenesManagement::IsActiveScene(kRooms))
        SavedStats::SetStat(engine::ToString(GiftBoxProgressHandler::The().GetRoomsEnum()) + "_all_clothes_unlocked",
                            1);
}

// --- pets and houses -------------------------------------------------------------------------------------------------

bool ShopController::IsPetBought(Breed breed) const {
    const PetPurchasable* pet = GetPetPurchasable(breed);
    // A breed without an entry is not for sale and counts as missing, except the retriever, which
    // then counts as bought.
    return pet ? PlayerController::ItemPurchased(*pet) : breed == Breed::retriever;
}

int ShopController::GetUnlockedPetsCount() const {
    // The 1 stands for the pet that is owned without being in the list: with three owned entries
    // the result is 4.
    return 1 + static_cast<int>(std::ranges::count_if(pets, [](const auto& pet) { return IsOwned(pet); }));
}

int ShopController::GetHatchedPetsAmount() const {
    // Neither room nor ownership is checked, and no extra pet is added, so this number cannot be
    // compared directly with GetUnlockedPetsCount.
    return static_cast<int>(std::ranges::count_if(pets, IsHatched));
}

int ShopController::GetPurchasedPetsAmount() const {
    return static_cast<int>(
        std::ranges::count_if(pets, [](const auto& pet) { return IsOfThisRoom(pet) && IsOwned(pet); }));
}

int ShopController::GetPurchasedAndHatchedPetsAmount() const {
    return static_cast<int>(std::ranges::count_if(
        pets, [](const auto& pet) { return IsOfThisRoom(pet) && IsOwned(pet) && IsHatched(pet); }));
}

// Owning a pet is not enough, because UnlockPurchasedItems gives the room's free pets away at the
// start; the price type tells the two apart.
bool ShopController::HasPaidPet() const {
    return std::ranges::any_of(pets, [](const auto& pet) {
        return IsOfThisRoom(pet) && IsOwned(pet) && pet->GetPriceType() != PriceType::Free;
    });
}

bool ShopController::AllPetsBought() const {
    // With no pets for this room in the list the answer is true.
    return std::ranges::none_of(pets, IsForSaleHere);
}

// Looks only among the items of the running scene: a house that does not stand in it gives false,
// whatever the player owns.
bool ShopController::RoomPurchased(MapObjectEnum house) const {
    for (const auto& item : purchasables) {
        const auto* entry = dynamic_cast<RoomPurchasable*>(item.Get());
        if (entry && !IsRide(*entry) && entry->Info().mapObject == house)
            return PlayerController::ItemPurchased(*entry);
    }
    return false;
}

PetPurchasable* ShopController::GetPetPurchasable(Breed breed) const {
    for (const auto& pet : pets)
        if (pet->Info().breed == breed) return pet.Get();
    return nullptr;
}

void ShopController::SetAllPetsPrices(int price) {
    for (const auto& pet : pets)
        if (IsOfThisRoom(pet)) pet->SetPrice(price);
}

void ShopController::OpenShopPanel() {
    if (ActiveBranch::IsAnyBranchActive()) return;  // its button is still there on the way to the market
    petsShopPanel->Show();
    PurchasedPetsVisualsController::The().PrepareVisuals();
    ShowPetsForSale();
}

// The list is wider than the screen: it opens where there is something to buy, beside the latest pet.
void ShopController::ShowPetsForSale() {
    // With A and B owned and C for sale, next is C and the list opens at B, leaving C visible
    // beside it. If the first pet is for sale there is none before it, and if nothing is for sale
    // there is no target; in both cases the list stays where it is.
    const auto next = std::ranges::find_if(pets, IsForSaleHere);
    auto* list = petsShopPanel->GetInChildren<engine::ScrollRect>();
    if (list && next != pets.begin() && next != pets.end()) list->ShowAtLeft((*std::prev(next))->object());
}

void ShopController::EnablePurchasedPet() {
    if (nextPetToBePurchased) nextPetToBePurchased->SetCorrespondingPetActive(true);
}

// The stat keeps the highest count reported so far. With 2 stored and 3 pets now,
// "3_pets_unlocked" is sent once and later starts with 3 stay silent; a jump from 2 to 5 sends
// just the 5.
void ShopController::TryToSendPetsUnlockedEvent() {
    const int count = GetUnlockedPetsCount();
    if (SavedStats::GetStat("total_pets_unlocked") >= count) return;
    SavedStats::SetStat("total_pets_unlocked", count);
    VantelEventsManager::SendCustomEvent("Player Behavior", "Progress", "Pets",
                                         std::to_string(count) + "_pets_unlocked");
}

// --- clothes ---------------------------------------------------------------------------------------------------------

ClothesPurchasable* ShopController::GetClothesPurchasable(const SkeletonSlotAttachment& attachment) const {
    // Compares addresses, so it must be the very attachment object that the item holds, not an
    // equal one.
    for (const auto& item : clothes)
        if (item->Attachment().Get() == &attachment) return item.Get();
    return nullptr;
}

void ShopController::PrepareClothesForDressup() {
    for (const auto& item : clothes) item->PrepareClothes();
}

void ShopController::UpdateClothes() {
    // Calls the items' Enabled by hand, which repeats that step without switching their objects
    // off and on.
    for (const auto& item : clothes) item->Enabled();
}

ClothesPurchasable* ShopController::GetRandomLockedClothes() {
    std::vector<ClothesPurchasable*> locked;
    for (const auto& item : clothes) {
        // Price types other than these two, such as Free, are never drawn as a reward.
        const bool isForSale = item->GetPriceType() == PriceType::Ad || item->GetPriceType() == PriceType::Coins;
        if (isForSale && !PlayerController::ItemPurchased(*item)) locked.push_back(item.Get());
    }
    // Random::Any needs something to pick from. On this way out lastRewardedClothes keeps its
    // former value.
    if (locked.empty()) return nullptr;
    lastRewardedClothes = engine::Random::Any(locked);
    return lastRewardedClothes.Get();
}

void ShopController::SetRewardedClothesTo(ClothesPurchasable& item) {
    lastRewardedClothes = &item;
}

engine::Sprite* ShopController::GetRewardedClothesSprite() const {
    return lastRewardedClothes ? lastRewardedClothes->GetThumbnail() : nullptr;
}

void ShopController::UnlockRewardedClothes() {
    // The reward stays remembered after it is granted, so its sprite can still be asked for.
    if (lastRewardedClothes) Grant(*lastRewardedClothes);
}

// --- for the testers' tools ------------------------------------------------------------------------------------------

void ShopController::UnlockAllClothes() {
    for (const auto& item : clothes) Grant(*item);
}

void ShopController::UnlockAllRoomPets() {
    // Covers the whole list, thus the pets of other rooms too and not just those of the active
    // one.
    for (const auto& pet : pets) Grant(*pet);
}

void ShopController::UnlockAllHouses() {
    UnlockAllMapObjects(false);
}
void ShopController::UnlockAllActivitiesObjects() {
    UnlockAllMapObjects(true);
}

// Besides becoming owned, the object is marked on the player as unlocked and as built. The items
// are not told here; UnlockPurchasedItems does that when a scene with them starts.
void ShopController::UnlockAllMapObjects(bool rides) {
    for (const auto& item : purchasables) {
        const auto* house = dynamic_cast<RoomPurchasable*>(item.Get());
        if (!house || IsRide(*house) != rides) continue;
        UnlockPurchasable(*item);
        Player& player = engine::Existing(PlayerController::GetPlayer());
        player.UnlockObject(house->Info().mapObject, 0);
        player.SetMapObjectToBuilt(house->Info().mapObject);
    }
}

void ShopController::UnlockPetCheat(Breed breed) {
    PetPurchasable* pet = GetPetPurchasable(breed);
    if (!pet) return;
    PlayerController::The().PerformPurchase(*pet, false);
    pet->OnSuccessfulPurchase(false);
}

// Only members that come from data are listed. The lists purchasables and clothes are left out
// because Started and Created collect them from the scene.
void ShopController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("pets", pets);
    f("petsOfAllRooms", petsOfAllRooms);
    f("nextPetToBePurchased", nextPetToBePurchased);
    f("petsShopPanel", petsShopPanel);
}

void ShopController::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("Purchase", &ShopController::Purchase);
    o("OpenShopPanel", &ShopController::OpenShopPanel);
    o("EnablePurchasedPet", &ShopController::EnablePurchasedPet);
}

}  // namespace game
