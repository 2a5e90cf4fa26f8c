#include "game/activities/toys/xylophone.h"

#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"

namespace game {

void XylophoneController::ExecuteActionSequence(PetBehaviour& pet) {
    engine::Ref<PetBehaviour> bunny = &pet;
    const BunnyToysAnimations& names = pet.Names().toys.bunnies;
    Begin(pet);
    pet.DisableSortingGroup();
    pet.SetRotationToLookAt(object().Position());
    if (pet.IsAdult()) {
        animationsController->SetAnimation("xylophoneStart", 0);
        pet.Animations().SetAnimation(names.xylophoneAdult.start, 0).SetOnComplete(this, [this, bunny] {
            PlayTune(bunny);
        });
        return;
    }
    const int drawn = names.xylophoneChild.GetRandomIndex();
    animationsController->SetAnimation("xylophoneChild" + std::to_string(drawn + 1), 0);
    pet.Animations().SetAnimation(names.xylophoneChild.GetByIndex(drawn), 0).SetOnComplete(this, [this, bunny] {
        Finish(bunny);
    });
}

void XylophoneController::PlayTune(engine::Ref<PetBehaviour> pet) {
    if (!IsUsedBy(*pet)) return;
    const auto& names = pet->Names().toys.bunnies.xylophoneAdult;
    const int drawn = names.GetRandomIndex();
    animationsController->SetAnimation("xylophone" + std::to_string(drawn + 1), 0);
    pet->Animations().SetAnimation(names.GetByIndex(drawn), 0).SetOnComplete(this, [this, pet] { Bow(pet); });
}

void XylophoneController::Bow(engine::Ref<PetBehaviour> pet) {
    if (!IsUsedBy(*pet)) return;
    animationsController->SetAnimation("xylophoneend", 0);
    pet->Animations().SetAnimation(pet->Names().toys.bunnies.xylophoneAdult.end, 0).SetOnComplete(this, [this, pet] {
        Finish(pet);
    });
}

void XylophoneController::ResetObject() {
    animationsController->StopAnimationOnTrack(0);
    animationsController->SetToSetupPose();
    Unlock();
}

}  // namespace game
