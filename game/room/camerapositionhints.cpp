/*
 * Keeps one target and decides each frame whether EdgeArrows should point to it or hide. Enabled
 * and hidden are separate flags: an arrow needs the first set and the second clear. Gift icons are
 * switched on their own and do not follow these flags.
 */
#include "game/room/camerapositionhints.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"

namespace game {

using namespace engine;

void CameraPositionHints::Started() {
    arrows.Hide();
    HideGiftIcons();
}

void CameraPositionHints::Update() {
    if (!isHintEnabled) return;
    if (isHintHidden || arrows.IsInView(targetPos))
        arrows.Hide();
    else
        arrows.PointTo(targetPos);
}

void CameraPositionHints::ShowArrowHint(Vec3 target, bool showGiftIcon) {
    showGiftIcon ? ShowGiftIcons() : HideGiftIcons();
    targetPos = target;
    EnableHints();
    // Shows the arrow at once instead of with the next frame.
    Update();
}

void CameraPositionHints::MoveCameraToTarget(Vec3 target) {
    targetPos = target;
    MoveCameraToTarget();
}

void CameraPositionHints::MoveCameraToTarget() {
    arrows.MoveCameraTo(targetPos);
}

void CameraPositionHints::DisableHints() {
    arrows.Hide();
    isHintEnabled = false;
}

void CameraPositionHints::HideHints() {
    // Stays set through ShowArrowHint, which then only stores its target; the arrow waits for
    // UnhideHints.
    isHintHidden = true;
    arrows.Hide();
}

void CameraPositionHints::ShowGiftIcons() {
    for (Ref<GameObject> icon : giftIcons) icon->SetActive(true);
}

void CameraPositionHints::HideGiftIcons() {
    for (Ref<GameObject> icon : giftIcons) icon->SetActive(false);
}

void CameraPositionHints::Fields(FieldList& f) {
    MonoSingleton::Fields(f);
    arrows.Fields(f);
    f("giftIcons", giftIcons);
}

void CameraPositionHints::Operations(OperationList& o) {
    MonoSingleton::Operations(o);
    o("MoveCameraToTarget", static_cast<void (CameraPositionHints::*)()>(&CameraPositionHints::MoveCameraToTarget));
}

}  // namespace game
