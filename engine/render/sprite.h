#pragma once
// A picture: a part of a compiled page (spritefile.h) with its size in units and its pivot.
//
//     Ref<Sprite> star = Assets::Load<Sprite>("ui/star");

#include <array>
#include <memory>
#include <vector>

#include "engine/core/asset.h"
#include "engine/core/math.h"
#include "engine/render/drawlist.h"

namespace engine {

class Sprite final : public Asset {
public:
    static constexpr const char* kKind = "sprite";

    const Texture* texture = nullptr;
    Rect uv;                        // 0..1 on the texture, y down: x, y is the upper left corner
    Rect area;                      // the visible part in units from the pivot, y up
    Rect full;                      // the whole picture, transparent margins included, in units from the pivot
    float pixelsPerUnit = 100;
    std::array<float, 4> border{};  // left, bottom, right, top in units: kept when the picture is stretched
    std::vector<Vec2> outline;      // in units from the pivot, counter-clockwise; empty if the picture has none

    Vec2 Size() const { return {full.width, full.height}; }
    Vec2 PixelSize() const { return Size() * pixelsPerUnit; }
    std::array<Vertex, 4> Quad() const;

    // Of all its pixels, weighted by their alpha; opaque.
    Color AverageColor() const;

    // The whole of a texture, for writable textures and camera pictures.
    static std::unique_ptr<Sprite> FromTexture(const Texture& texture, float pixelsPerUnit = 100, Vec2 pivot = {0.5f, 0.5f});
};

}  // namespace engine
