/*
 * Shows or hides the glow through its alpha, at once on start and by a fade afterwards.
 */
#include "game/props/ledscontroller.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/skeleton/skeletonanimation.h"

namespace game {

void LedsController::Started() {
    glowOn = glowOnStart;
    glow->SetAlpha(glowOn ? 1 : 0);
}

void LedsController::ChangeGlowState() {
    // Flips when the fade begins, so a call halfway through turns it round.
    glowOn = !glowOn;
    // Otherwise two fades would work on the same alpha.
    fade.Cancel();
    fade = engine::tween::Fade(*glow, glowOn ? 1 : 0, glowChangeDuration);
}

void LedsController::Fields(engine::FieldList& f) {
    f("glow", glow);
    f("glowOnStart", glowOnStart);
    f("glowChangeDuration", glowChangeDuration);
}

void LedsController::Operations(engine::OperationList& o) {
    o("ChangeGlowState", &LedsController::ChangeGlowState);
}

}  // namespace game
