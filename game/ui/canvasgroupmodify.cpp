/*
 * Changes the opacity and the interactable flag of the canvas group on the same object, and
 * remembers what both were before the first change. Every change goes through Initialize first, so
 * the remembered values are the untouched ones even if an event arrives before Created.
 */
#include "game/ui/canvasgroupmodify.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/ui/canvasgroup.h"
#include "game/ui/tweenanimator.h"

namespace game {

using namespace engine;

void CanvasGroupModify::Initialize() {
    // Only the first call reads the group; a later one would take changed values for the initial
    // ones.
    if (canvas) return;
    canvas = Get<CanvasGroup>();
    initialAlpha = canvas->alpha;
    initialInteractible = canvas->interactable;
}

void CanvasGroupModify::ChangeInteractible(bool value) {
    Initialize();
    canvas->interactable = value;
}

void CanvasGroupModify::ChangeAlpha(float value) {
    Initialize();
    // Values outside 0 to 1 are cut to the nearer end, so 1.3 becomes 1.
    canvas->alpha = Clamp01(value);
}

void CanvasGroupModify::Disabled() {
    if (!resetValuesOnDisable) return;
    canvas->alpha = initialAlpha;
    canvas->interactable = initialInteractible;
    if (auto* animator = Get<TweenAnimator>()) animator->CancelTween();
}

void CanvasGroupModify::Fields(FieldList& f) {
    Component::Fields(f);
    f("resetValuesOnDisable", resetValuesOnDisable);
}

void CanvasGroupModify::Operations(OperationList& o) {
    Component::Operations(o);
    o("ChangeInteractible", &CanvasGroupModify::ChangeInteractible);
    o("ChangeAlpha", &CanvasGroupModify::ChangeAlpha);
}

}  // namespace game
