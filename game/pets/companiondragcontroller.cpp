/*
 * Carries a companion under the player's finger. A press starts a short timer; the timer or the
 * first drag event picks the companion up, while a release before either is a tap. From then on
 * Update moves it and pushes the camera along near the sides of the screen, until PerformPlacement
 * ends the carry. Three flags hold the state: clicked for a press not yet released, isDragging for
 * a companion picked up, and lifted once its distance from the finger has been measured.
 */
#include "game/pets/companiondragcontroller.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/input.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "game/activities/dragging.h"
#include "game/pets/sanctuarycompanioncontroller.h"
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

void CompanionDragController::Started() {
    cam = engine::Camera::Main();
    minScreenY = dragInfoSO->yRemap.x * static_cast<float>(engine::Screen::Width());
    maxScreenY = dragInfoSO->yRemap.y * static_cast<float>(engine::Screen::Width());
    UpdateXClamps();
}

void CompanionDragController::UpdateXClamps() {
    initMaxX = object().Position().x + dragInfoSO->maxX;
    initMinX = object().Position().x + dragInfoSO->minX;
}

// --- the finger ------------------------------------------------------------------------------------------------------

void CompanionDragController::OnPointerDown(engine::PointerEvent&) {
    if (GameManager::InputShouldBeBlocked() || AnyObjectIsClicked()) return;
    dragStartTime = engine::Time::Now();
    // A finger held still sends no drag event, so this timer picks the companion up instead.
    pickUpCall = engine::tween::Call(this, CLICK_TIME_TRESHOLD, [this] { PickUp(); });
    // The camera stands still from the press on; a tap and a placement each let it move again.
    CameraMovementController::ChangeCanMoveState(false);
    if (auto* camera = CameraMovementController::Instance()) camera->StopInertiaCoroutine();
    Hold();
    clicked = true;
}

void CompanionDragController::OnDrag(engine::PointerEvent&) {
    // isDragging limits a press to one pick-up, whichever of timer and drag comes first.
    if (!clicked || isDragging || GameManager::InputShouldBeBlocked()) return;
    pickUpCall.Cancel();
    PickUp();
}

void CompanionDragController::PickUp() {
    SetLastPickedObject(this);
    isDragging = offsetGranted = true;
    companionController->OnCompanionPickup();
}

void CompanionDragController::OnPointerUp(engine::PointerEvent&) {
    // The flag is already cleared if Update has placed the companion or it was disabled, so a late
    // release doesn't place it a second time.
    if (!std::exchange(clicked, false)) return;
    pickUpCall.Cancel();
    // A release after 0.05 s without movement is a tap. If a drag event came within that time,
    // isDragging is set and the companion is placed instead.
    if (!isDragging && engine::Time::Now() - dragStartTime <= CLICK_TIME_TRESHOLD) {
        onClickEvent();
        Release();
        CameraMovementController::ChangeCanMoveState(true);
        return;
    }
    PerformPlacement();
    if (auto* haptics = HapticFeedbackController::Instance()) haptics->Vibrate(HapticDuration::Light);
}

void CompanionDragController::PerformPlacement() {
    CameraMovementController::ChangeCanMoveState(true);
    Release();
    isDragging = lifted = false;
    companionController->OnCompanionPlace();
    // Keeps the length of the carry for DraggedLongEnough. It counts from the pick-up, not from
    // the press.
    prevHoldTime = std::exchange(timeSinceHold, 0.f);
}

void CompanionDragController::Disabled() {
    // Otherwise the timer could still pick up a companion that is disabled by then.
    pickUpCall.Cancel();
    clicked = false;
    PickupObject::Disabled();
}

// --- in the hand -----------------------------------------------------------------------------------------------------

