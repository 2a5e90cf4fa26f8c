#include "game/pets/actioncollidertrigger.h"

#include "engine/core/fields.h"
#include "engine/physics/collider.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petdragcontroller.h"
#include "game/touch/objectdragcontroller.h"
#include "game/touch/objecthighlightcontroller.h"

namespace game {

namespace {

// The pet whose drop collider this is; null for anything else.
PetBehaviour* PetOf(engine::Collider& other) {
    return other.object().tag == "Highlighter" ? other.GetInParents<PetBehaviour>(true) : nullptr;
}

}  // namespace

ActionControllerBase* ActionColliderTrigger::GetActionController() const {
    return actionController.Get();
}
ObjectDragController* ActionColliderTrigger::GetObjectDragController() const {
    return objectDragController.Get();
}
PetBehaviour* ActionColliderTrigger::GetCurrentPet() const {
    return currentPet.Get();
}

bool ActionColliderTrigger::CanPerform(PetBehaviour& pet) const {
    if (actionController->GetActionAccessType() == ActionControllerBase::ActionAccessType::SnappableOnly) return true;
    if (pet.GetCurrentState() == PetState::Dragged && !actionController->CanPetBeSnappedOn()) return false;
    return CanPetPerformAction(pet);
}

bool ActionColliderTrigger::CanPetPerformAction(PetBehaviour& pet) const {
    if (!pet.IsAdult() && actionController->GetMinStageRequired() != Stage::Child) return false;
    if (!pet.CanPerformAction(actionController->GetActionType(), PetState::SnappingToAction)) return false;
    return !pet.IsBusy() || pet.GetCurrentState() == PetState::Dragged;
}

void ActionColliderTrigger::ChangeClosestPet(PetBehaviour* pet) {
    if (!pet) {
        ResetValues();
    } else if (currentPet.Get() != pet) {
        currentPet = pet;
        if (highlightController) highlightController->EnableOutlines(CanPerform(*pet));
    }
}

void ActionColliderTrigger::ResetValues() {
    currentPet = nullptr;
    if (highlightController) highlightController->DisableOutlines();
}

void ActionColliderTrigger::Update() {
    if (currentPet && highlightController) highlightController->EnableOutlines(CanPerform(*currentPet));
}

void ActionColliderTrigger::TriggerStay(engine::Collider& other) {
    if (!PickupObject::AnyObjectIsClicked()) return;
    PetBehaviour* pet = PetOf(other);
    if (!pet) return;
    if (pet->GetCurrentState() == PetState::Dragged) {
        if (currentPet.Get() == pet) return;
        pet->GetDragController()->AddActionColliderTrigger(*this);
        ChangeClosestPet(pet);
    } else if (objectDragController && objectDragController->IsDragging()) {
        objectDragController->AddCollidedPet(*pet);
    }
}

void ActionColliderTrigger::TriggerExit(engine::Collider& other) {
    PetBehaviour* pet = PetOf(other);
    if (!pet) return;
    if (pet->GetCurrentState() == PetState::Dragged) {
        if (!currentPet) return;
        currentPet->GetDragController()->RemoveActionColliderTrigger(*this);
        ChangeClosestPet(nullptr);
    } else if (objectDragController && objectDragController->IsDragging()) {
        if (currentPet.Get() == pet) currentPet = nullptr;
        objectDragController->RemoveCollidedPet(*pet);
    }
}

void ActionColliderTrigger::Disabled() {
    if (!objectDragController || !currentPet) return;
    ResetValues();
    objectDragController->RemoveAllCollidedPets();
}

void ActionColliderTrigger::Fields(engine::FieldList& f) {
    f("actionController", actionController);
    f("objectDragController", objectDragController);
    f("highlightController", highlightController);
}

}  // namespace game
