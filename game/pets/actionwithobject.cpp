/*
 * Answers for an activity with room for one pet: assignedPet decides who may come, and which
 * resets are passed on to the subclass's ResetObject and ResetObjectMidAction.
 */
#include "game/pets/actionwithobject.h"

#include <limits>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "game/pets/petbehaviour.h"

namespace game {

bool ActionWithObject::CanPetBeAssigned() {
    return !assignedPet;
}

bool ActionWithObject::CanPetBeSnappedOn() {
    return !assignedPet || assignedPet->GetCurrentState() == PetState::WalkingToAction;
}

void ActionWithObject::ResetActionController(PetBehaviour& pet) {
    // An activity nobody uses is reset for whoever asks, as the pet may have been freed before its
    // reset arrives. Only another pet's use blocks it.
    if (!assignedPet || IsUsedBy(pet)) ResetObject();
}

void ActionWithObject::ResetActionControllerMidAction(PetBehaviour& pet) {
    if (assignedPet && assignedPet != &pet) {
        engine::LogError(engine::Format("Reset mid action called for: {}. Given pet is not the same as assigned pet.",
                                        object().name));
        return;
    }
    ResetObjectMidAction(pet);
}

engine::Vec3 ActionWithObject::GetActionStartPosition(PetBehaviour& pet) {
    // Stays the result when the list is empty or holds only null places. On a tie the earlier
    // place wins: of distances 3, 2 and 2 the second is taken.
    engine::Vec3 nearest = kNoStartPosition;
    float shortest = std::numeric_limits<float>::infinity();
    for (auto& place : dynamicPositions) {
        if (!place) continue;
        float distance = engine::Distance(pet.object().Position(), place->Position());
        if (distance >= shortest) continue;
        shortest = distance;
        nearest = place->Position();
    }
    return nearest;
}

void ActionWithObject::Fields(engine::FieldList& f) {
    ActionControllerBase::Fields(f);
    f("targetObject", targetObject);
    f("dynamicPositions", dynamicPositions);
}

}  // namespace game
