#pragma once
// The reward calendar of a holiday. Its button shows only while such a holiday is on.

#include <vector>

#include "game/economy/holidaypassdata.h"
#include "game/shell/monosingleton.h"
#include "game/shell/scenes.h"

namespace game {

// The calendar panel of one holiday.
struct HolidayEventReferences {
    HolidayType holidayType = HolidayType::AdventEvent;
    engine::Ref<engine::GameObject> passPopUp;
    void Fields(engine::FieldList& f);
};

class HolidayPassCardBase;

class HolidayPassController : public MonoSingleton<HolidayPassController> {
public:
    void TryToShowHolidayPass();  // opens by itself when a card waits, once in the life of the app
    void EnableOrDisableCalendarButton();
    void ScrollToCardFromDressup(HolidayPassCardBase&) {}

    void Created() override;
    void Fields(engine::FieldList& f) override;

private:
    const HolidayEventReferences* CurrentEvent() const;  // null when no holiday with a calendar is on
    void SaveCards();

    std::vector<HolidayEventReferences> holidayEventsReferences;
    engine::Ref<engine::GameObject> passButton;
    HolidayPassData holidayData;
};

}  // namespace game
