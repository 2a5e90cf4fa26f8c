/*
 * Answers every collision it is told of with a sound, a medium vibration and tween 0.
 */
#include "game/minigames/bubbleshooter/indestructibletarget.h"

#include "engine/core/fields.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/tweenanimator.h"

namespace game::bubbleshooter {

// The collision isn't looked at: there is no test of the tag, unlike in AnimateOnCollision, and
// the piece keeps no count of its hits.
void IndestructibleTarget::CollisionEnter2D(const engine::Collision2D&) {
    SoundsController::The().PlayOneShot("SN-match2-ice-break", 0.3f);
    HapticFeedbackController::The().Vibrate(HapticDuration::Medium);
    tweenAnimator->PerformTween(0);
}

void IndestructibleTarget::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("tweenAnimator", tweenAnimator);
}

}  // namespace game::bubbleshooter
