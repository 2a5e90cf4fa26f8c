/*
 * Holds the room's camera still while a list is touched or still rolling. A press or potential
 * drag locks it through DragStarted; the release goes through DragFinished to
 * TryToDisableScreenLock, which is tried again on each change of the list's value until the list
 * has settled. A drag that sets out sideways does the opposite: it frees the camera and blocks the
 * list.
 */
#include "game/ui/scrollrectscreenlockcontroller.h"

#include <cmath>
#include <utility>

#include "engine/core/fields.h"
#include "engine/ui/button.h"
#include "game/room/cameramovementcontroller.h"
#include "game/ui/scrollrectextended.h"

namespace game {

using namespace engine;

namespace {
constexpr float kMinVelocityForScreenLock = 20;  // canvas units per second
}

void ScrollRectScreenLockController::Started() {
    if (!useScreenLock) return;
    scrollRect->OnPotentialDragAction.Add(this, [this](PointerEvent&) { DragStarted(); });
    scrollRect->OnDragEndAction.Add(this, [this](PointerEvent&) { DragFinished(); });
    scrollRect->OnDragAction.Add(this, &ScrollRectScreenLockController::OnListDragged);
    scrollRect->onValueChanged.Add(this, [this](Vec2) { TryToDisableScreenLock(); });
    for (Button* button : object().GetAllInChildren<Button>(true))
        button->onClick.Add(this, &ScrollRectScreenLockController::DragFinished);
}

void ScrollRectScreenLockController::Disabled() {
    if (!holdsCamera) return;
    // A list hidden under a finger may not get its release, and a drag left standing would make
    // TryToDisableScreenLock give up each time.
    dragging = false;
    scrollRect->BlockDragging = false;
    DisableScreenLock();
}

void ScrollRectScreenLockController::DragStarted() {
    CameraMovementController::ChangeCanMoveState(false);
    holdsCamera = true;
    dragging = true;
}

void ScrollRectScreenLockController::OnListDragged(PointerEvent& event) {
    // The first upright move decides until the lock is lifted: after a delta of (3, 5), one of (9,
    // 1) still belongs to the list. Equal shares count as upright.
    if (std::abs(event.delta.x) <= std::abs(event.delta.y) || blockHorizontalScroll) {
        blockHorizontalScroll = true;
        return;
    }
    CameraMovementController::ChangeCanMoveState(true);
    scrollRect->BlockDragging = true;
    scrollRect->StopMovement();
}

void ScrollRectScreenLockController::DragFinished() {
    dragging = false;
    TryToDisableScreenLock();
}

void ScrollRectScreenLockController::TryToDisableScreenLock() {
    // The value changes during a drag too, and the lock must outlast a finger that pauses.
    if (dragging) return;
    const float position = scrollRect->VerticalNormalizedPosition();
    const bool atRest = std::abs(scrollRect->velocity.y) < kMinVelocityForScreenLock;
    // The margin of 0.001 lets a list resting exactly at an end count as inside. One pulled past
    // its end keeps the lock until it has sprung back.
    if (atRest && position > -0.001f && position < 1.001f) DisableScreenLock();
    // Lifted even if the camera stays locked, so that the next drag can move the list.
    scrollRect->BlockDragging = false;
}

void ScrollRectScreenLockController::DisableScreenLock() {
    blockHorizontalScroll = false;
    // Clears the flag and reads its old value in one go, so a repeated call does not free a camera
    // that something else has locked since.
    if (!std::exchange(holdsCamera, false)) return;
    CameraMovementController::ChangeCanMoveState(true);
}

void ScrollRectScreenLockController::OnPointerDown(PointerEvent&) {
    if (useScreenLock) DragStarted();
}

void ScrollRectScreenLockController::OnPointerUp(PointerEvent&) {
    if (useScreenLock) DragFinished();
}

void ScrollRectScreenLockController::Fields(FieldList& f) {
    Component::Fields(f);
    f("useScreenLock", useScreenLock);
    f("scrollRect", scrollRect);
}

}  // namespace game
