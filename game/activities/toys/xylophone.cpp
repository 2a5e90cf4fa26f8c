#include "game/activities/toys/xylophone.h"

#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"

namespace game {

void XylophoneController::ExecuteActionSequence(PetBehaviour& pet) {
    Begin(pet);
    pet.DisableSortingGroup();
    pet.SetRotationToLookAt(object().Position());
    Start(pet.IsAdult() ? PlayTune(&pet) : HopOnBars(&pet));
}

engine::Routine XylophoneController::PlayTune(engine::Ref<PetBehaviour> pet) {
    const auto names = pet->Names().toys.bunnies.xylophoneAdult;
    const int drawn = names.GetRandomIndex();
    const std::string tune = names.GetByIndex(drawn);
    animationsController->SetAnimation("xylophoneStart", 0);
    bool stays = co_await Played(pet, names.start);
    if (!stays) co_return;
    animationsController->SetAnimation("xylophone" + std::to_string(drawn + 1), 0);
    stays = co_await Played(pet, tune);
    if (!stays) co_return;
    animationsController->SetAnimation("xylophoneend", 0);
    stays = co_await Played(pet, names.end);
    if (stays) Finish(pet);
}

engine::Routine XylophoneController::HopOnBars(engine::Ref<PetBehaviour> pet) {
    const auto names = pet->Names().toys.bunnies.xylophoneChild;
    const int drawn = names.GetRandomIndex();
    const std::string hops = names.GetByIndex(drawn);
    animationsController->SetAnimation("xylophoneChild" + std::to_string(drawn + 1), 0);
    const bool stays = co_await Played(pet, hops);
    if (stays) Finish(pet);
}

void XylophoneController::ResetObject() {
    animationsController->StopAnimationOnTrack(0);
    animationsController->SetToSetupPose();
    Unlock();
}

}  // namespace game
