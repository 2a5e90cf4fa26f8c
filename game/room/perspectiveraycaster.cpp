/*
 * Casts a ray through a screen point and returns where it meets a plane of constant z.
 */
#include "game/room/perspectiveraycaster.h"

#include <cmath>

#include "engine/render/camera.h"

namespace game {

using namespace engine;

Vec3 PerspectiveRaycaster::ScreenToWorldPosition(Vec2 screenPoint, float distanceFromCamera) const {
    const Ray ray = Need<Camera>().ScreenToRay(screenPoint);
    // A ray parallel to the plane never meets it, and the division below would have a divisor near
    // 0.
    if (std::abs(ray.direction.z) < 1e-6f) return Vec3(0);
    const float planeZ = object().Position().z + distanceFromCamera;
    const float way = (planeZ - ray.origin.z) / ray.direction.z;
    return way > 0 ? ray.origin + ray.direction * way : Vec3(0);
}

}  // namespace game
