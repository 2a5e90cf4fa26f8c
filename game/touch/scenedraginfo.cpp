/*
 * Gives the field list the names of the drag limits and movement rates, which is all the code this
 * data asset has.
 */
#include "game/touch/scenedraginfo.h"

#include "engine/core/fields.h"

namespace game {

void SceneDragInfoSO::Fields(engine::FieldList& f) {
    f("yRemap", yRemap);
    f("minZ", minZ);
    f("maxZ", maxZ);
    f("minX", minX);
    f("maxX", maxX);
    f("maxXModByZ", maxXModByZ);
    f("minXModByZ", minXModByZ);
    f("camAdjustmentSpeed", camAdjustmentSpeed);
    f("dragMovementInterpolationFactor", dragMovementInterpolationFactor);
}

}  // namespace game
