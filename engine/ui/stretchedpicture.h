#pragma once
// Triangles of a sprite that is stretched over a rectangle.

#include <cstdint>
#include <vector>

#include "engine/core/math.h"
#include "engine/render/drawlist.h"

namespace engine {

class Sprite;

// A sprite unit is this many canvas units, so that pictures have the size in which they were drawn.
inline constexpr float kCanvasUnitsPerUnit = 100;

class StretchedPicture {
public:
    std::vector<Vertex>& vertices;
    std::vector<std::uint16_t>& indices;

    void Plain(const Rect& rect);
    void Stretch(const Sprite& sprite, const Rect& rect);

    // Leave only a part: everything on the side of the line to which `inwards` points, or a clockwise sector from the
    // top.
    void CutLine(Vec2 point, Vec2 inwards);
    void CutSector(Vec2 center, float degrees, bool counterClockwise);

private:
    struct Polygon;
    template <class Cut>
    void ForEachTriangle(Cut cut);
    void Add(const Polygon& polygon);
};

}  // namespace engine
