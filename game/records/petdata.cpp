/*
 * Names the stored fields of a pet and of its needs. DataManager uses the same list to save and to
 * load, so a changed text would no longer match the name in existing saves.
 */
#include "game/records/petdata.h"

#include "engine/core/fields.h"

namespace game {

void PetNeedData::Fields(engine::FieldList& f) {
    f("typeIndex", typeIndex);
    f("value", value);
    f("needsPassedSinceAssigned", needsPassedSinceAssigned);
}

void PetData::Fields(engine::FieldList& f) {
    f("needs", needs);
    f("hatchTime", hatchTime);
    f("sleepTime", sleepTime);
    f("timeSinceLastCloseUp", timeSinceLastCloseUp);
    f("currentNeedIndex", currentNeedIndex);
    f("bedPositionIndex", bedPositionIndex);
    f("age", age);
    f("attachments", attachments);
    f("ageAlpha", ageAlpha);
    f("totalHatchTime", totalHatchTime);
    f("attachedCompanion", attachedCompanion);
}

}  // namespace game
