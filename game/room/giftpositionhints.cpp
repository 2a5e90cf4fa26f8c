#include "game/room/giftpositionhints.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/render/camera.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/tutorialprogress.h"

namespace game {

using namespace engine;

void GiftPositionHints::Started() {
    HideArrows();
    proximityArea *= Camera::The().Aspect() / (16.f / 9);  // wider screens show more
}

void GiftPositionHints::Update() {
    if (!hintEnabled || dressupActive) return;
    if (ScenesManagement::IsActiveScene(Scenes::DogRoom) && !TutorialProgress::IsFinished()) return;
    const float cameraX = CameraMovementController::The().GetCurrentPosition().x;
    const bool anySeen = std::any_of(targetPositions.begin(), targetPositions.end(),
                                     [&](Vec3 target) { return IsWithinProximity(target, cameraX); });
    if (anySeen) return HideArrows();

    const auto nearest = NearestOutsideProximity(cameraX);
    leftArrow->SetActive(nearest && nearest->x <= cameraX);
    rightArrow->SetActive(nearest && nearest->x > cameraX);
}

// Things that lie higher or farther away stay in view longer.
bool GiftPositionHints::IsWithinProximity(Vec3 target, float cameraX) const {
    return std::abs(target.x - cameraX) <= proximityArea + 0.5f * target.y + 0.4f * target.z;
}

std::optional<Vec3> GiftPositionHints::NearestOutsideProximity(float cameraX) const {
    std::optional<Vec3> nearest;
    for (Vec3 target : targetPositions) {
        if (IsWithinProximity(target, cameraX)) continue;
        if (!nearest || std::abs(target.x - cameraX) < std::abs(nearest->x - cameraX)) nearest = target;
    }
    return nearest;
}

void GiftPositionHints::AssignToArrowHint(Vec3 position) {
    targetPositions.push_back(position);
    hintEnabled = true;
}

void GiftPositionHints::RemoveFromArrowHint(Vec3 position) {
    const auto found = std::find(targetPositions.begin(), targetPositions.end(), position);
    if (found != targetPositions.end()) targetPositions.erase(found);
    if (!targetPositions.empty()) return;
    enableHintsTween.Cancel();
    HideArrows();
    hintEnabled = false;
}

void GiftPositionHints::SetDressupState(bool active) {
    dressupActive = active;
    if (active) HideArrows();
}

void GiftPositionHints::MoveCameraToTarget() {
    auto& camera = CameraMovementController::The();
    const auto nearest = NearestOutsideProximity(camera.GetCurrentPosition().x);
    if (!nearest) return;
    camera.UpdateHorizontalPosition(nearest->x, cameraMoveDuration);
    if (!hintEnabled) return;
    HideArrows();
    hintEnabled = false;
    enableHintsTween = tween::Call(this, cameraMoveDuration, [this] { hintEnabled = true; });
}

void GiftPositionHints::HideArrows() {
    leftArrow->SetActive(false);
    rightArrow->SetActive(false);
}

void GiftPositionHints::Fields(FieldList& f) {
    MonoSingleton::Fields(f);
    f("leftArrow", leftArrow);
    f("rightArrow", rightArrow);
    f("cameraMoveDuration", cameraMoveDuration);
    f("proximityArea", proximityArea);
}

void GiftPositionHints::Operations(OperationList& o) {
    MonoSingleton::Operations(o);
    o("MoveCameraToTarget", &GiftPositionHints::MoveCameraToTarget);
}

}  // namespace game
