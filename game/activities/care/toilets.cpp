/*
 * Plays a visit to either toilet as a coroutine. On the turf the dog's animation comes first and
 * the turf's own follows; in the box one pet animation spans the whole visit, and fixed waits
 * place the leaps in and out within it. Both visits turn taps on the object off at the start, and
 * ResetObject turns them on again, after a full visit as well as after a broken one.
 */
#include "game/activities/care/toilets.h"

#include "engine/core/fields.h"
#include "engine/physics/collider.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/activities/care/hop.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"

namespace game {

namespace {
constexpr float kBoxTakeOff = 0.14f, kBoxHop = 0.28f, kBusiness = 5.32f;  // seconds, of the animation in the box
}

// --- dogs --------------------------------------------------------------------------------------------------------

engine::Vec3 DogWCController::GetActionStartPosition(PetBehaviour& pet) {
    return (pet.GetStage() == Stage::Child ? childWalkTarget : adultWalkTarget)->Position();
}

void DogWCController::ExecuteActionSequence(PetBehaviour& pet) {
    visit.Start(*this, Visit(&pet));
}

engine::Routine DogWCController::Visit(engine::Ref<PetBehaviour> dog) {
    clickCollider->SetEnabled(false);
    dog->SetRotation(dog->IsAdult() ? Facing::Left : Facing::Right);
    // The animation is fitted to refillTime, whatever its own length.
    dog->Animations().SetAnimation(dog->Names().care.wc1, 0).SetDuration(refillTime);
    co_await Played(dog);
    // The turf resets itself when its own animation ends, and the visit does not wait for that. An
    // adult plays a second animation meanwhile; a younger dog is finished at once.
    animationsController->SetAnimation("wc2", 0).SetOnComplete(this, [this] { ResetObject(); });
    if (dog->IsAdult()) co_await Played(dog, dog->Names().care.wc2);
    dog->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
}

void DogWCController::ResetObject() {
    clickCollider->SetEnabled(true);
    animationsController->SetAnimation("wcIdle1", 0).SetLoop(true);
}

void DogWCController::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("animationsController", animationsController);
    f("clickCollider", clickCollider);
    f("refillTime", refillTime);
    f("adultWalkTarget", adultWalkTarget);
    f("childWalkTarget", childWalkTarget);
}

// --- cats and bunnies ----------------------------------------------------------------------------------------------

void CatBunnyWCController::ExecuteActionSequence(PetBehaviour& pet) {
    visit.Start(*this, Visit(&pet));
}

engine::Routine CatBunnyWCController::Visit(engine::Ref<PetBehaviour> pet) {
    clickCollider->SetEnabled(false);
    pet->SetRotation(Facing::Right);
    // The pet's animation tells when to turn round. The callback removes itself at the first
    // "flip", so later ones do not turn the pet again.
    pet->Animations().AddEventHandleCallback(this, [this, pet](const std::string& event) {
        if (event != "flip") return;
        pet->SetRotation(Facing::Left);
        pet->Animations().RemoveEventHandleCallback(this);
    });
    // Track 1 is the one that ResetObject stops, so the two have to agree.
    animationsController->SetAnimation("wc1", 1);
    pet->Animations().SetAnimation("adult00careActivityWc1", 0);
    // Counted from the start of the pet's animation, the leap in begins at 0.14 seconds and ends
    // at 0.42, and the leap out begins at 5.74 and ends at 6.02. If the animation changes, these
    // times have to change with it.
    co_await engine::Seconds(kBoxTakeOff);
    co_await HopIn(pet, parent, skeletonRenderer, kBoxHop);
    co_await engine::Seconds(kBusiness);
    const engine::Vec3 landing = GetActionStartPosition(*pet);
    co_await HopOut(pet, landing, kBoxHop);
    // Waits for what is left of the same animation after the landing.
    co_await Played(pet);
    ResetObject();
    pet->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
}

void CatBunnyWCController::ResetObjectMidAction(PetBehaviour& pet) {
    // A visit broken off before the "flip" still has its callback on the pet, where a later
    // animation with that event would turn it.
    pet.Animations().RemoveEventHandleCallback(this);
    ResetObject();
}

void CatBunnyWCController::ResetObject() {
    clickCollider->SetEnabled(true);
    animationsController->StopAnimationOnTrack(1);
    animationsController->SetToSetupPose();
}

void CatBunnyWCController::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("animationsController", animationsController);
    f("clickCollider", clickCollider);
    f("parent", parent);
    f("skeletonRenderer", skeletonRenderer);
}

}  // namespace game
