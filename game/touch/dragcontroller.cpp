/*
 * Turns one finger's press into a tap or a carry. An accepted press sets clicked and starts a
 * timer; the timer or an early move calls PickUp, and from then on Update lifts the thing once,
 * scrolls the camera and moves the thing towards the finger. The release goes to Tapped if nothing
 * was picked up, otherwise to LetGo. EndDrag is what clears the state of a carry, so a carry lasts
 * until a derived class calls it.
 */
#include "game/touch/dragcontroller.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/fields.h"
#include "engine/core/input.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "engine/render/sortinggroup.h"
#include "engine/ui/pointers.h"
#include "game/room/cameramovementcontroller.h"
#include "game/room/perspectiveraycaster.h"
#include "game/room/zdepthlimit.h"
#include "game/shell/gamemanager.h"
#include "game/touch/scenedraginfo.h"

namespace game {

using engine::Vec3;

namespace {

constexpr float kFirstMove = 0.1f;  // seconds before a finger that moves lifts what it presses
constexpr float kSlipOnSign = 4;    // times the usual threshold
constexpr int kInHand = 1000;       // order of drawing
constexpr float kAtLimit = 0.01f;   // units

// The finger's point on the plane of this depth.
Vec3 WorldUnderFinger(engine::Vec2 finger, float z) {
    const PerspectiveRaycaster& view = PerspectiveRaycaster::The();
    return view.ScreenToWorldPosition(finger, std::abs(z - view.object().Position().z));
}

}  // namespace

void DragController::Started() {
    cam = engine::Camera::Main();
}

// --- the finger ------------------------------------------------------------------------------------------------------

const engine::PointerEvent& DragController::Finger() const {
    return engine::Pointer(finger);
}

void DragController::OnPointerDown(engine::PointerEvent& event) {
    // The state is touched only after these checks, so a refused press changes nothing here.
    if (GameManager::InputShouldBeBlocked() || AnyObjectIsClicked() || !CanPickUp(event)) return;
    dragStartTime = engine::Time::Now();
    // A finger that rests for 0.3 s lifts the thing without any movement; a release before that
    // cancels the call.
    pickUpCall = engine::tween::Call(this, TAP_TIME, [this] { PickUp(); });
    CameraMovementController::ChangeCanMoveState(false);
    CameraMovementController::The().StopInertiaCoroutine();
    Hold();
    clicked = true;
    finger = event.id;
}

// A small finger that slips still taps what it pressed, be it only the sign above a pet.
void DragController::OnPotentialDrag(engine::PointerEvent& event) {
    event.dragThreshold *= IsPressedBy(event) ? event.kSlip : kSlipOnSign;
}

// What was held last follows the finger from its first move on.
void DragController::OnDrag(engine::PointerEvent& event) {
    if (!IsPressedBy(event) || isDragging) return;
    // A move in the first 0.1 s is passed over, not refused for good: a later move of the same
    // press asks again.
    if (LastPickedObject() != this && engine::Time::Now() - dragStartTime < kFirstMove) return;
    PickUp();
}

void DragController::OnPointerUp(engine::PointerEvent& event) {
    if (!IsPressedBy(event)) return;
    clicked = false;
    // Otherwise the timer could still pick the thing up after the finger has gone.
    pickUpCall.Cancel();
    if (isDragging) {
        LetGo();
        return;
    }
    Tapped(event);
    Release();
    CameraMovementController::ChangeCanMoveState(true);
}

// Unless something else has begun since the press.
void DragController::PickUp() {
    // Asked a second time because the timer or a move comes later than the press. If the answer is
    // no, clicked stays set and the release still counts as a tap.
    if (GameManager::InputShouldBeBlocked() || !CanPickUp(Finger())) return;
    pickUpCall.Cancel();
    SetLastPickedObject(this);
    isDragging = true;
    PickedUp();
}

void DragController::EndDrag() {
    pickUpCall.Cancel();
    Release();
    PutBackInOrder();
    clicked = isDragging = lifted = false;
    // The time moves to prevHoldTime and the counter starts again at 0: after a carry of 0.5 s
    // DraggedLongEnough is true, after one of 0.1 s it is false.
    prevHoldTime = std::exchange(timeSinceHold, 0.f);
}

void DragController::Disabled() {
    pickUpCall.Cancel();
    // The press took the camera's freedom, so it is given back here, and only if a press was still
    // open.
    if (std::exchange(clicked, false)) CameraMovementController::ChangeCanMoveState(true);
    PickupObject::Disabled();
}

// --- in the hand -----------------------------------------------------------------------------------------------------

void DragController::Update() {
    if (!isDragging) return;
    if (!Finger().isDown) {  // the release never came
        clicked = false;
        LetGo();
        return;
    }
    timeSinceHold += engine::Time::Delta();
    // The time counts from the pick-up, not from the press. Until it has passed, the thing is
    // dragged but not lifted, and neither it nor the camera moves.
    if (hasPickupThreshold && timeSinceHold <= holdThreshold) return;
    // Repeated on every frame of the carry, since other code may free the camera meanwhile.
    CameraMovementController::ChangeCanMoveState(false);
    ScrollCamera();
    // True once per carry. Lift measures the offsets first, before an override of Lifted can move
    // the thing.
    if (!std::exchange(lifted, true)) {
        Lift();
        Lifted();
    }
    if (FollowsFinger()) FollowFinger();
}

float DragController::DepthUnder(engine::Vec2 place) const {
    // Of the screen, for the height too; a narrower one than 16:9 shows the room as high as that.
    const auto width = static_cast<float>(std::max(engine::Screen::Width(), engine::Screen::Height() * 16 / 9));
    // Both axes are measured in screen widths. With yRemap from 0.1 to 0.5 and a width of 1920, a
    // finger at y 576 gives 0.3 and a share of 0.5, halfway from minZ to maxZ. On a 1600 by 1200
    // screen the width counts as 2133. The two ends of yRemap must differ.
    const float share = (place.y / width - dragInfoSO->yRemap.x) / (dragInfoSO->yRemap.y - dragInfoSO->yRemap.x);
    return engine::Lerp(dragInfoSO->minZ, dragInfoSO->maxZ, share);
}

std::pair<float, float> DragController::SideLimits(Vec3 position) const {
    // The room widens with depth when the factors are positive: minX -5, maxX 5 and factors of 0.5
    // give -7 to 7 at z 4.
    return {dragInfoSO->minX - position.z * dragInfoSO->minXModByZ,
            dragInfoSO->maxX + position.z * dragInfoSO->maxXModByZ};
}

std::pair<float, float> DragController::DepthLimits(Vec3 position) const {
    return {ZDepthLimitController::GetMinDepthAt(position), ZDepthLimitController::GetMaxDepthAt(position)};
}

// By the place that the finger pressed: it may have gone on since. From a shelf it comes down to the floor.
void DragController::Lift() {
    const Vec3 position = object().Position();
    const float depth = FollowsFinger() ? position.z : DepthUnder(engine::Vec2(cam->WorldToScreen(position)));
    // Keeps the thing from jumping to the finger's depth: at z 3, pressed where the screen stands
    // for 2.5, it stays 0.5 deeper than the finger throughout.
    zOffset = depth - DepthUnder(Finger().pressPosition);
    clickOffset = position - WorldUnderFinger(Finger().pressPosition, position.z);
    drawnInFront = GetInChildren<engine::SortingGroup>();
    if (drawnInFront) sortingOrder = std::exchange(drawnInFront->sortingOrder, kInHand);
}

void DragController::PutBackInOrder() {
    // Restored only if the group still has the order given in Lift; one set by other code in the
    // meantime stays.
    if (drawnInFront && drawnInFront->sortingOrder == kInHand) drawnInFront->sortingOrder = sortingOrder;
    drawnInFront = nullptr;
}

Vec3 DragController::Inside(Vec3 place) const {
    const auto [left, right] = SideLimits(place);
    const float x = std::clamp(place.x, left, right);
    // Asked with the clamped x, because the depth limits depend on the place.
    auto [nearest, farthest] = DepthLimits({x, place.y, place.z});
    nearest = std::max(nearest, dragInfoSO->minZ);
    // The far limit never falls below the near one, which std::clamp requires. If they come out as
    // 3 and 2, both become 3 and the thing stands at z 3.
    farthest = std::max(nearest, std::min(farthest, dragInfoSO->maxZ));
    return {x, place.y, std::clamp(place.z, nearest, farthest)};
}

void DragController::FollowFinger() {
    const Vec3 position = object().Position();
    const float x = WorldUnderFinger(Finger().position, position.z).x + clickOffset.x;
    const Vec3 target(x, Height(), DepthUnder(Finger().position) + zOffset);
    // Makes the speed independent of the frame rate. With an eagerness of 0.2, one frame of 1/60 s
    // leaves 0.8 of the way and two leave 0.64, the same as two single steps. An eagerness of 1
    // leaves nothing.
    const float behind = std::pow(1 - engine::Clamp01(Eagerness()), engine::Time::Frames());
    object().SetPosition(engine::Lerp(position, Inside(target), 1 - behind));
}

void DragController::ScrollCamera() {
    CameraMovementController& camera = CameraMovementController::The();
    const Edges edges = CameraEdges();
    const Vec3 position = object().Position();
    // The screen's edges are turned into x at the thing's own depth, as they lie farther apart the
    // deeper it is.
    const float depth = position.z - cam->object().Position().z;
    const float left = cam->ViewportToWorld({edges.left, 0.5f, depth}).x;
    const float right = cam->ViewportToWorld({edges.right, 0.5f, depth}).x;
    const auto [leftmost, rightmost] = SideLimits(position);
    float direction = 0, beyond = 0;
    if (position.x > right || (edges.alsoAtLimits && position.x > rightmost - kAtLimit))
        direction = 1, beyond = position.x - right;
    else if (position.x < left || (edges.alsoAtLimits && position.x < leftmost + kAtLimit))
        direction = -1, beyond = left - position.x;
    // With the default edges, 0.3 units beyond counts as 1, 1.2 as 1.2 and 4 as 1.5. At a side
    // limit the distance can be negative, hence the absolute value.
    const float hurry = std::clamp(std::abs(beyond), edges.slowest, edges.fastest);
    const float step = direction * engine::Time::Delta() * dragInfoSO->camAdjustmentSpeed * hurry;
    if (step != 0) camera.UpdatePosition(camera.GetCurrentPosition() + Vec3(step, 0, 0));
}

void DragController::Fields(engine::FieldList& f) {
    f("dragInfoSO", dragInfoSO);
    f("holdThreshold", holdThreshold);
    f("hasPickupThreshold", hasPickupThreshold);
}

}  // namespace game
