/*
 * Ties the special action state to its name in the field list.
 */
#include "game/pets/specialpowercontroller.h"

#include "engine/core/fields.h"

namespace game {

void SpecialPowerController::Fields(engine::FieldList& f) {
    f("specialActionState", specialActionState);
}

}  // namespace game
