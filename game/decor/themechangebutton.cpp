/*
 * Shows one theme of the selected decor item and turns a tap into a saved choice or an offer to
 * buy. OnItemSelected stores the item, and the look, the price and the lock state are then read
 * through it, so it has to run before OnClick. A tap on a locked theme lends the shared coin or ad
 * button to this object. Both ways of paying meet in OnSuccessfulUnlock, which saves the theme,
 * tells the item and redraws the tags. ResetButton also works while no item is selected.
 */
#include "game/decor/themechangebutton.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/render/sprite.h"
#include "engine/tween/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/decor/decordatacontainer.h"
#include "game/decor/decordatahandler.h"
#include "game/decor/decoritem.h"
#include "game/decor/decoruicontroller.h"
#include "game/shell/log.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/rewardedoffer.h"
#include "game/ui/secondtap.h"
#include "game/wallet/playercontroller.h"

namespace game {

namespace {
constexpr float kNewThemeFlash = 3;  // seconds
}

// Looks the data up anew at each call, so it follows the selected item. It dereferences
// selectedItem, so callers make sure there is one.
const ItemThemeChangeData& ThemeChangeButton::ThemeData() const {
    return selectedItem->ItemData().GetItemThemeChangeData(theme);
}

// --- how it looks ----------------------------------------------------------------------------------------------------

void ThemeChangeButton::OnItemSelected(DecorItem& item) {
    // Has to come first: ThemeData and the helpers called below read the item through this member.
    selectedItem = &item;
    buttonImage->SetSprite(ThemeData().buttonImage);
    HandleNotifications();
    ShowChosen(item.CurrentTheme() == theme);
    SetupLockVisuals();
}

void ThemeChangeButton::ResetButton() {
    // With false, ShowChosen stops before it touches selectedItem, which is still null when
    // Created calls this.
    ShowChosen(false);
    globalCoinButton->object().SetActive(false);
    globalAdButton->object().SetActive(false);
    SetupLockVisuals();
}

// The frame is round what is seen, the tick on what stays.
void ThemeChangeButton::ShowChosen(bool chosen) {
    selectionFrameGO->SetActive(chosen);
    selectionTick->SetActive(chosen && selectedItem->ItemThemeUnlocked(theme));
}

void ThemeChangeButton::SetupLockVisuals() {
    // Without an item isLocked is false, which hides both tags and keeps the ThemeData calls below
    // from being reached.
    const bool isLocked = selectedItem && !selectedItem->ItemThemeUnlocked(theme);
    tagCoinsGO->SetActive(isLocked && ThemeData().lockType == LockType::Coins);
    tagAdGO->SetActive(isLocked && ThemeData().lockType == LockType::Ad);
    if (isLocked) priceText->SetNumber(ThemeData().price);
}

void ThemeChangeButton::HandleNotifications() {
    const DecorDataContainerSO& data = selectedItem->ItemData();
    if (!data.HasNotification(theme)) return;
    themeChangeNotification->object().SetActive(true);
    // An earlier flash faded the image to 0, so it is made opaque again. With the InQuad ease it
    // lingers: after 1.5 of the 3 seconds the alpha is 1 - 0.5 * 0.5 = 0.75.
    themeChangeNotification->SetAlpha(1);
    engine::tween::Fade(*themeChangeNotification, 0, kNewThemeFlash).Ease(engine::Ease::InQuad);
    // Taken off as soon as the flash starts, so selecting the item again does not repeat it;
    // listeners are told afterwards and find the new state.
    data.RemoveNotification(theme);
    DecorDataHandler::OnNotificationStateChanged().Raise();
}

// --- choosing and buying ---------------------------------------------------------------------------------------------

void ThemeChangeButton::OnClick() {
    if (IsSecondTap()) return;
    DecorUIController::The().ChangeTheme(theme);
    ShowChosen(true);
    const ItemThemeChangeData& data = ThemeData();
    // A locked theme goes past this return unsaved: it is put on, with the frame but no tick,
    // until it is bought.
    if (data.lockType == LockType::None || selectedItem->ItemThemeUnlocked(theme)) return UpdateItemSavedData();

    const bool forCoins = data.lockType == LockType::Coins;
    engine::Button& buy = forCoins ? *globalCoinButton : *globalAdButton;
    (forCoins ? tagCoinsGO : tagAdGO)->SetActive(false);
    globalPriceText->SetNumber(data.price);
    // The button is shared by the row, so the handler of a theme tapped earlier must go, or one
    // tap would buy that one too.
    buy.onClick.RemoveAll();
    buy.onClick.Add(this, forCoins ? &ThemeChangeButton::OnPurchaseWithCoins : &ThemeChangeButton::OnPurchaseWithAd);
    buy.object().SetActive(true);
}

void ThemeChangeButton::UpdateItemSavedData() {
    DecorDataHandler::The().UpdateDecoratableData(selectedItem->ItemData(), ThemeData().theme);
    ShowChosen(true);
}

void ThemeChangeButton::OnPurchaseWithCoins() {
    if (IsSecondTap()) return;
    Log::Message("Trying to purchase with coins...");
    // A refused payment ends here, before the event, the save and the unlock; the theme stays
    // locked.
    if (!PlayerController::The().PerformPurchase(ThemeData().price)) return;
    VantelEventsManager::SendCustomEvent(
        "Player Behavior", "Progress", "Purchases",
        selectedItem->ItemData().Id() + "_" + engine::ToString(theme) + "_purchase_time");
    OnSuccessfulUnlock();
}

void ThemeChangeButton::OnPurchaseWithAd() {
    if (IsSecondTap()) return;
    Log::Message("Trying to purchase with ad...");
    OfferFilm(services::AdLocation::KEYWORD_INCREASE_STATUS, *this, [this](bool completed, float) {
        // A film that was not completed unlocks nothing, and the buy button is not hidden here.
        if (completed) OnAdFinished();
    });
}

void ThemeChangeButton::OnAdFinished() {
    VantelEventsManager::SendCustomEvent(
        "Monetization", "Ads", "Decor Items " + ScenesManagement::GetActiveSceneName(),
        selectedItem->ItemData().Id() + "_" + engine::ToString(theme) + "_purchased_for_ad");
    OnSuccessfulUnlock();
}

void ThemeChangeButton::OnSuccessfulUnlock() {
    Log::Message("Unlocked successfully!");
    globalCoinButton->object().SetActive(false);
    globalAdButton->object().SetActive(false);
    UpdateItemSavedData();
    selectedItem->OnThemePurchased(theme);
    // Comes after OnThemePurchased so that the tags are drawn from the lock state the purchase
    // leaves behind.
    SetupLockVisuals();
}

void ThemeChangeButton::Fields(engine::FieldList& f) {
    f("theme", theme);
    f("buttonImage", buttonImage);
    f("tagCoinsGO", tagCoinsGO);
    f("tagAdGO", tagAdGO);
    f("priceText", priceText);
    f("globalPriceText", globalPriceText);
    f("selectionFrameGO", selectionFrameGO);
    f("selectionTick", selectionTick);
    f("globalCoinButton", globalCoinButton);
    f("globalAdButton", globalAdButton);
    f("themeChangeNotification", themeChangeNotification);
}

// The two purchase handlers are not listed, as OnClick attaches them in code to whichever shared
// button fits.
void ThemeChangeButton::Operations(engine::OperationList& o) {
    o("OnClick", &ThemeChangeButton::OnClick);
}

}  // namespace game
