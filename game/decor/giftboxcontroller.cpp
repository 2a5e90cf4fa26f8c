#include "game/decor/giftboxcontroller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "game/decor/decordatacontainer.h"
#include "game/decor/giftboxvisual.h"
#include "game/decor/giftitem.h"
#include "game/shell/datahandler.h"

namespace game {

namespace {

constexpr const char *OPENED_GIFTS_SUFFIX = "_opened_gift_items", *SPAWNED_GIFTS_SUFFIX = "_spawned_gift_items";

std::string Key(MapObjectEnum room, const char* suffix) {
    return engine::ToString(room) + suffix;
}

bool Contains(const std::vector<std::string>& names, const std::string& name) {
    return std::ranges::find(names, name) != names.end();
}

void AddOnce(std::vector<std::string>& names, const std::string& name) {
    if (!Contains(names, name)) names.push_back(name);
}

// The house whose presents bring a thing.
MapObjectEnum HouseOf(RoomType room) {
    return room == RoomType::CatsRoom      ? MapObjectEnum::CatsRoom
           : room == RoomType::BunniesRoom ? MapObjectEnum::BunniesRoom
                                           : MapObjectEnum::DogsRoom;
}

SpawnedGifts LoadSpawnedGifts(MapObjectEnum room) {
    return DataManager::LoadData<SpawnedGifts>(Key(room, SPAWNED_GIFTS_SUFFIX)).value_or(SpawnedGifts());
}

}  // namespace

void OpenedGifts::Fields(engine::FieldList& f) {
    f("openedItems", openedItems);
}
void SpawnedGifts::Fields(engine::FieldList& f) {
    f("spawnedItems", spawnedItems);
}

void GiftBoxController::Started() {
    InitializeOnStart();
}

void GiftBoxController::InitializeOnStart() {
    if (initializedOnStart) return;
    initializedOnStart = true;
    openedGifts = DataManager::LoadData<OpenedGifts>(Key(room, OPENED_GIFTS_SUFFIX)).value_or(OpenedGifts());
    spawnedGifts = LoadSpawnedGifts(room);
}

void GiftBoxController::SaveData() {
    if (!initializedOnStart) return;
    DataManager::SaveData(Key(room, OPENED_GIFTS_SUFFIX), openedGifts);
    DataManager::SaveData(Key(room, SPAWNED_GIFTS_SUFFIX), spawnedGifts);
}

void GiftBoxController::SpawnInitialItemGiftBoxes() {}
void GiftBoxController::PrepareGiftBoxes(const std::vector<engine::Ref<GiftItem>>&) {}
void GiftBoxController::SpawnNewGiftbox(GiftItem& item) {
    AssignSpawnedItem(item.object().name);
}

bool GiftBoxController::WasDelivered(const DecorDataContainerSO& itemData) {
    if (itemData.Room() == RoomType::MainMap) return false;  // has no presents
    const MapObjectEnum itsRoom = HouseOf(itemData.Room());
    if (itsRoom == room) return WasGiftboxSpawned(itemData.correspondingGiftName);
    return Contains(LoadSpawnedGifts(itsRoom).spawnedItems, itemData.correspondingGiftName);
}

void GiftBoxController::PurchaseItem(const DecorDataContainerSO& itemData) {
    const MapObjectEnum itsRoom = HouseOf(itemData.Room());
    if (itsRoom == room) {
        AssignSpawnedItem(itemData.correspondingGiftName);
        SaveData();
    } else {
        SpawnedGifts there = LoadSpawnedGifts(itsRoom);
        AddOnce(there.spawnedItems, itemData.correspondingGiftName);
        DataManager::SaveData(Key(itsRoom, SPAWNED_GIFTS_SUFFIX), there);
    }
}

void GiftBoxController::AssignSpawnedItem(const std::string& name) {
    AddOnce(spawnedGifts.spawnedItems, name);
}
void GiftBoxController::AssignOpenedItem(const std::string& name) {
    AddOnce(openedGifts.openedItems, name);
}

bool GiftBoxController::WasGiftboxSpawned(const std::string& name) {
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
    f("allGiftBoxes", allGiftBoxes);
    f("initialDecorItems", initialDecorItems);
}

}  // namespace game
