#include "game/wallet/purchasable.h"

#include "engine/core/fields.h"
#include "engine/ui/label.h"
#include "game/economy/holidaypasscontroller.h"

namespace game {

void Purchasable::SetPrice(int newPrice) {
    price = newPrice;
    if (priceTextField) priceTextField->SetNumber(price);
}

void Purchasable::ShowHolidayLock(bool shown) {
    if (holidayEventLock) holidayEventLock->SetActive(shown);
    if (holidayEventDayText) holidayEventDayText->SetNumber(holidayEventDayRequired);
}

void Purchasable::ShowInCalendar() const {
    const auto holiday = priceType == PriceType::Easter ? HolidayType::EasterEvent : HolidayType::AdventEvent;
    if (auto* calendar = HolidayPassController::Instance())
        calendar->ScrollToCardFromDressup(holiday, holidayEventDayRequired);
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
