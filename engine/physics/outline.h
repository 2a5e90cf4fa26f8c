#pragma once
// Shapes of any outline as convex pieces, which is all that physics libraries can handle.

#include <cstdint>
#include <span>
#include <vector>

#include "engine/core/math.h"

namespace engine {

using Corners = std::vector<Vec2>;

// Convex pieces that together cover the outline, counter-clockwise, each with at most `maxCorners` corners.
// None for an outline without an area.
std::vector<Corners> ConvexPieces(std::span<const Vec2> outline, std::size_t maxCorners = 8);

bool IsInside(std::span<const Vec2> outline, Vec2 point);

// The outline of the largest connected part of a picture, from its opacity (row by row, the top row first): corners in
// pixels from the lower left, no further than `tolerance` pixels from the true edge.
Corners TraceOutline(std::span<const std::uint8_t> opacity, int width, int height, float tolerance = 2);

}  // namespace engine
