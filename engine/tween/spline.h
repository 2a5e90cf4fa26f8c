#pragma once
// A smooth way through points. The first and the last point only shape the ends: the way runs from the second to the
// second to last. Fewer than four points make an empty spline, whose every place is its first point.

#include <span>
#include <vector>

#include "engine/core/math.h"

namespace engine {

class Spline {
public:
    Spline() = default;
    explicit Spline(std::span<const Vec3> points);

    bool IsEmpty() const { return points.size() < 4; }
    float Length() const { return length; }
    Vec3 At(float ratio) const;      // each stretch between two points takes the same time
    Vec3 AtEven(float ratio) const;  // constant speed

    // Places at even distances along the way, for look-ups of the nearest one.
    const std::vector<Vec3>& Samples() const { return samples; }
    float NearestRatio(Vec3 point) const;  // of the nearest sample, the first one of equals

private:
    std::vector<Vec3> points, samples;
    float length = 0;
};

}  // namespace engine
