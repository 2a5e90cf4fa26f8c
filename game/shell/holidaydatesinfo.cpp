/*
 * Binds the authored holiday calendar to its field names and finds a holiday by its type.
 */
#include "game/shell/holidaydatesinfo.h"

#include <algorithm>

namespace game {

void HolidayDate::Fields(engine::FieldList& f) {
    f("month", month);
    f("day", day);
}

void Holiday::Fields(engine::FieldList& f) {
    f("holidayType", holidayType);
    f("holidayStartDay", holidayStartDay);
    f("rewardDays", rewardDays);
    f("activeDays", activeDays);
}

const Holiday* HolidayDatesInfoSO::GetHolidayInfo(HolidayType type) const {
    // The first entry of a type wins. The pointer returned leads into the vector, so it holds only
    // while holidays stays unchanged.
    auto found = std::ranges::find(holidays, type, &Holiday::holidayType);
    return found == holidays.end() ? nullptr : &*found;
}

void HolidayDatesInfoSO::Fields(engine::FieldList& f) {
    f("holidays", holidays);
}

}  // namespace game
