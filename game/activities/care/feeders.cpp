/*
 * Runs a meal at a bowl as a coroutine in which the pet's and the bowl's animations play side by
 * side, and the bowl's decide when the pet goes on to its last one. The two kinds of bowl differ
 * in the table that GetNames returns; its pointers to members pick the right animations out of the
 * visiting pet's own names. Taps on the bowl are off from the start of the meal until its end or a
 * reset.
 */
#include "game/activities/care/feeders.h"

#include "engine/core/fields.h"
#include "engine/physics/collider.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petmovement.h"
#include "game/shell/soundscontroller.h"

namespace game {

const FeederController::Names& WaterFeederController::GetNames() const {
    using Care = CareActivityAnimations;
    static const Names names{"waterBowlFilling", "waterBowlDepletion", "SN-tray-fillup-water",
                             &Care::drinkFirst,  &Care::drinkSecond,   &Care::drinkThird};
    return names;
}

const FeederController::Names& FoodFeederController::GetNames() const {
    using Care = CareActivityAnimations;
    static const Names names{"foodBowlFilling", "foodBowlDepletion", "SN-tray-fillup-food",
                             &Care::eatFirst,   &Care::eatSecond,    &Care::eatThird};
    return names;
}

engine::Vec3 FeederController::GetActionStartPosition(PetBehaviour& pet) {
    engine::Vec3 place = ActionWithObject::GetActionStartPosition(pet);
    // A value that HasStartPosition rejects is handed back unchanged, not blended into a point
    // near the bowl.
    if (pet.IsAdult() || !HasStartPosition(place)) return place;
    // With a childDistance of 0.88, a child stands 1.76 units from the bowl where an adult stands
    // 2 units away.
    return engine::Lerp(object().Position(), place, childDistance);
}

void FeederController::AssignPetToAction(PetBehaviour& pet) {
    ActionWithObject::AssignPetToAction(pet);
    pet.Movement().PrepareAgentForAction(0, true);
}

void FeederController::ExecuteActionSequence(PetBehaviour& pet) {
    visit.Start(*this, Meal(&pet));
}

engine::Routine FeederController::Meal(engine::Ref<PetBehaviour> pet) {
    const Names& names = GetNames();
    const CareActivityAnimations care = pet->Names().care;
    // At the water bowl this reads the pet's drinkFirst, drinkSecond and drinkThird, at the food
    // bowl its eatFirst and so on.
    const std::string first = care.*names.first, second = care.*names.second, third = care.*names.third;
    clickCollider->SetEnabled(false);
    SoundsController::The().PlayOnce(names.fillUpSound);
    if (pet->GetSpecies() != Species::bunny) {
        pet->DisableSortingGroup();
        pet->SetParent(*parent);
    }
    pet->SetRotation(petRotation);
    // The second animation loops and has no end of its own; the pet stays in it until the third is
    // set below.
    pet->Animations().SetAnimation(first, 0).SetOnComplete(
        this, [pet, second] { pet->Animations().SetAnimation(second, 0).SetLoop(true); });
    co_await Played(animationsController, names.bowlFilling);
    // Stretched or squeezed to last refillTime, so this sets how long the pet goes on eating or
    // drinking.
    animationsController->SetAnimation(names.bowlDepletion, 0).SetDuration(refillTime);
    co_await Played(animationsController);
    co_await Played(pet, third);
    clickCollider->SetEnabled(true);
    pet->OnActionFinish(OnActionFinishState::OffsetOnNavMesh);
}

void FeederController::ResetObject() {
    animationsController->ResetTrack(0);
    animationsController->SetToSetupPose();
    // A meal that is cut short does not reach its own last lines, so taps are turned on here as
    // well.
    clickCollider->SetEnabled(true);
}

void FeederController::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("animationsController", animationsController);
    f("clickCollider", clickCollider);
    f("parent", parent);
    f("petRotation", petRotation);
    f("refillTime", refillTime);
    f("childDistance", childDistance);
}

}  // namespace game
