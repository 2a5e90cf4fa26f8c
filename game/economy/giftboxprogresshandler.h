#pragma once
// A room's queue of presents with coins. A won minigame or a birthday puts one in; it stands on the floor of its room,
// also on the next day, until the player opens it.

#include <vector>

#include "engine/core/math.h"
#include "engine/tween/curve.h"
#include "game/decor/giftboxvisual.h"
#include "game/shell/monosingleton.h"
#include "game/shell/scenes.h"

namespace engine {
class Prefab;
}

namespace game {

class CoinGiftBoxEntity;

struct CoinGiftBox {
    bool hasBeenGenerated = false;  // has its place and its look
    int spawnIndex = 0;             // 0: no place yet; 1 ...: on the line; -1: anywhere on it; 1000 ...: of birthdays
    engine::Vec3 pos{0};
    GiftBoxVisualPattern pattern;
    int coinAmount = 0;
    void Fields(engine::FieldList& f);
};

struct CoinGiftBoxes {  // "<room>_gained_coin_gift_boxes", oldest first
    static constexpr const char* kRecord = "CoinGiftBoxes";
    std::vector<CoinGiftBox> giftBoxes;
    void Fields(engine::FieldList& f);
};

class GiftBoxProgressHandler : public MonoSingleton<GiftBoxProgressHandler> {
public:
    void AddReward(int value, bool giveCoinGiftBox);         // stands in the room when it is entered next
    int PrepareBirthdayGiftBox(int coinAmount);              // out of sight; answers its index
    void PlaceBirthdayGiftBox(int index, bool animateDrop);  // -1: nothing
    void OnCoinGiftUnboxed(int spawnIndex, engine::Vec3 pos);
    void SetGiftsTo(bool shown);
    MapObjectEnum GetRoomsEnum() const { return room; }

    void Created() override;
    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    CoinGiftBoxes& Boxes();  // loaded with the first question
    std::string SaveKey() const;
    void Place(CoinGiftBox& box);
    CoinGiftBoxEntity& Spawn(CoinGiftBox& box);  // draws its wrapping the first time
    int FreeSlot() const;                        // -1 when the line is full
    engine::Vec3 SlotPosition(int slot) const;
    int FreeBirthdaySpot() const;
    bool IsTaken(int spawnIndex) const;

    MapObjectEnum room = MapObjectEnum::DogsRoom;
    engine::Ref<engine::Prefab> coinGiftBoxEntityPrefab;
    engine::Ref<engine::GameObject> spawnPosStart, spawnPosEnd;
    float dynamicGiftBoxSpawnDistance = 0.14f;   // share of the line between two boxes
    engine::Curve dynamicGiftBoxSpawnAreaCurve;  // depth over the line
    engine::Ref<engine::GameObject> birthdayBoxSpawnPos;
    float maxGiftCircleRadius = 1.5f;

    bool loaded = false;
    CoinGiftBoxes coinGiftBoxes;
    std::vector<engine::Ref<CoinGiftBoxEntity>> spawnedGiftBoxes;  // in the order in which they were made; only grows
};

}  // namespace game
