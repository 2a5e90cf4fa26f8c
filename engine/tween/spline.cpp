/*
 * Walks a Catmull-Rom spline by stretch or by distance. The constructor samples At finely,
 * measures the way and stores places at equal distances, which AtEven and NearestRatio then read;
 * with fewer than four points there are no samples and both fall back.
 */
#include "engine/tween/spline.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
constexpr int kStepsPerStretch = 24;
}

Spline::Spline(std::span<const Vec3> list) : points(list.begin(), list.end()) {
    if (IsEmpty()) return;

    // Four points make one stretch of 24 steps, thus 25 places.
    int steps = kStepsPerStretch * static_cast<int>(points.size() - 3);
    std::vector<Vec3> way(steps + 1);
    std::vector<float> distance(steps + 1);
    for (int i = 0; i <= steps; ++i) {
        way[i] = At(static_cast<float>(i) / steps);
        distance[i] = i ? distance[i - 1] + Distance(way[i - 1], way[i]) : 0;
    }
    length = distance.back();

    samples.resize(steps + 1);
    // Neither the goals nor the distances ever fall, so `at` need not go back; its limit keeps `at
    // + 1` inside the arrays.
    for (int i = 0, at = 0; i <= steps; ++i) {
        float goal = length * i / steps;
        while (at < steps - 1 && distance[at + 1] < goal) ++at;
        samples[i] = Lerp(way[at], way[at + 1], InverseLerp(distance[at], distance[at + 1], goal));
    }
    samples.back() = way.back();
}

Vec3 Spline::At(float ratio) const {
    if (points.empty()) return Vec3(0);
    if (IsEmpty()) return points.front();
    float place = Clamp01(ratio) * (points.size() - 3);
    // Ratio 1 belongs to the last stretch: with 5 points place is 2, i is held at 1 and t becomes
    // 1.
    std::size_t i = std::min<std::size_t>(place, points.size() - 4);
    float t = place - i;
    const Vec3 &a = points[i], &b = points[i + 1], &c = points[i + 2], &d = points[i + 3];
    return 0.5f * (2.0f * b + (c - a) * t + (2.0f * a - 5.0f * b + 4.0f * c - d) * t * t +
                   (3.0f * (b - c) + d - a) * t * t * t);
}

Vec3 Spline::AtEven(float ratio) const {
    if (samples.empty()) return At(0);
    float place = Clamp01(ratio) * (samples.size() - 1);
    std::size_t i = std::min<std::size_t>(place, samples.size() - 2);
    return Lerp(samples[i], samples[i + 1], place - i);
}

float Spline::NearestRatio(Vec3 point) const {
    if (samples.empty()) return 0;
    auto nearest = std::min_element(samples.begin(), samples.end(), [&](const Vec3& a, const Vec3& b) {
        return glm::dot(a - point, a - point) < glm::dot(b - point, b - point);
    });
    // Counts in even distances, so it suits AtEven rather than At.
    return static_cast<float>(nearest - samples.begin()) / (samples.size() - 1);
}

}  // namespace engine
