#pragma once
// A strip of even thickness along a line of points, turned towards the viewer: what lines and trails are made of.

#include <cstdint>
#include <vector>

#include "engine/core/math.h"
#include "engine/render/drawlist.h"

namespace engine {

class Sprite;

class Ribbon {
public:
    void Begin(std::size_t points);
    // Points from the picture's left end (along = 0) to its right end (1).
    void Add(Vec3 position, float width, const Color& color, float along);
    void Draw(DrawList& list, DrawState state, const Sprite* picture);

private:
    struct Point {
        Vec3 position;
        float width;
        Rgba8 color;
        float along;
    };
    std::vector<Point> points;
    std::vector<WorldVertex> vertices;
    std::vector<std::uint16_t> indices;
};

}  // namespace engine
