/*
 * Each frame, decides between hiding the edge arrows and pointing them at the closest registered
 * target that they report as out of view. Targets come and go as plain positions, so a position is
 * its own key. Moving the camera repeats the same search instead of remembering what the arrow
 * last showed.
 */
#include "game/room/giftpositionhints.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/tutorialprogress.h"

namespace game {

using namespace engine;

void GiftPositionHints::Update() {
    if (targetPositions.empty() || dressupActive) return;
    if (ScenesManagement::IsActiveScene(Scenes::DogRoom) && !TutorialProgress::IsFinished()) return;
    // One target in view is enough to hide the arrows. In the other case the list is not empty and
    // all of it is out of view, so NearestOutOfView has a value to dereference.
    if (std::ranges::any_of(targetPositions, [this](Vec3 target) { return arrows.IsInView(target); }))
        arrows.Hide();
    else
        arrows.PointTo(*NearestOutOfView());
}

std::optional<Vec3> GiftPositionHints::NearestOutOfView() const {
    const float cameraX = CameraMovementController::The().GetCurrentPosition().x;
    std::optional<Vec3> nearest;
    for (Vec3 target : targetPositions) {
        if (arrows.IsInView(target)) continue;
        // Only x counts: with the camera at 2, a target at -3 (5 away) beats one at 9 (7 away). On
        // a tie the earlier entry stays.
        if (!nearest || std::abs(target.x - cameraX) < std::abs(nearest->x - cameraX)) nearest = target;
    }
    return nearest;
}

void GiftPositionHints::RemoveFromArrowHint(Vec3 position) {
    const auto found = std::find(targetPositions.begin(), targetPositions.end(), position);
    if (found != targetPositions.end()) targetPositions.erase(found);
    // Update returns early on an empty list and would leave the last arrow showing.
    if (targetPositions.empty()) arrows.Hide();
}

void GiftPositionHints::SetDressupState(bool active) {
    dressupActive = active;
    if (active) arrows.Hide();
}

void GiftPositionHints::MoveCameraToTarget() {
    if (const auto nearest = NearestOutOfView()) arrows.MoveCameraTo(*nearest);
}

void GiftPositionHints::Fields(FieldList& f) {
    MonoSingleton::Fields(f);
    arrows.Fields(f);
}

void GiftPositionHints::Operations(OperationList& o) {
    MonoSingleton::Operations(o);
    o("MoveCameraToTarget", &GiftPositionHints::MoveCameraToTarget);
}

}  // namespace game
