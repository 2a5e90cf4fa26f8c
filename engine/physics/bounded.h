#pragma once
// The physics libraries end the program, or never come to an end, for numbers that are none or beyond all measure.

#include "engine/core/math.h"

namespace engine {

inline float Bounded(float value) {
    constexpr float kMost = 1e5f;  // units
    if (value > -kMost && value < kMost) return value;
    return value > 0 ? kMost : value < 0 ? -kMost : 0;
}
inline Vec2 Bounded(Vec2 v) {
    return {Bounded(v.x), Bounded(v.y)};
}
inline Vec3 Bounded(Vec3 v) {
    return {Bounded(v.x), Bounded(v.y), Bounded(v.z)};
}

}  // namespace engine
