// What the test tools do to the pets of a room.

#include <algorithm>
#include <limits>

#include "game/pets/petgrowth.h"
#include "game/pets/pethatching.h"
#include "game/pets/petmood.h"
#include "game/pets/petmovement.h"
#include "game/pets/petneeds.h"
#include "game/pets/petsleep.h"
#include "game/pets/petuimodule.h"
#include "game/pets/roompetbehaviour.h"

namespace game {

// Forces pets into a wanted condition for testing, by writing to their hatching, sleep, need and
// growth components. The tools for the whole room go through ForEachPet, which works on a copy of
// the list and skips pets that are gone, so an action may add or remove pets. Tools that set a
// stage, an age or a scale call TestHoldAge afterwards, except TestIncreaseAge and
// TestSetPetsToGrown.
void RoomPetBehaviour::TestForceHatch() {
    ForEachPet([](RoomPetBehaviour& pet) {
        // Only the time is set; the hatching itself is left to the egg's step in Update.
        if (pet.stage == Stage::Baby) pet.hatching->SetHatchTime(0, 0);
    });
}

void RoomPetBehaviour::TestEndSleep() {
    ForEachPet([](RoomPetBehaviour& pet) {
        if (pet.currentState == PetState::Sleeping) pet.TestWakeupFromSleep();
    });
}

void RoomPetBehaviour::TestWakeupFromSleep() {
    // The largest float exceeds any sleep time, so the time left need not be known.
    sleep->ReduceSleepTime(std::numeric_limits<float>::max());
}

void RoomPetBehaviour::TestRandomizeWalk() {
    ForEachPet([](RoomPetBehaviour& pet) {
        if (pet.IsState({PetState::Idling, PetState::Walking})) pet.Movement().RandomizeWalkTarget();
    });
}

void RoomPetBehaviour::TestAskNeed() {
    ForEachPet([](RoomPetBehaviour& pet) {
        PetNeed* need = pet.needs->GetOpenNeed();
        if (!need) return;
        // The need is emptied and unlocked together; TestRemoveNeeds does the opposite with a
        // full, locked need.
        need->SetValue(0);
        need->SetLock(false);
        pet.mood->StayContent();
    });
}

void RoomPetBehaviour::TestAskSpecificNeed(int needIndex) {
    ForEachPet([needIndex](RoomPetBehaviour& pet) {
        // Eggs are passed over because SetState refuses them. The test for an empty list also
        // keeps size() - 1 below from wrapping around.
        if (pet.stage == Stage::Baby || pet.needs->All().empty()) return;
        pet.mood->RemoveDirt();
        // What the pet is doing is ended and the pet set to idle before it is asked for something
        // new.
        pet.CancelAllActions(false);
        pet.SetState(PetState::Idling);
        const std::vector<PetNeed>& all = pet.needs->All();
        // The index is a position in All(). With 5 needs, 9 becomes 4, the last; a negative index
        // turns into a huge number in the cast and ends at the last one, too.
        pet.needs->AskSpecificNeed(all[std::min(static_cast<std::size_t>(needIndex), all.size() - 1)].GetNeedType());
    });
}

void RoomPetBehaviour::TestRemoveNeeds() {
    ForEachPet([](RoomPetBehaviour& pet) {
        PetNeed* need = pet.needs->GetOpenNeed();
        if (!need) return;
        need->SetValue(1);
        need->SetLock(true);
        pet.mood->StayContent(10'000);
    });
}

void RoomPetBehaviour::TestIncreaseAge() {
    // Adds to the present age, where TestSetAgeAlpha replaces it.
    ForEachPet([](RoomPetBehaviour& pet) { pet.growth->IncreaseAgeAlpha(2600); });
}

void RoomPetBehaviour::TestSetToChild() {
    ForEachPet([](RoomPetBehaviour& pet) {
        pet.growth->TestSetStage(Stage::Child);
        pet.growth->TestHoldAge();
    });
}

void RoomPetBehaviour::TestSetToAdult() {
    ForEachPet([](RoomPetBehaviour& pet) {
        pet.growth->TestSetStage(Stage::Adult);
        pet.growth->TestHoldAge();
    });
}

void RoomPetBehaviour::TestSetAgeAlpha(float alpha) {
    ForEachPet([alpha](RoomPetBehaviour& pet) {
        pet.growth->TestSetAge(alpha);
        pet.growth->TestHoldAge();
    });
}

void RoomPetBehaviour::TestSetPetScale(float scaleAlpha) {
    ForEachPet([scaleAlpha](RoomPetBehaviour& pet) {
        pet.growth->SetPetScale(scaleAlpha);
        pet.growth->TestHoldAge();
    });
}

void RoomPetBehaviour::TestSetPetsToGrown() {
    ForEachPet([](RoomPetBehaviour& pet) {
        pet.hatching->SetHatchTime(0, 0);
        pet.hatching->SetHatchConfirmed();
        // An egg leaves in this call and not in a later frame, so that the growth steps below
        // follow its hatching.
        if (pet.stage == Stage::Baby) pet.hatching->EnterRoom();  // at once
        pet.growth->SetAdultTransitionConfirmed(true);
        pet.growth->SetAge(5000, 0);
    });
}

}  // namespace game
