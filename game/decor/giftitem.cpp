#include "game/decor/giftitem.h"

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "game/decor/giftboxvisual.h"
#include "game/pets/roompetbehaviour.h"

namespace game {

namespace {
engine::AppStatic<double> lastGiftOpenTime([] { return -1000.0; });
}

double GiftItem::LastGiftOpenTime() {
    return *lastGiftOpenTime;
}

void GiftItem::Unbox(bool) {
    if (unboxed) return;
    unboxed = spawned = true;
    onUnboxed();
    RoomPetBehaviour::CheckForPetsWithoutNeeds();
    *lastGiftOpenTime = engine::Time::Now();
}

GiftBoxVisual* GiftItem::GetGiftBoxVisual() const { return giftBoxVisual.Get(); }
void GiftItem::Unhide(bool) {}
void GiftItem::EnableHintHand(float, bool) {}
void GiftItem::DisableHints() {}

void GiftItem::Fields(engine::FieldList& f) {
    f("item", item);
    f("giftBoxVisual", giftBoxVisual);
    f("state", state);
    f("unboxed", unboxed);
    f("spawned", spawned);
}

void GiftItem::Operations(engine::OperationList& o) {
    o("Unbox", &GiftItem::Unbox);
}

}  // namespace game
