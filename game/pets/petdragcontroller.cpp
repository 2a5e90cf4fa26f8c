#include "game/pets/petdragcontroller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "game/animation/animationscontroller.h"
#include "game/pets/actioncollidertrigger.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/petneeds.h"
#include "game/pets/roompetbehaviour.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"
#include "game/touch/objectdragcontroller.h"

namespace game {

void PetDragController::Created() {
    GameManager::OnPlaceAllObjects().Add(this, [this] {
        if (petBehaviour->GetCurrentState() == PetState::Dragged) PerformPlacement(false);
    });
}

void PetDragController::OnPointerDown(engine::PointerEvent& event) {
    DragController::OnPointerDown(event);
    if (!GameManager::InputShouldBeBlocked() && petBehaviour->GetStage() != Stage::Baby) Answer();
}

// To every touch, whether it becomes a tap, lifts the pet or finds it in the tub.
void PetDragController::Answer() {
    constexpr double kAnswerTime = 0.5;  // seconds from one answer to the next
    constexpr int kFaceTrack = 2;
    const double now = engine::Time::Now();
    if (petBehaviour->GetCurrentState() == PetState::Sleeping || now - answeredAt < kAnswerTime) return;
    answeredAt = now;
    PlaySound("SN-" + ToString(petBehaviour->GetSpecies()) + (petBehaviour->IsSad() ? "-sad" : "-happy"));
    if (petBehaviour->IsBusy() || petBehaviour->IsSad()) return;
    AnimationsController& animations = petBehaviour->Animations();
    animations.SetAnimationWithPlaceholder(petBehaviour->Names().happyEmotions.laughEmotion, kFaceTrack)
        .SetOnComplete(this, [&animations] { animations.ResetTrack(kFaceTrack); });
}

bool PetDragController::CanPickUp(const engine::PointerEvent&) {
    return petBehaviour->GetStage() != Stage::Baby && petBehaviour->CanDrag();
}

void PetDragController::PickedUp() {
    offsetGranted = true;
    petBehaviour->OnPetPickUp();
}

void PetDragController::LetGo() {
    PerformPlacement(true);
    Vibrate(HapticDuration::Light);
}

void PetDragController::Update() {
    DragController::Update();
    if (IsLifted()) PointAt(FindPointedAt());
}

// From a swing or out of the tub it comes into the hand, instead of being there from one frame to the next.
float PetDragController::Eagerness() const {
    constexpr float kComingTime = 0.25f;  // seconds
    return timeSinceHold / kComingTime;
}

// What it may use under the finger, else under itself: a child may hold it above its bowl, to let it fall. But first
// what stands where the pet is, as a finger on its head points at the furniture behind.
ActionColliderTrigger* PetDragController::FindPointedAt() const {
    constexpr float kChest = 0.7f;  // units above its feet
    const engine::Vec3 feet = object().Position(), chest = feet + engine::Vec3(0, kChest, 0);
    const engine::Vec2 finger = Finger().position;
    const auto seenAt = [this](engine::Vec2 place) { return ActionColliderTrigger::FirstOn(cam->ScreenToRay(place)); };
    ActionColliderTrigger* farther = nullptr;
    for (const engine::Vec2 place :
         {finger, engine::Vec2(cam->WorldToScreen(chest)), engine::Vec2(cam->WorldToScreen(feet))}) {
        ActionColliderTrigger* trigger = seenAt(place);
        if (!trigger || !trigger->CanPerform(*petBehaviour)) continue;
        if (trigger->ReachesTo(feet.z)) return trigger;
        if (!farther) farther = trigger;
    }
    return farther ? farther : seenAt(finger);
}

// What the finger leaves may still be under the pet: then it keeps its outline.
void PetDragController::PointAt(ActionColliderTrigger* trigger) {
    if (pointedAt && pointedAt.Get() != trigger && !pointedAt->IsUnderHeldPet()) {
        RemoveActionColliderTrigger(*pointedAt);
        pointedAt->ResetValues();
    }
    pointedAt = trigger;
    if (!trigger) return;
    AddActionColliderTrigger(*trigger);
    trigger->ChangeClosestPet(petBehaviour.Get());
}

// --- the drop --------------------------------------------------------------------------------------------------------

void PetDragController::PerformPlacement(bool shouldPerform) {
    CameraMovementController::ChangeCanMoveState(true);
    EndDrag();
    Put(shouldPerform);
}

void PetDragController::Put(bool shouldPerform) {
    ActionColliderTrigger* trigger = shouldPerform ? FindClosestAction() : nullptr;
    if (trigger) {
        if (auto* drag = trigger->GetObjectDragController()) drag->DisableDrag();
        petBehaviour->SnapToAction(*trigger->GetActionController());
    } else {
        petBehaviour->OnPetDown(shouldPerform && !actionColliders.empty());
    }
    ResetActionColliders();
}

// What is pointed at, else the nearest.
ActionColliderTrigger* PetDragController::FindClosestAction() const {
    if (pointedAt && pointedAt->CanPerform(*petBehaviour)) return pointedAt.Get();
    ActionColliderTrigger* closest = nullptr;
    float shortest = 0;
    for (auto& trigger : actionColliders) {
        if (!trigger || !trigger->CanPerform(*petBehaviour)) continue;
        float distance = engine::Distance(trigger->object().Position(), object().Position());
        if (closest && distance >= shortest) continue;
        closest = trigger.Get();
        shortest = distance;
    }
    return closest;
}

void PetDragController::ResetActionColliders() {
    for (auto& trigger : std::exchange(actionColliders, {}))
        if (trigger) trigger->ResetValues();
    pointedAt = nullptr;
}

void PetDragController::AddActionColliderTrigger(ActionColliderTrigger& trigger) {
    if (std::find(actionColliders.begin(), actionColliders.end(), engine::Ref(&trigger)) == actionColliders.end())
        actionColliders.emplace_back(&trigger);
}

void PetDragController::RemoveActionColliderTrigger(ActionColliderTrigger& trigger) {
    std::erase(actionColliders, engine::Ref(&trigger));
}

// --- pushed out of others --------------------------------------------------------------------------------------------

bool PetDragController::CanOffset(bool finishedAction) const {
    return (LastPickedObject() == this || finishedAction) && !clicked && !offsetGranted;
}

void PetDragController::SetOffset(engine::Vec3 offset) {
    object().SetPosition(object().Position() + offset);
    offsetGranted = true;
}

bool PetDragController::CanPerformAction(PetState state) const {
    auto* pet = dynamic_cast<RoomPetBehaviour*>(petBehaviour.Get());
    PetNeed* need = pet ? pet->Needs().GetNeed(state) : nullptr;
    return !need || need->CanPerform();
}

void PetDragController::Fields(engine::FieldList& f) {
    DragController::Fields(f);
    f("petBehaviour", petBehaviour);
}

}  // namespace game
