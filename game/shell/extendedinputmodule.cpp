/*
 * Tells whether the primary pointer's hit lies on the interface, comparing the hit's camera with
 * the uiCamera of the component that was created last.
 */
#include "game/shell/extendedinputmodule.h"

#include "engine/core/fields.h"
#include "engine/core/input.h"
#include "engine/render/camera.h"
#include "engine/ui/pointers.h"

namespace game {

bool ExtendedStandaloneInputModule::IsPointerOverUI() {
    if (!instance) return false;
    const engine::PointerHit& hit = engine::PrimaryPointer().hit;
    // A canvas without a camera counts only while a finger touches.
    if (hit.onCanvas && !hit.camera) return engine::Input::TouchCount() > 0;  // a screen that the tap may have closed
    return hit.onCanvas && hit.camera == instance->uiCamera;
}

void ExtendedStandaloneInputModule::Created() {
    instance = this;
}

void ExtendedStandaloneInputModule::Fields(engine::FieldList& f) {
    f("uiCamera", uiCamera);
}

}  // namespace game
