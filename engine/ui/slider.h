#pragma once
// A value that a finger drags along a bar.

#include "engine/core/wiredevent.h"
#include "engine/ui/selectable.h"

namespace engine {

class RectTransform;

class Slider final : public Selectable, public DragHandler {
public:
    float Value() const { return value; }
    float Min() const { return minValue; }
    float Max() const { return maxValue; }
    void SetValue(float newValue);  // clamped; raises onValueChanged when it changes
    void SetValueSilently(float newValue);
    void SetRange(float min, float max);  // clamps the value, which counts as a change

    // Both lie below a rectangle that is the whole way: `fill` is anchored from its start to the value, `handle` at it.
    Ref<RectTransform> fill, handle;
    bool wholeNumbers = false;
    bool vertical = false;
    WiredEventOf<float> onValueChanged;

    void Fields(FieldList& f) override;
    static void Operations(OperationList& o);
    void Created() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPotentialDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

private:
    void Follow(const PointerEvent& event);
    void ShowValue();
    float minValue = 0, maxValue = 1, value = 0;
    float grip = 0;  // where on the handle it was taken, in units along the bar
};

}  // namespace engine
