/*
 * Keeps an on/off state, shows it by activating the checkmark object, and flips it on each click
 * while the control can be used. Clicks go through SetOn, which raises the event only on a real
 * change.
 */
#include "engine/ui/toggle.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/ui/graphic.h"

namespace engine {

void Toggle::Fields(FieldList& f) {
    Selectable::Fields(f);
    f("isOn", isOn);
    f("checkmark", checkmark);
    f("onValueChanged", onValueChanged);
}

void Toggle::Operations(OperationList& o) {
    Selectable::Operations(o);
    o("SetOn", &Toggle::SetOn);
}

void Toggle::Created() {
    ShowCheckmark();
}

void Toggle::ShowCheckmark() {
    if (checkmark) checkmark->object().SetActive(isOn);
}

void Toggle::SetOn(bool value) {
    if (value == isOn) return;
    SetOnSilently(value);
    onValueChanged.Raise(value);
}

// Updates state and checkmark without the event, for callers that must not set off listeners.
void Toggle::SetOnSilently(bool value) {
    isOn = value;
    ShowCheckmark();
}

void Toggle::OnPointerClick(PointerEvent&) {
    if (CanBeUsed()) SetOn(!isOn);
}

}  // namespace engine
