#include "engine/render/ribbon.h"

#include <algorithm>
#include <cmath>

#include "engine/render/sprite.h"

namespace engine {

void Ribbon::Begin(std::size_t count) {
    points.clear();
    points.reserve(count);
}

void Ribbon::Add(Vec3 position, float width, const Color& color, float along) {
    if (!points.empty() && Distance(points.back().position, position) < 1e-5f) return;
    points.push_back({position, width, ToRgba8(color), along});
}

void Ribbon::Draw(DrawList& list, DrawState state, const Sprite* picture) {
    if (points.size() < 2) return;
    state.texture = picture ? picture->texture : nullptr;
    const Vec3 forward = glm::cross(list.ViewRight(), list.ViewUp());
    const auto acrossAt = [&](std::size_t from, std::size_t to) {
        const Vec3 side = glm::cross(points[to].position - points[from].position, forward);
        const float length = glm::length(side);
        return length > 0 ? side / length : list.ViewUp();
    };
    vertices.clear();
    indices.clear();
    const std::size_t last = points.size() - 1;
    for (std::size_t i = 0; i <= last; ++i) {
        const Vec3 before = acrossAt(i ? i - 1 : 0, i ? i : 1), after = acrossAt(std::min(i, last - 1), std::min(i + 1, last));
        Vec3 across = before + after;
        const float length = glm::length(across);
        across = length > 0.2f ? across / length : after;
        // A bend keeps its width; at sharp ones the corner is cut.
        const float widening = 1 / std::max(glm::dot(across, after), 0.5f);
        const Point& point = points[i];
        const Vec3 half = across * (point.width * 0.5f * widening);
        const auto uvAt = [&](float v) {
            return picture ? Vec2(picture->uv.x + picture->uv.width * point.along, picture->uv.y + picture->uv.height * v) : Vec2(0);
        };
        vertices.push_back({point.position - half, uvAt(1), point.color});
        vertices.push_back({point.position + half, uvAt(0), point.color});
        if (i == last) break;
        for (std::size_t corner : {2 * i, 2 * i + 2, 2 * i + 3, 2 * i, 2 * i + 3, 2 * i + 1})
            indices.push_back(static_cast<std::uint16_t>(corner));
    }
    list.Add(state, vertices, indices);
}

}  // namespace engine
