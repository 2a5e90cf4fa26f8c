#include "game/map/cloud.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/render/camera.h"
#include "game/room/cameramovementcontroller.h"

namespace game {

using engine::Vec3;

void Cloud::Started() {
    startX = GetRangePoint(0);
    endX = GetRangePoint(1);
    const Vec3 position = object().Position();
    object().SetPosition({engine::Random::Range(startX, endX) + placementOffset, position.y, position.z});
}

float Cloud::GetRangePoint(float viewportX) const {
    const engine::Camera& cam = engine::Camera::The();
    const Vec3 position = object().Position();
    const float height = cam.WorldToViewport(position).y, depth = position.z - cam.object().Position().z;
    const float beyond = CameraMovementController::The().GetMaxMovementSize() + placementOffset;
    return cam.ViewportToWorld({viewportX, height, depth}).x + (viewportX == 1 ? beyond : -beyond);
}

void Cloud::Update() {
    Vec3 position = object().Position();
    position.x += speed * engine::Time::Delta();
    if (position.x >= endX) position.x = startX;
    object().SetPosition(position);
}

void Cloud::Fields(engine::FieldList& f) {
    f("speed", speed);
    f("placementOffset", placementOffset);
}

}  // namespace game
