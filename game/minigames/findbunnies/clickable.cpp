/*
 * Answers a tap on a part of the picture with a random sound of its group and a jump made of two
 * tweens. The tap sets wasClicked and the end of the second tween clears it, so taps in between do
 * nothing.
 */
#include "game/minigames/findbunnies/clickable.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/tween/tween.h"
#include "game/minigames/findbunnies/cameramovementcontroller.h"
#include "game/shell/soundscontroller.h"

namespace game::findbunnies {

using engine::Ease;
namespace tween = engine::tween;

void Clickable::OnPointerClick(engine::PointerEvent&) {
    if (wasClicked || CameraMovementController::The().GetBlockInput()) return;
    wasClicked = true;
    engine::LogInfo("Clicked " + object().name);
    SoundsController::The().PlayRandomOneShot(soundName, nullptr);
    Bounce();
}

void Clickable::Bounce() {
    // Both goals come from initialScale, not from the present scale, so jumps never add up.
    tween::Scale(object(), initialScale * bounceStrength, bounceDuration).Ease(Ease::OutQuad).OnComplete([this] {
        tween::Scale(object(), initialScale, bounceDuration).Ease(Ease::OutQuad).OnComplete([this] {
            wasClicked = false;
        });
    });
}

void Clickable::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("bounceStrength", bounceStrength);
    f("bounceDuration", bounceDuration);
    f("soundName", soundName);
}

}  // namespace game::findbunnies
