#pragma once
// What buttons, toggles, sliders, lists and text fields share: they can be switched off and show how they are.
//
// IsEnabled() is the component's own switch; `interactable` makes it look disabled and ignore presses. It counts only
// when the canvas groups above allow it too.

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/ui/pointerevent.h"

namespace engine {

class Graphic;
class Sprite;

class Selectable : public Component, public PointerDownHandler, public PointerUpHandler {
public:
    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool value);
    bool CanBeUsed() const;              // interactable, enabled, and so are all groups above it
    bool IsPressed() const { return pressed; }

    // The picture that shows the state; the first graphic on the object when none is set. A missing picture keeps the
    // normal one.
    Ref<Graphic> graphic;
    Ref<Sprite> pressedSprite, disabledSprite;
    Color pressedColor, disabledColor;   // multiplied with the graphic's own

    void Fields(FieldList& f) override;
    static void Operations(OperationList& o);  // SetInteractable
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;

private:
    friend class Canvases;
    void ShowState(bool usable);
    bool interactable = true;
    bool pressed = false;
};

}  // namespace engine
