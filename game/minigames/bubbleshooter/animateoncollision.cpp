/*
 * Answers a collision with an object tagged as a ball by playing tween 0, a random sound of the
 * named group and a medium vibration.
 */
#include "game/minigames/bubbleshooter/animateoncollision.h"

#include "engine/core/fields.h"
#include "engine/physics/collider2d.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/tweenanimator.h"

namespace game::bubbleshooter {

void AnimateOnCollision::CollisionEnter2D(const engine::Collision2D& collision) {
    // The tag is that of the other object; contacts with anything else end here without motion or
    // sound.
    if (collision.other.object().tag != "Ball") return;
    tweenAnimator->PerformTween(0);
    SoundsController::The().PlayRandom(soundName, 0.5f);
    HapticFeedbackController::The().Vibrate(HapticDuration::Medium);
}

void AnimateOnCollision::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("soundName", soundName);
    f("tweenAnimator", tweenAnimator);
}

}  // namespace game::bubbleshooter
