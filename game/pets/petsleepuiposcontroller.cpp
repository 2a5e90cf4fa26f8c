/*
 * Moves the floating signs of sleeping pets apart when both bed places of an authored pair are
 * taken. It first collects the taken places, then adds up the offsets per place, and last hands
 * each pet in bed its sum.
 */
#include "game/pets/petsleepuiposcontroller.h"

#include <map>

#include "engine/core/fields.h"
#include "game/pets/petsleep.h"
#include "game/pets/petuimodule.h"
#include "game/pets/roompetbehaviour.h"

namespace game {

void PetSleepUIPosController::AdjustSleepingUIPositions(const std::vector<engine::Ref<RoomPetBehaviour>>& pets) {
    std::map<int, engine::Vec2> offsets;  // of the places that are taken
    for (auto& pet : pets)
        if (pet && pet->Sleep().GetBedPositionIndex() >= 0)
            offsets.emplace(pet->Sleep().GetBedPositionIndex(), engine::Vec2(0));
    // Offsets add up: with pairs 0-1 and 1-2 and all three places taken, place 1 gets one offset
    // from each pair.
    for (const PosAdjustmentCorrelation& pair : posAdjustments) {
        auto first = offsets.find(pair.bedIndex1), second = offsets.find(pair.bedIndex2);
        if (first == offsets.end() || second == offsets.end()) continue;
        first->second += pair.posAdjustment1;
        second->second += pair.posAdjustment2;
    }
    // A sleeper without a neighbour gets zero, which brings its signs back to their start
    // position.
    for (auto& pet : pets)
        if (pet && pet->Sleep().GetBedPositionIndex() >= 0)
            pet->GetUiModule()->AdjustPosition(offsets[pet->Sleep().GetBedPositionIndex()]);
}

void PetSleepUIPosController::PosAdjustmentCorrelation::Fields(engine::FieldList& f) {
    f("bedIndex1", bedIndex1);
    f("bedIndex2", bedIndex2);
    f("posAdjustment1", posAdjustment1);
    f("posAdjustment2", posAdjustment2);
}

void PetSleepUIPosController::Fields(engine::FieldList& f) {
    f("posAdjustments", posAdjustments);
}

}  // namespace game
