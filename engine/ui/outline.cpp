/*
 * Lists the line's colour and width after the base's fields.
 */
#include "engine/ui/outline.h"

#include "engine/core/fields.h"

namespace engine {

void Outline::Fields(FieldList& f) {
    Component::Fields(f);
    f("color", color);
    f("width", width);
}

}  // namespace engine
