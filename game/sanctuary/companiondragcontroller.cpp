/*
 * Adds the rules for companions to the drag of DragController: when one may be picked up, how far
 * it can go, and what it does when it is tapped or put down. The limits to the sides count from
 * initX, which is read at the start and again by UpdateXClamps. LetGo ends a drag through
 * PerformPlacement, which hands control back to the camera and tells the companion that it was
 * placed.
 */
#include "game/sanctuary/companiondragcontroller.h"

#include "engine/core/fields.h"
#include "game/room/cameramovementcontroller.h"
#include "game/sanctuary/basket.h"
#include "game/sanctuary/sanctuarycompanioncontroller.h"
#include "game/shell/gamemanager.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/touch/scenedraginfo.h"

namespace game {

void CompanionDragController::Started() {
    DragController::Started();
    UpdateXClamps();
    // A companion still in the hand is put down when all objects are to be placed; without a drag
    // nothing happens.
    GameManager::OnPlaceAllObjects().Add(this, [this] {
        if (IsDragging()) LetGo();
    });
}

void CompanionDragController::UpdateXClamps() {
    // Has to be read again after the companion's home has moved, or SideLimits would hold it
    // around the old place.
    initX = companionController->object().Position().x;
}

bool CompanionDragController::CanPickUp(const engine::PointerEvent&) {
    return !Basket::IsHatching();
}

void CompanionDragController::PickedUp() {
    offsetGranted = true;
    companionController->OnCompanionPickup();
}

void CompanionDragController::Tapped(engine::PointerEvent&) {
    if (companionController->IsState({PetState::Idling}))
        companionController->PlaySpecialAnimation();
    else
        companionController->Say("talk");
    onClickEvent();
}

void CompanionDragController::LetGo() {
    // The placement itself does not vibrate, so other callers can put the companion down without
    // it.
    PerformPlacement();
    Vibrate(HapticDuration::Light);
}

void CompanionDragController::PerformPlacement() {
    CameraMovementController::ChangeCanMoveState(true);
    EndDrag();
    companionController->OnCompanionPlace();
}

std::pair<float, float> CompanionDragController::SideLimits(engine::Vec3 position) const {
    const auto [left, right] = DragController::SideLimits(position);
    // Base limits of -3 and 3 with an initX of 12 give 9 to 15.
    return {initX + left, initX + right};
}

std::pair<float, float> CompanionDragController::DepthLimits(engine::Vec3) const {
    return {dragInfoSO->minZ, dragInfoSO->maxZ};
}

float CompanionDragController::Eagerness() const {
    return dragInfoSO->dragMovementInterpolationFactor;
}

// --- pushed out of others --------------------------------------------------------------------------------------------

bool CompanionDragController::CanOffset(bool finishedAction) const {
    return (LastPickedObject() == this || finishedAction) && !clicked && !offsetGranted;
}

void CompanionDragController::SetOffset(engine::Vec3 offset) {
    object().SetPosition(object().Position() + offset);
    offsetGranted = true;
}

void CompanionDragController::Fields(engine::FieldList& f) {
    DragController::Fields(f);
    f("companionController", companionController);
    f("onClickEvent", onClickEvent);
}

}  // namespace game
