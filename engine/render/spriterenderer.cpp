/*
 * Adds a picture to the draw list in one of three ways: at its own size, stretched, or repeated as
 * tiles over a rectangle. Both sides of size must be above 0 for the last two. Place sets the
 * rectangle for drawing and for WorldBounds alike, so the bounds match what is seen; a flip is
 * applied to the transform in one and to the rectangle in the other.
 */
#include "engine/render/spriterenderer.h"

#include <array>

#include "engine/core/fields.h"
#include "engine/render/drawlist.h"
#include "engine/render/flatbounds.h"
#include "engine/render/sprite.h"

namespace engine {

namespace {

// Where the picture lies when it is stretched to `size`: its pivot stays in place.
Rect Place(const Sprite& picture, Vec2 size) {
    // With full {-1, -0.5, 2, 1}, size {4, 1} gives {-2, -0.5, 4, 1}.
    const Rect& full = picture.full;
    if (size.x <= 0 || size.y <= 0) return full;
    return {full.x / full.width * size.x, full.y / full.height * size.y, size.x, size.y};
}

// Neighbouring tiles must share the very same edges, or the background shines through in single pixels.
void AddTiles(DrawList& list, DrawState state, const Mat4& transform, const Sprite& picture, const Rect& place) {
    const Rect &full = picture.full, &area = picture.area;
    state.texture = picture.texture;
    // Exactly `to` at t = 1, which from + (to - from) * t may miss by rounding; so a tile without
    // margins ends precisely where the next begins.
    const auto between = [](float from, float to, float t) { return from * (1 - t) + to * t; };
    const float left = (area.x - full.x) / full.width, right = (area.x + area.width - full.x) / full.width;
    const float low = (area.y - full.y) / full.height, high = (area.y + area.height - full.y) / full.height;
    // Worked out from the index instead of summed up, so both tiles at an edge get the same
    // number.
    const auto columnAt = [&](int i) { return place.x + static_cast<float>(i) * full.width; };
    const auto rowAt = [&](int i) { return place.y + static_cast<float>(i) * full.height; };

    std::array<Vertex, 4> tile = picture.Quad();
    // The last tiles may stick out: a width of 5 with pictures of 2 takes three columns, the third
    // cut in half.
    list.Clip(transform, place);
    for (int row = 0; rowAt(row) < place.y + place.height; ++row)
        for (int column = 0; columnAt(column) < place.x + place.width; ++column) {
            // Quad's order is lower left, lower right, upper right, upper left; only positions
            // change, the texture places stay.
            tile[0].position.x = tile[3].position.x = between(columnAt(column), columnAt(column + 1), left);
            tile[1].position.x = tile[2].position.x = between(columnAt(column), columnAt(column + 1), right);
            tile[0].position.y = tile[1].position.y = between(rowAt(row), rowAt(row + 1), low);
            tile[2].position.y = tile[3].position.y = between(rowAt(row), rowAt(row + 1), high);
            list.Add(state, transform, tile, kQuadIndices);
        }
    list.Unclip();
}

}  // namespace

Vec2 SpriteRenderer::Size() const {
    const Sprite* picture = sprite.Get();
    if (!picture) return {0, 0};
    return size.x > 0 && size.y > 0 ? size : picture->Size();
}

void SpriteRenderer::Draw(DrawList& list) {
    const Sprite* picture = sprite.Get();
    if (!picture) return;
    DrawState state{.tint = color, .gray = gray, .flat = flat, .glow = glow, .stencil = StencilFor(mask)};
    Mat4 transform = object().LocalToWorld();
    if (flipX) transform[0] *= -1;
    if (flipY) transform[1] *= -1;

    list.BeginOutline(outlineColor, outlineWidth);
    const bool stretched = size.x > 0 && size.y > 0;
    if (!stretched)
        list.Add(state, transform, *picture);
    else if (tiled)
        AddTiles(list, state, transform, *picture, Place(*picture, size));
    else
        list.Add(state, transform, *picture, Place(*picture, size));
    list.EndOutline();
}

bool SpriteRenderer::WorldBounds(Bounds& bounds) const {
    const Sprite* picture = sprite.Get();
    if (!picture) {
        // A single point, as there is nothing to see.
        bounds = {object().Position(), object().Position()};
        return true;
    }
    Rect place = Place(*picture, size);
    // Mirrored about the pivot: x from -1 to 3 becomes -3 to 1.
    if (flipX) place.x = -place.x - place.width;
    if (flipY) place.y = -place.y - place.height;
    bounds = FlatBounds(object().LocalToWorld(), place);
    return true;
}

void SpriteRenderer::Fields(FieldList& f) {
    Renderer::Fields(f);
    f("sprite", sprite);
    f("color", color);
    f("flipX", flipX);
    f("flipY", flipY);
    f("size", size);
    f("tiled", tiled);
    f("gray", gray);
    f("flat", flat);
    f("glow", glow);
    f("outlineColor", outlineColor);
    f("outlineWidth", outlineWidth);
    f("mask", mask);
}

}  // namespace engine
