/*
 * Turns a posed skeleton into meshes for a draw list. DrawSkeleton walks the slots in drawing
 * order, passes over the unwanted ones and hands the others to Mesher, which gathers corners until
 * the texture changes. SkeletonRenderer supplies transform, draw state and outline. SkeletonPart
 * enters its slots in that renderer's taken list, which the renderer's own drawing leaves out, and
 * draws just those through the same renderer.
 */
#include "engine/skeleton/skeletonrenderer.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/render/flatbounds.h"
#include "engine/render/sprite.h"
#include "engine/skeleton/rig.h"
#include "engine/skeleton/skeletonanimation.h"

namespace engine {

namespace {

// Pictures on the same page become one mesh.
class Mesher {
public:
    // The transform is held by reference and must outlive the mesher. The corner lists are static,
    // so only one mesher may be gathering at a time.
    Mesher(DrawList& l, const DrawState& s, const Mat4& t) : list(l), state(s), transform(t) {}
    ~Mesher() { Flush(); }

    void Add(const Skeleton& skeleton, int slot) {
        const Skeleton::Shown& shown = skeleton.Slots()[slot];
        const Sprite* sprite = shown.picture && shown.color.a > 0 ? shown.picture->Load() : nullptr;
        if (!sprite) return;
        // A mesh has one texture, and its 16-bit indices reach corner 65535. The test comes before
        // the picture is added: with 60000 corners gathered, one of up to 5536 more still fits.
        if (sprite->texture != state.texture || vertices.size() > 60000) {
            Flush();
            state.texture = sprite->texture;
        }
        const Color &tint = shown.color, &own = shown.picture->color;
        // The skeleton's own colour is not in here; DrawSkeleton has put it into the state's tint
        // and the fade.
        color = ToRgba8({tint.r * own.r, tint.g * own.g, tint.b * own.b, tint.a * own.a});
        if (shown.picture->mesh)
            AddMesh(skeleton, *shown.picture->mesh, *sprite);
        else
            AddQuad(skeleton.BonePlace(skeleton.GetRig().slots[slot].bone) * BoneMatrix(shown.picture->place), *sprite);
    }

private:
    void AddQuad(const BoneMatrix& place, const Sprite& sprite) {
        auto first = static_cast<std::uint16_t>(vertices.size());
        for (Vertex corner : sprite.Quad()) {
            corner.position = place * corner.position;
            corner.color = color;
            vertices.push_back(corner);
        }
        // Indices count from the picture's own first corner, so they are shifted: with 8 corners
        // gathered before, index 2 becomes 10.
        for (std::uint16_t index : kQuadIndices) indices.push_back(first + index);
    }

    void AddMesh(const Skeleton& skeleton, const PictureMesh& mesh, const Sprite& sprite) {
        auto first = static_cast<std::uint16_t>(vertices.size());
        // Runs on through all corners without a reset, since the weights lie corner after corner.
        // With counts 2 and 1, the first corner takes weights 0 and 1, the second takes weight 2.
        auto weight = mesh.weights.begin();
        for (std::size_t i = 0; i < mesh.uvs.size(); ++i) {
            Vec2 position{0};
            for (int count = mesh.weightCounts[i]; count; --count, ++weight)
                position += skeleton.BonePlace(weight->bone) * weight->position * weight->weight;
            vertices.push_back({position, OnPage(mesh.uvs[i], sprite), color});
        }
        for (std::uint16_t index : mesh.triangles) indices.push_back(first + index);
    }

    // From a place in the whole picture, y up, to the texture, y down. Transparent margins are not on the page.
    static Vec2 OnPage(Vec2 uv, const Sprite& sprite) {
        // Goes from a share of the full picture to a share of the part on the page. With a full
        // width of 100 from 0 and an area of 50 from 20, 0.3 becomes (30 - 20) / 50 = 0.2. Corners
        // in the margin are clamped to the edge, so they do not reach into neighbouring pictures.
        float x = (sprite.full.x + uv.x * sprite.full.width - sprite.area.x) / sprite.area.width;
        float y = (sprite.full.y + uv.y * sprite.full.height - sprite.area.y) / sprite.area.height;
        return {sprite.uv.x + sprite.uv.width * Clamp01(x), sprite.uv.y + sprite.uv.height * (1 - Clamp01(y))};
    }

    void Flush() {
        if (!indices.empty()) list.Add(state, transform, vertices, indices);
        vertices.clear();
        indices.clear();
    }

