#include "game/activities/care/bathcontroller.h"

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/input.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "engine/render/particlesystem.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/activities/care/bathsponge.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/roompetbehaviour.h"
#include "game/room/cameramovementcontroller.h"

namespace game {

namespace {

constexpr float TIME_TO_EXIT_BATH = 10;  // seconds of waiting
constexpr int kDirtyTrack = 3, kDirtTrack = 4;

// Until the pet is above the rim.
float JumpInTime(Species species) {
    switch (species) {
        case Species::dog:
            return 0.16f;
        case Species::cat:
            return 0.6f;
        default:
            return 0.4f;
    }
}

}  // namespace

bool BathController::CanPetBeLifted() const {
    return !bathSponge || !bathSponge->object().IsActive();
}

void BathController::ShowSponge(bool show) {
    if (!bathSponge) return;
    if (show)
        bathSponge->object().SetActive(true);
    else
        bathSponge->Disable();
}

// --- the pet gets in ---------------------------------------------------------------------------------------------

void BathController::ExecuteActionSequence(PetBehaviour& pet) {
    roomPetBehaviour = dynamic_cast<RoomPetBehaviour*>(&pet);
    bathSequenceStep = Step::Waiting;
    petIsTouchedInBath = false;
    timeSinceLastBathAction = 0;
    pet.SetRotation(Facing::Right);
    animationsController->SetAnimation("bath0" + ToString(pet.GetSpecies()), 0, true).SetOnComplete(this, [this] {
        if (bathSequenceStep == Step::Waiting) animationsController->SetAnimation("bath2", 0, true).SetLoop(true);
    });
    engine::Ref<PetBehaviour> bather = &pet;
    setParentTween =
        engine::tween::Call(this, JumpInTime(pet.GetSpecies()), [this, bather] { bather->SetParent(*parent); });
    pet.Animations().SetAnimation(pet.Names().care.shower1, 0).SetOnComplete(this, [this, bather] {
        bathSequenceIsActive = true;
        bather->Animations().SetAnimation(bather->Names().care.shower2, 0).SetLoop(true);
    });
    if (!roomPetBehaviour->IsPerformingNeedAutonomously()) ShowSponge(true);
    pet.EnableBoneFollower(*bathRenderer, "placeholder");
}

// --- step by step ----------------------------------------------------------------------------------------------------

void BathController::Update() {
    if (!bathSequenceIsActive) {
        ReportForgottenPet();
        return;
    }
    timeSinceLastBathAction += engine::Time::Delta();
    clickCollider->SetEnabled(false);
    roomPetBehaviour->StayContent();
    if (timeSinceLastBathAction >= TIME_TO_EXIT_BATH) {
        petIsTouchedInBath = true;
        ShowSponge(false);
    }
    UpdateStep();
    if (engine::Input::TouchCount() == 0) CameraMovementController::ChangeCanMoveState(true);
}

void BathController::UpdateStep() {
    if (roomPetBehaviour->GetCurrentState() != PetState::Bathing) return;
    if (bathSequenceStep == Step::Waiting) {
        if (petIsTouchedInBath || (bathSponge && bathSponge->IsClicked()) ||
            roomPetBehaviour->IsPerformingNeedAutonomously())
            Wash();
    } else if (bathSequenceStep == Step::ReadyToRinse) {
        Rinse();
    }
}

void BathController::Wash() {
    bathSequenceStep = Step::Washing;
    timeSinceLastBathAction = 0;
    WashDirtOff();
    bubblesParticleSystem->Play();
    animationsController->SetAnimation("bath3", 0, true).SetOnComplete(this, [this] {
        animationsController->SetAnimation("bath4", 0, true).SetLoop(true);
        bathSequenceStep = Step::ReadyToRinse;
    });
    engine::Ref<RoomPetBehaviour> pet = roomPetBehaviour;
    pet->Animations().SetAnimation(pet->Names().care.shower3, 0).SetOnComplete(this, [pet] {
        pet->Animations().SetAnimation(pet->Names().care.shower4, 0).SetLoop(true);
    });
}

void BathController::Rinse() {
    bathSequenceStep = Step::Rinsing;
    timeSinceLastBathAction = 0;
    ShowSponge(false);
    animationsController->SetAnimation("bath5", 0, true).SetOnComplete(this, [this] {
        animationsController->SetAnimation("bath6", 0, true);
    });
    engine::Ref<RoomPetBehaviour> pet = roomPetBehaviour;
    pet->Animations().SetAnimation(pet->Names().care.shower5, 0).SetOnComplete(this, [this, pet] {
        pet->Animations().SetAnimation(pet->Names().care.shower6, 0).SetOnComplete(this, [this] { FinishBath(); });
    });
}

void BathController::WashDirtOff() {
    roomPetBehaviour->Animations().SetEmptyAnimation(kDirtyTrack);
    roomPetBehaviour->Animations().SetAnimation(roomPetBehaviour->Names().dirt.dirt0, kDirtTrack);
}

// --- and out ---------------------------------------------------------------------------------------------------------

void BathController::FinishBath() {
    bathSequenceIsActive = petIsTouchedInBath = false;
    bathSequenceStep = Step::Waiting;
    timeSinceLastBathAction = 0;
    WashDirtOff();
    bubblesParticleSystem->Stop();
    if (roomPetBehaviour->GetRotationEnum() == Facing::Right) roomPetBehaviour->SetRotation(Facing::Left);
    animationsController->SetAnimation("bath7" + ToString(roomPetBehaviour->GetSpecies()), 0);
    CameraMovementController::ChangeCanMoveState(true);
    roomPetBehaviour->Animations().SetAnimation(roomPetBehaviour->Names().care.shower7, 0).SetOnComplete(this, [this] {
        ReleasePet();
    });
}

void BathController::ReleasePet() {
    engine::Ref<RoomPetBehaviour> pet = std::exchange(roomPetBehaviour, nullptr);
    if (!pet || !IsUsedBy(*pet)) return;
    assignedPet = nullptr;
    audioSource->Stop();
    clickCollider->SetEnabled(true);
    animationsController->SetAnimation("bathIdle", 0).SetLoop(true);
    pet->DisableBoneFollower();
    pet->OnActionFinish(OnActionFinishState::AdjustToNavMesh);
}

void BathController::ResetObject() {
    setParentTween.Cancel();
    timeSinceLastBathAction = 0;
    bubblesParticleSystem->Stop();
    ShowSponge(false);
    audioSource->Stop();
    bathSequenceIsActive = petIsTouchedInBath = false;
    clickCollider->SetEnabled(true);
    if (std::exchange(bathSequenceStep, Step::Waiting) == Step::Waiting) return;
    animationsController->SetAnimation("bath8", 0).SetOnComplete(this, [this] {
        animationsController->SetAnimation("bathIdle", 0).SetLoop(true);
    });
}

void BathController::ReportForgottenPet() {
    if (!assignedPet || assignedPet->IsStateAfterWalking({PetState::Bathing})) return;
    engine::LogOnce(
        engine::LogLevel::Error,
        engine::Format("Bath controller was not cleared! Pet assigned to Bath: {}. Previous state: {}. Current "
                       "state: {}. State after: {}",
                       assignedPet->object().name, ToString(assignedPet->GetPrevState()),
                       ToString(assignedPet->GetCurrentState()), ToString(assignedPet->GetStateAfterWalking())));
}

void BathController::Fields(engine::FieldList& f) {
    ActionWithObject::Fields(f);
    f("parent", parent);
    f("animationsController", animationsController);
    f("clickCollider", clickCollider);
    f("bathRenderer", bathRenderer);
    f("bathSponge", bathSponge);
    f("audioSource", audioSource);
    f("bubblesParticleSystem", bubblesParticleSystem);
}

}  // namespace game
