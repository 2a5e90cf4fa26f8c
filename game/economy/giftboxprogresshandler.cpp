#include "game/economy/giftboxprogresshandler.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/data/prefab.h"
#include "engine/tween/tween.h"
#include "game/economy/coingiftboxentity.h"
#include "game/shell/datahandler.h"
#include "game/shell/scenesmanagement.h"

namespace game {

using engine::Ease;
using engine::Vec3;

namespace {

constexpr float GIFT_BOX_DROP_DURATION = 1, GIFT_BOX_BOUNCE_DURATION = 0.2f;
constexpr Vec3 GIFT_BOX_DROP_OFFSET{0, 10, 4}, GIFT_BOX_BOUNCE_OFFSET{0, 0.4f, 0.3f};
constexpr int kFirstBirthdaySpot = 1000;
constexpr float kBirthdayAngle = -0.74162954f;  // radians between two spots of the circle

// The box lands, tilts this way and that, and hops once.
void Bounce(CoinGiftBoxEntity& box) {
    engine::GameObject& object = box.object();
    auto tilt = [&object](float degrees, float seconds, float delay, Ease ease) {
        engine::tween::RotateZ(object, degrees, seconds).Delay(delay).Ease(ease);
    };
    const float d = GIFT_BOX_BOUNCE_DURATION;
    tilt(8, d / 1.5f, 0, Ease::OutCubic);
    tilt(-10, d, d / 1.5f, Ease::Linear);
    tilt(3, d / 3, d / 1.5f + d, Ease::InCubic);
    tilt(0, 0.05f, d / 1.5f + d + d / 3, Ease::InCubic);
    engine::tween::Move(object, box.GetPosition() + GIFT_BOX_BOUNCE_OFFSET, d)
        .PingPong(2)
        .Ease(Ease::InOutQuart)
        .OnComplete([ref = engine::Ref<CoinGiftBoxEntity>(&box)] { ref->Visual().AssignToArrowHint(); });
}

}  // namespace

void CoinGiftBox::Fields(engine::FieldList& f) {
    f("hasBeenGenerated", hasBeenGenerated);
    f("spawnIndex", spawnIndex);
    f("pos", pos);
    f("pattern", pattern);
    f("coinAmount", coinAmount);
}

void CoinGiftBoxes::Fields(engine::FieldList& f) {
    f("giftBoxes", giftBoxes);
}

void GiftBoxProgressHandler::Created() {
    MonoSingleton::Created();
    DataHandler::OnSave(SaveStep::GiftBoxes).Add(this, [this] { DataManager::SaveData(SaveKey(), Boxes()); });
}

void GiftBoxProgressHandler::Started() {
    if (!ScenesManagement::IsActiveScene(kRooms)) return;
    for (CoinGiftBox& box : Boxes().giftBoxes) {
        if (!box.hasBeenGenerated) Place(box);
        Spawn(box).Visual().AssignToArrowHint();
    }
}

std::string GiftBoxProgressHandler::SaveKey() const {
    return engine::ToString(room) + "_gained_coin_gift_boxes";
}

CoinGiftBoxes& GiftBoxProgressHandler::Boxes() {
    if (!loaded) coinGiftBoxes = DataManager::LoadData<CoinGiftBoxes>(SaveKey()).value_or(CoinGiftBoxes());
    loaded = true;
    return coinGiftBoxes;
}

void GiftBoxProgressHandler::AddReward(int value, bool giveCoinGiftBox) {
    if (!giveCoinGiftBox) return;
    Boxes().giftBoxes.emplace_back().coinAmount = value;
}

CoinGiftBoxEntity& GiftBoxProgressHandler::Spawn(CoinGiftBox& box) {
    auto& entity = *coinGiftBoxEntityPrefab->Instantiate(&object()).Get<CoinGiftBoxEntity>();
    if (box.pattern.pattern.empty()) box.pattern = entity.Visual().RandomizePattern();
    entity.Show(box);
    spawnedGiftBoxes.push_back(&entity);
    return entity;
}

void GiftBoxProgressHandler::OnCoinGiftUnboxed(int spawnIndex, Vec3 pos) {
    std::vector<CoinGiftBox>& boxes = Boxes().giftBoxes;
    auto opened = std::ranges::find_if(
        boxes, [&](const CoinGiftBox& box) { return box.spawnIndex == spawnIndex && box.pos == pos; });
    if (opened != boxes.end()) boxes.erase(opened);
}

void GiftBoxProgressHandler::SetGiftsTo(bool shown) {
    for (const auto& box : spawnedGiftBoxes)
        if (box) box->object().SetActive(shown);
}

// --- places on the line ----------------------------------------------------------------------------------------------

bool GiftBoxProgressHandler::IsTaken(int spawnIndex) const {
    return std::ranges::find(coinGiftBoxes.giftBoxes, spawnIndex, &CoinGiftBox::spawnIndex) !=
           coinGiftBoxes.giftBoxes.end();
}

int GiftBoxProgressHandler::FreeSlot() const {
    const int slots = static_cast<int>(1 / dynamicGiftBoxSpawnDistance);
    for (int slot = 1; slot <= slots; ++slot)
        if (!IsTaken(slot)) return slot;
    return -1;
}

// The first in the middle, the next ones to its left and right in turn.
Vec3 GiftBoxProgressHandler::SlotPosition(int slot) const {
    const int steps = slot % 2 == 0 ? -slot : slot - 1;
    const float along =
        slot < 0 ? engine::Random::Value() : 0.5f + static_cast<float>(steps) * dynamicGiftBoxSpawnDistance / 2;
    Vec3 position = engine::Lerp(spawnPosStart->Position(), spawnPosEnd->Position(), engine::Clamp01(along));
    position.z += dynamicGiftBoxSpawnAreaCurve.At(along);
    return position;
}

void GiftBoxProgressHandler::Place(CoinGiftBox& box) {
    box.spawnIndex = FreeSlot();
    box.pos = SlotPosition(box.spawnIndex);
    box.hasBeenGenerated = true;
}

// --- birthdays -------------------------------------------------------------------------------------------------------

int GiftBoxProgressHandler::FreeBirthdaySpot() const {
    int spot = kFirstBirthdaySpot;
    while (IsTaken(spot)) ++spot;
    return spot;
}

int GiftBoxProgressHandler::PrepareBirthdayGiftBox(int coinAmount) {
    CoinGiftBox& box = Boxes().giftBoxes.emplace_back();
    box.coinAmount = coinAmount;
    box.spawnIndex = FreeBirthdaySpot();
    const float angle = static_cast<float>(box.spawnIndex) * kBirthdayAngle;
    const Vec3 center = birthdayBoxSpawnPos->Position();
    box.pos = {center.x + maxGiftCircleRadius * std::cos(angle), 0, center.z + maxGiftCircleRadius * std::sin(angle)};
    box.hasBeenGenerated = true;
    Spawn(box).object().SetPosition(box.pos + GIFT_BOX_DROP_OFFSET);
    return static_cast<int>(spawnedGiftBoxes.size()) - 1;
}

void GiftBoxProgressHandler::PlaceBirthdayGiftBox(int index, bool animateDrop) {
    if (index < 0) return;
    CoinGiftBoxEntity& box = *spawnedGiftBoxes.at(static_cast<std::size_t>(index));
    if (animateDrop) {
        engine::tween::Move(box.object(), box.GetPosition(), GIFT_BOX_DROP_DURATION)
            .Ease(Ease::InCubic)
            .OnComplete([&box] { Bounce(box); });
    } else {
        box.object().SetPosition(box.GetPosition());
        box.Visual().AssignToArrowHint();
    }
}

void GiftBoxProgressHandler::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("room", room);
    f("coinGiftBoxEntityPrefab", coinGiftBoxEntityPrefab);
    f("spawnPosStart", spawnPosStart);
    f("spawnPosEnd", spawnPosEnd);
    f("dynamicGiftBoxSpawnDistance", dynamicGiftBoxSpawnDistance);
    f("dynamicGiftBoxSpawnAreaCurve", dynamicGiftBoxSpawnAreaCurve);
    f("birthdayBoxSpawnPos", birthdayBoxSpawnPos);
    f("maxGiftCircleRadius", maxGiftCircleRadius);
}

}  // namespace game
