// What the test tools do to the pets of a room.

#include <limits>

#include "engine/skeleton/animationstate.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/growth.h"
#include "game/dressup/dressupcontroller.h"
#include "game/pets/petuimodule.h"
#include "game/pets/roompetbehaviour.h"

namespace game {

void RoomPetBehaviour::TestForceHatch() {
    ForEachPet([](RoomPetBehaviour& pet) {
        if (pet.stage == Stage::Baby) pet.curHatchTime = 0;
    });
}

void RoomPetBehaviour::TestEndSleep() {
    ForEachPet([](RoomPetBehaviour& pet) {
        if (pet.currentState == PetState::Sleeping) pet.TestWakeupFromSleep();
    });
}

void RoomPetBehaviour::TestWakeupFromSleep() {
    timerSkipValue = std::numeric_limits<float>::max();
    ReduceSleepTime(true);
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
    ForEachPet([](RoomPetBehaviour& pet) { pet.ageAlpha += 2600; });
}

void RoomPetBehaviour::TestSetToChild() {
    ForEachPet([](RoomPetBehaviour& pet) {
        pet.SetToChild();
        pet.ageChangerActive = true;
    });
}

void RoomPetBehaviour::TestSetToAdult() {
    ForEachPet([](RoomPetBehaviour& pet) {
        pet.SetToAdult();
        pet.ageChangerActive = true;
    });
}

void RoomPetBehaviour::TestSetAgeAlpha(float alpha) {
    ForEachPet([alpha](RoomPetBehaviour& pet) {
        pet.TestSetAge(alpha);
        pet.ageChangerActive = true;
    });
}

void RoomPetBehaviour::TestSetPetScale(float scaleAlpha) {
    ForEachPet([scaleAlpha](RoomPetBehaviour& pet) {
        pet.SetPetScale(scaleAlpha);
        pet.ageChangerActive = true;
    });
}

void RoomPetBehaviour::TestSetPetsToGrown() {
    ForEachPet([](RoomPetBehaviour& pet) {
        pet.curHatchTime = 0;
        pet.SetHatchConfirmed();
        pet.SetAdultTransitionConfirmed(true);
        pet.SetAge(5000, 0);
    });
}

void RoomPetBehaviour::TestSetAge(float alpha) {
    if (IsAdult()) WearOwnSkin(ToString(breed) + "Child");
    ageChangerAlpha = alpha;
    ShowAge(alpha);
    petAnimationsController->UpdateSkeleton();
}

void RoomPetBehaviour::SetToChild() {
    ShowStage(Stage::Child);
    TestSetAge(0);
}

void RoomPetBehaviour::SetToAdult() {
    ShowStage(Stage::Adult);
    TestSetAge(1);
    TakeBabyThingsOff(petAnimationsController->GetSkeletonAnimation().State());
}

void RoomPetBehaviour::ShowStage(Stage newStage) {
    stage = newStage;
    UpdateAnimationNames();
    WearOwnSkin(ToString(breed) + ToString(newStage));
    petAnimationsController->StopAnimationOnTrack(6);
    petAnimationsController->StopAnimationOnTrack(7);
    petAnimationsController->UpdateSkeleton();
}

}  // namespace game