    DrawList& list;
    DrawState state;
    const Mat4& transform;
    Rgba8 color;
    static inline std::vector<Vertex> vertices;  // kept, so that no frame allocates
    static inline std::vector<std::uint16_t> indices;
};

bool Contains(std::span<const std::uint16_t> slots, std::uint16_t slot) {
    return std::find(slots.begin(), slots.end(), slot) != slots.end();
}

}  // namespace

void DrawSkeleton(DrawList& list, DrawState state, const Mat4& transform, const Skeleton& skeleton,
                  SkeletonSlots which) {
    const Color& color = skeleton.color;
    const float alpha = state.tint.a * color.a;
    // Alpha is taken out of the tint and left to the fade, or it would count twice. A state alpha
    // of 0.5 and a skeleton alpha of 0.5 give one fade of 0.25.
    state.tint = {state.tint.r * color.r, state.tint.g * color.g, state.tint.b * color.b, 1};
    if (alpha <= 0) return;
    list.BeginFade(alpha);  // as a whole: the parts lie over one another
    {
        // The inner scope matters: the destructor flushes the last mesh, and that must happen
        // before EndFade.
        Mesher mesher(list, state, transform);
        for (std::uint16_t slot : skeleton.Order()) {
            if (!which.only.empty() && !Contains(which.only, slot)) continue;
            if (!Contains(which.without, slot)) mesher.Add(skeleton, slot);
        }
    }
    list.EndFade();
}

// --- the whole -------------------------------------------------------------------------------------------------------

SkeletonAnimation& SkeletonRenderer::Source() const {
    SkeletonAnimation* source = Get<SkeletonAnimation>();
    return source ? *source : object().Add<SkeletonAnimation>();
}

Mat4 SkeletonRenderer::Transform() const {
    Mat4 transform = object().LocalToWorld();
    if (flipX) transform[0] *= -1;
    return transform;
}

void SkeletonRenderer::Draw(DrawList& list) {
    Draw(list, {.without = taken});
}

void SkeletonRenderer::Draw(DrawList& list, SkeletonSlots which) {
    SkeletonAnimation& source = Source();
    // Has to come before GetSkeleton, which throws without a rig.
    if (!source.rig) return;
    list.BeginOutline(outlineColor, outlineWidth);
    DrawState state{.gray = gray, .flat = flat, .stencil = StencilFor(mask)};
    DrawSkeleton(list, state, Transform(), source.GetSkeleton(), which);
    list.EndOutline();
}

bool SkeletonRenderer::WorldBounds(Bounds& bounds) const {
    SkeletonAnimation& source = Source();
    if (!source.rig) return false;
    bounds = FlatBounds(Transform(), source.GetSkeleton().Bounds());
    return true;
}

void SkeletonRenderer::Fields(FieldList& f) {
    Renderer::Fields(f);
    f("mask", mask);
    f("flipX", flipX);
    f("gray", gray);
    f("flat", flat);
    f("outlineColor", outlineColor);
    f("outlineWidth", outlineWidth);
}

// --- parts -----------------------------------------------------------------------------------------------------------

void SkeletonPart::Enabled() {
    Renderer::Enabled();
    // Names are looked up anew at each enabling, so a change to the slots or the rig takes effect
    // only then. Without a source or rig the list stays empty and nothing is drawn.
    own.clear();
    if (!source || !source->Source().rig) return;
    for (const std::string& name : slots) {
        int slot = source->Source().GetSkeleton().FindSlot(name);
        if (slot >= 0)
            own.push_back(static_cast<std::uint16_t>(slot));
        else
            LogOnce(LogLevel::Error, Format("{}: the skeleton has no slot \"{}\"", object().Path(), name));
    }
    source->taken.insert(source->taken.end(), own.begin(), own.end());
}

void SkeletonPart::Disabled() {
    Renderer::Disabled();
    if (source) std::erase_if(source->taken, [this](std::uint16_t slot) { return Contains(own, slot); });
}

void SkeletonPart::Draw(DrawList& list) {
    // An empty `only` means no restriction, so without the test for own a part with no slots found
    // would draw the whole skeleton. Flip, mask, gray and outline are the source's.
    if (source && source->IsActiveAndEnabled() && !own.empty()) source->Draw(list, {.only = own});
}

bool SkeletonPart::WorldBounds(Bounds& bounds) const {
    // These are the bounds of the whole skeleton, so they can be larger than the part's own slots.
    return source && source->WorldBounds(bounds);
}

void SkeletonPart::Fields(FieldList& f) {
    Renderer::Fields(f);
    f("source", source);
    f("slots", slots);
}

}  // namespace engine
