#include "game/pets/petdragcontroller.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/input.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "game/activities/actioncollidertrigger.h"
#include "game/activities/actioncontrollerbase.h"
#include "game/activities/dragging.h"
#include "game/activities/objectdragcontroller.h"
#include "game/activities/zdepthlimit.h"
#include "game/pets/roompetbehaviour.h"
#include "game/pets/scenedraginfo.h"
#include "game/presentation/cameramovementcontroller.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"

namespace game {

using engine::Vec3;

namespace {
constexpr float CLICK_TIME_TRESHOLD = 0.1f;           // seconds
constexpr float kLeftEdge = 0.1f, kRightEdge = 0.9f;  // of the screen, where the camera starts to move
}  // namespace

void PetDragController::Started() {
    cam = engine::Camera::Main();
    minScreenY = dragInfoSO->yRemap.x * static_cast<float>(engine::Screen::Width());
    maxScreenY = dragInfoSO->yRemap.y * static_cast<float>(engine::Screen::Width());
}

// --- the finger
// -----------------------------------------------------------------------------------------------------------------

void PetDragController::OnPointerDown(engine::PointerEvent&) {
    if (GameManager::InputShouldBeBlocked() || AnyObjectIsClicked()) return;
    if (petBehaviour->GetStage() == Stage::Baby || !petBehaviour->CanDrag()) return;
    dragStartTime = engine::Time::Now();
    pickUpCall = engine::tween::Call(this, CLICK_TIME_TRESHOLD, [this] { ExecuteOnPointerDownActions(); });
    CameraMovementController::ChangeCanMoveState(false);
    if (auto* camera = CameraMovementController::Instance()) camera->StopInertiaCoroutine();
    Hold();
    clicked = true;
}

void PetDragController::OnDrag(engine::PointerEvent&) {
    if (!clicked || isDragging || LastPickedObject() != this) return;
    if (GameManager::InputShouldBeBlocked() || !petBehaviour->CanDrag()) return;
    pickUpCall.Cancel();
    ExecuteOnPointerDownActions();
}

void PetDragController::OnPointerUp(engine::PointerEvent&) {
    if (!std::exchange(clicked, false)) return;
    pickUpCall.Cancel();
    if (!isDragging && engine::Time::Now() - dragStartTime <= CLICK_TIME_TRESHOLD) {
        Release();
        CameraMovementController::ChangeCanMoveState(true);
        return;
    }
    PerformPlacement(true);
    if (auto* haptics = HapticFeedbackController::Instance()) haptics->Vibrate(HapticDuration::Light);
}

void PetDragController::ExecuteOnPointerDownActions() {
    SetLastPickedObject(this);
    isDragging = offsetGranted = true;
    petBehaviour->OnPetPickUp();
}

void PetDragController::Disabled() {
    pickUpCall.Cancel();
    clicked = false;
    PickupObject::Disabled();
}

// --- in the hand
// ---------------------------------------------------------------------------------------------------------------------

void PetDragController::Update() {
    float depth = object().Position().z;
    currentMaxX = dragInfoSO->maxX + depth * dragInfoSO->maxXModByZ;
    currentMinX = dragInfoSO->minX - depth * dragInfoSO->minXModByZ;
    if (!isDragging) return;
    if (engine::Input::TouchCount() == 0) {  // the release never came
        clicked = false;
        PerformPlacement(true);
        return;
    }
    timeSinceHold += engine::Time::Delta();
    if (hasPickupThreshold && timeSinceHold <= holdThreshold) return;
    CameraMovementController::ChangeCanMoveState(false);
    UpdateCamera();
    if (!std::exchange(lifted, true)) Lift();
    FollowFinger();
}

float PetDragController::DepthUnderFinger() const {
    return dragging::DepthUnderFinger(*dragInfoSO, minScreenY, maxScreenY);
}

// The pet keeps its place under the finger when it starts to follow.
void PetDragController::Lift() {
    Vec3 position = object().Position();
    zOffset = position.z - std::clamp(DepthUnderFinger(), ZDepthLimitController::GetMinDepthAt(position),
                                      ZDepthLimitController::GetMaxDepthAt(position));
    clickOffset = position - dragging::WorldUnderFinger(position.z);
}

void PetDragController::FollowFinger() {
    Vec3 position = object().Position();
    float x = std::clamp(dragging::WorldUnderFinger(position.z).x + clickOffset.x, currentMinX, currentMaxX);
    float nearest = std::max(ZDepthLimitController::GetMinDepthAt(position), dragInfoSO->minZ);
    float farthest = std::max(nearest, std::min(ZDepthLimitController::GetMaxDepthAt(position), dragInfoSO->maxZ));
    float z = zOffset + std::clamp(DepthUnderFinger(), nearest - zOffset, farthest - zOffset);
    object().SetPosition({x, position.y, z});
}

void PetDragController::UpdateCamera() {
    CameraMovementController* camera = CameraMovementController::Instance();
    if (!camera) return;
    Vec3 position = object().Position();
    float depth = position.z - cam->object().Position().z;
    float left = cam->ViewportToWorld({kLeftEdge, 0.5f, depth}).x,
          right = cam->ViewportToWorld({kRightEdge, 0.5f, depth}).x;
    float direction = 0, beyond = 0;
    if (position.x > right || position.x == currentMaxX)
        direction = 1, beyond = right - position.x;
    else if (position.x < left || position.x == currentMinX)
        direction = -1, beyond = left - position.x;
    if (direction == 0) return;
    float step = engine::Time::Delta() * dragInfoSO->camAdjustmentSpeed * std::clamp(std::abs(beyond), 1.f, 1.5f);
    camera->UpdatePosition(camera->GetCurrentPosition() + Vec3(direction * step, 0, 0));
}

// --- the drop
// ---------------------------------------------------------------------------------------------------------------------------

void PetDragController::PerformPlacement(bool shouldPerform) {
    CameraMovementController::ChangeCanMoveState(true);
    Place(shouldPerform);
}

void PetDragController::Place(bool shouldPerform) {
    Release();
    isDragging = lifted = false;
    Put(shouldPerform);
    prevHoldTime = std::exchange(timeSinceHold, 0.f);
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

ActionColliderTrigger* PetDragController::FindClosestAction() const {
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
}

void PetDragController::AddActionColliderTrigger(ActionColliderTrigger& trigger) {
    if (std::find(actionColliders.begin(), actionColliders.end(), engine::Ref(&trigger)) == actionColliders.end())
        actionColliders.emplace_back(&trigger);
}

void PetDragController::RemoveActionColliderTrigger(ActionColliderTrigger& trigger) {
    std::erase(actionColliders, engine::Ref(&trigger));
}

// --- pushed out of others
// ------------------------------------------------------------------------------------------------------------------

bool PetDragController::CanOffset(bool finishedAction) const {
    return (LastPickedObject() == this || finishedAction) && !clicked && !offsetGranted;
}

void PetDragController::SetOffset(Vec3 offset) {
    object().SetPosition(object().Position() + offset);
    offsetGranted = true;
}

bool PetDragController::CanPerformAction(PetState state) const {
    auto* pet = dynamic_cast<RoomPetBehaviour*>(petBehaviour.Get());
    PetNeed* need = pet ? pet->GetNeed(state) : nullptr;
    return !need || need->CanPerform();
}

void PetDragController::Fields(engine::FieldList& f) {
    f("petBehaviour", petBehaviour);
    f("dragInfoSO", dragInfoSO);
    f("holdThreshold", holdThreshold);
    f("hasPickupThreshold", hasPickupThreshold);
}

}  // namespace game
