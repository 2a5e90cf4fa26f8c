/*
 * Stores the look that graphics share and finds their rectangle on first use.
 */
#include "engine/ui/graphic.h"

#include "engine/core/fields.h"
#include "engine/ui/canvastree.h"
#include "engine/ui/recttransform.h"

namespace engine {

void Graphic::Fields(FieldList& f) {
    Component::Fields(f);
    f("color", color);
    f("takesTouches", takesTouches);
    f("gray", gray);
}

// The found rectangle is kept in a mutable Ref, and MakeRect runs again only when that is empty.
RectTransform& Graphic::Rectangle() const {
    if (RectTransform* known = rectangle.Get()) return *known;
    rectangle = &MakeRect(object());
    return *rectangle;
}

void Graphic::LayoutChanged() {
    CanvasTree::LayoutChanged();
}

}  // namespace engine
