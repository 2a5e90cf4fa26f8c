/*
 * Moves a cloud along x by its speed and puts it back at the left end when it reaches the right
 * one. It starts at a random place. Both ends are worked out anew from the camera each time they
 * are needed.
 */
#include "game/map/cloud.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "game/room/cameramovementcontroller.h"

namespace game {

using engine::Vec3;

void Cloud::Started() {
    const Vec3 position = object().Position();
    const float x = engine::Random::Range(GetRangePoint(0), GetRangePoint(1)) + placementOffset;
    object().SetPosition({x, position.y, position.z});
}

// As seen from the middle, wherever the camera is just now, and with the width that the window has now.
float Cloud::GetRangePoint(float viewportX) const {
    const engine::Camera& cam = engine::Camera::The();
    const Vec3 position = object().Position(), viewer = cam.object().Position();
    const float height = cam.WorldToViewport(position).y, depth = position.z - viewer.z;
    const float beyond = CameraMovementController::The().GetMaxMovementSize() + placementOffset;
    // Taking away the viewer's x undoes the camera's present shift. With the edges 8 from the
    // middle, a movement of 3 and an offset of 2, the ends are 13 and -13.
    return cam.ViewportToWorld({viewportX, height, depth}).x - viewer.x + (viewportX == 1 ? beyond : -beyond);
}

void Cloud::Update() {
    Vec3 position = object().Position();
    // Scaled by the time of the frame, so that the drift does not depend on the frame rate.
    position.x += speed * engine::Time::Delta();
    if (position.x >= GetRangePoint(1)) position.x = GetRangePoint(0);
    object().SetPosition(position);
}

void Cloud::Fields(engine::FieldList& f) {
    f("speed", speed);
    f("placementOffset", placementOffset);
}

}  // namespace game
