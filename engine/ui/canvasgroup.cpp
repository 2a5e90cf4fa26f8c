/*
 * Lists the fields and operations of a canvas group. Its setters only store values;
 * CanvasTree::RefreshStates reads them anew on each run, so no change needs to be announced.
 */
#include "engine/ui/canvasgroup.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"

namespace engine {

void CanvasGroup::Fields(FieldList& f) {
    Component::Fields(f);
    f("alpha", alpha);
    f("interactable", interactable);
    f("blocksTouches", blocksTouches);
    f("ignoreParentGroups", ignoreParentGroups);
}

void CanvasGroup::Operations(OperationList& o) {
    Component::Operations(o);
    o("SetAlpha", &CanvasGroup::SetAlpha);
    o("SetInteractable", &CanvasGroup::SetInteractable);
    o("SetBlocksTouches", &CanvasGroup::SetBlocksTouches);
}

}  // namespace engine
