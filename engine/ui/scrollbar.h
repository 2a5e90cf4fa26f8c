#pragma once
// Shows which part of a list is seen, and moves the list.

#include "engine/core/wiredevent.h"
#include "engine/ui/selectable.h"

namespace engine {

class RectTransform;

class Scrollbar final : public Selectable, public DragHandler {
public:
    float Value() const { return value; }  // 0..1, from the left or from below
    float Size() const { return size; }    // of the handle, as a part of the bar
    void SetValue(float newValue);
    void SetValueSilently(float newValue);
    void SetSize(float newSize);

    Ref<RectTransform> handle;  // below a rectangle that is the whole way
    bool vertical = false;
    WiredEventOf<float> onValueChanged;

    void Fields(FieldList& f) override;
    static void Operations(OperationList& o);
    void Created() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPotentialDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;

private:
    void ShowValue();
    float value = 0, size = 0.2f;
    float grip = 0;
};

}  // namespace engine
