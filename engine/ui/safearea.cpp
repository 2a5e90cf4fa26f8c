/*
 * Turns the screen's safe rectangle into anchors, as shares of the screen, when the component is
 * enabled and again on each Update, and touches its rectangle only when these differ from the ones
 * already set.
 */
#include "engine/ui/safearea.h"

#include "engine/core/fields.h"
#include "engine/core/input.h"
#include "engine/ui/recttransform.h"

namespace engine {

void SafeArea::Fields(FieldList& f) {
    Component::Fields(f);
    f("horizontal", horizontal);
    f("vertical", vertical);
}

void SafeArea::Enabled() {
    Update();
}

void SafeArea::Update() {
    RectTransform* rect = RectOf(object());
    const Vec2 screen{Screen::Width(), Screen::Height()};
    if (!rect || screen.x <= 0 || screen.y <= 0) return;
    const Rect safe = Screen::SafeArea();
    Vec2 min = Vec2(safe.x, safe.y) / screen;
    Vec2 max = min + Vec2(safe.width, safe.height) / screen;
    if (!horizontal) min.x = 0, max.x = 1;
    if (!vertical) min.y = 0, max.y = 1;
    if (min == rect->AnchorMin() && max == rect->AnchorMax()) return;
    rect->SetAnchors(min, max);
    // With zero offsets the edges lie exactly on the anchors.
    rect->SetOffsets({0, 0}, {0, 0});
}

}  // namespace engine
