#include "game/activities/toys/frisbeewindow.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/data/prefab.h"
#include "engine/tween/tween.h"
#include "game/activities/toys/frisbee.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/petbehaviour.h"

namespace game {

namespace {
constexpr float kLookAfterIt = 0.5f;  // seconds for which the raccoon's window stays open after the throw
}

void FrisbeeWindowController::Created() {
    RaccoonWindow::Created();
    racoonAnimControl->AddEventHandleCallback(this, [this](const std::string& event) {
        if (event == "frisbeeThrow") LetFly();
    });
}

void FrisbeeWindowController::StartSequence(PetBehaviour& pet) {
    targetPet = &pet;
    OpenWindow();
}

void FrisbeeWindowController::ExecuteActionSequence(PetBehaviour& pet) {
    if (windowOpened) {  // somebody tapped it while the dog was on its way: the frisbee finds a dog by itself
        pet.OnActionFinish(OnActionFinishState::AdjustToNavMesh);
        return;
    }
    pet.SetRotation(Facing::Left);
    pet.Animations().SetAnimation(pet.Names().toys.dogs.frisbee.toyFrisbeeWait, 0).SetLoop(true);
    StartSequence(pet);
}

void FrisbeeWindowController::OpenWindow() {
    Open();
    windowAnimationsController->SetAnimation("open", 0).SetOnComplete(this, [this] { ShowOpened(); });
    sequence.Start(*this, FrisbeeThrowSequence());
}

engine::Routine FrisbeeWindowController::FrisbeeThrowSequence() {
    const float openTime = windowAnimationsController->GetAnimationDuration("open");
    const engine::Ref<AnimationsController> raccoon = racoonAnimControl, window = windowAnimationsController;
    TakeFrisbee();
    engine::tween::Move(raccoon->object(), targetPos->Position(), openTime);
    co_await Played(raccoon, "frisbeeThrow");
    raccoon->SetAnimation("idle1", 0).SetLoop(true);
    engine::tween::Move(raccoon->object(), startPos->Position(), openTime);
    co_await engine::Seconds(kLookAfterIt);
    co_await Played(window, "close");
    ShowClosed(false);
}

// --- the frisbee -----------------------------------------------------------------------------------------------------

void FrisbeeWindowController::TakeFrisbee() {
    frisbee = frisbeePrefab->Instantiate(frisbeeBoneFollower->Position(), engine::Vec3(0), frisbeeBoneFollower.Get())
                  .Get<FrisbeeController>();
    frisbee->SetSkeletonMaskInteraction(engine::MaskInteraction::VisibleInsideMask);
}

void FrisbeeWindowController::LetFly() {
    if (!frisbee) return;
    engine::GameObject& flies = frisbee->object();
    frisbee->SetSkeletonMaskInteraction(engine::MaskInteraction::None);
    frisbee->StartAnimations();
    flies.SetParent(nullptr);
    frisbee->SetTrailRenderersState(true);
    engine::tween::Scale(flies, frisbeeInitialSizeMult, frisbeeInitialDuration);
    engine::tween::RotateZ(flies, 0, frisbeeInitialDuration);  // it was upright in the hand
    engine::tween::Move(flies, frisbeeInitialTarget->Position(), frisbeeInitialDuration).OnComplete([this] {
        PetBehaviour* dog = std::exchange(targetPet, nullptr).Get();
        if (dog && !IsUsedBy(*dog)) dog = nullptr;
        frisbee->StartFlying(dog, frisbeeSpeed, frisbeeRotateSpeed, minDepthTarget->Position().z,
                             maxDepthTarget->Position().z, leftBounds->Position().x, rightBounds->Position().x);
    });
}

// --- a visit that ends early -----------------------------------------------------------------------------------------

void FrisbeeWindowController::ResetObjectMidAction(PetBehaviour&) {
    targetPet = nullptr;
}

void FrisbeeWindowController::ResetObject() {
    if (targetPet) CancelSequence();  // else it throws for others, or looks after the dog that runs already
}

void FrisbeeWindowController::CancelSequence() {
    sequence.Stop();
    targetPet = nullptr;
    if (frisbee && frisbee->object().Parent()) frisbee->object().Destroy();  // still in the raccoon's hand
    ShowClosed(true);
}

void FrisbeeWindowController::Fields(engine::FieldList& f) {
    RaccoonWindow::Fields(f);
    f("frisbeeSpeed", frisbeeSpeed);
    f("frisbeeRotateSpeed", frisbeeRotateSpeed);
    f("frisbeeInitialDuration", frisbeeInitialDuration);
    f("frisbeeInitialSizeMult", frisbeeInitialSizeMult);
    f("minDepthTarget", minDepthTarget);
    f("maxDepthTarget", maxDepthTarget);
    f("leftBounds", leftBounds);
    f("rightBounds", rightBounds);
    f("frisbeeInitialTarget", frisbeeInitialTarget);
    f("frisbeeBoneFollower", frisbeeBoneFollower);
    f("frisbeePrefab", frisbeePrefab);
}

void FrisbeeWindowController::Operations(engine::OperationList& o) {
    o("OnClick", &FrisbeeWindowController::OnClick);
}

}  // namespace game
