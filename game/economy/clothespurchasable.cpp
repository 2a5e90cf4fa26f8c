/*
 * Keeps one clothing entry's look in step with whether it is unlocked, and announces taps,
 * purchases and removals through static events. PrepareClothes redraws the whole entry from price
 * type and unlocked, so it runs again after each unlocking. On the main map the drawing is left
 * out, but the state and the events work as elsewhere.
 */
#include "game/economy/clothespurchasable.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/render/sprite.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/animation/skeletonslotattachment.h"
#include "game/decor/holidayhandlers.h"
#include "game/shell/scenesmanagement.h"
#include "game/wallet/playercontroller.h"

namespace game {

namespace {
// The map knows the clothes, for its calendar, but has no list of them.
bool IsShown() {
    return !ScenesManagement::IsActiveScene(Scenes::MainMap);
}

}  // namespace

std::string ClothesPurchasable::GetName() const {
    return attachment->name;
}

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
    // An unlocked item stays in the list whatever the season. For a locked one the season's
    // handler decides.
    season->disableAction = unlocked;
    if (unlocked)
        object().SetActive(true);
    else
        season->HandleHolidayAction();
}

void ClothesPurchasable::PreparePreview() {
    SetSeen();
    // Asks unlocked and not IsOwned, which is true for event items even while they are locked.
    if (IsEventPriceType() && !unlocked) {
        ShowInCalendar();
    } else {
        OnChosen().Raise(*this);
    }
}

// Event items count as owned from the start, because they are not bought. Use IsUnlocked to learn
// whether the player has one.
bool ClothesPurchasable::IsOwned() const {
    return priceType == PriceType::Free || IsEventPriceType() || PlayerController::ItemPurchased(*this);
}

// With firstPurchase false the item is only unlocked and redrawn, with no report and no OnBought.
void ClothesPurchasable::OnSuccessfulPurchase(bool firstPurchase) {
    unlocked = true;
    if (firstPurchase) SetSeen();  // before its badge hears that it is owned
    UnlockClothes();
    if (!firstPurchase) return;
    ReportPurchaseTime();
    OnBought().Raise(*this);
}

void ClothesPurchasable::UnlockClothes() {
    unlocked = true;
    if (IsShown()) PrepareClothes();
    // Raised on the map too, where nothing is drawn.
    OnChanged().Raise();
}

void ClothesPurchasable::RemoveAttachment() {
    OnTakenOff().Raise(*this);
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
