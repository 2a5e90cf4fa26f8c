/*
 * Carries out the testers' commands on the pets of the room. Each function walks over the pets,
 * and several pass over those whose stage, state or needs do not fit. Nothing is kept here: the
 * changes go to the pet's own parts, such as its hatching, needs and growth. The functions of the
 * age changer also hold the age after setting it, so that the pet's own growth does not undo the
 * choice.
 */
#include "game/console/pettests.h"

#include <algorithm>
#include <limits>

#include "game/pets/petgrowth.h"
#include "game/pets/pethatching.h"
#include "game/pets/petmood.h"
#include "game/pets/petmovement.h"
#include "game/pets/petneeds.h"
#include "game/pets/petsleep.h"
#include "game/pets/roompetbehaviour.h"

namespace game {

void TestForceHatch() {
    RoomPetBehaviour::ForEachPet([](RoomPetBehaviour& pet) {
        if (pet.GetStage() == Stage::Baby) pet.Hatching().SetHatchTime(0, 0);
    });
}

void TestEndSleep() {
    RoomPetBehaviour::ForEachPet([](RoomPetBehaviour& pet) {
        // The largest float is more than any sleep that is left, so the remaining time need not be
        // known.
        if (pet.GetCurrentState() == PetState::Sleeping) pet.Sleep().ReduceSleepTime(std::numeric_limits<float>::max());
    });
}

void TestRandomizeWalk() {
    RoomPetBehaviour::ForEachPet([](RoomPetBehaviour& pet) {
        if (pet.IsState({PetState::Idling, PetState::Walking})) pet.Movement().RandomizeWalkTarget();
    });
}

void TestAskNeed() {
    RoomPetBehaviour::ForEachPet([](RoomPetBehaviour& pet) {
        PetNeed* need = pet.Needs().GetOpenNeed();
        if (!need) return;
        // The reverse of TestRemoveNeeds, which sets the same need to 1 and locks it.
        need->SetValue(0);
        need->SetLock(false);
        pet.Mood().StayContent();
    });
}

void TestAskSpecificNeed(int needIndex) {
    RoomPetBehaviour::ForEachPet([needIndex](RoomPetBehaviour& pet) {
        const std::vector<PetNeed>& all = pet.Needs().All();
        // Babies are left out. The check for an empty list also keeps the size minus 1 below from
        // wrapping round to a huge number.
        if (pet.GetStage() == Stage::Baby || all.empty()) return;
        // Dirt and running actions are cleared and the pet is set idle first, so that the need is
        // asked from a known state.
        pet.Mood().RemoveDirt();
        pet.CancelAllActions(false);
        pet.SetState(PetState::Idling);
        // An index beyond the list takes the last need: with three needs, 5 becomes 2. A negative
        // index turns into a huge number in the cast and ends there too.
        pet.Needs().AskSpecificNeed(all[std::min(static_cast<std::size_t>(needIndex), all.size() - 1)].GetNeedType());
    });
}

void TestRemoveNeeds() {
    RoomPetBehaviour::ForEachPet([](RoomPetBehaviour& pet) {
        PetNeed* need = pet.Needs().GetOpenNeed();
        if (!need) return;
        need->SetValue(1);
        need->SetLock(true);
        pet.Mood().StayContent(10'000);
    });
}

void TestIncreaseAge() {
    RoomPetBehaviour::ForEachPet([](RoomPetBehaviour& pet) { pet.Growth().IncreaseAgeAlpha(2600); });
}

void TestSetPetsToGrown() {
    RoomPetBehaviour::ForEachPet([](RoomPetBehaviour& pet) {
        // Hatching is finished before the growth is touched. The stage is asked only after the
        // hatch is confirmed, so a pet that is no baby by then does not enter the room again.
        pet.Hatching().SetHatchTime(0, 0);
        pet.Hatching().SetHatchConfirmed();
        if (pet.GetStage() == Stage::Baby) pet.Hatching().EnterRoom();  // at once
        // Confirmed before the age is set, so the adult transition is not left waiting for a
        // confirmation when the new age arrives.
        pet.Growth().SetAdultTransitionConfirmed(true);
        pet.Growth().SetAge(5000, 0);
    });
}

// --- the age changer -------------------------------------------------------------------------------------------------

void TestSetToChild() {
    RoomPetBehaviour::ForEachPet([](RoomPetBehaviour& pet) {
        pet.Growth().TestSetStage(Stage::Child);
        pet.Growth().TestHoldAge();
    });
}

void TestSetToAdult() {
    RoomPetBehaviour::ForEachPet([](RoomPetBehaviour& pet) {
        pet.Growth().TestSetStage(Stage::Adult);
        pet.Growth().TestHoldAge();
    });
}

void TestSetAgeAlpha(float alpha) {
    RoomPetBehaviour::ForEachPet([alpha](RoomPetBehaviour& pet) {
        pet.Growth().TestSetAge(alpha);
        pet.Growth().TestHoldAge();
    });
}

void TestSetPetScale(float scaleAlpha) {
    RoomPetBehaviour::ForEachPet([scaleAlpha](RoomPetBehaviour& pet) {
        pet.Growth().SetPetScale(scaleAlpha);
        pet.Growth().TestHoldAge();
    });
}

}  // namespace game
