#include "game/activities/toys/trampoline.h"

#include "engine/core/fields.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"

namespace game {

void TrampolineController::ExecuteActionSequence(PetBehaviour& pet) {
    const bool fromLeft = pet.object().Position().x < object().Position().x;
    Start(Visit(&pet, (fromLeft ? jumpTargetPosLeft : jumpTargetPosRight)->Position()));
}

engine::Routine TrampolineController::Visit(engine::Ref<PetBehaviour> pet, engine::Vec3 target) {
    const auto names = pet->Names().toys.bunnies.trampoline;
    const int drawn = names.GetRandomIndex();
    const std::string somersault = names.GetByIndex(drawn);
    Prepare(*pet, target);
    bool stays = co_await Played(pet, names.jumpIn1);
    if (!stays) co_return;
    JumpIn(*pet, "trampolineJumpIn", target);
    stays = co_await Played(pet, names.jumpIn2);
    if (!stays) co_return;
    animationsController->SetAnimation("trampoline" + std::to_string(drawn + 1), 0);
    stays = co_await Played(pet, somersault);
    if (!stays) co_return;
    animationsController->SetAnimation("trampolineBounce", 1);
    stays = co_await Played(pet, names.jumpOut1);
    if (!stays) co_return;
    JumpOut(*pet, "trampolineJumpOut");
    stays = co_await Played(pet, names.jumpOut2);
    if (!stays) co_return;
    Land(pet);
    animationsController->SetEmptyAnimation(1);
}

void TrampolineController::Fields(engine::FieldList& f) {
    JumpToy::Fields(f);
    f("jumpTargetPosLeft", jumpTargetPosLeft);
    f("jumpTargetPosRight", jumpTargetPosRight);
}

}  // namespace game
