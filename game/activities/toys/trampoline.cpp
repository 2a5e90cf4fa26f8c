/*
 * Takes a bunny through five animations, each waited for before the next: two to jump in, a
 * somersault, two to jump out. The trampoline's own animations are started between these waits, so
 * they keep step with the pet.
 */
#include "game/activities/toys/trampoline.h"

#include "engine/core/fields.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"

namespace game {

void TrampolineController::ExecuteActionSequence(PetBehaviour& pet) {
    // The side is chosen once, from where the pet stands at the start; at equal x it is the right
    // one.
    const bool fromLeft = pet.object().Position().x < object().Position().x;
    visit.Start(*this, Visit(&pet, (fromLeft ? jumpTargetPosLeft : jumpTargetPosRight)->Position()));
}

engine::Routine TrampolineController::Visit(engine::Ref<PetBehaviour> pet, engine::Vec3 target) {
    const auto names = pet->Names().toys.bunnies.trampoline;
    const int drawn = names.GetRandomIndex();
    // The same draw picks the trampoline's animation below: index 0 goes with "trampoline1".
    const std::string somersault = names.GetByIndex(drawn);
    Prepare(*pet, target);
    co_await Played(pet, names.jumpIn1);
    JumpIn(*pet, "trampolineJumpIn", target);
    co_await Played(pet, names.jumpIn2);
    animationsController->SetAnimation("trampoline" + std::to_string(drawn + 1), 0);
    co_await Played(pet, somersault);
    animationsController->SetAnimation("trampolineBounce", 1);
    co_await Played(pet, names.jumpOut1);
    JumpOut(*pet, "trampolineJumpOut");
    co_await Played(pet, names.jumpOut2);
    Land(pet);
    // Clears the bounce that was put on track 1 beside the somersault's track 0.
    animationsController->SetEmptyAnimation(1);
}

void TrampolineController::Fields(engine::FieldList& f) {
    JumpToy::Fields(f);
    f("jumpTargetPosLeft", jumpTargetPosLeft);
    f("jumpTargetPosRight", jumpTargetPosRight);
}

}  // namespace game
