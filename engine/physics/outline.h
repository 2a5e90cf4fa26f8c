#pragma once
// Shapes of any outline as convex pieces, which is all that physics libraries can handle.

#include <span>
#include <vector>

#include "engine/core/math.h"

namespace engine {

using Corners = std::vector<Vec2>;

// Convex pieces that together cover the outline, counter-clockwise, each with at most `maxCorners` corners.
// None for an outline without an area.
std::vector<Corners> ConvexPieces(std::span<const Vec2> outline, std::size_t maxCorners = 8);

bool IsInside(std::span<const Vec2> outline, Vec2 point);

}  // namespace engine
