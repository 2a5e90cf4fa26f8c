/*
 * Flips the curtains on a click and plays the matching sound and animation.
 */
#include "game/props/curtainscontroller.h"

#include "engine/core/fields.h"
#include "game/animation/animationscontroller.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/gamemanager.h"
#include "game/shell/soundscontroller.h"

namespace game {

void CurtainsController::OnPointerClick(engine::PointerEvent&) {
    // Returns before the flip, so a blocked tap leaves isClosed in step with what is seen.
    if (CameraMovementController::CameraListening() || GameManager::InputShouldBeBlocked()) return;
    // Starts out false, so the first tap plays "close".
    isClosed = !isClosed;
    SoundsController::The().PlayOneShot("SN-dressup-curtain", animControl->GetAudioSource(), 1);
    animControl->SetAnimation(isClosed ? "close" : "open", 0);
}

void CurtainsController::Fields(engine::FieldList& f) {
    f("animControl", animControl);
}

}  // namespace game
