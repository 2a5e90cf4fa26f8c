/*
 * Builds the geometry of a picture: a plain quad at its own size, or a mesh that fills a rectangle
 * while its borders keep their proportions. Stretch cuts both axes separately with CutAxis, then
 * joins the cuts into a grid of up to 4 by 4 vertices. Places run upwards in y while the texture
 * runs downwards, so both ways of drawing turn the texture's y over.
 */
#include "engine/render/sprite.h"

#include <algorithm>

#include "engine/render/texture.h"

namespace engine {

namespace {

// Where a picture is cut along one axis, on the rectangle and on the texture.
struct Cuts {
    std::array<float, 4> place, texture;
    int count = 0;
    void Add(float at, float on) {
        // Cuts that fall together are dropped, so a picture without borders gets one quad instead
        // of nine, some of them empty.
        if (count && place[count - 1] == at) return;
        place[count] = at;
        texture[count++] = on;
    }
};

struct Axis {
    float full, areaStart, areaSize;  // of the whole picture and its visible part, in units
    float lowBorder, highBorder;      // in units
    float borderUnit;                 // their length on the rectangle
    float uvStart, uvSize;            // of the visible part
    float start, size;                // of the rectangle
};

// Maps up to four cuts from the picture to the rectangle. With full = 2, both borders 0.5,
// borderUnit 100 and a rectangle from 0 to 400, the cuts 0, 0.5, 1.5 and 2 land at 0, 50, 350 and
// 400: only the middle stretches.
Cuts CutAxis(const Axis& a) {
    const float low = a.lowBorder * a.borderUnit, high = a.highBorder * a.borderUnit;
    const float innerFull = a.full - a.lowBorder - a.highBorder;
    const auto toRect = [&](float at) {
        if (at < a.lowBorder) return a.start + at / a.lowBorder * low;
        if (at > a.full - a.highBorder) return a.start + a.size - (a.full - at) / a.highBorder * high;
        return a.start + low + (innerFull > 0 ? (at - a.lowBorder) / innerFull * (a.size - low - high) : 0);
    };
    // A sum slightly above full would take the branch that divides by highBorder, which may be 0.
    const float areaEnd = std::min(a.areaStart + a.areaSize, a.full);  // whatever the rounding
    Cuts cuts;
    for (float at : {a.areaStart, std::clamp(a.lowBorder, a.areaStart, areaEnd),
                     std::clamp(a.full - a.highBorder, a.areaStart, areaEnd), areaEnd})
        cuts.Add(toRect(at), a.uvStart + (at - a.areaStart) / a.areaSize * a.uvSize);
    return cuts;
}

}  // namespace

Sprite::Sprite(const Texture& texture, float pixelsPerUnit, Vec2 pivot)
    : texture(&texture), uv{0, 0, 1, 1}, pixelsPerUnit(pixelsPerUnit), average(texture.AverageColor()) {
    const Vec2 size = Vec2(texture.Width(), texture.Height()) / pixelsPerUnit;
    area = full = {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y};
}

std::array<Vertex, 4> Sprite::Quad() const {
    const float right = area.x + area.width, top = area.y + area.height;
    const float uvRight = uv.x + uv.width, uvBottom = uv.y + uv.height;
    return {{{{area.x, area.y}, {uv.x, uvBottom}, {}},
             {{right, area.y}, {uvRight, uvBottom}, {}},
             {{right, top}, {uvRight, uv.y}, {}},
             {{area.x, top}, {uv.x, uv.y}, {}}}};
}

void Sprite::Stretch(const Rect& rect, float unit, std::vector<Vertex>& vertices,
                     std::vector<std::uint16_t>& indices) const {
    vertices.clear();
    indices.clear();
    if (full.width <= 0 || full.height <= 0 || area.width <= 0 || area.height <= 0) return;
    // One factor for both axes keeps corners in proportion: a picture 2 units wide in a rectangle
    // 100 wide gets at most 50, even if unit is 100.
    const float borderUnit = std::min({unit, rect.width / full.width, rect.height / full.height});
    const Cuts x = CutAxis({full.width, area.x - full.x, area.width, border[0], border[2], borderUnit, uv.x, uv.width,
                            rect.x, rect.width});
    const Cuts y = CutAxis({full.height, area.y - full.y, area.height, border[1], border[3], borderUnit,
                            uv.y + uv.height, -uv.height, rect.y, rect.height});
    for (int row = 0; row < y.count; ++row)
        for (int column = 0; column < x.count; ++column)
            vertices.push_back({{x.place[column], y.place[row]}, {x.texture[column], y.texture[row]}, {}});
    for (int row = 0; row + 1 < y.count; ++row)
        for (int column = 0; column + 1 < x.count; ++column) {
            const int corner = row * x.count + column;
            // Two counter-clockwise triangles; with 16 vertices at most, the numbers fit 16 bits.
            for (int i : {corner, corner + 1, corner + x.count + 1, corner, corner + x.count + 1, corner + x.count})
                indices.push_back(static_cast<std::uint16_t>(i));
        }
}

}  // namespace engine
