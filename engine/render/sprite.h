#pragma once
// A picture: a part of a compiled page (spritefile.h) with its size in units and its pivot.
//
//     Ref<Sprite> star = Assets::Load<Sprite>("ui/star");

#include <array>
#include <vector>

#include "engine/core/asset.h"
#include "engine/core/math.h"
#include "engine/render/drawlist.h"

namespace engine {

class Sprite final : public Asset {
public:
    static constexpr const char* kKind = "sprite";

    Sprite() = default;
    // The whole of a written texture or of a camera's picture, which must live longer than the sprite.
    explicit Sprite(const Texture& texture, float pixelsPerUnit = 100, Vec2 pivot = {0.5f, 0.5f});

    const Texture* texture = nullptr;
    Rect uv;    // 0..1 on the texture, y down: x, y is the upper left corner
    Rect area;  // the visible part in units from the pivot, y up
    Rect full;  // the whole picture, transparent margins included, in units from the pivot
    float pixelsPerUnit = 100;
    std::array<float, 4> border{};  // left, bottom, right, top in units: kept when the picture is stretched
    std::vector<Vec2> outline;      // in units from the pivot, counter-clockwise; empty if the picture has none
    Color average{0, 0, 0, 1};      // of its pixels, weighted by their alpha

    Vec2 Size() const { return {full.width, full.height}; }
    std::array<Vertex, 4> Quad() const;
    // Its mesh when it fills a rectangle. `unit` is the length of a unit there: 100 in a canvas whose units are pixels.
    // Borders keep their size when that is larger than the picture was drawn, and shrink with it when it is smaller.
    void Stretch(const Rect& rect, float unit, std::vector<Vertex>& vertices,
                 std::vector<std::uint16_t>& indices) const;
};

}  // namespace engine
