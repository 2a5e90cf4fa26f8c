/*
 * Turns a place on the screen into a ray and finds where it cuts an object's own plane.
 */
#include "engine/ui/meetplane.h"

#include <glm/matrix.hpp>

#include "engine/core/gameobject.h"
#include "engine/render/camera.h"

namespace engine {

Ray PointerRay(Vec2 pixels, const Camera* camera) {
    return camera ? camera->ScreenToRay(pixels) : Ray{{pixels, -1000}, {0, 0, 1}};
}

bool MeetPlane(const GameObject& object, const Ray& ray, Vec3& at) {
    const Mat4 toLocal = glm::inverse(object.LocalToWorld());
    const Vec3 start = toLocal * Vec4(ray.origin, 1);
    const Vec3 way = toLocal * Vec4(ray.direction, 0);
    // The direction keeps its local length, so distance counts in steps of it: from z 5 with way.z
    // -2 it is 2.5.
    const float distance = -start.z / way.z;
    if (!(distance >= 0) || way.z == 0) return false;  // not a number for an object shrunk to nothing
    at = start + way * distance;
    return true;
}

}  // namespace engine
