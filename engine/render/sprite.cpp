#include "engine/render/sprite.h"

#include "engine/render/texture.h"

namespace engine {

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

Vec2 Sprite::UvAt(Vec2 point) const {
    return {uv.x + uv.width * (point.x - area.x) / area.width,
            uv.y + uv.height * (area.y + area.height - point.y) / area.height};
}

}  // namespace engine
