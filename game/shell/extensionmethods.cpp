/*
 * Stateless helpers that work on their arguments; the screen helpers also read the window's
 * present size.
 */
#include "game/shell/extensionmethods.h"

#include <algorithm>
#include <cctype>
#include <cmath>

#include "engine/core/input.h"
#include "engine/render/camera.h"
#include "engine/render/sprite.h"
#include "engine/ui/recttransform.h"

namespace game {

using engine::Vec3;

Vec3 Abs(Vec3 v) {
    return glm::abs(v);
}
Vec3 InvertX(Vec3 v) {
    return {-v.x, v.y, v.z};
}

// The arc term 4 * t * (1 - t) is 0 at both ends and 1 in the middle; at t = 0.25 it adds 0.75 of
// height to z. It takes t unclamped, so t should stay within 0 to 1.
Vec3 ParabolaZ(Vec3 start, Vec3 end, float height, float t) {
    Vec3 point = engine::Lerp(start, end, engine::Clamp01(t));
    point.z += 4 * height * t * (1 - t);
    return point;
}

// Projects value on the line, so a sideways offset changes nothing. a and b must differ, since
// their squared distance is the divisor.
float InverseLerpVector(Vec3 a, Vec3 b, Vec3 value) {
    return glm::dot(value - a, b - a) / glm::dot(b - a, b - a);
}

// Names are plain ASCII.
std::string ToUpperFirst(std::string_view text) {
    std::string result(text);
    if (!result.empty()) result[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(result[0])));
    return result;
}

std::string ToLowerFirst(std::string_view text) {
    std::string result(text);
    if (!result.empty()) result[0] = static_cast<char>(std::tolower(static_cast<unsigned char>(result[0])));
    return result;
}

// The search goes on at the cut, so a match that the cut itself joins together stays: "aabb"
// without "ab" gives "ab".
std::string Without(std::string text, std::string_view part) {
    for (std::size_t at = text.find(part); at != text.npos; at = text.find(part, at)) text.erase(at, part.size());
    return text;
}

// Rounds up, and a larger unit starts only above its limit: 3600 gives "60 min", 3601 gives "2 h",
// 61 gives "2 min".
std::string TimerText(float seconds) {
    const auto upTo = [seconds](float unit) { return std::to_string(static_cast<int>(std::ceil(seconds / unit))); };
    if (seconds > 3600) return upTo(3600) + " h";
    if (seconds > 60) return upTo(60) + " min";
    return upTo(1) + " s";
}

engine::Color AverageColorFromTexture(const engine::Sprite& picture) {
    return picture.average.WithAlpha(0);
}

// The smaller ratio wins: 2560 x 1080 gives min(2, 1.5) = 1.5.
float InterfaceScale() {
    return std::min(static_cast<float>(engine::Screen::Width()) / 1280,
                    static_cast<float>(engine::Screen::Height()) / 720);
}

int CountCornersVisibleFrom(const engine::RectTransform& rectangle, const engine::Camera& camera) {
    const engine::Rect screen{0, 0, static_cast<float>(engine::Screen::Width()),
                              static_cast<float>(engine::Screen::Height())};
    return static_cast<int>(std::ranges::count_if(rectangle.WorldCorners(), [&](Vec3 corner) {
        return screen.Contains(engine::Vec2(camera.WorldToScreen(corner)));
    }));
}

}  // namespace game
