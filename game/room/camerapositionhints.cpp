#include "game/room/camerapositionhints.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "game/room/cameramovementcontroller.h"

namespace game {

using namespace engine;

void CameraPositionHints::Started() {
    HideArrows();
    HideGiftIcons();
}

void CameraPositionHints::Update() {
    if (!isHintEnabled) return;
    const float distance = targetPos.x - CameraMovementController::The().GetCurrentPosition().x;
    if (isHintHidden || std::abs(distance) <= proximityArea)
        HideArrows();
    else
        ShowArrow();
}

void CameraPositionHints::ShowArrow() {
    const bool right = targetPos.x > CameraMovementController::The().GetCurrentPosition().x;
    leftArrow->SetActive(!right);
    rightArrow->SetActive(right);
}

void CameraPositionHints::HideArrows() {
    leftArrow->SetActive(false);
    rightArrow->SetActive(false);
}

void CameraPositionHints::ShowArrowHint(Vec3 target, bool showGiftIcon) {
    if (showGiftIcon) ShowGiftIcons();
    targetPos = target;
    EnableHints();
    Update();
}

void CameraPositionHints::MoveCameraToTarget(Vec3 target) {
    targetPos = target;
    MoveCameraToTarget();
}

void CameraPositionHints::MoveCameraToTarget() {
    CameraMovementController::The().UpdateHorizontalPosition(targetPos.x, cameraMoveDuration);
    if (!isHintEnabled) return;
    HideArrows();
    isHintEnabled = false;
    enableHintsTween = tween::Call(this, cameraMoveDuration, [this] { EnableHints(); });
}

void CameraPositionHints::DisableHints() {
    enableHintsTween.Cancel();
    HideArrows();
    isHintEnabled = false;
}

void CameraPositionHints::HideHints() {
    isHintHidden = true;
    enableHintsTween.Cancel();
    HideArrows();
}

void CameraPositionHints::ShowGiftIcons() {
    for (Ref<GameObject> icon : giftIcons) icon->SetActive(true);
}

void CameraPositionHints::HideGiftIcons() {
    for (Ref<GameObject> icon : giftIcons) icon->SetActive(false);
}

void CameraPositionHints::Fields(FieldList& f) {
    MonoSingleton::Fields(f);
    f("leftArrow", leftArrow);
    f("rightArrow", rightArrow);
    f("giftIcons", giftIcons);
    f("cameraMoveDuration", cameraMoveDuration);
    f("proximityArea", proximityArea);
}

void CameraPositionHints::Operations(OperationList& o) {
    MonoSingleton::Operations(o);
    o("MoveCameraToTarget", static_cast<void (CameraPositionHints::*)()>(&CameraPositionHints::MoveCameraToTarget));
}

}  // namespace game
