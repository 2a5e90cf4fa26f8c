/*
 * Maps a share of the time to an eased share of the way. Apply settles the ends first, so that
 * they are exact, then the eases with a formula of their own; the rest are base curves in their In
 * form, mirrored for Out and InOut.
 */
#include "engine/tween/ease.h"

#include <cmath>

#include "engine/core/math.h"

namespace engine {

namespace {

using Way = float (*)(float);

// clang-format off
float Quad(float t) { return t * t; }
float Cubic(float t) { return t * t * t; }
float Quart(float t) { return t * t * t * t; }
float Quint(float t) { return t * t * t * t * t; }
float Sine(float t) { return 1 - std::cos(t * kPi / 2); }
float Expo(float t) { return t <= 0 ? 0 : std::exp2(10 * (t - 1)); }
float Circ(float t) { return 1 - std::sqrt(std::fmax(0.0f, 1 - t * t)); }
float Back(float t) { return t * t * (2.7f * t - 1.7f); }
float Elastic(float t) { return -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * kPi / 0.3f); }
// clang-format on

// Falls to the ground from the height 1 and bounces three times, seen backwards.
float Bounce(float t) {
    // 2.75 squared, so the first fall `g * u * u` covers the height 1 just at u = 1 / 2.75.
    constexpr float g = 7.5625f;
    float u = 1 - t;
    if (u < 1 / 2.75f) return 1 - g * u * u;
    if (u < 2 / 2.75f) return 1 - (g * (u - 1.5f / 2.75f) * (u - 1.5f / 2.75f) + 0.75f);
    if (u < 2.5f / 2.75f) return 1 - (g * (u - 2.25f / 2.75f) * (u - 2.25f / 2.75f) + 0.9375f);
    return 1 - (g * (u - 2.625f / 2.75f) * (u - 2.625f / 2.75f) + 0.984375f);
}

float Spring(float t) {
    float swing = std::sin(t * kPi * (0.2f + 2.5f * t * t * t)) * std::pow(1 - t, 2.2f);
    // Towards t = 1 the swing dies out and the factor falls to 1, so the curve ends at 1.
    return (swing + t) * (1 + 1.2f * (1 - t));
}

// In the order of the enum's families, three enumerators each: OutCubic has place 4, so 4 / 3
// picks Cubic and 4 % 3 = 1 the Out form.
constexpr Way kFamilies[] = {Quad, Cubic, Quart, Quint, Sine, Expo, Circ, Bounce, Back, Elastic};

}  // namespace

float Apply(Ease ease, float t) {
    bool returns = ease == Ease::Shake || ease == Ease::Punch;
    if (t <= 0) return 0;
    if (t >= 1) return returns ? 0.0f : 1.0f;
    // clang-format off
    switch (ease) {
        case Ease::Linear: return t;
        case Ease::Hold: return 0;
        case Ease::Spring: return Spring(t);
        case Ease::Shake: return std::sin(t * 14 * kPi) * (1 - t);
        case Ease::Punch: return 1.4f * std::sin(t * 5 * kPi) * (1 - t) * (1 - t) * (1 - t);
        default: break;
    }
    // clang-format on
    int place = static_cast<int>(ease) - static_cast<int>(Ease::InQuad);
    Way in = kFamilies[place / 3];
    if (place % 3 == 0) return in(t);
    if (place % 3 == 1) return 1 - in(1 - t);
    // Quad at 0.75 gives 1 - in(0.5) / 2 = 0.875.
    return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
}

}  // namespace engine
