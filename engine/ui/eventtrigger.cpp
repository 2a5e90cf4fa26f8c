/*
 * Passes pointer callbacks and the switching on and off of the object to bindable events. The
 * PointerEvent is dropped, so listeners learn only that something happened.
 */
#include "engine/ui/eventtrigger.h"

#include "engine/core/fields.h"

namespace engine {

// Each event has two sets to empty, `calls` and what RemoveAll takes away. An event added to the
// class belongs in this list and in Fields.
void EventTrigger::Clear() {
    for (WiredEvent* event : {&onEnter, &onExit, &onDown, &onUp, &onClick, &onEnabled, &onDisabled}) {
        event->calls.clear();
        event->RemoveAll();
    }
}

void EventTrigger::Fields(FieldList& f) {
    Component::Fields(f);
    f("onEnter", onEnter);
    f("onExit", onExit);
    f("onDown", onDown);
    f("onUp", onUp);
    f("onClick", onClick);
    f("onEnabled", onEnabled);
    f("onDisabled", onDisabled);
}

void EventTrigger::OnPointerEnter(PointerEvent&) {
    onEnter.Raise();
}
void EventTrigger::OnPointerExit(PointerEvent&) {
    onExit.Raise();
}
void EventTrigger::OnPointerDown(PointerEvent&) {
    onDown.Raise();
}
void EventTrigger::OnPointerUp(PointerEvent&) {
    onUp.Raise();
}
void EventTrigger::OnPointerClick(PointerEvent&) {
    onClick.Raise();
}

}  // namespace engine
