/*
 * Holds a number between two limits and shows it as a share of a bar, through the anchors of fill
 * and handle. New values from a finger or from code go through SetValueSilently, which rounds,
 * clamps and lays out; SetValue adds the event. Follow turns a finger's place into a value.
 */
#include "engine/ui/slider.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/ui/pointers.h"
#include "engine/ui/recttransform.h"

namespace engine {

void Slider::Fields(FieldList& f) {
    Selectable::Fields(f);
    f("min", minValue);
    f("max", maxValue);
    f("value", value);
    f("wholeNumbers", wholeNumbers);
    f("vertical", vertical);
    f("fill", fill);
    f("handle", handle);
    f("onValueChanged", onValueChanged);
}

void Slider::Operations(OperationList& o) {
    Selectable::Operations(o);
    o("SetValue", &Slider::SetValue);
}

void Slider::Created() {
    SetValueSilently(value);
}

void Slider::SetValue(float newValue) {
    const float before = value;
    SetValueSilently(newValue);
    // Compares what was stored after rounding and clamping: with whole numbers a step from 3 to
    // 3.2 stays 3 and raises nothing.
    if (value != before) onValueChanged.Raise(value);
}

void Slider::SetValueSilently(float newValue) {
    if (wholeNumbers) newValue = std::round(newValue);
    // The limits come after the rounding, so they hold even when they are not whole: with a
    // maximum of 2.5, 2.6 becomes 3 and then 2.5.
    value = std::max(minValue, std::min(newValue, maxValue));
    ShowValue();
}

void Slider::SetRange(float min, float max) {
    minValue = min;
    maxValue = max;
    SetValue(value);
    ShowValue();
}

void Slider::ShowValue() {
    const float share = InverseLerp(minValue, maxValue, value);
    if (fill) fill->SetAnchors({0, 0}, vertical ? Vec2(1, share) : Vec2(share, 1));
    if (handle)
        handle->SetAnchors(vertical ? Vec2(0, share) : Vec2(share, 0), vertical ? Vec2(1, share) : Vec2(share, 1));
}

// The finger keeps the place on the handle where it took it; beside the handle the value jumps to it.
void Slider::OnPointerDown(PointerEvent& event) {
    Selectable::OnPointerDown(event);
    grip = 0;
    if (!IsPressed()) return;
    if (handle) {
        const Vec2 point = PointerIn(*handle, event);
        const Rect rect = handle->LocalRect();
        if (rect.Contains(point)) {
            const Vec2 offset = point - rect.Center();
            grip = vertical ? offset.y : offset.x;
            // Taking hold of the handle changes nothing yet; the value moves only with the drag.
            return;
        }
    }
    Follow(event);
}

void Slider::OnPotentialDrag(PointerEvent& event) {
    event.dragThreshold = 0;
}

void Slider::OnDrag(PointerEvent& event) {
    if (IsPressed()) Follow(event);
}

void Slider::Follow(const PointerEvent& event) {
    // Without a handle the fill's parent serves as the bar; with neither, a finger cannot move the
    // value.
    const Ref<RectTransform> moving = handle ? handle : fill;
    RectTransform* way = moving ? moving->ParentRect() : nullptr;
    if (!way) return;
    const Vec2 point = PointerIn(*way, event);
    const Rect rect = way->LocalRect();
    const float share = vertical ? InverseLerp(rect.y, rect.y + rect.height, point.y - grip)
                                 : InverseLerp(rect.x, rect.x + rect.width, point.x - grip);
    SetValue(Lerp(minValue, maxValue, share));
}

}  // namespace engine
