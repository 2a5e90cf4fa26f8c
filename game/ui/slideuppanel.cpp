/*
 * Moves the panel between moveYPos and its negative with a single tween, and locks the camera
 * while the list is dragged. Show and Hide set blocksTouches at once, so it also tells which way
 * the panel is heading. The camera lock is taken at the start of a drag and given back once no
 * finger is down or the panel is disabled.
 */
#include "game/ui/slideuppanel.h"

#include <utility>

#include "engine/core/fields.h"
#include "engine/core/input.h"
#include "engine/core/operations.h"
#include "engine/ui/canvasgroup.h"
#include "engine/ui/recttransform.h"
#include "game/room/cameramovementcontroller.h"
#include "game/ui/scrollrectextended.h"

namespace game {

using namespace engine;

void SlideUpPanel::Created() {
    // A pivot in the middle, a height of 400 and a scale of 1 give 200: shown at 200, hidden at
    // -200.
    moveYPos = (1 - rectTransform->Pivot().y) * rectTransform->SizeDelta().y * object().LocalScale().x;
    if (scrollRect) scrollRect->OnDragStartAction.Add(this, &SlideUpPanel::DisableCameraMovement);
}

void SlideUpPanel::Show() {
    object().SetActive(true);
    Need<CanvasGroup>().blocksTouches = true;
    SlideTo(moveYPos);
}

void SlideUpPanel::Hide() {
    if (!object().IsActive()) return;
    Need<CanvasGroup>().blocksTouches = false;
    SlideTo(-moveYPos);
    // Attached after SlideTo, which has just put a new tween into slide; the one that Show starts
    // carries no such handler.
    slide.OnComplete([this] { object().SetActive(false); });
}

bool SlideUpPanel::IsShown() const {
    return object().IsActive() && Need<CanvasGroup>().blocksTouches;
}

void SlideUpPanel::SlideTo(float y) {
    slide.Cancel();
    // Starts from the present height, so a panel turned round halfway doesn't jump.
    slide = tween::Value(this, rectTransform->AnchoredPosition().y, y, duration, [this](float now) {
        rectTransform->SetAnchoredPosition({rectTransform->AnchoredPosition().x, now});
    });
}

void SlideUpPanel::DisableCameraMovement(PointerEvent&) {
    CameraMovementController::ChangeCanMoveState(false);
    isUsingScrollRect = true;
}

void SlideUpPanel::Update() {
    if (Input::TouchCount() == 0) EnableCameraMovement();
}

void SlideUpPanel::Disabled() {
    // Update no longer runs on a disabled panel, so the lock must be released here.
    EnableCameraMovement();
}

void SlideUpPanel::EnableCameraMovement() {
    // The flag is cleared as it is read: each lock is released once, not again in every frame
    // without touches.
    if (std::exchange(isUsingScrollRect, false)) CameraMovementController::ChangeCanMoveState(true);
}

void SlideUpPanel::Fields(FieldList& f) {
    Component::Fields(f);
    f("scrollRect", scrollRect);
    f("rectTransform", rectTransform);
    f("duration", duration);
}

void SlideUpPanel::Operations(OperationList& o) {
    Component::Operations(o);
    o("Show", &SlideUpPanel::Show);
    o("Hide", &SlideUpPanel::Hide);
}

}  // namespace game
