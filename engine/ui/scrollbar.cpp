/*
 * Keeps a value and a handle size, both held to 0..1 by their setters, and lays out the handle
 * from them by anchors alone. A press notes where the finger took the handle, and a drag turns the
 * finger's place back into a value. SetValue tells the listeners of a change; SetValueSilently
 * only moves the handle.
 */
#include "engine/ui/scrollbar.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/ui/pointers.h"
#include "engine/ui/recttransform.h"

namespace engine {

void Scrollbar::Fields(FieldList& f) {
    Selectable::Fields(f);
    f("value", value);
    f("size", size);
    f("vertical", vertical);
    f("handle", handle);
    f("onValueChanged", onValueChanged);
}

void Scrollbar::Operations(OperationList& o) {
    Selectable::Operations(o);
    o("SetValue", &Scrollbar::SetValue);
}

void Scrollbar::Created() {
    ShowValue();
}

void Scrollbar::SetValue(float newValue) {
    newValue = Clamp01(newValue);
    if (newValue == value) return;
    SetValueSilently(newValue);
    onValueChanged.Raise(value);
}

void Scrollbar::SetValueSilently(float newValue) {
    value = Clamp01(newValue);
    ShowValue();
}

void Scrollbar::SetSize(float newSize) {
    size = Clamp01(newSize);
    ShowValue();
}

void Scrollbar::ShowValue() {
    if (!handle) return;
    // The handle travels only over what it leaves free: size 0.2 and value 0.5 give 0.4 to 0.6.
    const float start = value * (1 - size);
    if (vertical)
        handle->SetAnchors({0, start}, {1, start + size});
    else
        handle->SetAnchors({start, 0}, {start + size, 1});
}

// The finger keeps the place on the handle where it took it; beside the handle it takes its middle.
void Scrollbar::OnPointerDown(PointerEvent& event) {
    Selectable::OnPointerDown(event);
    if (!IsPressed() || !handle) return;
    const Vec2 point = PointerIn(*handle, event);
    const Rect rect = handle->LocalRect();
    const Vec2 offset = rect.Contains(point) ? point - rect.Center() : Vec2(0);
    grip = vertical ? offset.y : offset.x;
    OnDrag(event);
}

void Scrollbar::OnPotentialDrag(PointerEvent& event) {
    event.dragThreshold = 0;
}

void Scrollbar::OnDrag(PointerEvent& event) {
    RectTransform* way = IsPressed() && handle ? handle->ParentRect() : nullptr;
    // A handle that fills the bar has nowhere to go, and 1 - size would divide by zero below.
    if (!way || size >= 1) return;
    const Rect rect = way->LocalRect();
    const Vec2 point = PointerIn(*way, event);
    const float length = vertical ? rect.height : rect.width;
    const float middle = vertical ? point.y - grip - rect.y : point.x - grip - rect.x;
    // The reverse of ShowValue: with size 0.2, a middle at 0.5 of the way gives (0.5 - 0.1) / 0.8
    // = 0.5.
    if (length > 0) SetValue((middle / length - size / 2) / (1 - size));
}

}  // namespace engine
