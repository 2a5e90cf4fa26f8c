/*
 * Keeps a companion in step with its pet: the pet's state, action and emotion changes come in
 * through handlers, which cancel, queue or start the companion's own behaviour in the base class.
 * Most of the code handles sharing a bed. Going to sleep hangs the companion under the pet's
 * animated picture, and getting up hangs it back under the pet's container. Walkers make both
 * moves as jump coroutines, while others switch at once. The sleeping code uses the pet without a
 * check, so SetUp must have been given an owner first.
 */
#include "game/pets/petcompanioncontroller.h"

#include <utility>

#include "engine/core/fields.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/tween/tween.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/played.h"
#include "game/companions/companionmovement.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petmovement.h"
#include "game/room/navmeshcontroller.h"
#include "game/shell/scenesmanagement.h"

namespace game {

using engine::Vec3;

namespace {
// Animation tracks: the body's poses and jumps play on one, the special idle on the other, so
// either can be changed alone.
constexpr int kBody = 0, kSpecial = 4;
constexpr int kOrderInBed = 100;
}  // namespace

void PetCompanionController::SetUp(PetBehaviour* owner, CompanionBreed newBreed) {
    SetBreedAndSkin(newBreed);
    if (!owner) return;
    SetSortingLayer("Room Objects");
    EnableBoneFollower(owner->Animations().GetSkeletonAnimation(), "companionFollowTarget" + ToString(movementType));
    TeleportToPet(false);
    pet = owner;
}

bool PetCompanionController::IsPetWalking() {
    return pet && pet->Movement().IsPetWalkingOrFlying();
}
Facing PetCompanionController::GetPetRotation() {
    return pet ? pet->GetRotationEnum() : Facing::None;
}
bool PetCompanionController::IsPetIdling() {
    return pet && pet->GetCurrentState() == PetState::Idling;
}
bool PetCompanionController::IsPetBusy() {
    return pet && pet->IsBusy();
}

// Idling is ignored, so a running action survives the pet coming to rest. Any other state turns
// following back on and cancels what the companion was doing.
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

// A sleeping companion ignores its pet's moods, which keeps the sleeping emotion on show. Anything
// other than Sleepy or Sad ends as happy.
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
    // Stays set until ReturnToArea clears it.
    useTeleport = true;
    if (ScenesManagement::IsActiveScene(Scenes::Sanctuary)) SetParticlesRateOverDistance(0);
}

void PetCompanionController::PrepareForBirthday() {
    CancelAllActions();
    SetState(PetState::DressUp);
    // Loops until the track is emptied, which ResetAfterAction and ResetToSleep do.
    animControl->SetAnimation("04specialIdle", kSpecial).SetLoop(true);
    TeleportToPet(true);
    SetRotation(GetPetRotation());
    SetToHappy();
}

void PetCompanionController::ResetAfterAction() {
    animControl->SetEmptyAnimation(kSpecial);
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

// --- sleeping --------------------------------------------------------------------------------------------------------

void PetCompanionController::SetToSleeping() {
    // The exchange clears the flag as it reads it, so only the first sleep skips the jump and
    // later ones take the normal way.
    if (std::exchange(resetToSleep, false)) return ResetToSleep();
    // Set before the jump begins, so OnEmotionChange already holds back during the flight.
    currentState = PetState::Sleeping;
    if (IsWalker()) {
        jump.Start(*this, JumpIntoBed());
        return;
    }
    LieWithPet();
    ShowEmotion(CompanionEmotion::Sleeping, "03sleeping");
}

void PetCompanionController::LieWithPet() {
    object().SetParent(&pet->Animations().object());
    SetSortingOrder(kOrderInBed);
}

void PetCompanionController::LeaveBed() {
    if (pet) LeavePet(companionMovementContainer->Position());
}

engine::Routine PetCompanionController::JumpIntoBed() {
    bool stays = co_await Played(animControl, "00jumpStart");
    if (!stays) co_return;
    const float flight = animControl->GetAnimationDuration("00jump");
    SimulateMovementInFixedDuration(flight, *GetFollowTransform());  // the pet may still be jumping itself
    // Changes parent and sorting order in mid-flight: with a flight of 0.6 seconds, this happens
    // after 0.3.
    engine::tween::Call(this, flight / 2, [this] { LieWithPet(); });
    stays = co_await Played(animControl, "00jump");
    if (!stays) co_return;
    stays = co_await Played(animControl, "00jumpEnd");
    if (!stays) co_return;
    animControl->SetAnimation("00idle", kBody).SetLoop(true);
    ShowEmotion(CompanionEmotion::Sleeping, "03sleeping");
}

void PetCompanionController::JumpOutOfBed() {
    // Cleared even when the companion is not asleep, as the check comes after it.
    stateAfterWalking = PetState::None;
    if (currentState != PetState::Sleeping) return;
    SetToHappy();
    if (!IsWalker()) {
        LeavePet(companionMovementContainer->Position());
        FinishAction();
        return;
    }
    jump.Start(*this, JumpToFloor());
}

engine::Routine PetCompanionController::JumpToFloor() {
    object().SetParent(&pet->object());  // its picture turns about now
    bool stays = co_await Played(animControl, "00jumpStart");
    if (!stays) co_return;
    // Found once, before the flight: the jump aims at this point and LeavePet then places the
    // companion on it, so both must use the same value.
    const Vec3 landing = NavMeshController::NearestWalkable(companionMovementContainer->Position(), 5);
    SimulateMovementInFixedDuration(animControl->GetAnimationDuration("00jump"), landing);
    stays = co_await Played(animControl, "00jump");
    if (!stays) co_return;
    LeavePet(landing);
    stays = co_await Played(animControl, "00jumpEnd");
    if (stays) FinishAction();
}

// It lay on the pet's picture, which leans back and is of another size.
void PetCompanionController::LeavePet(Vec3 place) {
    // The parent changes first because the local values below are relative to it. Place is a copy
    // taken by the caller beforehand, so these resets do not alter it, and the teleport must
    // follow them to have the last word on position.
    object().SetParent(pet->GetPetContainer());
    object().SetLocalPosition(Vec3(0));
    object().SetLocalEuler(Vec3(0));
    object().SetLocalScale(Vec3(1));
    companionMovementContainer->SetLocalEuler(Vec3(0));
    TeleportToPos(place);
    SetSortingOrder(0);
}

void PetCompanionController::ResetToSleep() {
    moveController->CancelMoving();
    pet->Animations().UpdateSkeleton(1);  // its bones are where they will be
    TeleportToPet(true);
    SetToIdle();
    // Set after SetToIdle, so that the state ends as Sleeping whatever that call leaves behind.
    currentState = PetState::Sleeping;
    LieWithPet();
    animControl->SetEmptyAnimation(kSpecial);
    ShowEmotion(CompanionEmotion::Sleeping, "03sleeping");
}

// --- authored values -------------------------------------------------------------------------------------------------

void PetCompanionController::Fields(engine::FieldList& f) {
    CompanionControllerBase::Fields(f);
    f("resetToSleep", resetToSleep);
}

}  // namespace game
