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
    void SetInteractable(bool value) { interactable = value; }
    bool CanBeUsed() const;  // interactable, enabled, and so are all groups above it
    bool IsPressed() const { return pressed; }

    // The picture that shows the state; the one on the own object when none is set. Without a picture for a state the
    // normal one stays.
    Ref<Graphic> graphic;
    Ref<Sprite> pressedSprite, disabledSprite;
    Color pressedColor;  // these are multiplied with the graphic's own
    Color disabledColor{1, 1, 1, 0.6f};
    float disabledGray = 0.8f;  // only without a picture of its own

    void Fields(FieldList& f) override;
    static void Operations(OperationList& o);  // SetInteractable
    void Disabled() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;

private:
    friend class CanvasTree;
    enum class Look : std::uint8_t { Normal, Pressed, Disabled };
    void ShowState(bool groupsAllow);
    void Show(Look value);

    bool interactable = true;
    bool pressed = false;
    Look look = Look::Normal;
};

}  // namespace engine
