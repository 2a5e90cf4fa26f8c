/*
 * Makes only the drop-time range authored; the flags remain runtime state.
 */
#include "game/pets/ballsmachinedata.h"

#include "engine/core/fields.h"

namespace game {

void BallsMachineData::Fields(engine::FieldList& f) {
    f("miniBallAutoDropDurationRange", miniBallAutoDropDurationRange);
}

}  // namespace game
