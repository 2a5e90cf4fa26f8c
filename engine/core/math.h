#pragma once
// Shared number types. x points right, y up, z away from the viewer (left-handed). Angles are in degrees.

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

namespace engine {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;
using Mat4 = glm::mat4;

struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;  // x, y: the lower left corner
    bool operator==(const Rect&) const = default;
    bool Contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
    Vec2 Center() const { return {x + width / 2, y + height / 2}; }
};

inline Color operator*(const Color& x, const Color& y) {
    return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a};
}

struct Ray {
    Vec3 origin{0};
    Vec3 direction{0, 0, 1};
    Vec3 At(float distance) const { return origin + direction * distance; }
};

struct Bounds {  // a box along the axes of the world
    Vec3 min{0}, max{0};
    Vec3 Center() const { return (min + max) * 0.5f; }
    Vec3 Size() const { return max - min; }
    bool Contains(Vec3 p) const {
        return p.x >= min.x && p.y >= min.y && p.z >= min.z && p.x <= max.x && p.y <= max.y && p.z <= max.z;
    }
};

inline constexpr float kPi = 3.14159265358979f;

inline float Clamp01(float v) {
    return v < 0 ? 0 : v > 1 ? 1 : v;
}
// Not clamped: eases may overshoot.
template <class T>
T Lerp(const T& from, const T& to, float t) {
    return from + (to - from) * t;
}
Color Lerp(const Color& from, const Color& to, float t);
float InverseLerp(float from, float to, float value);  // clamped to 0..1; 0 when from == to
float MoveTowards(float current, float target, float maxStep);
Vec3 MoveTowards(Vec3 current, Vec3 target, float maxStep);
float WrapAngle(float degrees);          // to 0..360
float DeltaAngle(float from, float to);  // shortest way, -180..180
Quat FromEuler(Vec3 degrees);            // applied about z, then x, then y
Vec3 ToEuler(const Quat& rotation);      // each within 0..360
float Distance(Vec3 a, Vec3 b);
float Distance(Vec2 a, Vec2 b);

}  // namespace engine
