#include "game/shell/extendedstandaloneinputmodule.h"

#include "engine/core/fields.h"
#include "engine/core/input.h"
#include "engine/render/camera.h"
#include "engine/ui/pointers.h"

namespace game {

bool ExtendedStandaloneInputModule::IsPointerOverUI() {
    if (engine::Input::TouchCount() == 0) return false;  // a lifted finger is over nothing
    const engine::PointerEvent& pointer = engine::PrimaryPointer();
    return IsUI(pointer.hit) || IsUI(pointer.pressHit);  // who drags a slider may leave it
}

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
