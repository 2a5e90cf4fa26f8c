#include "engine/core/random.h"

#include <cmath>
#include <random>

#include "engine/core/appstatic.h"

namespace engine {

namespace {

AppStatic<std::mt19937> source([] { return std::mt19937(std::random_device{}()); });

}  // namespace

void Random::Seed(std::uint64_t seed) {
    std::seed_seq sequence{static_cast<std::uint32_t>(seed), static_cast<std::uint32_t>(seed >> 32)};
    source->seed(sequence);
}

// The distributions of the standard library differ between versions; tests with a seed should not.
float Random::Range(float min, float max) {
    constexpr std::uint32_t kSteps = (1u << 24) - 1;  // as many as a float tells apart
    const float share = static_cast<float>((*source)() & kSteps) / static_cast<float>(kSteps);
    return share == 1 ? max : min + (max - min) * share;
}

int Random::Range(int min, int max) {
    if (max <= min) return min;
    const std::uint64_t count = static_cast<std::uint64_t>(static_cast<std::int64_t>(max) - min);
    return static_cast<int>(min + static_cast<std::int64_t>((count * (*source)()) >> 32));
}

Vec2 Random::InsideUnitCircle() {
    const float angle = Range(0.f, 2 * kPi), radius = std::sqrt(Value());
    return {radius * std::cos(angle), radius * std::sin(angle)};
}

}  // namespace engine
