#include "game/activities/care/toilets.h"

#include "engine/core/fields.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"

namespace game {

// --- dogs --------------------------------------------------------------------------------------------------------

engine::Vec3 DogWCController::GetActionStartPosition(PetBehaviour& pet) {
    return (pet.GetStage() == Stage::Child ? childWalkTarget : adultWalkTarget)->Position();
}

void DogWCController::ExecuteActionSequence(PetBehaviour& pet) {
    visit.Start(*this, Visit(&pet));
}

engine::Routine DogWCController::Visit(engine::Ref<PetBehaviour> dog) {
    dog->SetRotation(dog->IsAdult() ? Facing::Left : Facing::Right);
    dog->Animations().SetAnimation(dog->Names().care.wc1, 0).SetDuration(refillTime);
    co_await Played(dog);
    animationsController->SetAnimation("wc2", 0).SetOnComplete(this, [this] { ResetObject(); });
    if (dog->IsAdult()) co_await Played(dog, dog->Names().care.wc2);
    dog->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
}

void DogWCController::ResetObject() {
    animationsController->SetAnimation("wcIdle1", 0).SetLoop(true);
}

void DogWCController::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("animationsController", animationsController);
    f("refillTime", refillTime);
    f("adultWalkTarget", adultWalkTarget);
    f("childWalkTarget", childWalkTarget);
}

// --- cats and bunnies ----------------------------------------------------------------------------------------------

void CatBunnyWCController::ExecuteActionSequence(PetBehaviour& pet) {
    engine::Ref<PetBehaviour> user = &pet;
    pet.SetParent(*parent);
    pet.EnableBoneFollower(*skeletonRenderer, "placeholder");
    pet.SetRotation(Facing::Right);
    pet.Animations().AddEventHandleCallback(this, [this, user](const std::string& event) {
        if (event != "flip") return;
        user->SetRotation(Facing::Left);
        user->Animations().RemoveEventHandleCallback(this);
    });
    animationsController->SetAnimation("wc1", 1);
    pet.Animations().SetAnimation("adult00careActivityWc1", 0).SetOnComplete(this, [this, user] {
        if (!IsUsedBy(*user)) return;
        ResetObject();
        user->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
    });
}

void CatBunnyWCController::ResetObjectMidAction(PetBehaviour& pet) {
    pet.Animations().RemoveEventHandleCallback(this);
    ResetObject();
}

void CatBunnyWCController::ResetObject() {
    animationsController->StopAnimationOnTrack(1);
    animationsController->SetToSetupPose();
}

void CatBunnyWCController::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("animationsController", animationsController);
    f("parent", parent);
    f("skeletonRenderer", skeletonRenderer);
}

}  // namespace game
