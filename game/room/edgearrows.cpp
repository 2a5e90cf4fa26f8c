/*
 * Compares a target's x with the camera's to choose the left or right arrow, and can send the
 * camera there. Callers ask IsInView first, since PointTo does not check it.
 */
#include "game/room/edgearrows.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "game/room/cameramovementcontroller.h"

namespace game {

using engine::Vec3;

namespace {

float ToTheRight(Vec3 target) {  // of the middle of the view
    return target.x - CameraMovementController::The().GetCurrentPosition().x;
}

}  // namespace

// Wider windows show more, and things that lie higher or farther away stay in view longer.
bool EdgeArrows::IsInView(Vec3 target) const {
    // With proximityArea 5, y 2 and z 5, the reach is 5 + 1 + 2 = 8 at 16:9, and 6 at 4:3.
    const float inView = proximityArea + 0.5f * target.y + 0.4f * target.z;
    return std::abs(ToTheRight(target)) <= inView * engine::Camera::The().Aspect() / (16.f / 9);
}

void EdgeArrows::PointTo(Vec3 target) {
    // Until the camera's travel time is over, the arrows stay as Hide left them, or the next frame
    // would bring one back.
    if (engine::Time::Now() < arrival) return;
    leftArrow->SetActive(ToTheRight(target) <= 0);
    rightArrow->SetActive(ToTheRight(target) > 0);
}

void EdgeArrows::Hide() {
    leftArrow->SetActive(false);
    rightArrow->SetActive(false);
}

void EdgeArrows::MoveCameraTo(Vec3 target) {
    Hide();
    arrival = engine::Time::Now() + cameraMoveDuration;
    CameraMovementController::The().UpdateHorizontalPosition(target.x, cameraMoveDuration);
}

void EdgeArrows::Fields(engine::FieldList& f) {
    f("leftArrow", leftArrow);
    f("rightArrow", rightArrow);
    f("cameraMoveDuration", cameraMoveDuration);
    f("proximityArea", proximityArea);
}

}  // namespace game
