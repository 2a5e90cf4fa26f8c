/*
 * Interpolation, stepping, angles and rotations for the shared number types. WrapAngle defines the
 * range of angles, and DeltaAngle and ToEuler build on it.
 */
#include "engine/core/math.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

namespace engine {

Color Lerp(const Color& from, const Color& to, float t) {
    return {Lerp(from.r, to.r, t), Lerp(from.g, to.g, t), Lerp(from.b, to.b, t), Lerp(from.a, to.a, t)};
}

float InverseLerp(float from, float to, float value) {
    // Also works downwards: from 10 to 0, the value 4 gives 0.6.
    return from == to ? 0 : Clamp01((value - from) / (to - from));
}

float MoveTowards(float current, float target, float maxStep) {
    if (std::abs(target - current) <= maxStep) return target;
    return current + std::copysign(maxStep, target - current);
}

Vec3 MoveTowards(Vec3 current, Vec3 target, float maxStep) {
    const float distance = Distance(current, target);
    // The test for 0 matters when maxStep is negative, as the division below would fail.
    if (distance <= maxStep || distance == 0) return target;
    return current + (target - current) / distance * maxStep;
}

float WrapAngle(float degrees) {
    const float wrapped = std::fmod(degrees, 360.0f);
    if (wrapped >= 0) return wrapped + 0.0f;  // turns -0 into 0
    // A tiny negative angle plus 360 rounds to 360 itself, which must become 0; -30 gives 330.
    return wrapped + 360.0f < 360.0f ? wrapped + 360.0f : 0.0f;
}

float DeltaAngle(float from, float to) {
    const float delta = WrapAngle(to - from);
    // From 350 to 10 the difference -340 wraps to 20; from 10 to 350 it is 340 and becomes -20.
    return delta > 180 ? delta - 360 : delta;
}

Quat FromEuler(Vec3 degrees) {
    // Quaternions hold the sine and cosine of half the angle.
    const Vec3 half = glm::radians(degrees) * 0.5f;
    const Quat x(std::cos(half.x), std::sin(half.x), 0, 0);
    const Quat y(std::cos(half.y), 0, std::sin(half.y), 0);
    const Quat z(std::cos(half.z), 0, 0, std::sin(half.z));
    return y * x * z;
}

Vec3 ToEuler(const Quat& q) {
    // Rounding may push the value just past 1, where asin gives NaN.
    const float sinX = std::clamp(2 * (q.w * q.x - q.y * q.z), -1.0f, 1.0f);
    Vec3 angles{std::asin(sinX), 0, 0};
    if (std::abs(sinX) > 0.99999f) {  // looking straight up or down: y and z turn about the same axis
        // The whole turn goes to y, and z stays 0.
        angles.y = std::atan2(2 * (q.w * q.y - q.x * q.z), 1 - 2 * (q.y * q.y + q.z * q.z));
    } else {
        angles.y = std::atan2(2 * (q.x * q.z + q.w * q.y), 1 - 2 * (q.x * q.x + q.y * q.y));
        angles.z = std::atan2(2 * (q.x * q.y + q.w * q.z), 1 - 2 * (q.x * q.x + q.z * q.z));
    }
    angles = glm::degrees(angles);
    return {WrapAngle(angles.x), WrapAngle(angles.y), WrapAngle(angles.z)};
}

float Distance(Vec3 a, Vec3 b) {
    return glm::distance(a, b);
}
float Distance(Vec2 a, Vec2 b) {
    return glm::distance(a, b);
}

}  // namespace engine
