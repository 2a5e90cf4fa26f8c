/*
 * Builds the triangles of a picture and then cuts parts of them away, as filling bars and rings
 * need. Plain or Stretch fills the caller's vertices and indices; a cut reads them back, clips
 * triangle by triangle and writes what is left in their place. So the picture must be there before
 * a cut, and cuts can follow one another.
 */
#include "engine/ui/stretchedpicture.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/render/sprite.h"

namespace engine {

namespace {

Vec2 Clock(float degrees) {
    // 0 degrees points up and 90 to the right, hence the sine for x and the cosine for y.
    return {std::sin(degrees * kPi / 180), std::cos(degrees * kPi / 180)};
}

Vertex Between(const Vertex& a, const Vertex& b, float t) {
    return {Lerp(a.position, b.position, t), Lerp(a.uv, b.uv, t), a.color};
}

}  // namespace

// What two cuts leave of a triangle: at most five corners.
struct StretchedPicture::Polygon {
    std::array<Vertex, 8> corners;
    int count = 0;

    // Leaves the part on one side of a line.
    void Keep(Vec2 point, Vec2 inwards) {
        const Polygon whole = *this;
        count = 0;
        for (int i = 0; i < whole.count; ++i) {
            const Vertex& a = whole.corners[i];
            const Vertex& b = whole.corners[(i + 1) % whole.count];
            const float insideA = glm::dot(a.position - point, inwards),
                        insideB = glm::dot(b.position - point, inwards);
            if (insideA >= 0) corners[count++] = a;
            // The edge crosses the line where the distance is 0: from 3 inside to 1 outside, that
            // is 3 / (3 + 1) = 0.75 of the way.
            if ((insideA >= 0) != (insideB >= 0)) corners[count++] = Between(a, b, insideA / (insideA - insideB));
        }
    }
};

void StretchedPicture::Plain(const Rect& rect) {
    const Vec2 low{rect.x, rect.y}, high{rect.x + rect.width, rect.y + rect.height};
    vertices.assign(
        {{low, {0, 1}, {}}, {{high.x, low.y}, {1, 1}, {}}, {high, {1, 0}, {}}, {{low.x, high.y}, {0, 0}, {}}});
    indices.assign(kQuadIndices.begin(), kQuadIndices.end());
}

void StretchedPicture::Stretch(const Sprite& sprite, const Rect& rect) {
    sprite.Stretch(rect, kCanvasUnitsPerUnit, vertices, indices);
}

void StretchedPicture::Add(const Polygon& polygon) {
    const std::size_t first = vertices.size();
    vertices.insert(vertices.end(), polygon.corners.begin(), polygon.corners.begin() + polygon.count);
    // A fan from the first corner: four corners give 0 1 2 and 0 2 3, and fewer than three give no
    // triangle.
    for (int i = 2; i < polygon.count; ++i)
        for (std::size_t corner : {first, first + i - 1, first + i})
            indices.push_back(static_cast<std::uint16_t>(corner));
}

template <class Cut>
void StretchedPicture::ForEachTriangle(Cut cut) {
    static std::vector<Vertex> from;  // kept so that bars and rings that fill up allocate nothing
    static std::vector<std::uint16_t> corners;
    from = vertices;
    corners = indices;
    vertices.clear();
    indices.clear();
    for (std::size_t i = 0; i + 2 < corners.size(); i += 3)
        cut(Polygon{{from[corners[i]], from[corners[i + 1]], from[corners[i + 2]]}, 3});
}

void StretchedPicture::CutLine(Vec2 point, Vec2 inwards) {
    ForEachTriangle([&](Polygon polygon) {
        polygon.Keep(point, inwards);
        Add(polygon);
    });
}

void StretchedPicture::CutSector(Vec2 center, float degrees, bool counterClockwise) {
    const float side = counterClockwise ? -1.0f : 1.0f;
    // To the inner side of a hand at this angle: a quarter of a turn on.
    const auto after = [&](float angle) { return Clock(side * (angle + 90)); };
    ForEachTriangle([&](const Polygon& triangle) {
        Polygon first = triangle;
        first.Keep(center, after(0));
        // The first piece lies within 0 to 180 degrees, and the end of the sector cuts it only
        // when it falls in there. Clockwise, 90 leaves the top right quarter.
        if (degrees < 180) first.Keep(center, -after(degrees));
        Add(first);
        if (degrees <= 180) return;
        // A sector beyond 180 degrees is not convex, so one pair of cuts cannot give it. The rest
        // is a second piece: for 270 clockwise, the lower left quarter.
        Polygon second = triangle;
        second.Keep(center, after(180));
        second.Keep(center, -after(degrees));
        Add(second);
    });
}

}  // namespace engine
