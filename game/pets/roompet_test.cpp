// What the test tools do to the pets of a room.

#include <limits>

#include "game/pets/petgrowth.h"
#include "game/pets/pethatching.h"
#include "game/pets/petsleep.h"
#include "game/pets/petuimodule.h"
#include "game/pets/roompetbehaviour.h"

namespace game {

void RoomPetBehaviour::TestForceHatch() {
    ForEachPet([](RoomPetBehaviour& pet) {
        if (pet.stage == Stage::Baby) pet.hatching->SetHatchTime(0, 0);
    });
}

void RoomPetBehaviour::TestEndSleep() {
    ForEachPet([](RoomPetBehaviour& pet) {
        if (pet.currentState == PetState::Sleeping) pet.TestWakeupFromSleep();
    });
}

void RoomPetBehaviour::TestWakeupFromSleep() {
    sleep->ReduceSleepTime(std::numeric_limits<float>::max());
}

void RoomPetBehaviour::TestRandomizeWalk() {
    ForEachPet([](RoomPetBehaviour& pet) {
        if (pet.IsState({PetState::Idling, PetState::Walking})) pet.RandomizeWalkTarget();
    });
}

void RoomPetBehaviour::TestAskNeed() {
    ForEachPet([](RoomPetBehaviour& pet) {
        if (!pet.unlockedNeed) return;
        pet.unlockedNeed->SetValue(0);
        pet.unlockedNeed->SetLock(false);
        pet.timeSinceLastNeed = 0;
    });
}

void RoomPetBehaviour::TestAskSpecificNeed(int needIndex) {
    ForEachPet([needIndex](RoomPetBehaviour& pet) {
        if (pet.stage == Stage::Baby || pet.needs.empty()) return;
        pet.RemoveDirt();
        pet.CancelAllActions(false);
        pet.SetState(PetState::Idling);
        pet.SetNextNeedStats(needIndex);
        pet.unlockedNeed->SetValue(0);
        pet.currentNeed = pet.unlockedNeed;
        pet.timeSinceLastNeed = 0;
        pet.petUiModule->UpdateNeedTag(*pet.currentNeed, [&pet] { pet.PerformNeedTagAction(); });
    });
}

void RoomPetBehaviour::TestRemoveNeeds() {
    ForEachPet([](RoomPetBehaviour& pet) {
        if (!pet.unlockedNeed) return;
        pet.unlockedNeed->SetValue(1);
        pet.unlockedNeed->SetLock(true);
        pet.timeSinceLastNeed = -10000;  // happy for a long time
    });
}

void RoomPetBehaviour::TestIncreaseAge() {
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
        pet.growth->SetAdultTransitionConfirmed(true);
        pet.growth->SetAge(5000, 0);
    });
}

}  // namespace game
