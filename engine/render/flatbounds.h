#pragma once
// The box around a rectangle in an object's plane.

#include <algorithm>

#include "engine/core/math.h"

namespace engine {

inline Bounds FlatBounds(const Mat4& transform, const Rect& rect) {
    const Vec3 corner(transform * Vec4(rect.x, rect.y, 0, 1));
    const Vec3 x = Vec3(transform[0]) * rect.width, y = Vec3(transform[1]) * rect.height;
    const Vec3 low = glm::min(x, Vec3(0)) + glm::min(y, Vec3(0)), high = glm::max(x, Vec3(0)) + glm::max(y, Vec3(0));
    return {corner + low, corner + high};
}

}  // namespace engine
