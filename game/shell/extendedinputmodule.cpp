#include "game/shell/extendedinputmodule.h"

#include "engine/core/fields.h"
#include "engine/render/camera.h"
#include "engine/ui/pointers.h"

namespace game {

bool ExtendedStandaloneInputModule::IsPointerOverUI() {
    if (!instance) return false;
    const engine::PointerHit& hit = engine::PrimaryPointer().hit;
    return hit.onCanvas && (!hit.camera || hit.camera == instance->uiCamera);  // none sees what lies over everything
}

void ExtendedStandaloneInputModule::Created() {
    instance = this;
}

void ExtendedStandaloneInputModule::Fields(engine::FieldList& f) {
    f("uiCamera", uiCamera);
}

}  // namespace game
