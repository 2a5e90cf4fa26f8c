/*
 * Keeps a room's presents in two saved lists, coins and clothes, and makes the boxes on the floor
 * from them. A reward enters as a bare record; it gets a slot when the room starts or a box is
 * opened, and waits while the line is full. Methods that add a record call Initialize first, so
 * that the saved lists are loaded before they change. Opening a box leads to OnGiftUnboxed, which
 * erases the record and lets waiting ones fall. A birthday box takes two calls, prepare and place,
 * joined by an index.
 */
#include "game/economy/giftboxprogresshandler.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/data/prefab.h"
#include "engine/render/camera.h"
#include "engine/render/sprite.h"
#include "engine/tween/tween.h"
#include "game/decor/decorcontroller.h"
#include "game/economy/clothesgift.h"
#include "game/economy/dynamicgiftboxentity.h"
#include "game/economy/shopcontroller.h"
#include "game/records/savedstats.h"
#include "game/shell/datahandler.h"
#include "game/shell/newitem.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/pulse.h"

namespace game {

using engine::Ease;
using engine::GameObject;
using engine::Vec3;

namespace {

constexpr float GIFT_BOX_DROP_DURATION = 1, GIFT_BOX_BOUNCE_DURATION = 0.2f;
constexpr Vec3 GIFT_BOX_DROP_OFFSET{0, 10, 4}, GIFT_BOX_BOUNCE_OFFSET{0, 0.4f, 0.3f};
// Far above the slots of the line, so that one number tells both kinds of place apart.
constexpr int kFirstBirthdaySpot = 1000;
constexpr int kBesideThePet = 2;                // on the line: whose birthday it is sits behind its middle
// About 42.5 degrees, turned backwards. Spot 1000 comes to -741.63 radians, which is 118 full
// turns and -0.21 radians, so the first box stands close to the x axis of the circle.
constexpr float kBirthdayAngle = -0.74162954f;  // radians between two spots of the circle

constexpr float kClothesFlight = 1, kClothesVanishAt = 0.93f, kClothesVanishTime = 0.15f;  // seconds; share of the way
constexpr float kButtonPulse = 0.2f;                                                       // seconds, each way

// The box lands, tilts this way and that, and hops once.
void Bounce(DynamicGiftBoxEntity& box) {
    GameObject& object = box.object();
    auto tilt = [&object](float degrees, float seconds, float delay, Ease ease) {
        engine::tween::RotateZ(object, degrees, seconds).Delay(delay).Ease(ease);
    };
    const float d = GIFT_BOX_BOUNCE_DURATION;
    // The tilts follow one another by their delays: with 0.2 seconds for d they start at 0, 0.13,
    // 0.33 and 0.4, and the box is upright again at 0.45. A changed duration has to be carried
    // into the delays after it.
    tilt(8, d / 1.5f, 0, Ease::OutCubic);
    tilt(-10, d, d / 1.5f, Ease::Linear);
    tilt(3, d / 3, d / 1.5f + d, Ease::InCubic);
    tilt(0, 0.05f, d / 1.5f + d + d / 3, Ease::InCubic);
    // The hop is measured from the resting place in the record, not from where the object happens
    // to be. The arrow hint is assigned at its end, when the box has come to rest.
    engine::tween::Move(object, box.GetPosition() + GIFT_BOX_BOUNCE_OFFSET, d)
        .PingPong(2)
        .Ease(Ease::InOutQuart)
        .OnComplete([ref = engine::Ref<DynamicGiftBoxEntity>(&box)] { ref->Visual().AssignToArrowHint(); });
}

template <class Boxes>
void Erase(Boxes& boxes, const DynamicGiftBox& opened) {
    // Waiting records all have index 0, but an opened box has a place of its own, so they don't
    // match it.
    std::erase_if(boxes.giftBoxes, [&](const DynamicGiftBox& box) {
        return box.spawnIndex == opened.spawnIndex && box.pos == opened.pos;
    });
}

}  // namespace

// --- the records -----------------------------------------------------------------------------------------------------

void DynamicGiftBox::Fields(engine::FieldList& f) {
    f("hasBeenGenerated", hasBeenGenerated);
    f("spawnIndex", spawnIndex);
    f("pos", pos);
    f("pattern", pattern);
}

void CoinGiftBox::Fields(engine::FieldList& f) {
    // Without the base call the place and the wrapping would be missing from the record's fields.
    DynamicGiftBox::Fields(f);
    f("coinAmount", coinAmount);
}

void ClothesGiftBox::Fields(engine::FieldList& f) {
    DynamicGiftBox::Fields(f);
    f("coinAmount", coinAmount);
}

void CoinGiftBoxes::Fields(engine::FieldList& f) {
    f("giftBoxes", giftBoxes);
}
void ClothesGiftBoxes::Fields(engine::FieldList& f) {
    f("giftBoxes", giftBoxes);
}

std::string GiftBoxProgressHandler::SaveKey(const char* suffix) const {
    return engine::ToString(room) + suffix;
}

void GiftBoxProgressHandler::Initialize() {
    // The exchange sets the flag and answers its old value in one step, so later calls leave the
    // lists alone. Loading again would drop presents that were added since the last save.
    if (std::exchange(initialized, true)) return;
    // With nothing stored for the room, the list starts empty.
    coinGiftBoxes = DataManager::LoadData<CoinGiftBoxes>(SaveKey("_gained_coin_gift_boxes")).value_or(CoinGiftBoxes());
    clothesGiftBoxes =
        DataManager::LoadData<ClothesGiftBoxes>(SaveKey("_gained_clothes_gift_boxes")).value_or(ClothesGiftBoxes());
}

void GiftBoxProgressHandler::SaveData() {
    // Before loading, the lists are empty, and writing them would replace the stored presents with
    // nothing.
    if (!initialized) return;
    DataManager::SaveData(SaveKey("_gained_coin_gift_boxes"), coinGiftBoxes);
    DataManager::SaveData(SaveKey("_gained_clothes_gift_boxes"), clothesGiftBoxes);
}

void GiftBoxProgressHandler::Created() {
    MonoSingleton::Created();
    DecorController::OnEnterAction().Add(this, [this] { SetGiftsTo(false); });
    DecorController::OnExitAction().Add(this, [this] { SetGiftsTo(true); });
    DataHandler::OnSave(SaveStep::GiftBoxes).Add(this, &GiftBoxProgressHandler::SaveData);
}

// --- the presents of the room ----------------------------------------------------------------------------------------

void GiftBoxProgressHandler::Started() {
    // Loaded in other scenes too, where no boxes are made but rewards can be added.
    Initialize();
    if (!ScenesManagement::IsActiveScene(kRooms)) return;
    // Coin boxes are placed first and so get the free slots before clothes. The loops go by
    // reference, because Restore writes the place and the pattern back into the record.
    for (CoinGiftBox& box : coinGiftBoxes.giftBoxes) Restore(box, *coinGiftBoxEntityPrefab);
    for (ClothesGiftBox& box : clothesGiftBoxes.giftBoxes) Restore(box, *clothesGiftBoxEntityPrefab);
}

void GiftBoxProgressHandler::Restore(DynamicGiftBox& box, const engine::Prefab& prefab) {
    // A record that finds no slot stays in its list without an entity, until DropNext has room for
    // it.
    if (PlaceOnLine(box)) Spawn(box, prefab).Visual().AssignToArrowHint();
}

DynamicGiftBoxEntity& GiftBoxProgressHandler::Spawn(DynamicGiftBox& box, const engine::Prefab& prefab) {
    auto& entity = prefab.Instantiate(&object()).Need<DynamicGiftBoxEntity>();
    // The pattern is drawn once and kept in the record, so the present looks the same when it is
    // restored.
    if (box.pattern.pattern.empty()) box.pattern = entity.Visual().RandomizePattern();
    // Show copies the position, so the caller has to place the record before it spawns it.
    entity.Show(box);
    spawnedGiftBoxes.push_back(&entity);
    return entity;
}

void GiftBoxProgressHandler::AddReward(int value, bool giveCoinGiftBox) {
    if (!giveCoinGiftBox) return;
    Initialize();
    // Counted for each room by its own key, and just for rewards that bring a box.
    const int number = SavedStats::Increase(SaveKey("_won_gift_boxes"));
    // With 5, the counts 5, 10 and 15 give clothes and the others coins. The test for zero has to
    // stand first, as it guards the division.
    if (clothesGiftEvery > 0 && number % clothesGiftEvery == 0)
        clothesGiftBoxes.giftBoxes.emplace_back().coinAmount = value;
    else
        coinGiftBoxes.giftBoxes.emplace_back().coinAmount = value;
    // The new record has no slot yet; that comes with the next start of the room or the next
    // opened box.
    DataHandler::SaveSoon();
}

void GiftBoxProgressHandler::SpawnClothesGiftBox() {
    Initialize();
    // The new element is used at once, since a later addition to the vector may move it. With a
    // full line it waits like any other.
    Restore(clothesGiftBoxes.giftBoxes.emplace_back(), *clothesGiftBoxEntityPrefab);
    SavedStats::Increase(SaveKey("_spawned_clothes_gift_boxes"));
    DataHandler::SaveSoon();
}

void GiftBoxProgressHandler::AddClothesGift() {
    ShopController::The().GetRandomLockedClothes();
}

void GiftBoxProgressHandler::OnGiftUnboxed(const DynamicGiftBox& box) {
    // The caller's box must not be an element of these lists, because erasing moves them while it
    // is still compared. The entity passes its own copy. Both lists are searched, as the common
    // part does not tell the kind.
    Erase(coinGiftBoxes, box);
    Erase(clothesGiftBoxes, box);
    // After the erasing, because that is what frees the slot.
    DropNext();
}

void GiftBoxProgressHandler::DropNext() {
    const auto dropFrom = [this](auto& boxes, const engine::Prefab& prefab) {
        for (DynamicGiftBox& box : boxes) {
            // Skips boxes that already stand somewhere, then those for which there is no slot. If
            // a birthday box behind the line was opened, no slot became free and a full line stays
            // as it is.
            if (box.hasBeenGenerated || !PlaceOnLine(box)) continue;
            DynamicGiftBoxEntity& next = Spawn(box, prefab);
            // Spawn has put the box at its resting place, so it is lifted here. The entity's own
            // position stays the one below, and Drop uses that as its goal.
            next.object().SetPosition(box.pos + GIFT_BOX_DROP_OFFSET);
            Drop(next);
        }
    };
    dropFrom(coinGiftBoxes.giftBoxes, *coinGiftBoxEntityPrefab);
    dropFrom(clothesGiftBoxes.giftBoxes, *clothesGiftBoxEntityPrefab);
}

void GiftBoxProgressHandler::Drop(DynamicGiftBoxEntity& box) {
    engine::tween::Move(box.object(), box.GetPosition(), GIFT_BOX_DROP_DURATION).Ease(Ease::InCubic).OnComplete([&box] {
        Bounce(box);
    });
}

void GiftBoxProgressHandler::SetGiftsTo(bool shown) {
    // Entities stay in this list after they are opened, so a reference may be empty by now.
    for (const auto& box : spawnedGiftBoxes)
        if (box) box->object().SetActive(shown);
}

// --- places on the line ----------------------------------------------------------------------------------------------

bool GiftBoxProgressHandler::IsTaken(int spawnIndex) const {
    // Both lists share one line, so a slot is free just when neither of them uses it.
    const auto isThere = [spawnIndex](const DynamicGiftBox& box) { return box.spawnIndex == spawnIndex; };
    return std::ranges::any_of(coinGiftBoxes.giftBoxes, isThere) ||
           std::ranges::any_of(clothesGiftBoxes.giftBoxes, isThere);
}

int GiftBoxProgressHandler::FreeSlot(int first) const {
    // Slots count from 1, which leaves 0 to mean that there is none. With a distance of 0.14 there
    // are 7, the whole part of 7.14.
    for (int slot = first; slot <= Slots(); ++slot)
        if (!IsTaken(slot)) return slot;
    return 0;
}

// The first in the middle, the next ones to its left and right in turn.
Vec3 GiftBoxProgressHandler::SlotPosition(int slot) const {
    // Slots 1 to 5 give the steps 0, -2, 2, -4 and 4. With a distance of 0.14 they stand at 0.5,
    // 0.36, 0.64, 0.22 and 0.78 of the line.
    const int steps = slot % 2 == 0 ? -slot : slot - 1;
    const float along = 0.5f + static_cast<float>(steps) * dynamicGiftBoxSpawnDistance / 2;
    Vec3 position = engine::Lerp(spawnPosStart->Position(), spawnPosEnd->Position(), engine::Clamp01(along));
    // The curve moves the box in depth, so the row need not be straight.
    position.z += dynamicGiftBoxSpawnAreaCurve.At(along);
    return position;
}

bool GiftBoxProgressHandler::PlaceOnLine(DynamicGiftBox& box) {
    // A valid slot is kept. Others are replaced: 0 of a waiting box, a number beyond a line that
    // now has fewer slots, or a birthday spot of 1000 and up, whose box moves onto the line when
    // it is restored.
    if (box.spawnIndex < 1 || box.spawnIndex > Slots()) box.spawnIndex = FreeSlot();
    box.hasBeenGenerated = box.spawnIndex > 0;
    // Worked out anew from the slot, so a restored box follows the line if its ends or its curve
    // have changed.
    if (box.hasBeenGenerated) box.pos = SlotPosition(box.spawnIndex);
    return box.hasBeenGenerated;
}

// --- birthdays -------------------------------------------------------------------------------------------------------

int GiftBoxProgressHandler::FreeBirthdaySpot() const {
    int spot = kFirstBirthdaySpot;
    while (IsTaken(spot)) ++spot;
    return spot;
}

// Nobody waits for the present of a party that has just ended.
void GiftBoxProgressHandler::PlaceBehindLine(DynamicGiftBox& box) {
    // The spot has to be chosen first, as the angle comes from it. Different spots give different
    // angles on the same circle.
    box.spawnIndex = FreeBirthdaySpot();
    const float angle = static_cast<float>(box.spawnIndex) * kBirthdayAngle;
    const Vec3 center = birthdayBoxSpawnPos->Position();
    box.pos = {center.x + maxGiftCircleRadius * std::cos(angle), 0, center.z + maxGiftCircleRadius * std::sin(angle)};
    // Keeps DropNext from taking it for a waiting box and spawning it a second time.
    box.hasBeenGenerated = true;
}

int GiftBoxProgressHandler::PrepareBirthdayGiftBox(int coinAmount) {
    Initialize();
    CoinGiftBox& box = coinGiftBoxes.giftBoxes.emplace_back();
    box.coinAmount = coinAmount;
    // The search starts at slot 2 to leave the middle free. If it finds nothing, PlaceOnLine
    // searches again from slot 1, so the middle is taken before the box goes behind the line.
    box.spawnIndex = FreeSlot(kBesideThePet);
    if (!PlaceOnLine(box)) PlaceBehindLine(box);
    // The box hangs above its place until PlaceBirthdayGiftBox is called with the index.
    Spawn(box, *coinGiftBoxEntityPrefab).object().SetPosition(box.pos + GIFT_BOX_DROP_OFFSET);
    DataHandler::SaveSoon();
    // The index stays right because entities are added at the end of the list and not removed.
    return static_cast<int>(spawnedGiftBoxes.size()) - 1;
}

void GiftBoxProgressHandler::PlaceBirthdayGiftBox(int index, bool animateDrop) {
    if (index < 0) return;
    // An index beyond the list throws here; the negative one for no present has already left.
    DynamicGiftBoxEntity& box = *spawnedGiftBoxes.at(static_cast<std::size_t>(index));
    box.object().SetActive(true);  // the party hides all others
    if (animateDrop) {
        Drop(box);
    } else {
        // Without the fall there is no bounce either, and the bounce is what would assign the
        // arrow hint.
        box.object().SetPosition(box.GetPosition());
        box.Visual().AssignToArrowHint();
    }
}

// --- clothes fly to the button that opens the wardrobe ---------------------------------------------------------------

void GiftBoxProgressHandler::AnimateClothesGiftUnbox(engine::Ref<engine::Sprite> sprite, float spriteScale,
                                                     Vec3 spawnPos) {
    auto& gift = clothesGiftPrefab->Instantiate(spawnPos + Vec3(0, 0, 0.15f), Vec3(0), &object()).Need<ClothesGift>();
    gift.Initialize(sprite, spriteScale);
    Start(FlyToDressupButton(&gift));
}

engine::Routine GiftBoxProgressHandler::FlyToDressupButton(engine::Ref<ClothesGift> gift) {
    GameObject& picture = gift->object();
    // Starts at nothing and grows while it rises, so it seems to come out of the box.
    picture.SetLocalScale(Vec3(0));
    engine::tween::Scale(picture, 1, 0.35f);
    engine::tween::MoveLocalY(picture, picture.LocalPosition().y + 1, 0.3f).Ease(Ease::OutQuad);
    co_await engine::Seconds(0.3f);
    // The height is read anew after the rise: up by 1 and then down by 0.5 leaves it about half a
    // unit above its start. The wait of 0.5 seconds outlasts this move by 0.2, so the picture
    // rests before it flies.
    engine::tween::MoveLocalY(picture, picture.LocalPosition().y - 0.5f, 0.3f).Ease(Ease::InOutQuad);
    co_await engine::Seconds(0.5f);

    gift->EnableEffects();
    PlaySound("SN-findMissing-fruit-fly");
    // Kept from before the flight, because the picture's own position changes with every step of
    // it.
    const Vec3 start = picture.Position();
    engine::tween::Value(picture, 0, 1, kClothesFlight, [this, gift, start](float share) {
        // The goal is asked for again at each step, so the flight still ends at the button if the
        // camera moves.
        const Vec3 way = DressupButtonInRoom() - start;
        gift->object().SetPosition(start + way * engine::Clamp01(share) + Vec3(clothesFlyCurve.At(share), 0, 0));
    });
    // The shrinking starts at 0.93 seconds of a flight of 1 and ends at 1.08, so the picture is
    // destroyed after the flight is over.
    co_await engine::Seconds(kClothesFlight * kClothesVanishAt);
    engine::tween::Scale(picture, 0, kClothesVanishTime);
    co_await engine::Seconds(kClothesVanishTime);
    PlaySound("SN-findMissing-click-item-correct");
    picture.Destroy();
    OnClothesArrived();
}

// The button's place on the screen, at a fixed depth of the room; the camera may move meanwhile.
Vec3 GiftBoxProgressHandler::DressupButtonInRoom() const {
    // Pixels are what the two cameras have in common: the UI camera turns the button into a point
    // on the screen, and the main camera turns that point into a place in the room.
    const Vec3 pixels = uiCamera->WorldToScreen(dressupUIBtn->Position());
    return mainCamera->ScreenToWorld({pixels.x, pixels.y, clothesFlyZAxis});
}

void GiftBoxProgressHandler::OnClothesArrived() {
    Pulse(*dressupUIBtn, 1.3f, kButtonPulse);
    clothesGainedParticles->Instantiate(dressupUIBtn.Get());
    NewItem::OnChanged().Raise();  // the button wears its badge
}

void GiftBoxProgressHandler::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("room", room);
    f("clothesGiftEvery", clothesGiftEvery);
    f("coinGiftBoxEntityPrefab", coinGiftBoxEntityPrefab);
    f("clothesGiftBoxEntityPrefab", clothesGiftBoxEntityPrefab);
    f("spawnPosStart", spawnPosStart);
    f("spawnPosEnd", spawnPosEnd);
    f("dynamicGiftBoxSpawnDistance", dynamicGiftBoxSpawnDistance);
    f("dynamicGiftBoxSpawnAreaCurve", dynamicGiftBoxSpawnAreaCurve);
    f("birthdayBoxSpawnPos", birthdayBoxSpawnPos);
    f("maxGiftCircleRadius", maxGiftCircleRadius);
    f("clothesGiftPrefab", clothesGiftPrefab);
    f("clothesGainedParticles", clothesGainedParticles);
    f("clothesFlyCurve", clothesFlyCurve);
    f("clothesFlyZAxis", clothesFlyZAxis);
    f("dressupUIBtn", dressupUIBtn);
    f("uiCamera", uiCamera);
    f("mainCamera", mainCamera);
}

void GiftBoxProgressHandler::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    // These two take no arguments and can be reached by name; the other ways to add a present need
    // values from their caller.
    o("SpawnClothesGiftBox", &GiftBoxProgressHandler::SpawnClothesGiftBox);
    o("AddClothesGift", &GiftBoxProgressHandler::AddClothesGift);
}

}  // namespace game
