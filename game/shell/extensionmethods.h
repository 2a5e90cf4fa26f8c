#pragma once
// Small helpers with numbers, points, texts and pictures.

#include <string>
#include <string_view>

#include "engine/core/math.h"

namespace engine {
class Camera;
class RectTransform;
class Sprite;
}  // namespace engine

namespace game {

// A value's place in one range, in another one; not clamped.
inline float Remap(float value, float from1, float to1, float from2, float to2) {
    return (value - from1) / (to1 - from1) * (to2 - from2) + from2;
}
engine::Vec3 Abs(engine::Vec3 v);
engine::Vec3 InvertX(engine::Vec3 v);
// A way from start to end with an arc in z that is `height` high in its middle.
engine::Vec3 ParabolaZ(engine::Vec3 start, engine::Vec3 end, float height, float t);
// Where a point lies along the line from a (0) to b (1); not clamped.
float InverseLerpVector(engine::Vec3 a, engine::Vec3 b, engine::Vec3 value);

std::string ToUpperFirst(std::string_view text);
std::string ToLowerFirst(std::string_view text);
std::string Without(std::string text, std::string_view part);  // wherever it stands
std::string TimerText(float seconds);                          // in its largest unit: "20 h", "3 min"

engine::Color AverageColorFromTexture(const engine::Sprite& picture);  // alpha 0

// Pixels of the window to one of the interface, which is laid out for 1280 x 720 and as large as fits.
float InterfaceScale();

// How many corners of a canvas rectangle are on the screen.
int CountCornersVisibleFrom(const engine::RectTransform& rectangle, const engine::Camera& camera);
inline bool IsFullyVisibleFrom(const engine::RectTransform& r, const engine::Camera& c) {
    return CountCornersVisibleFrom(r, c) == 4;
}
inline bool IsVisibleFrom(const engine::RectTransform& r, const engine::Camera& c) {
    return CountCornersVisibleFrom(r, c) > 0;
}

}  // namespace game
