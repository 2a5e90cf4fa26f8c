/*
 * Room purchases read their name and price from the info and stay locked until enough pets are
 * unlocked. MapObjectPurchasable adds a second label, the price tag, which has to be kept equal to
 * the price.
 */
#include "game/economy/roompurchasable.h"

#include "engine/core/fields.h"
#include "engine/ui/label.h"
#include "game/economy/shopcontroller.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/purchasableinfo.h"
#include "game/shell/soundscontroller.h"

namespace game {

const MapObjectPurchasableInfoSO& RoomPurchasable::Info() const {
    return *purchasableInfo;
}
void RoomPurchasable::Created() {
    SetPrice(GetPrice());
}
int RoomPurchasable::GetPrice() const {
    return Info().GetPrice();
}
std::string RoomPurchasable::GetName() const {
    return Info().GetName();
}

bool RoomPurchasable::IsLocked() const {
    // With 3 pets needed, 2 leave it locked and 3 open it; with 0 needed it is open from the
    // start.
    return ShopController::The().GetUnlockedPetsCount() < Info().petsNeededToUnlock;
}

void RoomPurchasable::OnSuccessfulPurchase(bool sendEvent) {
    // Without sendEvent the purchase is applied quietly: no sound, vibration or purchase time,
    // only the wired event.
    if (sendEvent) {
        PlaySound("SN-ui-purchase");
        Vibrate(HapticDuration::Medium);
        ReportPurchaseTime();
    }
    onSuccessfulPurchase.Raise();
}

void RoomPurchasable::Fields(engine::FieldList& f) {
    Purchasable::Fields(f);
    f("purchasableInfo", purchasableInfo);
    f("onSuccessfulPurchase", onSuccessfulPurchase);
}

void MapObjectPurchasable::SetPrice(int) {
    // The number passed in is ignored in favour of the info's price. The base call comes first
    // because SetTagPrice shows the stored price.
    Purchasable::SetPrice(GetPrice());
    SetTagPrice();
}

void MapObjectPurchasable::SetTagPrice() {
    if (priceTagText) priceTagText->SetNumber(price);
}

void MapObjectPurchasable::Fields(engine::FieldList& f) {
    RoomPurchasable::Fields(f);
    f("priceTagText", priceTagText);
}

}  // namespace game
