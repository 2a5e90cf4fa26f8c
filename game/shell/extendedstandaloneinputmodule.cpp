/*
 * Answers whether a finger is on the interface by testing two hits, the present one and the one of
 * its press, against the uiCamera of the component created last.
 */
#include "game/shell/extendedstandaloneinputmodule.h"

#include "engine/core/fields.h"
#include "engine/core/input.h"
#include "engine/render/camera.h"
#include "engine/ui/pointers.h"

namespace game {

bool ExtendedStandaloneInputModule::IsPointerOverUI() {
    return engine::Input::TouchCount() > 0 && IsOnUI(engine::PrimaryPointer());  // a lifted finger is over nothing
}

bool ExtendedStandaloneInputModule::IsOnUI(const engine::PointerEvent& finger) {
    return IsUI(finger.hit) || IsUI(finger.pressHit);
}

// Canvas hits of another camera do not count, and without an instance nothing does.
bool ExtendedStandaloneInputModule::IsUI(const engine::PointerHit& hit) {
    return instance && hit.onCanvas && (!hit.camera || hit.camera == instance->uiCamera);
}

void ExtendedStandaloneInputModule::Created() {
    instance = this;
}

void ExtendedStandaloneInputModule::Fields(engine::FieldList& f) {
    f("uiCamera", uiCamera);
}

}  // namespace game
