/*
 * Collects the points of a line and turns them into a strip of triangles that faces the viewer.
 * Begin comes first and empties the points, Add appends them in order, and Draw builds vertices
 * and indices for the DrawList. The vectors are members so that their memory is used again.
 */
#include "engine/render/ribbon.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <span>

#include "engine/render/sprite.h"

namespace engine {

void Ribbon::Begin(std::size_t count) {
    points.clear();
    points.reserve(count);
}

void Ribbon::Add(Vec3 position, float width, const Color& color, float along) {
    // Two points in one place give no direction, so the later one is dropped, along with its width
    // and color.
    if (!points.empty() && Distance(points.back().position, position) < 1e-5f) return;
    points.push_back({position, width, ToRgba8(color), along});
}

void Ribbon::Draw(DrawList& list, DrawState state, const Sprite* picture) {
    if (points.size() < 2) return;
    state.texture = picture ? picture->texture : nullptr;
    const Vec3 forward = glm::cross(list.ViewRight(), list.ViewUp());
    // The direction across a piece of the line, at right angles to both the piece and the view. A
    // piece pointing straight at the viewer has none, so the view's up stands in.
    const auto acrossAt = [&](std::size_t from, std::size_t to) {
        const Vec3 side = glm::cross(points[to].position - points[from].position, forward);
        const float length = glm::length(side);
        return length > 0 ? side / length : list.ViewUp();
    };
    // A plain ribbon fades out over the outermost tenth of its width, or its edges would be jagged.
    struct Rail {
        float side, alpha;
    };
    static constexpr std::array<Rail, 2> kPictured{{{-1, 1}, {1, 1}}};
    // With a width of 10 the color is full up to 4.5 from the middle and gone at 5.5, so half of
    // it is left at the nominal edge of 5.
    static constexpr std::array<Rail, 4> kPlain{{{-1.1f, 0}, {-0.9f, 1}, {0.9f, 1}, {1.1f, 0}}};
    const std::span<const Rail> rails = picture ? std::span<const Rail>(kPictured) : std::span<const Rail>(kPlain);

    vertices.clear();
    indices.clear();
    const std::size_t last = points.size() - 1;
    for (std::size_t i = 0; i <= last; ++i) {
        // The first and last point have only one piece, which then counts as both before and
        // after.
        const Vec3 before = acrossAt(i ? i - 1 : 0, i ? i : 1),
                   after = acrossAt(std::min(i, last - 1), std::min(i + 1, last));
        Vec3 across = before + after;
        const float length = glm::length(across);
        // Where the line turns almost straight back, the two directions cancel out and their sum
        // is useless.
        across = length > 0.2f ? across / length : after;
        // A bend keeps its width; at sharp ones the corner is cut.
        const float widening = 1 / std::max(glm::dot(across, after), 0.5f);
        const Point& point = points[i];
        const Vec3 half = across * (point.width * 0.5f * widening);
        for (const Rail& rail : rails) {
            WorldVertex vertex{point.position + half * rail.side, Vec2(0), point.color};
            vertex.color.a = static_cast<std::uint8_t>(static_cast<float>(vertex.color.a) * rail.alpha);
            if (picture)
                vertex.uv = {picture->uv.x + picture->uv.width * point.along,
                             picture->uv.y + picture->uv.height * (0.5f - rail.side / 2)};
            vertices.push_back(vertex);
        }
        if (i == last) break;
        // Each point owns one row of vertices. Indices have 16 bits, so at four vertices per point
        // a plain ribbon can have up to 16384 points.
        const std::size_t first = i * rails.size(), next = first + rails.size();
        for (std::size_t rail = 0; rail + 1 < rails.size(); ++rail)
            for (std::size_t corner : {first, next, next + 1, first, next + 1, first + 1})
                indices.push_back(static_cast<std::uint16_t>(corner + rail));
    }
    list.Add(state, vertices, indices);
}

}  // namespace engine
