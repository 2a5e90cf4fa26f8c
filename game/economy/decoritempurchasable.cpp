/*
 * Draws a room item in the market by its price type and by whether it was delivered, and handles
 * its tap, which previews it, buys it or leads to the calendar. PrepareItem has to run before a
 * tap, because the tap relies on the unlocked flag that it sets. A purchase goes out to
 * ShopController; OnSuccessfulPurchase then marks the item as owned, hands it to GiftBoxController
 * and tells the listeners.
 */
#include "game/economy/decoritempurchasable.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/ui/button.h"
#include "engine/ui/graphic.h"
#include "game/decor/decordatacontainer.h"
#include "game/decor/giftboxcontroller.h"
#include "game/economy/shopcontroller.h"
#include "game/records/savedstats.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/vanteleventsmanager.h"

namespace game {

const DecorDataContainerSO& DecorItemPurchasable::ItemData() const {
    return *decorItemData;
}
int DecorItemPurchasable::GetPrice() const {
    return decorItemData->marketPrice;
}
std::string DecorItemPurchasable::GetName() const {
    return decorItemData->Id();
}
bool DecorItemPurchasable::CanBeNew() const {
    // Asks GiftBoxController rather than the unlocked flag, which stays false until PrepareItem or
    // UnlockItem has run.
    return priceType != PriceType::Free && !GiftBoxController::The().WasDelivered(*decorItemData);
}

// --- how it looks ----------------------------------------------------------------------------------------------------

void DecorItemPurchasable::PrepareItem() {
    unlocked = GiftBoxController::The().WasDelivered(*decorItemData);
    SetPrice(GetPrice());
    // At most one of the two tags and the holiday lock shows, since they depend on different price
    // types; an owned item shows none of them, just the checkmark.
    listAdTag->SetActive(priceType == PriceType::Ad && !unlocked);
    listPriceTag->SetActive(priceType == PriceType::Coins && !unlocked);
    ShowHolidayLock(IsEventPriceType() && !unlocked);
    checkmarkImage->SetActive(unlocked);
    SetColor(unlocked ? purchasedItemFadeColor : purchasedItemDefaultColor);
}

void DecorItemPurchasable::SetColor(engine::Color color) {
    image->color = color;
}

void DecorItemPurchasable::UnlockItem() {
    unlocked = true;
    ShowHolidayLock(false);
    listAdTag->SetActive(false);
    listPriceTag->SetActive(false);
    checkmarkImage->SetActive(true);
    SetColor(purchasedItemFadeColor);
}

void DecorItemPurchasable::DisableItem() {
    purchaseButton->SetInteractable(false);
    SetColor(purchasedItemFadeColor);
    ShowHolidayLock(false);
    listAdTag->SetActive(false);
    listPriceTag->SetActive(false);
}

void DecorItemPurchasable::EnableItem() {
    // Gives back the tap and the full color. The tags and the lock that DisableItem hid return
    // with the next PrepareItem.
    purchaseButton->SetInteractable(true);
    SetColor(purchasedItemDefaultColor);
}

// --- buying ----------------------------------------------------------------------------------------------------------

void DecorItemPurchasable::TryItemPurchase() {
    // A locked event item leaves here, before the preview is raised. An owned one goes on and is
    // previewed like the others.
    if (IsEventPriceType() && !unlocked) return ShowInCalendar();
    onPreviewEvent();
    const bool isForSale = priceType == PriceType::Coins || priceType == PriceType::Ad;
    // Free and owned items end with the preview; just a locked item for coins or an ad goes on to
    // the shop.
    if (isForSale && !unlocked) ShopController::The().DecorItemPurchasedSuccessfully(*this);
}

void DecorItemPurchasable::OnSuccessfulPurchase(bool firstPurchase) {
    UnlockItem();
    // With false the entry merely changes its look: no second delivery, no events and no report.
    if (!firstPurchase) return;
    GiftBoxController::The().PurchaseItem(*decorItemData);
    OnDelivered().Raise(*this);
    OnChanged().Raise();
    ReportPurchase();
}

void DecorItemPurchasable::ReportPurchase() const {
    const auto report = [this](const char* what, int value) {
        VantelEventsManager::SendCustomEvent("Player Behavior", "Progress", "Market Purchases", GetName() + what,
                                             value);
    };
    report("_purchased", GetPrice());
    const std::string first = "first_item_purchased" + ScenesManagement::GetActiveSceneName();
    // The price is tested first, so an item that costs nothing does not use up the mark for the
    // first purchase. The key ends in the scene's name, which gives each scene its own first item.
    if (GetPrice() != 0 && SavedStats::MarkFirst(first))
        report("_purchased_as_the_first_item", VantelEventsManager::kNoValue);
}

void DecorItemPurchasable::Fields(engine::FieldList& f) {
    Purchasable::Fields(f);
    f("decorItemData", decorItemData);
    f("image", image);
    f("checkmarkImage", checkmarkImage);
    f("listPriceTag", listPriceTag);
    f("listAdTag", listAdTag);
    f("purchaseButton", purchaseButton);
    f("purchasedItemFadeColor", purchasedItemFadeColor);
    f("purchasedItemDefaultColor", purchasedItemDefaultColor);
    f("onPreviewEvent", onPreviewEvent);
}

void DecorItemPurchasable::Operations(engine::OperationList& o) {
    o("TryItemPurchase", &DecorItemPurchasable::TryItemPurchase);
}

}  // namespace game
