/*
 * Feeds up to two bunnies, each with a place of its own. A place is reserved through pet when a
 * bunny sets out or is dropped on the tree, and petInPosition is set only when the meal starts.
 * Finishing, cancelling and both resets go through Leave, which clears the place and lets the tree
 * rest once nobody eats. The tree's animation and lock are shared by both places.
 */
#include "game/activities/toys/minitree.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/render/particlesystem.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/skeletonslotattachment.h"
#include "game/decor/decoratableparticles.h"
#include "game/decor/decoritem.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petmovement.h"
#include "game/touch/objectdragcontroller.h"

namespace game {

// --- places --------------------------------------------------------------------------------------------------------

bool MiniTreeController::CanPetBeAssigned() {
    // A bunny on its way already fills a place here, but not in CanPetBeSnappedOn. With two still
    // walking, no third is sent, yet one can be dropped on the tree.
    return IsAvailable() && (!places[0].pet || !places[1].pet);
}

bool MiniTreeController::CanPetBeSnappedOn() {
    return IsAvailable() && (!places[0].petInPosition || !places[1].petInPosition);
}

MiniTreeController::Place* MiniTreeController::PlaceOf(const PetBehaviour& pet) {
    for (Place& place : places)
        if (place.pet.Get() == &pet) return &place;
    return nullptr;
}

MiniTreeController::Place& MiniTreeController::GetAvailablePositionOnAssign(const PetBehaviour& pet) {
    // A bunny keeps the place it has, so asking again on the way does not send it to the other
    // side.
    if (Place* own = PlaceOf(pet)) return *own;
    // With both places taken this still gives the right one, so CanPetBeAssigned has to be asked
    // first.
    return places[0].pet ? places[1] : places[0];
}

MiniTreeController::Place& MiniTreeController::GetCloserPositionOnSnap(const PetBehaviour& pet) {
    if (Place* own = PlaceOf(pet)) return *own;
    auto distanceTo = [&pet](const Place& place) {
        return engine::Distance(pet.object().Position(), place.startPosTransform->Position());
    };
    const bool leftIsCloser = distanceTo(places[0]) < distanceTo(places[1]);
    if (leftIsCloser && !places[0].petInPosition) return places[0];
    // Reached when the right place is at least as near or a bunny eats on the left. The left one
    // is then taken only if the right is occupied too, as with a bunny dropped at the right while
    // another eats there.
    return places[1].petInPosition ? places[0] : places[1];
}

engine::Vec3 MiniTreeController::GetActionStartPosition(PetBehaviour& pet) {
    const bool dropped = pet.GetCurrentState() == PetState::SnappingToAction;
    return (dropped ? GetCloserPositionOnSnap(pet) : GetAvailablePositionOnAssign(pet)).startPosTransform->Position();
}

// --- coming and going ----------------------------------------------------------------------------------------------

void MiniTreeController::AssignPetToAction(PetBehaviour& pet) {
    Place& place = GetAvailablePositionOnAssign(pet);
    place.pet = &pet;
    pet.Movement().WalkToTarget(place.startPosTransform->Position());
}

void MiniTreeController::OnSnapPetToAction(PetBehaviour& pet) {
    Place& place = GetCloserPositionOnSnap(pet);
    // The bunny that was still walking here is sent off before the place changes hands, as
    // cancelling finds its place through this very field.
    if (place.pet && place.pet != &pet) CancelPetGoingToAction(place.pet.Get());
    place.pet = &pet;
}

void MiniTreeController::CancelPetGoingToAction(PetBehaviour* pet) {
    for (Place& place : places) {
        // Holds the bunny by itself, because Leave clears the place's reference before the bunny
        // is used again.
        engine::Ref<PetBehaviour> bunny = place.pet;
        if (!bunny || (pet && bunny != pet)) continue;
        Leave(*bunny);
        if (bunny->GetCurrentActionController() == this) bunny->CancelActionSequence();
    }
}

void MiniTreeController::Leave(PetBehaviour& pet) {
    Place* place = PlaceOf(pet);
    if (!place) return;
    place->pet = nullptr;
    place->petInPosition = false;
    // While the other bunny still eats, the tree keeps its animation and its lock.
    if (places[0].petInPosition || places[1].petInPosition) return;
    animationsController->SetAnimation("animation", 0).SetLoop(true);
    Unlock();
}

// --- the meal ------------------------------------------------------------------------------------------------------

void MiniTreeController::ExecuteActionSequence(PetBehaviour& pet) {
    Place* place = PlaceOf(pet);
    if (!place) return;
    engine::Ref<PetBehaviour> bunny = &pet;
    const bool isLeft = place == &places[0];
    place->petInPosition = true;
    Lock();
    pet.SetParent(*parent);
    pet.SetRotation(isLeft ? Facing::Right : Facing::Left);
    GiveFruit(pet);
    animationsController->SetAnimation(isLeft ? "eatLeft" : "eatRight", 0);
    if (leaves)
        for (const auto& particles : leaves->GetCurrentParticles()) particles->Play();
    pet.Animations().SetAnimation(pet.Names().toys.bunnies.miniTree.eat1, 0).SetOnComplete(this, [this, bunny] {
        // The bunny may have lost its place or turned to another action before this end; finishing
        // then would disturb what it does now.
        if (!PlaceOf(*bunny) || bunny->GetCurrentActionController() != this) return;
        Leave(*bunny);
        bunny->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
    });
}

// It shows only while the bunny eats, but stays in its look until that is made anew.
void MiniTreeController::GiveFruit(PetBehaviour& pet) {
    if (skeletonAttachment) pet.TakeOff(*skeletonAttachment);
    skeletonAttachment = engine::Random::Any(ItemsOf(miniBallAttachments, ThemeOf(decorItem)));
    const std::vector<std::string>& worn = pet.GetPreviewAttachments();
    // A fruit whose name the bunny already wears is not put on a second time.
    if (std::ranges::find(worn, skeletonAttachment->name) == worn.end()) pet.PutOnForAMoment(*skeletonAttachment);
}

void MiniTreeController::Fields(engine::FieldList& f) {
    Toy::Fields(f);
    f("leftPetPosition", places[0].startPosTransform);
    f("rightPetPosition", places[1].startPosTransform);
    f("decorItem", decorItem);
    f("miniBallAttachments", miniBallAttachments);
    f("leaves", leaves);
}

}  // namespace game
