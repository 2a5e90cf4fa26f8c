/*
 * Brings pets and an action object together through the object's collider, in two ways. When a pet
 * is held over the object, TriggerStay makes it the currentPet and registers this trigger with the
 * pet's drag controller. When the object is held over pets, they gather in petsBelow,
 * ChooseClosestPet makes one of them the currentPet, and CallPetBelow sends it to the object once
 * that is put down. Update keeps the outlines in step with whether the current pet may perform the
 * action.
 */
#include "game/pets/actioncollidertrigger.h"

#include <algorithm>
#include <limits>

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/physics/collider.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petdragcontroller.h"
#include "game/touch/objectdragcontroller.h"
#include "game/touch/objecthighlightcontroller.h"

namespace game {

namespace {

// Enabled adds a trigger and Disabled takes it out, so FirstOn meets only enabled ones and uses
// them without a null check.
engine::AppStatic<std::vector<engine::Ref<ActionColliderTrigger>>> inUse;

// The pet whose drop collider this is; null for anything else.
PetBehaviour* PetOf(engine::Collider& other) {
    return other.object().tag == "Highlighter" ? other.GetInParents<PetBehaviour>(true) : nullptr;
}

}  // namespace

ActionColliderTrigger* ActionColliderTrigger::FirstOn(const engine::Ray& sight) {
    ActionColliderTrigger* first = nullptr;
    // The smallest z wins. At equal depth the trigger enabled earlier stays, since a later one
    // must be strictly in front.
    for (const auto& trigger : *inUse)
        if (trigger->IsOn(sight) && (!first || trigger->object().Position().z < first->object().Position().z))
            first = trigger.Get();
    return first;
}

// The volume reaches out in front of the object, whose picture stands at its own depth.
bool ActionColliderTrigger::IsOn(const engine::Ray& sight) const {
    const engine::Bounds volume = Need<engine::Collider>().WorldBounds();
    // Finds where the ray crosses the plane at the object's depth. From z -10 with a direction of
    // 1 in z, an object at 2 is met at 12. The ray must not run parallel to that plane, as its z
    // is the divisor.
    const engine::Vec3 point = sight.At((object().Position().z - sight.origin.z) / sight.direction.z);
    return point.x > volume.min.x && point.x < volume.max.x && point.y > volume.min.y && point.y < volume.max.y;
}

// Tests only the depth of the volume, which IsOn leaves out; x and y are not looked at here.
bool ActionColliderTrigger::ReachesTo(float depth) const {
    const engine::Bounds volume = Need<engine::Collider>().WorldBounds();
    return depth > volume.min.z && depth < volume.max.z;
}

ActionControllerBase* ActionColliderTrigger::GetActionController() const {
    return actionController.Get();
}
ObjectDragController* ActionColliderTrigger::GetObjectDragController() const {
    return objectDragController.Get();
}

bool ActionColliderTrigger::CanPerform(PetBehaviour& pet) const {
    // An object that can only be snapped on accepts a pet without asking for its stage, state or a
    // free place.
    if (actionController->GetActionAccessType() == ActionControllerBase::ActionAccessType::SnappableOnly) return true;
    // Free places are asked about only for a held pet. For one that would have to walk, Call does
    // this itself.
    if (pet.GetCurrentState() == PetState::Dragged && !actionController->CanPetBeSnappedOn()) return false;
    return CanPetPerformAction(pet);
}

bool ActionColliderTrigger::CanPetPerformAction(PetBehaviour& pet) const {
    // A pet that is not grown up yet passes only where the action is open from the Child stage.
    if (!pet.IsAdult() && actionController->GetMinStageRequired() != Stage::Child) return false;
    if (!pet.CanPerformAction(actionController->GetActionType(), PetState::SnappingToAction)) return false;
    // A held pet is let through even if it counts as busy, because being dropped here is how it
    // would start the action.
    return !pet.IsBusy() || pet.GetCurrentState() == PetState::Dragged;
}

void ActionColliderTrigger::ChangeClosestPet(PetBehaviour* pet) {
    if (!pet) {
        // Null clears the choice and the outlines. The pet that is already current changes
        // nothing, so repeated calls do no harm.
        ResetValues();
    } else if (currentPet.Get() != pet) {
        currentPet = pet;
        if (highlightController) highlightController->EnableOutlines(CanPerform(*pet));
    }
}

void ActionColliderTrigger::ResetValues() {
    currentPet = nullptr;
    isUnderHeldPet = false;
    if (highlightController) highlightController->DisableOutlines();
}

// --- under the held object -------------------------------------------------------------------------------------------

void ActionColliderTrigger::Loaded() {
    if (!objectDragController) return;
    objectDragController->onPress.Add(this, [this] {
        // Null stands for no particular pet. What follows is up to the action controller;
        // ConfettiHandler, for one, ignores it.
        if (actionController) actionController->CancelPetGoingToAction(nullptr);
    });
    objectDragController->onPlaced.Add(this, &ActionColliderTrigger::CallPetBelow);
}

void ActionColliderTrigger::ChooseClosestPet() {
    auto distanceTo = [this](PetBehaviour& pet) {
        return engine::Distance(pet.object().Position(), objectDragController->object().Position());
    };
    PetBehaviour* closest = currentPet.Get();
    // With no current pet the nearest is taken even if it cannot perform, so the outlines can show
    // that. With one, only a nearer pet that can perform replaces it: from a current pet at 1.0,
    // an able one at 0.6 and an unable one at 0.3, the one at 0.6 is chosen. At equal distance the
    // current pet stays.
    const bool isFree = !closest;
    float shortest = closest ? distanceTo(*closest) : std::numeric_limits<float>::infinity();
    for (auto& pet : petsBelow) {
        if (!pet || pet.Get() == closest || distanceTo(*pet) >= shortest) continue;
        if (!isFree && !CanPerform(*pet)) continue;
        closest = pet.Get();
        shortest = distanceTo(*pet);
    }
    ChangeClosestPet(closest);
}

void ActionColliderTrigger::CallPetBelow() {
    // Returning here leaves currentPet as it is, since with no pets below it can only be one held
    // over the object.
    if (petsBelow.empty()) return;  // a pet may be held over the object
    if (currentPet && currentPet->GetCurrentState() != PetState::Dragged) Call(*currentPet);
    ForgetPetsBelow();
}

void ActionColliderTrigger::Call(PetBehaviour& pet) const {
    // A pet that may not do this shows its refusal. One that may, but finds the places taken, is
    // simply not sent.
    if (!CanPerform(pet))
        pet.PlayRefuseAnimation();
    else if (actionController->CanPetBeAssigned())  // unless others have set out for it meanwhile
        pet.SetWalkToAction(*actionController);
}

void ActionColliderTrigger::ForgetPetsBelow() {
    petsBelow.clear();
    ResetValues();
}

// --- the frame -------------------------------------------------------------------------------------------------------

void ActionColliderTrigger::Update() {
    // petsBelow is filled only where there is a drag controller, so none is checked for here. The
    // choice is made anew because distances change while the object moves.
    if (!petsBelow.empty() && objectDragController->IsDragEnabled()) ChooseClosestPet();
    // The answer can change while the pet stays the same, for example when another one takes the
    // last place.
    if (currentPet && highlightController) highlightController->EnableOutlines(CanPerform(*currentPet));
}

void ActionColliderTrigger::TriggerStay(engine::Collider& other) {
    if (!PickupObject::AnyObjectIsClicked()) return;
    PetBehaviour* pet = PetOf(other);
    if (!pet) return;
    if (pet->GetCurrentState() == PetState::Dragged) {
        isUnderHeldPet = true;
        // The call can come again while the colliders overlap; this keeps the trigger from being
        // registered twice for the same pet.
        if (currentPet.Get() == pet) return;
        pet->GetDragController()->AddActionColliderTrigger(*this);
        ChangeClosestPet(pet);
    } else if (objectDragController && objectDragController->IsDragging()) {
        if (std::ranges::find(petsBelow, engine::Ref(pet)) != petsBelow.end()) return;
        petsBelow.emplace_back(pet);
        ChooseClosestPet();
    }
}

void ActionColliderTrigger::TriggerExit(engine::Collider& other) {
    PetBehaviour* pet = PetOf(other);
    if (!pet) return;
    if (pet->GetCurrentState() == PetState::Dragged) {
        isUnderHeldPet = false;
        if (!currentPet) return;
        currentPet->GetDragController()->RemoveActionColliderTrigger(*this);
        ChangeClosestPet(nullptr);
    } else if (objectDragController && objectDragController->IsDragging()) {
        // The pet that leaves must be gone from both currentPet and petsBelow before the new
        // choice. Left in either, it could be chosen again.
        if (currentPet.Get() == pet) currentPet = nullptr;
        std::erase(petsBelow, engine::Ref(pet));
        ChooseClosestPet();
    }
}

void ActionColliderTrigger::Enabled() {
    inUse->emplace_back(this);
}

void ActionColliderTrigger::Disabled() {
    std::erase(*inUse, engine::Ref(this));
    if (!objectDragController || !currentPet) return;
    ForgetPetsBelow();
}

void ActionColliderTrigger::Fields(engine::FieldList& f) {
    // actionController must be set wherever pets are met, since CanPerform uses it unchecked. The
    // other two may be missing: the object then cannot be carried, or has no outlines.
    f("actionController", actionController);
    f("objectDragController", objectDragController);
    f("highlightController", highlightController);
}

}  // namespace game
