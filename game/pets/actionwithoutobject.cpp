/*
 * Turns a full reset into a cancel and passes a mid-action reset to the subclass without checking
 * who is assigned, because Admit stores nobody here.
 */
#include "game/pets/actionwithoutobject.h"

#include "engine/core/log.h"

namespace game {

void ActionWithoutObject::OnSnapPetToAction(PetBehaviour&) {
    engine::LogError("Action without object reached OnSnapPetToAction function. This shouldn't be possible");
}

void ActionWithoutObject::ResetActionController(PetBehaviour& pet) {
    CancelPetGoingToAction(&pet);
}
void ActionWithoutObject::ResetActionControllerMidAction(PetBehaviour& pet) {
    ResetControllerMidAction(pet);
}

}  // namespace game
