/*
 * Draws a rectangle in which the picture of another image appears with inverted colors or alpha as
 * the renderer defines `inverted`, and plain strips around it. Draw brings the place of that
 * picture into its own space and cuts it to its own rectangle; without a sprite or an overlap the
 * whole rectangle is plain.
 */
#include "engine/ui/cover.h"

#include <algorithm>
#include <array>

#include "engine/core/fields.h"
#include "engine/render/sprite.h"
#include "engine/ui/image.h"
#include "engine/ui/recttransform.h"

namespace engine {

namespace {

// A part of one rectangle, given in fractions of another.
Rect Part(const Rect& of, const Rect& part, const Rect& whole) {
    // Part 25, 0, 50 x 50 of a whole 100 x 100, laid onto 200 x 100 at 0, 0, gives 50, 0, 100 x
    // 50. The whole must not be empty, as its size divides.
    const Vec2 scale = Vec2(of.width, of.height) / Vec2(whole.width, whole.height);
    return {of.x + (part.x - whole.x) * scale.x, of.y + (part.y - whole.y) * scale.y, part.width * scale.x,
            part.height * scale.y};
}

Rect Overlap(const Rect& a, const Rect& b) {
    const Vec2 low{std::max(a.x, b.x), std::max(a.y, b.y)};
    const Vec2 high{std::min(a.x + a.width, b.x + b.width), std::min(a.y + a.height, b.y + b.height)};
    // Rectangles that do not meet give size 0, never a negative one.
    return {low.x, low.y, std::max(0.0f, high.x - low.x), std::max(0.0f, high.y - low.y)};
}

}  // namespace

void Cover::Fields(FieldList& f) {
    Graphic::Fields(f);
    f("hole", hole);
}

// The visible part of the hole's picture lies in the middle, four plain strips around it.
void Cover::Draw(DrawList& list, const DrawState& state) {
    const Mat4& transform = object().LocalToWorld();
    const Rect all = Rectangle().LocalRect();
    const auto addPlain = [&](float x, float y, float right, float top) {
        const std::array<Vertex, 4> corners{Vertex{{x, y}, {}, {}}, Vertex{{right, y}, {}, {}},
                                            Vertex{{right, top}, {}, {}}, Vertex{{x, top}, {}, {}}};
        // Leaves out strips without any area, as when the picture reaches the edge.
        if (right > x && top > y) list.Add(state, transform, corners, kQuadIndices);
    };
    const float right = all.x + all.width, top = all.y + all.height;

    const Image* image = hole.Get();
    const Sprite* sprite = image ? image->Shown() : nullptr;
    if (!sprite) return addPlain(all.x, all.y, right, top);
    const Rect shown = Part(image->Place(sprite), sprite->area, sprite->full);
    // Two opposite corners stand for the whole picture, which holds while the image is not turned
    // against the cover.
    const Vec2 low = object().ToLocal(image->object().ToWorld({shown.x, shown.y, 0}));
    const Vec2 high = object().ToLocal(image->object().ToWorld({shown.x + shown.width, shown.y + shown.height, 0}));
    const Rect gap{low.x, low.y, high.x - low.x, high.y - low.y};
    const Rect seen = Overlap(all, gap);
    // Keeps an empty gap from Part as well, which would divide by its size.
    if (seen.width <= 0 || seen.height <= 0) return addPlain(all.x, all.y, right, top);

    // The lower and upper strips take the full width and the side ones only the height between, so
    // no spot is tinted twice.
    addPlain(all.x, all.y, right, seen.y);
    addPlain(all.x, seen.y + seen.height, right, top);
    addPlain(all.x, seen.y, seen.x, seen.y + seen.height);
    addPlain(seen.x + seen.width, seen.y, right, seen.y + seen.height);

    // The negative height turns v around: with uv from 0 to 1 the lower edge gets 1 and the upper
    // one 0.
    const Rect uv =
        Part({sprite->uv.x, sprite->uv.y + sprite->uv.height, sprite->uv.width, -sprite->uv.height}, seen, gap);
    const std::array<Vertex, 4> corners{
        Vertex{{seen.x, seen.y}, {uv.x, uv.y}, {}}, Vertex{{seen.x + seen.width, seen.y}, {uv.x + uv.width, uv.y}, {}},
        Vertex{{seen.x + seen.width, seen.y + seen.height}, {uv.x + uv.width, uv.y + uv.height}, {}},
        Vertex{{seen.x, seen.y + seen.height}, {uv.x, uv.y + uv.height}, {}}};
    DrawState own = state;
    own.texture = sprite->texture;
    own.inverted = true;
    list.Add(own, transform, corners, kQuadIndices);
}

}  // namespace engine
