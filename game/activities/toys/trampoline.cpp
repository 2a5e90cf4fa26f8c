#include "game/activities/toys/trampoline.h"

#include "engine/core/fields.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"

namespace game {

void TrampolineController::ExecuteActionSequence(PetBehaviour& pet) {
    engine::Ref<PetBehaviour> bunny = &pet;
    const bool fromLeft = pet.object().Position().x < object().Position().x;
    const engine::Vec3 target = (fromLeft ? jumpTargetPosLeft : jumpTargetPosRight)->Position();
    const auto& names = pet.Names().toys.bunnies.trampoline;
    Prepare(pet, target);
    pet.Animations().SetAnimation(names.jumpIn1, 0).SetOnComplete(this, [this, bunny, target] {
        if (!IsUsedBy(*bunny)) return;
        JumpIn(*bunny, "trampolineJumpIn", target);
        bunny->Animations()
            .SetAnimation(bunny->Names().toys.bunnies.trampoline.jumpIn2, 0)
            .SetOnComplete(this, [this, bunny] { Bounce(bunny); });
    });
}

void TrampolineController::Bounce(engine::Ref<PetBehaviour> pet) {
    if (!IsUsedBy(*pet)) return;
    const auto& names = pet->Names().toys.bunnies.trampoline;
    const int drawn = names.GetRandomIndex();
    animationsController->SetAnimation("trampoline" + std::to_string(drawn + 1), 0);
    pet->Animations().SetAnimation(names.GetByIndex(drawn), 0).SetOnComplete(this, [this, pet] { Leave(pet); });
}

void TrampolineController::Leave(engine::Ref<PetBehaviour> pet) {
    if (!IsUsedBy(*pet)) return;
    animationsController->SetAnimation("trampolineBounce", 1);
    pet->Animations().SetAnimation(pet->Names().toys.bunnies.trampoline.jumpOut1, 0).SetOnComplete(this, [this, pet] {
        if (!IsUsedBy(*pet)) return;
        JumpOut(*pet, "trampolineJumpOut");
        pet->Animations()
            .SetAnimation(pet->Names().toys.bunnies.trampoline.jumpOut2, 0)
            .SetOnComplete(this, [this, pet] {
                Land(pet);
                animationsController->SetEmptyAnimation(1);
            });
    });
}

void TrampolineController::Fields(engine::FieldList& f) {
    JumpToy::Fields(f);
    f("jumpTargetPosLeft", jumpTargetPosLeft);
    f("jumpTargetPosRight", jumpTargetPosRight);
}

}  // namespace game
