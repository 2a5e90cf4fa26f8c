/*
 * Lets one finger carry a tool over its tub and has the tub perform its current step at most once
 * per Offer. A press records the finger and its offset, Update moves the tool along, and the step
 * is triggered by nearness to the tub, by straying too far sideways or by the release, whichever
 * comes first. Camera movement is blocked while the tool is held.
 */
#include "game/sanctuary/plantingdragobject.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/render/camera.h"
#include "engine/skeleton/bonefollower.h"
#include "engine/ui/pointers.h"
#include "game/room/cameramovementcontroller.h"
#include "game/room/perspectiveraycaster.h"
#include "game/sanctuary/plantingspot.h"
#include "game/sanctuary/sanctuarymanager.h"
#include "game/shell/gamemanager.h"

namespace game {

using engine::Vec3;

namespace {
constexpr float kSlideTime = 0.1f;  // seconds
}

void PlantingDragObject::Created() {
    initialPos = object().LocalPosition();
}

void PlantingDragObject::Offer() {
    object().SetActive(true);
    ignoreClicks = performingAction = false;
}

Vec3 PlantingDragObject::PointUnderFinger() const {
    const float depth = object().Position().z - engine::Camera::The().object().Position().z;
    return PerspectiveRaycaster::The().ScreenToWorldPosition(engine::Pointer(finger).position, depth);
}

void PlantingDragObject::OnPointerDown(engine::PointerEvent& event) {
    if (held || ignoreClicks || GameManager::InputShouldBeBlocked()) return;
    held = clicked = true;
    finger = event.id;
    plantSpot->DisableHints();
    CameraMovementController::ChangeCanMoveState(false);
    reset.Cancel();
    skeletonBone->SetEnabled(true);
    // Keeps the distance between tool and finger, so the tool does not jump to the finger at the
    // first move.
    clickOffset = object().Position() - PointUnderFinger();
}

void PlantingDragObject::Update() {
    if (held) CameraMovementController::ChangeCanMoveState(false);  // another hand may have let go of its tool
    if (!clicked) return;
    Vec3 place = PointUnderFinger() + clickOffset;
    place.y = std::clamp(place.y, yClamp.x, yClamp.y);
    object().SetPosition(place);

    // initialPos is local and has to pass through the parent before it is compared with a world
    // position. With a start at x 4 and the default limit of 2.5, the tool slips away beyond 6.5
    // or below 1.5.
    const float startX = engine::Existing(object().Parent()).ToWorld(initialPos).x;
    if (std::abs(place.x - startX) > maxDistToPos) {
        // Only the following ends here. held stays true until the finger is lifted, so the camera
        // remains blocked.
        clicked = false;
        SlideBack();
        Perform();
    } else if (glm::distance(place, plantSpot->object().Position()) <= minDistToPos) {
        Perform();
    }
}

void PlantingDragObject::OnPointerUp(engine::PointerEvent& event) {
    if (!held || event.id != finger) return;
    LetGo();
    Perform();
    ignoreClicks = true;
    SlideBack();
}

void PlantingDragObject::LetGo() {
    // Only a tool that was really held frees the camera, so disabling an idle one does not. During
    // the tutorial the camera stays blocked even after the release.
    if (std::exchange(held, false) && SanctuaryManager::IsTutorialFinished())
        CameraMovementController::ChangeCanMoveState(true);
    clicked = false;
}

void PlantingDragObject::Perform() {
    if (!std::exchange(performingAction, true)) plantSpot->PerformAction();
}

void PlantingDragObject::SlideBack() {
    reset.Cancel();
    reset = engine::tween::MoveLocal(object(), initialPos, kSlideTime);
    // ignoreClicks is read when the slide ends: a released tool is hidden, unless Offer has
    // cleared the flag meanwhile for a new step.
    reset.OnComplete([this] { object().SetActive(!ignoreClicks); });
}

void PlantingDragObject::Disabled() {
    LetGo();
    skeletonBone->SetEnabled(false);
    reset.Cancel();
    object().SetLocalPosition(initialPos);
}

void PlantingDragObject::Fields(engine::FieldList& f) {
    f("skeletonBone", skeletonBone);
    f("plantSpot", plantSpot);
    f("minDistToPos", minDistToPos);
    f("maxDistToPos", maxDistToPos);
    f("yClamp", yClamp);
}

}  // namespace game
