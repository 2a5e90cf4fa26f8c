/*
 * Answers a tap on a care object with sound and vibration, then finds a pet with the need that the
 * object's controller serves and sends it walking. Taps are dropped while the camera listens or
 * input is blocked.
 */
#include "game/activities/care/needobjectonclick.h"

#include "engine/core/fields.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/roompetbehaviour.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/pulse.h"

namespace game {

void NeedObjectOnClick::OnPointerClick(engine::PointerEvent&) {
    if (CameraMovementController::CameraListening() || GameManager::InputShouldBeBlocked()) return;
    PlaySound(clickSound);
    Vibrate(HapticDuration::Light);
    // Checked after the sound and vibration, so an object that can take no pet still responds to
    // the finger.
    if (!actionController->CanPetBeAssigned()) return;
    const PetState need = actionController->GetActionType();
    RoomPetBehaviour* pet = RoomPetBehaviour::GetPetWithNeed(need);
    if (!pet) {
        if (engine::GameObject* thing = actionController->GetTargetObject()) Pulse(*thing, 1.06f, 0.12f);
        return;
    }
    pet->ResetCurrentActionController();
    // The activity is looked up by need, so it need not be this object's own controller.
    if (ActionControllerBase* activity = ActionControllerBase::GetSpecificAction(need)) pet->SetWalkToAction(*activity);
}

void NeedObjectOnClick::Fields(engine::FieldList& f) {
    f("actionController", actionController);
    f("clickSound", clickSound);
}

}  // namespace game
