#include "game/pets/petcompanioncontroller.h"

#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontroller.h"
#include "game/companions/companionmovement.h"
#include "game/pets/petbehaviour.h"
#include "game/shell/scenesmanagement.h"

namespace game {

void PetCompanionController::SetUp(PetBehaviour* owner, CompanionBreed newBreed) {
    SetBreedAndSkin(newBreed);
    if (!owner) return;
    SetSortingLayer("Room Objects");
    EnableBoneFollower(owner->Animations().GetSkeletonAnimation(), "companionFollowTarget" + ToString(movementType));
    TeleportToPet(false);
    pet = owner;
}

engine::Ref<PetBehaviour> PetCompanionController::GetPet() {
    return pet;
}
bool PetCompanionController::IsPetWalking() {
    return pet && pet->IsPetWalkingOrFlying();
}
Facing PetCompanionController::GetPetRotation() {
    return pet ? pet->GetRotationEnum() : Facing::None;
}
bool PetCompanionController::IsPetBusy() {
    return pet && pet->IsBusy();
}

void PetCompanionController::OnStateChangeHandle(PetState state) {
    if (state == PetState::Idling) return;
    if (moveController) moveController->SetFollowState(true);
    CancelAllActions();
}

void PetCompanionController::OnHandleAction(PetState state) {
    if (state != PetState::InteractingWithPets && state != PetState::Sleeping) return;
    SetPendingAction(state);
    SetAction();
}

void PetCompanionController::OnEmotionChange(CompanionEmotion newEmotion) {
    if (currentState == PetState::Sleeping || !pet) return;
    switch (newEmotion) {
        case CompanionEmotion::Sleepy:
            SetToSleepy();
            break;
        case CompanionEmotion::Sad:
            SetToSad();
            break;
        default:
            SetToHappy();
    }
}

void PetCompanionController::PrepareForDressup() {
    CancelAllActions();
    SetState(PetState::DressUp);
    SetToHappy();
    useTeleport = true;
    if (ScenesManagement::IsActiveScene(Scenes::Sanctuary)) SetParticlesRateOverDistance(0);
}

void PetCompanionController::PrepareForBirthday() {
    CancelAllActions();
    SetState(PetState::DressUp);
    animControl->SetAnimation("04specialIdle", 4).SetLoop(true);
    TeleportToPet(true);
    SetRotation(GetPetRotation());
    SetToHappy();
}

void PetCompanionController::ResetAfterAction() {
    animControl->SetEmptyAnimation(4);
    CancelAllActions();
    SetState(PetState::Idling);
}

void PetCompanionController::MoveFromScene() {
    CancelAllActions();
    SetState(PetState::Disabled);
    TeleportToPet(true);
}

void PetCompanionController::ReturnToArea() {
    TeleportToPet(false);
    SetState(PetState::Idling);
    useTeleport = false;
}

}  // namespace game
