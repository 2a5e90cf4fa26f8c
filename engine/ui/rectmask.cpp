/*
 * Adds the padding to the fields of the base component.
 */
#include "engine/ui/rectmask.h"

#include "engine/core/fields.h"

namespace engine {

void RectMask::Fields(FieldList& f) {
    Component::Fields(f);
    f("padding", padding);
}

}  // namespace engine
