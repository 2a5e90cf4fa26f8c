/*
 * Starts one of two coroutines, chosen by whether the pet is an adult. Each sets an animation on
 * the toy, waits for the pet's matching one through Played, and calls Finish as its last step.
 * ResetObject frees the toy's track, restores its pose and unlocks it.
 */
#include "game/activities/toys/xylophone.h"

#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"

namespace game {

void XylophoneController::ExecuteActionSequence(PetBehaviour& pet) {
    Begin(pet);
    pet.DisableSortingGroup();
    pet.SetRotationToLookAt(object().Position());
    visit.Start(*this, pet.IsAdult() ? PlayTune(&pet) : HopOnBars(&pet));
}

engine::Routine XylophoneController::PlayTune(engine::Ref<PetBehaviour> pet) {
    // A copy, held in the coroutine's frame, so it lasts through the waits below.
    const auto names = pet->Names().toys.bunnies.xylophoneAdult;
    const int drawn = names.GetRandomIndex();
    const std::string tune = names.GetByIndex(drawn);
    animationsController->SetAnimation("xylophoneStart", 0);
    co_await Played(pet, names.start);
    // The tune's index also picks the toy's animation, counted from 1: index 2 goes with
    // "xylophone3".
    animationsController->SetAnimation("xylophone" + std::to_string(drawn + 1), 0);
    co_await Played(pet, tune);
    animationsController->SetAnimation("xylophoneend", 0);
    co_await Played(pet, names.end);
    Finish(pet);
}

engine::Routine XylophoneController::HopOnBars(engine::Ref<PetBehaviour> pet) {
    const auto names = pet->Names().toys.bunnies.xylophoneChild;
    const int drawn = names.GetRandomIndex();
    const std::string hops = names.GetByIndex(drawn);
    animationsController->SetAnimation("xylophoneChild" + std::to_string(drawn + 1), 0);
    co_await Played(pet, hops);
    Finish(pet);
}

void XylophoneController::ResetObject() {
    animationsController->StopAnimationOnTrack(0);
    animationsController->SetToSetupPose();
    Unlock();
}

}  // namespace game
