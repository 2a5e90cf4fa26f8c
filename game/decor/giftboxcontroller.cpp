#include "game/decor/giftboxcontroller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "game/decor/decordatacontainer.h"
#include "game/decor/giftboxvisual.h"
#include "game/decor/giftitem.h"
#include "game/shell/datahandler.h"

namespace game {

namespace {

std::string Key(MapObjectEnum room, const char* suffix) {
    return engine::ToString(room) + suffix;
}

bool Contains(const std::vector<std::string>& names, const std::string& name) {
    return std::ranges::find(names, name) != names.end();
}

void AddOnce(std::vector<std::string>& names, const std::string& name) {
    if (!Contains(names, name)) names.push_back(name);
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
    openedGifts = DataManager::LoadData<OpenedGifts>(Key(room, "_opened_gift_items")).value_or(OpenedGifts());
    spawnedGifts = DataManager::LoadData<SpawnedGifts>(Key(room, "_spawned_gift_items")).value_or(SpawnedGifts());
}

void GiftBoxController::SaveData() {
    if (!initializedOnStart) return;
    DataManager::SaveData(Key(room, "_opened_gift_items"), openedGifts);
    DataManager::SaveData(Key(room, "_spawned_gift_items"), spawnedGifts);
}

void GiftBoxController::SpawnInitialItemGiftBoxes() {}
void GiftBoxController::PrepareGiftBoxes(const std::vector<engine::Ref<GiftItem>>&) {}
void GiftBoxController::SpawnNewGiftbox(GiftItem& item) {
    AssignSpawnedItem(item.object().name);
}
void GiftBoxController::PurchaseItem(const DecorDataContainerSO&) {}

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
