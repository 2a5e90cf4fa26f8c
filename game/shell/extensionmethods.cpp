#include "game/shell/extensionmethods.h"

#include <algorithm>
#include <cctype>

#include "engine/render/sprite.h"

namespace game {

using engine::Vec3;

Vec3 Abs(Vec3 v) {
    return glm::abs(v);
}
Vec3 InvertX(Vec3 v) {
    return {-v.x, v.y, v.z};
}

Vec3 ParabolaZ(Vec3 start, Vec3 end, float height, float t) {
    Vec3 point = engine::Lerp(start, end, engine::Clamp01(t));
    point.z += 4 * height * t * (1 - t);
    return point;
}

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

std::string Without(std::string text, std::string_view part) {
    for (std::size_t at = text.find(part); at != text.npos; at = text.find(part, at)) text.erase(at, part.size());
    return text;
}

std::string TimerText(float seconds) {
    int whole = static_cast<int>(std::max(seconds, 0.f));
    int hours = whole / 3600 % 24, minutes = whole / 60 % 60;
    char text[16];
    if (hours > 0)
        std::snprintf(text, sizeof text, "%02d:%02d:%02d", hours, minutes, whole % 60);
    else
        std::snprintf(text, sizeof text, "%02d:%02d", minutes, whole % 60);
    return text;
}

engine::Color AverageColorFromTexture(const engine::Sprite& picture) {
    return picture.average.WithAlpha(0);
}

}  // namespace game
