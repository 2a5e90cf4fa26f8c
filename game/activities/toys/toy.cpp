/*
 * Holds what toys share: Begin locks the toy and seats the pet, Finish undoes that and pays, and
 * the held and shelved checks decide whether pets may come. Collider, drag controller and parent
 * are optional and tested before use.
 */
#include "game/activities/toys/toy.h"

#include "engine/core/fields.h"
#include "engine/physics/collider.h"
#include "engine/skeleton/bonefollower.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"
#include "game/touch/objectdragcontroller.h"

namespace game {

void Toy::Loaded() {
    if (!objectDragController) return;
    for (const auto& place : dynamicPositions)
        objectDragController->KeepInRoom(place->Position() - object().Position());
}

bool Toy::IsHeld() const {
    return objectDragController && objectDragController->IsDragging();
}

bool Toy::IsShelved() const {
    return objectDragController && objectDragController->IsInShelf();
}

bool Toy::CanPetBeAssigned() {
    return ActionWithObject::CanPetBeAssigned() && IsAvailable();
}

bool Toy::CanPetBeSnappedOn() {
    // Unlike assigning, snapping is still allowed while the player holds the toy.
    return ActionWithObject::CanPetBeSnappedOn() && !IsShelved();
}

void Toy::Lock() {
    if (clickCollider) clickCollider->SetEnabled(false);
    if (objectDragController) objectDragController->DisableDrag();
}

void Toy::Unlock() {
    if (clickCollider) clickCollider->SetEnabled(true);
    if (objectDragController) objectDragController->EnableDrag();
}

void Toy::PlayFromStart(const std::string& animation, engine::GameObject& onBone) {
    // The skeleton is updated before the follower reads the bone; otherwise the object would start
    // at the bone's place in the previous animation.
    animationsController->SetAnimation(animation, 0, true).UpdateSkeleton();
    onBone.Need<engine::BoneFollower>().Follow();
}

void Toy::Begin(PetBehaviour& pet) {
    Lock();
    if (parent) pet.SetParent(*parent);
    pet.DisableUiModule();
    pet.SetRotation(petRotation);
}

void Toy::Finish(engine::Ref<PetBehaviour> pet, bool pays) {
    // A pet that has left must not unlock the toy, which may already belong to the next one.
    if (!pet || !IsUsedBy(*pet)) return;
    Unlock();
    if (pays) DropCoins(false);
    pet->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
}

void Toy::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("animationsController", animationsController);
    f("clickCollider", clickCollider);
    f("objectDragController", objectDragController);
    f("parent", parent);
    f("petRotation", petRotation);
}

}  // namespace game
