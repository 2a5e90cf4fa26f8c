#pragma once
// Turns a shape with soft edges, drawn twice as large, into distances from its outline.

#include <cstdint>
#include <vector>

namespace engine {

struct DistancePicture {
    int width = 0, height = 0;
    std::vector<std::uint8_t> values;  // top row first
};

// On the outline, and by how much a value falls for each pixel outwards.
inline constexpr float kOutlineValue = 0.75f, kValuePerPixel = 0.09375f;
inline constexpr int kDistanceMargin = 8;  // added on all sides, so that the values can run out

DistancePicture DistancesOf(const std::vector<std::uint8_t>& twiceAsLarge, int width, int height);

}  // namespace engine
