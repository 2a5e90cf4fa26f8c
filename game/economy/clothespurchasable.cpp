#include "game/economy/clothespurchasable.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/render/sprite.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/animation/skeletonslotattachment.h"
#include "game/dressup/dressupcontroller.h"
#include "game/economy/holidayhandlers.h"
#include "game/economy/shopcontroller.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/wallet/playercontroller.h"

namespace game {

namespace {
// The map knows the clothes, for its calendar, but has no list of them.
bool IsShown() {
    return !ScenesManagement::IsActiveScene(Scenes::MainMap);
}
}  // namespace

void ClothesPurchasable::Enabled() {
    if (IsShown()) PrepareClothes();
}

void ClothesPurchasable::PrepareClothes() {
    const bool waitsForHoliday = IsEventPriceType() && !unlocked;
    SetPrice(price);
    listAdTag->SetActive(priceType == PriceType::Ad && !unlocked);
    listPriceTag->SetActive(priceType == PriceType::Coins && !unlocked);
    ShowHolidayLock(waitsForHoliday);
    image->SetSprite(GetThumbnail());
    image->SetAlpha(waitsForHoliday ? 0.5f : 1);
    auto* season = Get<SpriteStateHandler>();
    if (!season) return;
    season->disableAction = unlocked;
    if (unlocked)
        object().SetActive(true);
    else
        season->HandleHolidayAction();
}

void ClothesPurchasable::PreparePreview() {
    SetSeen();
    if (IsEventPriceType() && !unlocked) {
        ShowInCalendar();
    } else if (priceType == PriceType::Free || IsEventPriceType() || PlayerController::ItemPurchased(*this)) {
        Wear(false);
    } else if (!DressupController::The().GetBlockInput()) {
        ShopController::The().Purchase(this);
    }
}

void ClothesPurchasable::Wear(bool afterPurchase) {
    DressupController::The().SetAttachment(*attachment, afterPurchase);
}

void ClothesPurchasable::OnSuccessfulPurchase(bool firstPurchase) {
    UnlockClothes();
    if (!firstPurchase) return;
    VantelEventsManager::SendCustomEvent("Player Behavior", "Progress", "Purchases", GetName() + "_purchase_time",
                                         VantelEventsManager::TotalPlayTime());
    Wear(true);
    SetSeen();
}

void ClothesPurchasable::UnlockClothes() {
    unlocked = true;
    if (IsShown()) PrepareClothes();
    OnChanged().Raise();
}

void ClothesPurchasable::RemoveAttachment() {
    SetRemoveButtonActiveState(false);
    DressupController::The().RemoveAttachment(*attachment);
}

void ClothesPurchasable::SetRemoveButtonActiveState(bool state) {
    removeButtonImg->SetActive(state);
    backgroundGlowImg->SetActive(state);
}

engine::Sprite* ClothesPurchasable::GetThumbnail() const {
    return attachment->GetThumbnail();
}

void ClothesPurchasable::Fields(engine::FieldList& f) {
    Purchasable::Fields(f);
    f("attachment", attachment);
    f("image", image);
    f("listPriceTag", listPriceTag);
    f("listAdTag", listAdTag);
    f("removeButtonImg", removeButtonImg);
    f("backgroundGlowImg", backgroundGlowImg);
    f("panelElementScale", panelElementScale);
}

void ClothesPurchasable::Operations(engine::OperationList& o) {
    o("PreparePreview", &ClothesPurchasable::PreparePreview);
    o("RemoveAttachment", &ClothesPurchasable::RemoveAttachment);
}

}  // namespace game
