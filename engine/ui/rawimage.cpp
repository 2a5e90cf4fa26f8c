/*
 * Draws one textured quad over the rectangle, with the part of the texture that uv selects.
 */
#include "engine/ui/rawimage.h"

#include <array>

#include "engine/core/fields.h"
#include "engine/render/drawlist.h"
#include "engine/render/texture.h"
#include "engine/ui/recttransform.h"

namespace engine {

void RawImage::Fields(FieldList& f) {
    Graphic::Fields(f);
    f("texture", texture);
    f("uv", uv);
}

void RawImage::Draw(DrawList& list, const DrawState& state) {
    const Rect r = Rectangle().LocalRect();
    // Flips v, as uv counts from the lower edge: y 0.25 with height 0.5 gives top 0.25 and bottom
    // 0.75.
    const float top = 1 - uv.y - uv.height, bottom = 1 - uv.y;
    const float right = uv.x + uv.width;
    const std::array<Vertex, 4> corners{
        Vertex{{r.x, r.y}, {uv.x, bottom}, {}}, Vertex{{r.x + r.width, r.y}, {right, bottom}, {}},
        Vertex{{r.x + r.width, r.y + r.height}, {right, top}, {}}, Vertex{{r.x, r.y + r.height}, {uv.x, top}, {}}};
    // The caller's state is const, so the texture goes into a copy.
    DrawState own = state;
    own.texture = texture.Get();
    list.Add(own, object().LocalToWorld(), corners, kQuadIndices);
}

}  // namespace engine
