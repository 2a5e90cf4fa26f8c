/*
 * The shared part of shop entries: it keeps the price, fills the optional texts and passes a wish
 * for the calendar on as an event. Derived classes decide when to call the protected methods.
 */
#include "game/wallet/purchasable.h"

#include "engine/core/fields.h"
#include "engine/ui/label.h"
#include "game/shell/vanteleventsmanager.h"

namespace game {

void Purchasable::SetPrice(int newPrice) {
    price = newPrice;
    if (priceTextField) priceTextField->SetNumber(price);
}

void Purchasable::ShowHolidayLock(bool shown) {
    if (holidayEventLock) holidayEventLock->SetActive(shown);
    // The day is written even when the lock is being hidden; lock and text may each be absent.
    if (holidayEventDayText) holidayEventDayText->SetNumber(holidayEventDayRequired);
}

void Purchasable::ShowInCalendar() const {
    // Whatever is not Easter counts as Advent here, so this suits only entries for which
    // IsEventPriceType holds.
    const auto holiday = priceType == PriceType::Easter ? HolidayType::EasterEvent : HolidayType::AdventEvent;
    OnShowInCalendar().Raise(holiday, holidayEventDayRequired);
}

void Purchasable::ReportPurchaseTime() const {
    VantelEventsManager::SendCustomEvent("Player Behavior", "Progress", "Purchases", GetName() + "_purchase_time");
}

void Purchasable::Fields(engine::FieldList& f) {
    f("priceType", priceType);
    f("price", price);
    f("holidayEventDayRequired", holidayEventDayRequired);
    f("priceTextField", priceTextField);
    f("holidayEventLock", holidayEventLock);
    f("holidayEventDayText", holidayEventDayText);
}

}  // namespace game
