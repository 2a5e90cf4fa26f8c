/*
 * Chooses the local position by the ending of the initial skin's name each time the component is
 * enabled; a change of skin moves nothing until then.
 */
#include "game/hud/setcanvasposbystage.h"

#include "engine/core/fields.h"
#include "engine/skeleton/skeletonanimation.h"

namespace game {

void SetCanvasPosByStage::Enabled() {
    const bool isChild = Need<engine::SkeletonAnimation>().initialSkin.ends_with("Child");
    object().SetLocalPosition(isChild ? childPos : adultPos);
}

void SetCanvasPosByStage::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("childPos", childPos);
    f("adultPos", adultPos);
}

}  // namespace game
