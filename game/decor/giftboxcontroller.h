#pragma once
// The presents of a room in which its things arrive: which were delivered and which were opened. Those with coins
// belong to GiftBoxProgressHandler.

#include <map>
#include <string>
#include <vector>

#include "game/records/buildings.h"
#include "game/shell/monosingleton.h"

namespace game {

class DecorDataContainerSO;
class GiftBoxVisual;
class GiftItem;

struct OpenedGifts {  // "<room>_opened_gift_items", in the order in which they were opened
    static constexpr const char* kRecord = "OpenedGifts";
    std::vector<std::string> openedItems;
    void Fields(engine::FieldList& f);
};

struct SpawnedGifts {  // "<room>_spawned_gift_items", in the order in which they were delivered
    static constexpr const char* kRecord = "SpawnedGifts";
    std::vector<std::string> spawnedItems;
    void Fields(engine::FieldList& f);
};

class GiftBoxController : public MonoSingleton<GiftBoxController> {
public:
    // Of every room with presents, by its saved record: the names of what was opened and what was delivered there.
    using GiftsByRoom = std::map<RoomType, std::vector<std::string>>;
    static GiftsByRoom GetOpenedGiftsDict();
    static GiftsByRoom GetSpawnedGiftsDict();

    void SpawnInitialItemGiftBoxes();  // of things that come once the tutorial is over
    void PrepareGiftBoxes(const std::vector<engine::Ref<GiftItem>>& items);  // pop in
    void SpawnNewGiftbox(GiftItem& item);
    void AssignSpawnedItem(const std::string& name);
    void AssignOpenedItem(const std::string& name);
    // By the object's name; may be asked before the controller has started.
    bool WasGiftboxSpawned(const std::string& name);
    bool WasGiftboxOpened(const std::string& name);
    bool WasDelivered(const DecorDataContainerSO& itemData);            // into its room, this one or another
    void PurchaseItem(const DecorDataContainerSO& itemData);            // of this room or another
    GiftItem* GetGiftItem(const DecorDataContainerSO& itemData) const;  // null if this room has none
    GiftBoxVisual* GetGiftContainerVisual(const DecorDataContainerSO& itemData) const;
    void SaveData();

    // For the testers' tools: all of them at once, and no opening is recorded.
    void PrepareGifts();    // wrapped
    void UnboxAllGifts();   // as if they had been there for long
    void UnlockAllGifts();  // they grow out of nothing

    void Created() override;
    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    void InitializeOnStart();  // once, with the first question
    void LoadGifts();
    void ShowGift(GiftItem& item);
    engine::Routine SpawnInitialItemsAfterTutorial();

    MapObjectEnum room = MapObjectEnum::DogsRoom;
    std::vector<engine::Ref<GiftItem>> allGiftBoxes;  // its children
    std::vector<engine::Ref<GiftItem>> initialDecorItems;
    bool initializedOnStart = false;
    OpenedGifts openedGifts;
    SpawnedGifts spawnedGifts;
};

}  // namespace game
