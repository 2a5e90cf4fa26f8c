/*
 * Sends a pointer click and the operation named Click through one check, so that onClick is raised
 * only while CanBeUsed holds.
 */
#include "engine/ui/button.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"

namespace engine {

void Button::Fields(FieldList& f) {
    Selectable::Fields(f);
    f("onClick", onClick);
}

void Button::Operations(OperationList& o) {
    Selectable::Operations(o);
    o("Click", &Button::Click);
}

void Button::Click() {
    if (CanBeUsed()) onClick.Raise();
}

void Button::OnPointerClick(PointerEvent&) {
    Click();
}

}  // namespace engine
