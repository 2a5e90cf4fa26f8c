/*
 * Keeps whether a control can be used and whether it is pressed, and dresses its graphic to match.
 * Presses only set a flag; ShowState works out the look from that flag, the control's own switch
 * and what its caller says of the canvas groups, and calls Show only when the look changes.
 */
#include "engine/ui/selectable.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/render/sprite.h"
#include "engine/ui/canvasgroup.h"
#include "engine/ui/image.h"

namespace engine {

void Selectable::Fields(FieldList& f) {
    Component::Fields(f);
    f("interactable", interactable);
    f("graphic", graphic);
    f("pressedSprite", pressedSprite);
    f("disabledSprite", disabledSprite);
    f("pressedColor", pressedColor);
    f("disabledColor", disabledColor);
    f("disabledGray", disabledGray);
}

void Selectable::Operations(OperationList& o) {
    Component::Operations(o);
    o("SetInteractable", &Selectable::SetInteractable);
}

bool Selectable::CanBeUsed() const {
    if (!interactable || !IsActiveAndEnabled()) return false;
    // The nearest group speaks first: one that forbids use ends the search, and one with
    // ignoreParentGroups keeps those above it from being asked.
    for (const GameObject* object = &this->object(); object; object = object->Parent()) {
        const CanvasGroup* group = object->Get<CanvasGroup>();
        if (!group || !group->IsEnabled()) continue;
        if (!group->interactable) return false;
        if (group->ignoreParentGroups) break;
    }
    return true;
}

void Selectable::OnPointerDown(PointerEvent&) {
    // A press on a control that cannot be used leaves it unpressed; derived controls test
    // IsPressed before they follow the finger.
    pressed = CanBeUsed();
}
void Selectable::OnPointerUp(PointerEvent&) {
    pressed = false;
}

void Selectable::Disabled() {
    pressed = false;
    Show(Look::Normal);
}

void Selectable::ShowState(bool groupsAllow) {
    const Look wanted = !interactable || !groupsAllow ? Look::Disabled : pressed ? Look::Pressed : Look::Normal;
    if (wanted != look) Show(wanted);
}

void Selectable::Show(Look value) {
    look = value;
    if (!graphic) graphic = Get<Graphic>();
    if (!graphic) return;
    const Ref<Sprite> picture = look == Look::Pressed    ? pressedSprite
                                : look == Look::Disabled ? disabledSprite
                                                         : nullptr;
    if (auto* image = dynamic_cast<Image*>(graphic.Get())) image->SetOverrideSprite(picture);
    // A disabled picture replaces both the disabled tint and the gray, while the pressed tint
    // applies with or without a picture.
    graphic->stateColor = look == Look::Pressed                ? pressedColor
                          : look == Look::Disabled && !picture ? disabledColor
                                                               : Color{};
    graphic->stateGray = look == Look::Disabled && !picture ? disabledGray : 0;
}

}  // namespace engine
