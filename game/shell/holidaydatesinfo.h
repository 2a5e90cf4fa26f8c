#pragma once
// The holiday calendar as it is authored: when each holiday starts and how long it lasts.

#include <vector>

#include "engine/data/dataasset.h"
#include "game/records/holidaytype.h"

namespace game {

struct HolidayDate {
    int month = 1, day = 1;
    void Fields(engine::FieldList& f);
};

struct Holiday {
    HolidayType holidayType = HolidayType::ChristmasDecorations;
    HolidayDate holidayStartDay;  // not used for Easter, which is computed
    int rewardDays = 1, activeDays = 1;
    void Fields(engine::FieldList& f);
};

class HolidayDatesInfoSO : public engine::DataAsset {
public:
    const Holiday* GetHolidayInfo(HolidayType type) const;  // null if it is not listed
    void Fields(engine::FieldList& f) override;

private:
    std::vector<Holiday> holidays;
};

}  // namespace game