void CompanionDragController::Update() {
    if (!isDragging) return;
    if (engine::Input::TouchCount() == 0) {  // the release never came
        clicked = false;
        PerformPlacement();
        return;
    }
    timeSinceHold += engine::Time::Delta();
    // The check for a lost release stands above this wait, so a companion that doesn't follow yet
    // can still be put down.
    if (hasPickupThreshold && timeSinceHold <= holdThreshold) return;
    CameraMovementController::ChangeCanMoveState(false);
    UpdateCamera();
    // Measured once per carry, in the first frame that follows the finger and after the camera has
    // moved, since the world point under the finger depends on the camera.
    if (!std::exchange(lifted, true)) Lift();
    FollowFinger();
}

float CompanionDragController::DepthUnderFinger() const {
    return dragging::DepthUnderFinger(*dragInfoSO, minScreenY, maxScreenY);
}

// The companion keeps its place under the finger when it starts to follow.
void CompanionDragController::Lift() {
    Vec3 position = object().Position();
    // If the companion stands at depth 3 and the finger points to depth 2, zOffset is 1, and
    // FollowFinger aims at 2 + 1 = 3: no jump.
    zOffset = position.z - std::clamp(DepthUnderFinger(), dragInfoSO->minZ, dragInfoSO->maxZ);
    clickOffset = position - dragging::WorldUnderFinger(position.z);
}

void CompanionDragController::FollowFinger() {
    const SceneDragInfoSO& info = *dragInfoSO;
    Vec3 position = object().Position();
    // The sides shift with depth. With limits of -4 and 4 and both factors 0.5, a companion at z =
    // 2 may go from -5 to 5.
    float minX = initMinX - position.z * info.minXModByZ, maxX = initMaxX + position.z * info.maxXModByZ;
    Vec3 target(std::clamp(dragging::WorldUnderFinger(position.z).x + clickOffset.x, minX, maxX), position.y,
                std::clamp(DepthUnderFinger() + zOffset, info.minZ, info.maxZ));
    // Covers a share of the remaining way in each frame: with a factor of 0.2 and 10 units to go,
    // first 2, then 1.6. The clamp to 1 prevents overshooting.
    object().SetPosition(position + (target - position) * engine::Clamp01(info.dragMovementInterpolationFactor));
}

void CompanionDragController::UpdateCamera() {
    CameraMovementController* camera = CameraMovementController::Instance();
    if (!camera) return;
    Vec3 position = object().Position();
    float depth = position.z - cam->object().Position().z;
    float left = cam->ViewportToWorld({kLeftEdge, 0.5f, depth}).x,
          right = cam->ViewportToWorld({kRightEdge, 0.5f, depth}).x;
    // Signed distance past the edge marks: 2 units past the right one gives 2, 2 past the left one
    // gives -2, and anywhere between them 0.
    float beyond = position.x > right ? position.x - right : std::min(position.x - left, 0.f);
    if (beyond == 0) return;
    // The distance changes the speed only between 1 and 1.5: 0.2 units past the mark counts as 1,
    // and 4 units as 1.5.
    float step = engine::Time::Delta() * dragInfoSO->camAdjustmentSpeed * std::clamp(std::abs(beyond), 1.f, 1.5f);
    camera->UpdatePosition(camera->GetCurrentPosition() + Vec3(std::copysign(step, beyond), 0, 0));
}

// --- pushed out of others --------------------------------------------------------------------------------------------

bool CompanionDragController::CanOffset(bool finishedAction) const {
    return (LastPickedObject() == this || finishedAction) && !clicked && !offsetGranted;
}

void CompanionDragController::SetOffset(Vec3 offset) {
    object().SetPosition(object().Position() + offset);
    offsetGranted = true;
}

void CompanionDragController::Fields(engine::FieldList& f) {
    f("companionController", companionController);
    f("dragInfoSO", dragInfoSO);
    f("holdThreshold", holdThreshold);
    f("hasPickupThreshold", hasPickupThreshold);
    f("onClickEvent", onClickEvent);
}

}  // namespace game
