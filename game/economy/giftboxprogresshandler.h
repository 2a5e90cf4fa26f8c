#pragma once
// A room's queue of presents as rewards. A won minigame or a birthday puts one in; it stands on the floor of its room,
// also on the next day, until the player opens it. A few have room there, side by side: the next one falls down when
// one is opened. Presents hold coins, or a piece of clothing.

#include <vector>

#include "engine/core/math.h"
#include "engine/tween/curve.h"
#include "game/decor/giftboxvisual.h"
#include "game/records/buildings.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Camera;
class Prefab;
class Sprite;
}  // namespace engine

namespace game {

class ClothesGift;
class DynamicGiftBoxEntity;

struct DynamicGiftBox {
    bool hasBeenGenerated = false;  // has its place and its look
    int spawnIndex = 0;             // 0: no place yet; 1 ...: on the line; 1000 ...: a birthday's behind it
    engine::Vec3 pos{0};
    GiftBoxVisualPattern pattern;
    void Fields(engine::FieldList& f);
};

struct CoinGiftBox : DynamicGiftBox {
    int coinAmount = 0;
    void Fields(engine::FieldList& f);
};

struct ClothesGiftBox : DynamicGiftBox {  // something that the player does not own yet
    int coinAmount = 0;                   // from a small game: its coins lie beside the clothes
    void Fields(engine::FieldList& f);
};

struct CoinGiftBoxes {  // "<room>_gained_coin_gift_boxes", oldest first
    static constexpr const char* kRecord = "CoinGiftBoxes";
    std::vector<CoinGiftBox> giftBoxes;
    void Fields(engine::FieldList& f);
};

struct ClothesGiftBoxes {  // "<room>_gained_clothes_gift_boxes"
    static constexpr const char* kRecord = "ClothesGiftBoxes";
    std::vector<ClothesGiftBox> giftBoxes;
    void Fields(engine::FieldList& f);
};

class GiftBoxProgressHandler : public MonoSingleton<GiftBoxProgressHandler> {
public:
    void AddReward(int value, bool giveCoinGiftBox);         // stands in the room when it is entered next
    void SpawnClothesGiftBox();                              // stands there at once
    void AddClothesGift();                                   // the shop picks what the next one holds
    int PrepareBirthdayGiftBox(int coinAmount);              // out of sight; answers its index
    void PlaceBirthdayGiftBox(int index, bool animateDrop);  // -1: nothing
    void OnGiftUnboxed(const DynamicGiftBox& box);           // it is the player's now
    void AnimateClothesGiftUnbox(engine::Ref<engine::Sprite> sprite, float spriteScale, engine::Vec3 spawnPos);
    void SetGiftsTo(bool shown);
    MapObjectEnum GetRoomsEnum() const { return room; }

    void Created() override;
    void Started() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void Initialize();  // once, with the first question
    void SaveData();
    std::string SaveKey(const char* suffix) const;

    void Restore(DynamicGiftBox& box, const engine::Prefab& prefab);
    DynamicGiftBoxEntity& Spawn(DynamicGiftBox& box, const engine::Prefab& prefab);  // draws its wrapping once
    void Drop(DynamicGiftBoxEntity& box);
    void DropNext();
    bool PlaceOnLine(DynamicGiftBox& box);  // false while the line is full
    int Slots() const { return static_cast<int>(1 / dynamicGiftBoxSpawnDistance); }
    int FreeSlot(int first = 1) const;  // 0 if there is none
    engine::Vec3 SlotPosition(int slot) const;
    int FreeBirthdaySpot() const;
    void PlaceBehindLine(DynamicGiftBox& box);
    bool IsTaken(int spawnIndex) const;

    engine::Routine FlyToDressupButton(engine::Ref<ClothesGift> gift);
    engine::Vec3 DressupButtonInRoom() const;
    void OnClothesArrived();

    MapObjectEnum room = MapObjectEnum::DogsRoom;
    int clothesGiftEvery = 0;  // so many presents of small games, one has clothes in it; 0: none
    engine::Ref<engine::Prefab> coinGiftBoxEntityPrefab, clothesGiftBoxEntityPrefab;
    engine::Ref<engine::GameObject> spawnPosStart, spawnPosEnd;
    float dynamicGiftBoxSpawnDistance = 0.14f;   // share of the line between two boxes
    engine::Curve dynamicGiftBoxSpawnAreaCurve;  // depth over the line
    engine::Ref<engine::GameObject> birthdayBoxSpawnPos;
    float maxGiftCircleRadius = 1.5f;

    engine::Ref<engine::Prefab> clothesGiftPrefab, clothesGainedParticles;
    engine::Curve clothesFlyCurve;  // to the side of the way to the button
    float clothesFlyZAxis = 7.5f;   // depth of the button in the room, from the camera
    engine::Ref<engine::GameObject> dressupUIBtn;
    engine::Ref<engine::Camera> uiCamera, mainCamera;

    bool initialized = false;
    CoinGiftBoxes coinGiftBoxes;
    ClothesGiftBoxes clothesGiftBoxes;
    std::vector<engine::Ref<DynamicGiftBoxEntity>> spawnedGiftBoxes;  // in the order in which they were made
};

}  // namespace game
