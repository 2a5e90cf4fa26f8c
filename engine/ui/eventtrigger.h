#pragma once
// Pointer events bound in the scene or by code, for objects without a component of their own.
// The listeners may be changed while they are called.

#include "engine/core/component.h"
#include "engine/core/wiredevent.h"
#include "engine/ui/pointerevent.h"

namespace engine {

class EventTrigger final : public Component,
                           public PointerEnterHandler,
                           public PointerExitHandler,
                           public PointerDownHandler,
                           public PointerUpHandler,
                           public PointerClickHandler {
public:
    WiredEvent onEnter, onExit, onDown, onUp, onClick;
    WiredEvent onEnabled, onDisabled;  // the object is shown, or hidden

    void Clear();  // takes away all listeners, those bound in the scene too

    void Fields(FieldList& f) override;
    void Enabled() override { onEnabled.Raise(); }
    void Disabled() override { onDisabled.Raise(); }
    void OnPointerEnter(PointerEvent&) override;
    void OnPointerExit(PointerEvent&) override;
    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override;
    void OnPointerClick(PointerEvent&) override;
};

}  // namespace engine
