#pragma once
// An entry of a shop: anything that the player can buy or be given.

#include <string>

#include "engine/core/component.h"
#include "engine/core/enum.h"
#include "engine/core/event.h"
#include "game/records/holidaytype.h"

namespace engine {
class Label;
}

namespace game {

class Purchasable : public engine::Component {
public:
    // Free: owned from the start. Ad: for watching a film. Advent, Easter: only from the holiday calendars.
    ENGINE_NESTED_ENUM(PriceType, Free, Ad, Coins, Advent, Easter)

    PriceType GetPriceType() const { return priceType; }
    bool IsEventPriceType() const { return priceType == PriceType::Advent || priceType == PriceType::Easter; }
    virtual void SetPrice(int newPrice);
    virtual bool IsLocked() const { return false; }
    virtual int GetPrice() const = 0;
    virtual std::string GetName() const = 0;
    virtual void OnSuccessfulPurchase(bool firstPurchase) = 0;
    virtual void OnFailedPurchase() = 0;
    static inline engine::AppEvent<HolidayType, int> OnShowInCalendar;  // the day that grants it; the first is 1

    void Fields(engine::FieldList& f) override;

protected:
    void ShowHolidayLock(bool shown);  // with the day on which the calendar grants it
    void ShowInCalendar() const;
    void ReportPurchaseTime() const;  // after how much play it was bought

    PriceType priceType = PriceType::Free;
    int price = 0;
    int holidayEventDayRequired = 0;  // the day of the calendar that grants it
    engine::Ref<engine::Label> priceTextField;

private:
    engine::Ref<engine::GameObject> holidayEventLock;
    engine::Ref<engine::Label> holidayEventDayText;
};

}  // namespace game
