#include "engine/render/spriterenderer.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/fields.h"
#include "engine/render/drawlist.h"
#include "engine/render/flatbounds.h"
#include "engine/render/sprite.h"

namespace engine {

namespace {

// Where the picture lies when it is stretched to `size`: its pivot stays in place.
Rect Place(const Sprite& picture, Vec2 size) {
    const Rect& full = picture.full;
    if (size.x <= 0 || size.y <= 0) return full;
    return {full.x / full.width * size.x, full.y / full.height * size.y, size.x, size.y};
}

void AddTiles(DrawList& list, const DrawState& state, const Mat4& transform, const Sprite& picture, const Rect& place) {
    list.Clip(transform, place);
    for (float y = place.y; y < place.y + place.height; y += picture.full.height)
        for (float x = place.x; x < place.x + place.width; x += picture.full.width)
            list.Add(state, transform, picture, {x, y, picture.full.width, picture.full.height});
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
    if (!stretched) list.Add(state, transform, *picture);
    else if (tiled) AddTiles(list, state, transform, *picture, Place(*picture, size));
    else list.Add(state, transform, *picture, Place(*picture, size));
    list.EndOutline();
}

bool SpriteRenderer::WorldBounds(Bounds& bounds) const {
    const Sprite* picture = sprite.Get();
    if (!picture) {
        bounds = {object().Position(), object().Position()};
        return true;
    }
    Rect place = Place(*picture, size);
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
