/*
 * Keeps a scene-wide list of activities and the link between an activity and the one pet that uses
 * it. Created enters an activity under its state, and the static lookups walk that list, passing
 * over entries whose activity is gone. In this code only Admit and Forget write assignedPet.
 * Sending a pet here only starts its walk to the start position the subclass supplies, and
 * cancelling is handed back to the pet itself.
 */
#include "game/pets/actioncontrollerbase.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/world.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petmovement.h"
#include "game/wallet/coincontroller.h"

namespace game {

namespace {
constexpr float kInfinity = std::numeric_limits<float>::infinity();
constexpr float kCoinsAside = 1;  // units

// In the order in which the activities were created; those of the last scene go when the first new one comes.
engine::AppStatic<std::vector<std::pair<PetState, engine::Ref<ActionControllerBase>>>> sceneActions;
}  // namespace

// Infinity marks "none" because zero would be an ordinary place in the room. Test for it with
// HasStartPosition.
const engine::Vec3 kNoStartPosition(kInfinity);

bool HasStartPosition(engine::Vec3 position) {
    return std::isfinite(position.x);
}

ActionControllerBase* ActionControllerBase::GetSpecificAction(PetState state) {
    for (auto& [served, action] : *sceneActions)
        if (served == state && action) return action.Get();
    return nullptr;
}

std::vector<ActionControllerBase*> ActionControllerBase::AllActions() {
    std::vector<ActionControllerBase*> all;
    for (auto& [state, action] : *sceneActions)
        if (action) all.push_back(action.Get());
    return all;
}

std::vector<ActionControllerBase*> ActionControllerBase::GetAllAvailableActions(bool isAdult) {
    std::vector<ActionControllerBase*> available;
    for (ActionControllerBase* action : AllActions()) {
        if (action->actionAccessType != ActionAccessType::Randomizable) continue;
        // Anything but Child counts as adults only: an activity for Adult is left out when isAdult
        // is false, while one for Child passes either way.
        if (action->minStageRequired != Stage::Child && !isAdult) continue;
        if (!action->object().IsActive() || !action->IsEnabled() || !action->CanPetBeAssigned()) continue;
        available.push_back(action);
    }
    return available;
}

PetBehaviour* ActionControllerBase::GetAssignedPet() const {
    return assignedPet.Get();
}

// Beside the pet, where they don't cover its face.
void ActionControllerBase::DropCoins(bool hadNeed) const {
    engine::Vec3 place = object().Position();
    // The coins land on the side away from the pet. With the activity at x 4 and the pet at 5 the
    // difference is -1, so they fall at 3; at equal x they go to 5, the positive side.
    if (assignedPet) place.x += std::copysign(kCoinsAside, place.x - assignedPet->object().Position().x);
    if (auto* coins = CoinController::Instance()) coins->SpawnCoins(hadNeed, actionType, place);
}

bool ActionControllerBase::IsUsedBy(const PetBehaviour& pet) const {
    return assignedPet.Get() == &pet;
}

// Who was called later goes in the stead of the one before.
void ActionControllerBase::Admit(PetBehaviour& pet) {
    // Must run before the new pet is written, since the base cancel ignores its argument and
    // cancels whoever assignedPet names. Admitting the same pet again cancels nothing.
    if (assignedPet && assignedPet != &pet) CancelPetGoingToAction(assignedPet.Get());
    assignedPet = &pet;
}

void ActionControllerBase::Forget(const PetBehaviour& pet) {
    // A pet that was already replaced may still be forgotten late; without this test it would
    // throw out its successor and stop that one's visit.
    if (!IsUsedBy(pet)) return;
    assignedPet = nullptr;
    visit.Stop();
}

void ActionControllerBase::AssignPetToAction(PetBehaviour& pet) {
    pet.Movement().WalkToTarget(GetActionStartPosition(pet));
}

void ActionControllerBase::CancelPetGoingToAction(PetBehaviour*) {
    if (assignedPet) assignedPet->CancelActionSequence();
}

void ActionControllerBase::Created() {
    // Dragged is the default of actionType, so an activity whose type was never set is caught
    // here. It is only logged, and registration goes on.
    if (minStageRequired == Stage::Baby || actionType == PetState::Dragged)
        engine::LogError(
            engine::Format("{} -> {} action controller is not setup properly. Check action type and min stage "
                           "required (Min stage should be Child or Adult)",
                           engine::World::ActiveScene(), object().name));
    std::erase_if(*sceneActions, [](const auto& entry) { return !entry.second; });
    // A second activity for the same state stays out of the list, so AllActions and
    // GetAllAvailableActions don't return it either.
    if (!GetSpecificAction(actionType)) sceneActions->emplace_back(actionType, this);
}

void ActionControllerBase::Fields(engine::FieldList& f) {
    f("actionAccessType", actionAccessType);
    f("actionType", actionType);
    f("minStageRequired", minStageRequired);
    f("arriveWithin", rules.arriveWithin);
    f("movesPetIn", rules.movesPetIn);
    f("petsRunThere", rules.petsRunThere);
    f("petsDropBall", rules.petsDropBall);
    f("showsPet", rules.showsPet);
}

}  // namespace game
