/*
 * Keeps the names of the delivered and the opened presents of its room and shows each GiftItem to
 * match. InitializeOnStart loads both records at the start or with the first question, LoadGifts
 * puts the boxes into their state, and SaveData writes the lists back at the GiftBoxes save step.
 * New deliveries come from the initial items, from PrepareGiftBoxes or from a purchase. A box is
 * known by its object's name, which has to equal correspondingGiftName in its data; renaming the
 * object loses its saved state.
 */
#include "game/decor/giftboxcontroller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/tween/tween.h"
#include "game/decor/decordatacontainer.h"
#include "game/decor/giftboxvisual.h"
#include "game/decor/giftitem.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/shell/datahandler.h"
#include "game/shell/gamemanager.h"
#include "game/shell/gamesettings.h"
#include "game/shell/houses.h"
#include "game/shell/tutorialprogress.h"

namespace game {

namespace {

constexpr float kPopInTime = 0.3f;  // seconds
constexpr const char *kOpenedGifts = "_opened_gift_items", *kSpawnedGifts = "_spawned_gift_items";

std::string Key(MapObjectEnum room, const char* suffix) {
    return engine::ToString(room) + suffix;
}

bool Contains(const std::vector<std::string>& names, const std::string& name) {
    return std::ranges::find(names, name) != names.end();
}

void AddOnce(std::vector<std::string>& names, const std::string& name) {
    // Keeps the order of arrival, and lets a name be reported again, as happens each time a
    // delivered box is restored.
    if (!Contains(names, name)) names.push_back(name);
}

bool IsAnyPetHatched(MapObjectEnum house) {
    return std::ranges::any_of(GameManager::The().GetCurrentGameSettings().pets, [house](const auto& pet) {
        return pet->room == house && SavedStats::GetStat(saved::OfPet(pet->GetName(), saved::kHatchConfirmed)) == 1;
    });
}

template <class Record>
Record Load(const std::string& key) {
    // A record that was not saved yet counts as one with empty lists.
    return DataManager::LoadData<Record>(key).value_or(Record());
}

}  // namespace

void OpenedGifts::Fields(engine::FieldList& f) {
    f("openedItems", openedItems);
}
void SpawnedGifts::Fields(engine::FieldList& f) {
    f("spawnedItems", spawnedItems);
}

namespace {
template <class Record>
GiftBoxController::GiftsByRoom OfAllRooms(const char* suffix, std::vector<std::string> Record::*names) {
    // The keys are built from RoomType here but from MapObjectEnum in Key, so both enums must
    // spell a room alike for its record to be found.
    GiftBoxController::GiftsByRoom gifts;
    for (const RoomType room : {RoomType::MainMap, RoomType::DogsRoom, RoomType::CatsRoom, RoomType::BunniesRoom})
        gifts[room] = Load<Record>(engine::ToString(room) + suffix).*names;
    return gifts;
}
}  // namespace

GiftBoxController::GiftsByRoom GiftBoxController::GetOpenedGiftsDict() {
    return OfAllRooms(kOpenedGifts, &OpenedGifts::openedItems);
}
GiftBoxController::GiftsByRoom GiftBoxController::GetSpawnedGiftsDict() {
    return OfAllRooms(kSpawnedGifts, &SpawnedGifts::spawnedItems);
}

// --- restoring a room ------------------------------------------------------------------------------------------------

void GiftBoxController::Created() {
    MonoSingleton::Created();
    for (GiftItem* gift : object().GetAllInChildren<GiftItem>(true)) allGiftBoxes.emplace_back(gift);
    DataHandler::OnSave(SaveStep::GiftBoxes).Add(this, &GiftBoxController::SaveData);
}

void GiftBoxController::Started() {
    InitializeOnStart();
    // The routine checks at once and then each second until the tutorial is finished and a pet of
    // this room has hatched, so a room played before gets its initial items without a wait.
    Start(SpawnInitialItemsAfterTutorial());
}

void GiftBoxController::InitializeOnStart() {
    if (initializedOnStart) return;
    initializedOnStart = true;  // before the boxes are restored: they ask
    openedGifts = Load<OpenedGifts>(Key(room, kOpenedGifts));
    spawnedGifts = Load<SpawnedGifts>(Key(room, kSpawnedGifts));
    LoadGifts();
}

void GiftBoxController::LoadGifts() {
    for (const auto& item : allGiftBoxes) {
        const std::string& name = item->object().name;
        // Opened is asked first because an opened present keeps its name in the delivered list
        // too; the other way round it would come back wrapped.
        if (WasGiftboxOpened(name))
            item->Unhide(true);
        else if (WasGiftboxSpawned(name))
            SpawnNewGiftbox(*item);
        else if (TutorialProgress::WasStepPassed(item->GetStateType()))
            item->Unhide(true);  // the game was begun before such things came as presents
    }
}

void GiftBoxController::SaveData() {
    // A save can come before the records were loaded. Without this check the empty lists would
    // overwrite what was saved.
    if (!initializedOnStart) return;
    DataManager::SaveData(Key(room, kOpenedGifts), openedGifts);
    DataManager::SaveData(Key(room, kSpawnedGifts), spawnedGifts);
}

// --- delivering ------------------------------------------------------------------------------------------------------

// The first moments belong to the first pet.
engine::Routine GiftBoxController::SpawnInitialItemsAfterTutorial() {
    while (!TutorialProgress::IsFinished() || !IsAnyPetHatched(room)) co_await engine::Seconds(1);
    SpawnInitialItemGiftBoxes();
}

void GiftBoxController::SpawnInitialItemGiftBoxes() {
    for (const auto& item : initialDecorItems) {
        const std::string& name = item->object().name;
        // Presents that are delivered or opened are passed over, so calling this again changes
        // nothing for them.
        if (!WasGiftboxOpened(name) && !WasGiftboxSpawned(name)) SpawnNewGiftbox(*item);
    }
}

void GiftBoxController::PrepareGiftBoxes(const std::vector<engine::Ref<GiftItem>>& items) {
    for (const auto& item : items) {
        // A box that already stands in the room, or is unpacked, doesn't pop in a second time.
        if (item->WasUnboxed() || item->WasGiftSpawned()) continue;
        engine::GameObject& box = item->object();
        // The size is read before the box shrinks to nothing, as the tween needs it for its
        // target. The box is shown while its scale is zero, so it doesn't flash up in full size
        // first.
        const engine::Vec3 size = box.LocalScale();
        box.SetLocalScale(engine::Vec3(0));
        ShowGift(*item);
        engine::tween::Scale(box, size, kPopInTime);
    }
}

void GiftBoxController::ShowGift(GiftItem& item) {
    // Unlike LoadGifts, this also wraps and records a present that was not delivered before.
    if (WasGiftboxOpened(item.object().name))
        item.Unhide(true);
    else
        SpawnNewGiftbox(item);
}

void GiftBoxController::SpawnNewGiftbox(GiftItem& item) {
    AssignSpawnedItem(item.object().name);
    item.ShowGiftBox();
}

void GiftBoxController::PrepareGifts() {
    for (const auto& item : allGiftBoxes) ShowGift(*item);
}

void GiftBoxController::UnboxAllGifts() {
    for (const auto& item : allGiftBoxes) item->Unhide(true);
}

void GiftBoxController::UnlockAllGifts() {
    for (const auto& item : allGiftBoxes) item->Unhide(false);
}

bool GiftBoxController::WasDelivered(const DecorDataContainerSO& itemData) {
    if (itemData.Room() == RoomType::MainMap) return false;  // has no presents
    const MapObjectEnum itsRoom = HouseWith(&House::room, itemData.Room()).building;
    if (itsRoom == room) return WasGiftboxSpawned(itemData.correspondingGiftName);
    // Only this room's lists are in memory; for another room its saved record is read.
    return Contains(Load<SpawnedGifts>(Key(itsRoom, kSpawnedGifts)).spawnedItems, itemData.correspondingGiftName);
}

void GiftBoxController::PurchaseItem(const DecorDataContainerSO& itemData) {
    const MapObjectEnum itsRoom = HouseWith(&House::room, itemData.Room()).building;
    if (itsRoom == room) {
        AssignSpawnedItem(itemData.correspondingGiftName);
        SaveData();
    } else {
        // The other room's record is read, extended and written back at once, so that its
        // controller finds the present delivered when it loads.
        SpawnedGifts there = Load<SpawnedGifts>(Key(itsRoom, kSpawnedGifts));
        AddOnce(there.spawnedItems, itemData.correspondingGiftName);
        DataManager::SaveData(Key(itsRoom, kSpawnedGifts), there);
    }
    // Makes a present bought for this room appear, since its name is now among the delivered ones.
    // The boxes already restored get Unhide or ShowGiftBox once more, so both must bear being
    // repeated.
    LoadGifts();
}

void GiftBoxController::AssignSpawnedItem(const std::string& name) {
    AddOnce(spawnedGifts.spawnedItems, name);
}
void GiftBoxController::AssignOpenedItem(const std::string& name) {
    AddOnce(openedGifts.openedItems, name);
}

bool GiftBoxController::WasGiftboxSpawned(const std::string& name) {
    // Whoever asks first causes the records to be loaded and the boxes restored, so the answer
    // doesn't depend on the order in which components start.
    InitializeOnStart();
    return Contains(spawnedGifts.spawnedItems, name);
}

bool GiftBoxController::WasGiftboxOpened(const std::string& name) {
    InitializeOnStart();
    return Contains(openedGifts.openedItems, name);
}

GiftItem* GiftBoxController::GetGiftItem(const DecorDataContainerSO& itemData) const {
    for (const auto& item : allGiftBoxes)
        if (item->object().name == itemData.correspondingGiftName) return item.Get();
    return nullptr;
}

GiftBoxVisual* GiftBoxController::GetGiftContainerVisual(const DecorDataContainerSO& itemData) const {
    GiftItem* item = GetGiftItem(itemData);
    return item ? item->GetGiftBoxVisual() : nullptr;
}

void GiftBoxController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("room", room);
    f("initialDecorItems", initialDecorItems);
}

}  // namespace game
