/*
 * Names the two card lists for both saving and loading the record.
 */
#include "game/records/holidaypassdata.h"

#include "engine/core/fields.h"

namespace game {

void HolidayPassData::Fields(engine::FieldList& f) {
    f("specialCardsStateList", specialCardsStateList);
    f("defaultCardsList", defaultCardsList);
}

}  // namespace game
