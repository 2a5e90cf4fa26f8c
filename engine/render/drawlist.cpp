/*
 * Turns meshes, sprites, fades and outlines into one list of vertices and indices, cut into
 * batches for the GPU in the order of drawing. Clear names the texture memory, and BeginView sets
 * the matrices and returns where the view's batches start. Each Add leads to Emit, which drops
 * what can't be seen, splits large sparse quads, clips, and hands the new indices to Join. Between
 * BeginOutline and EndOutline meshes may be recorded first and emitted at the end. Clip planes and
 * fades are stacks, so Clip pairs with Unclip and BeginFade with EndFade, within one view.
 */
#include "engine/render/drawlist.h"

#include <algorithm>
#include <cmath>

#include "engine/render/gpu.h"
#include "engine/render/pages.h"
#include "engine/render/sprite.h"
#include "engine/render/texture.h"
#include "engine/render/texturememory.h"

namespace engine {

namespace {

// Rounds to the nearest step, so 0.5 becomes 128. The clamp comes first because a float out of
// range must not be cast to a byte.
std::uint8_t ToByte(float value) {
    return static_cast<std::uint8_t>(Clamp01(value) * 255 + 0.5f);
}

// Each channel is clamped before it is multiplied, so no colour byte exceeds alpha's. For example
// (1, 0.5, 0, 0.5) gives 128, 64, 0, 128.
Rgba8 Premultiplied(const Color& color) {
    const float alpha = Clamp01(color.a);
    return {ToByte(Clamp01(color.r) * alpha), ToByte(Clamp01(color.g) * alpha), ToByte(Clamp01(color.b) * alpha),
            ToByte(alpha)};
}

Color Times(const Color& tint, Rgba8 color) {
    return {tint.r * static_cast<float>(color.r) / 255, tint.g * static_cast<float>(color.g) / 255,
            tint.b * static_cast<float>(color.b) / 255, tint.a * static_cast<float>(color.a) / 255};
}

bool Marks(Stencil stencil) {
    return stencil == Stencil::Mark || stencil == Stencil::Unmark;
}

// A mesh for which this holds gets Paint::Effects in CostOf, so a new effect in DrawState has to
// be added here too.
bool HasEffects(const DrawState& s) {
    return s.edge > 0 || s.gray > 0 || s.flat > 0 || s.glow > 0 || s.inverted;
}

// The paint that can draw both meshes of a joint batch. The first test relies on Picture standing
// before ReducedPicture in the enum; other unequal pairs, such as Color and Picture, need Effects.
Paint ForBoth(Paint a, Paint b) {
    if (std::max(a, b) == Paint::ReducedPicture && std::min(a, b) == Paint::Picture) return Paint::ReducedPicture;
    return a == b ? a : Paint::Effects;
}

std::uint8_t Flags(const DrawState& s) {
    return static_cast<std::uint8_t>((s.texture ? GpuVertex::kPicture : 0) | (s.edge > 0 ? GpuVertex::kDistances : 0) |
                                     (s.inverted ? GpuVertex::kInverted : 0));
}

// What isn't mixed, such as the layer and the effects, is taken from `a`: Emit gives it the same
// value in a whole mesh. `t` has to lie within 0..1, or the mixed bytes could leave their range.
GpuVertex Between(const GpuVertex& a, const GpuVertex& b, float t) {
    const auto mix = [t](std::uint8_t from, std::uint8_t to) {
        return static_cast<std::uint8_t>(static_cast<float>(from) +
                                         (static_cast<float>(to) - static_cast<float>(from)) * t + 0.5f);
    };
    GpuVertex v = a;
    v.position = Lerp(a.position, b.position, t);
    v.uv = Lerp(a.uv, b.uv, t);
    v.color = {mix(a.color.r, b.color.r), mix(a.color.g, b.color.g), mix(a.color.b, b.color.b),
               mix(a.color.a, b.color.a)};
    return v;
}

// Positive on the inner side. As Clip scales its planes to a normal of length one, the result is a
// distance in world units.
float Above(const Vec4& plane, Vec3 point) {
    return plane.x * point.x + plane.y * point.y + plane.z * point.z + plane.w;
}
// what ends exactly at the clip stays whole
bool IsCutOff(float above) {
    return above < -1e-4f;
}

}  // namespace

Rgba8 ToRgba8(const Color& color) {
    return {ToByte(color.r), ToByte(color.g), ToByte(color.b), ToByte(color.a)};
}

DrawList::DrawList() = default;
DrawList::~DrawList() = default;

// Batches refer to indices, and indices to vertices, so the lists are emptied together. Without a
// memory, no parts of pages are looked for and no pixels are counted.
void DrawList::Clear(TextureMemory* memory) {
    textures = memory;
    vertices.clear();
    indices.clear();
    solids.clear();
    batches.clear();
}

std::size_t DrawList::BeginView(const Mat4& toClip, const Mat4& viewToWorld, Vec2 pixels) {
    worldToClip = toClip;
    halfSize = pixels / 2.0f;
    // The second row of the matrix tells how much clip y changes with a unit in the world. With a
    // length of 0.2 and a view 1000 pixels high, that makes 0.2 * 500 = 100 pixels for a unit
    // where clip w is 1.
    unitAtOne = glm::length(Vec3(glm::transpose(worldToClip)[1])) * halfSize.y;
    right = glm::normalize(Vec3(viewToWorld[0]));
    up = glm::normalize(Vec3(viewToWorld[1]));
    position = Vec3(viewToWorld[3]);
    clipPlanes.clear();
    fades.clear();
    fadeFactor = 1;
    inFade = false;
    outlining = false;
    // The first mesh must open a batch of its own, or it would be appended to the previous view's
    // last one and the returned index would miss it.
    apart = true;
    return batches.size();
}

// Adding to the list may move its memory, so fetch this span and that of the batches again after
// any change.
std::span<const GpuVertex> DrawList::Vertices() const {
    return vertices;
}
std::span<const GpuBatch> DrawList::Batches() const {
    return batches;
}

// --- meshes ----------------------------------------------------------------------------------------------------------

Vec3 DrawList::OnScreen(Vec3 place) const {
    const Vec4 clip = worldToClip * Vec4(place, 1);
    const float far = std::max(clip.w, 0.01f);
    return {Vec2(clip) * halfSize / far, far};
}

float DrawList::PixelsPerUnit(Vec3 place) const {
    return unitAtOne / std::max((worldToClip * Vec4(place, 1)).w, 0.01f);
}

// Whether any of its triangles shows so few of the texture's pixels on each of the screen's that its half size would
// look softer. That one still has nine tenths of a pixel for each at this limit.
template <class VertexAt>
bool DrawList::NeedsSharp(const Texture& texture, VertexAt vertexAt, std::span<const std::uint16_t> meshIndices) const {
    // Both areas are twice those of the triangle, so they compare directly, and the limit for a
    // length is squared to 3.24. A triangle of 100 pixels is thus sharp enough at half size from
    // 324 texels on; those of two pixels or less don't count.
    constexpr float kHalfWillDo = 1.8f, kTooSmallToSee = 4;  // pixels for one of the screen; twice an area
    const float pixels = static_cast<float>(texture.Width()) * static_cast<float>(texture.Height());
    for (std::size_t i = 0; i + 2 < meshIndices.size(); i += 3) {
        const WorldVertex a = vertexAt(meshIndices[i]), b = vertexAt(meshIndices[i + 1]),
                          c = vertexAt(meshIndices[i + 2]);
        const float unit = PixelsPerUnit(a.position);
        const float onScreen = glm::length(glm::cross(b.position - a.position, c.position - a.position)) * unit * unit;
        const Vec2 u = b.uv - a.uv, v = c.uv - a.uv;
        const float inTexture = std::abs(u.x * v.y - u.y * v.x) * pixels;
        if (onScreen > kTooSmallToSee && inTexture < onScreen * kHalfWillDo * kHalfWillDo) return true;
    }
    return false;
}

constexpr float kWorthIt = 1000;  // pixels of the screen that are worth a triangle more

// Those in which it pays to know what is solid and what empty.
template <class VertexAt>
void DrawList::FindParts(const Texture& texture, VertexAt vertexAt, std::span<const std::uint16_t> meshIndices) {
    // Looks for quads whose six indices run a, b, c, a, c, d and start at a multiple of six. Other
    // triangles are passed over here and drawn as they are.
    constexpr float kTooSmall = 1 / 16.0f;  // pixels of the screen for one of the page: more of them would be mixed
    const Vec2 size(texture.Width(), texture.Height());
    for (std::size_t i = 0; i + 5 < meshIndices.size(); i += 6) {
        if (meshIndices[i] != meshIndices[i + 3] || meshIndices[i + 2] != meshIndices[i + 4]) continue;
        const WorldVertex a = vertexAt(meshIndices[i]), b = vertexAt(meshIndices[i + 1]),
                          c = vertexAt(meshIndices[i + 2]), d = vertexAt(meshIndices[i + 5]);
        // The part's axes run from a to b and from a to d, in the world as well as in texels, so
        // that Part::At can lead from a texel to its place.
        Part part{i, a.position, b.position - a.position, d.position - a.position, a.uv * size, (c.uv - a.uv) * size};
        part.unit = PixelsPerUnit(a.position);
        part.pixels = glm::length(glm::cross(part.x, part.y)) * part.unit * part.unit;
        // One colour for all four corners is required because AddSquares gives the colour of the
        // first to every vertex it makes.
        if (part.pixels < kWorthIt || a.color != b.color || b.color != c.color || c.color != d.color) continue;
        // Texture u has to run along a to b and v along a to d, within 0..1 and not collapsed.
        // This also keeps the area in texels, by which the density is divided, from being zero.
        const bool isUpright = a.uv.y == b.uv.y && b.uv.x == c.uv.x && c.uv.y == d.uv.y && d.uv.x == a.uv.x &&
                               a.uv.x != b.uv.x && a.uv.y != d.uv.y &&
                               std::min({a.uv.x, a.uv.y, c.uv.x, c.uv.y}) >= 0 &&
                               std::max({a.uv.x, a.uv.y, c.uv.x, c.uv.y}) <= 1;
        // The fourth corner must lie within a tenth of a pixel of where a parallelogram has it, as
        // places inside are found from the two axes alone.
        if (!isUpright || glm::distance(a.position + part.x + part.y, c.position) * part.unit > 0.1f) continue;
        // Screen pixels for one texel, by area. The least that is kept, 1/16, is four texels to a
        // pixel in each direction.
        part.density = part.pixels / std::abs(part.texels.x * part.texels.y);
        part.isOpaque = a.color.a == 255;
        if (part.density >= kTooSmall) parts.push_back(part);
    }
}

// Nothing that was drawn before can be seen through the solid areas of a page.
void DrawList::AddSolids(const Texture& texture, const Part& part) {
    // Texels may run backwards in a mirrored picture, so the corners are sorted first.
    const Vec2 low = glm::min(part.corner, part.corner + part.texels),
               high = glm::max(part.corner, part.corner + part.texels);
    for (const SolidArea& area : Pages::SolidAreas(texture.page)) {
        // Within the mesh, whatever the rounding.
        const Vec2 from = glm::max(low, Vec2(area.x, area.y)) + 1.0f;
        const Vec2 to = glm::min(high, Vec2(area.x + area.width, area.y + area.height)) - 1.0f;
        // An area that the inset has used up is skipped, and so is a small one: 40 by 40 texels at
        // a density of 0.5 cover 800 pixels, less than kWorthIt.
        if (to.x <= from.x || to.y <= from.y || (to.x - from.x) * (to.y - from.y) * part.density < kWorthIt) continue;
        const std::size_t firstVertex = vertices.size(), firstSolid = solids.size();
        for (Vec2 texel : {from, Vec2(to.x, from.y), to, Vec2(from.x, to.y)})
            vertices.push_back({.position = part.At(texel)});
        for (std::uint16_t corner : kQuadIndices) solids.push_back(static_cast<std::uint32_t>(firstVertex) + corner);
        // The inset of about one pixel, in world units, keeps the solid short of the clip's edge,
        // where the picture itself ends. If nothing is left, ClipFrom takes the four vertices back
        // as well.
        if (!clipPlanes.empty()) ClipFrom(firstVertex, solids, firstSolid, 1 / part.unit);
    }
}

// Instead of a part that is empty for the most: only those squares of its page in which there is something.
bool DrawList::AddSquares(const Texture& texture, const TexturePlace& place, const Part& part, GpuVertex vertex) {
    // Returns false, with nothing added, if the part is better drawn whole. `vertex` is a copy on
    // purpose: the caller passes an element of `vertices`, which may move as the grid is appended.
    constexpr float kWorthSplitting = 20000, kMostlyFull = 0.75f;
    if (part.pixels < kWorthSplitting) return false;
    const Vec2 low = glm::min(part.corner, part.corner + part.texels),
               high = glm::max(part.corner, part.corner + part.texels);
    // The cast rounds down, since FindParts admits no texture positions below zero; the far edge
    // is rounded up, so squares that are only touched count too.
    const int left = static_cast<int>(low.x) / kPageSquare, top = static_cast<int>(low.y) / kPageSquare;
    const int columns = (static_cast<int>(std::ceil(high.x)) + kPageSquare - 1) / kPageSquare - left;
    const int rows = (static_cast<int>(std::ceil(high.y)) + kPageSquare - 1) / kPageSquare - top;
    int used = 0;
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) used += Pages::IsUsed(texture.page, left + column, top + row);
    // Of 4 by 5 squares, 15 in use are just few enough to split; with 16 the part stays whole.
    if (static_cast<float>(used) > kMostlyFull * static_cast<float>(columns * rows)) return false;

    const auto first = static_cast<std::uint32_t>(vertices.size());
    const Vec2 size(texture.Width(), texture.Height());
    for (int row = 0; row <= rows; ++row)
        for (int column = 0; column <= columns; ++column) {
            // The clamp ends the outer squares at the edge of the part, so the grid covers exactly
            // what the quad did. Neighbouring squares share their vertices.
            const Vec2 texel = glm::clamp(Vec2(left + column, top + row) * static_cast<float>(kPageSquare), low, high);
            vertex.position = part.At(texel);
            vertex.uv = place.uvOffset + texel / size * place.uvScale;
            vertices.push_back(vertex);
        }
    const auto line = static_cast<std::uint32_t>(columns) + 1;
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) {
            if (!Pages::IsUsed(texture.page, left + column, top + row)) continue;
            const std::uint32_t corner =
                first + static_cast<std::uint32_t>(row) * line + static_cast<std::uint32_t>(column);
            // `line` leads one row on. With 4 columns it is 5, and a square at corner n gets the
            // triangles n, n+1, n+6 and n, n+6, n+5.
            for (std::uint32_t to : {0u, 1u, line + 1, 0u, line + 1, line}) indices.push_back(corner + to);
        }
    // Also true if no square is in use: the part then adds no indices at all.
    return true;
}

// True if a single plane has all the vertices outside. A mesh that lies outside only by several
// planes together is left to ClipFrom and ClipTriangle.
template <class VertexAt>
bool DrawList::IsClippedAway(std::size_t count, VertexAt vertexAt) const {
    return std::any_of(clipPlanes.begin(), clipPlanes.end(), [&](const Vec4& plane) {
        for (std::size_t i = 0; i < count; ++i)
            if (!IsCutOff(Above(plane, vertexAt(i).position))) return false;
        return true;
    });
}

// The way of every mesh into the list, whether added directly or replayed by EndOutline.
// `vertexAt` gives vertices in world space and may be called several times for the same index, so
// it has to return the same each time.
template <class VertexAt>
void DrawList::Emit(const DrawState& state, std::size_t count, VertexAt vertexAt,
                    std::span<const std::uint16_t> meshIndices) {
    // Things that change the mask are kept even if fully transparent, since what they do to the
    // stencil doesn't depend on their alpha.
    if (state.tint.a * fadeFactor <= 0 && !Marks(state.stencil)) return;
    if (IsClippedAway(count, vertexAt)) return;  // before its page is brought
    parts.clear();
    if (textures && state.texture && state.texture->page >= 0 && !state.inverted)
        FindParts(*state.texture, vertexAt, meshIndices);
    // Only what surely covers its background may add solids: full alpha with the fades counted in,
    // no mask, no glow, and not within a picture that is faded as a whole.
    const bool hides = !inFade && state.stencil == Stencil::Off && state.glow <= 0 && state.tint.a * fadeFactor >= 1;
    for (const Part& part : parts)
        if (hides && part.isOpaque) AddSolids(*state.texture, part);
    // Taken after AddSolids, which appends vertices of its own. Otherwise the mesh's indices would
    // point at those, and ClipFrom would count them with the mesh.
    const std::size_t firstVertex = vertices.size(), firstIndex = indices.size();
    TexturePlace place;
    if (textures && state.texture) {
        // The wish for full size is made before PlaceOf is asked, so the place is fetched with it
        // already known.
        if (textures->MayDoWithHalf(*state.texture) && NeedsSharp(*state.texture, vertexAt, meshIndices))
            textures->KeepSharp(*state.texture);
        place = textures->PlaceOf(*state.texture);
    }

    GpuVertex made;
    // The flags share the byte with the layer, so the layer must leave their bits free.
    made.layer = static_cast<std::uint8_t>(place.layer | Flags(state));
    // One byte serves two purposes: with an edge set, the edge takes the place of gray, and
    // kDistances in the flags tells them apart.
    made.gray = ToByte(state.edge > 0 ? state.edge : state.gray);
    made.flat = ToByte(state.flat);
    made.glow = ToByte(state.glow);
    // The fade goes into alpha before premultiplying, so it dims the colour along with it.
    const Color tint = state.tint.WithAlpha(state.tint.a * fadeFactor);
    const Rgba8 white, plain = Premultiplied(tint);
    vertices.resize(firstVertex + count);
    for (std::size_t i = 0; i < count; ++i) {
        const WorldVertex given = vertexAt(i);
        made.position = given.position;
        made.uv = place.uvOffset + given.uv * place.uvScale;
        made.color = given.color == white ? plain : Premultiplied(Times(tint, given.color));
        vertices[firstVertex + i] = made;
    }
    const auto base = static_cast<std::uint32_t>(firstVertex);
    // FindParts stores parts by rising index, so one pass over both lists is enough. When a part
    // is split, the extra step of 3 skips the quad's second triangle; its four original vertices
    // stay behind unused.
    auto part = parts.begin();
    for (std::size_t i = 0; i < meshIndices.size(); i += 3) {
        while (part != parts.end() && part->index < i) ++part;
        if (part != parts.end() && part->index == i &&
            AddSquares(*state.texture, place, *part, vertices[base + meshIndices[i]])) {
            i += 3;
            continue;
        }
        for (std::size_t corner = i; corner < i + 3; ++corner) indices.push_back(base + meshIndices[corner]);
    }

    if (!clipPlanes.empty()) ClipFrom(firstVertex, indices, firstIndex);
    // Clipping or empty squares may have left no indices, and then no batch is made.
    if (indices.size() > firstIndex) Join(state, place, firstIndex);
}

// How many pixels the new triangles cover, and what they take.
DrawList::Cost DrawList::CostOf(const DrawState& state, const TexturePlace& place, std::size_t firstIndex) const {
    // texels for a pixel of the screen; reduced copies come in at 2.4, as the shader asks for sharper ones
    constexpr float kFullSizeWillDo = 2.3f;
    // The choice starts from the state alone; the loop below can only turn Picture into
    // ReducedPicture.
    Cost cost{0, HasEffects(state)       ? Paint::Effects
                 : !state.texture        ? Paint::Color
                 : state.texture->smooth ? Paint::Picture
                                         : Paint::ReducedPicture};
    // With no pixels counted, Join finds nothing dearer and joins whatever has a fitting array and
    // stencil.
    if (!textures) return cost;
    for (std::size_t i = firstIndex; i + 2 < indices.size(); i += 3) {
        const GpuVertex &a = vertices[indices[i]], &b = vertices[indices[i + 1]], &c = vertices[indices[i + 2]];
        const Vec3 p = OnScreen(a.position), q = OnScreen(b.position), r = OnScreen(c.position);
        const Vec2 x = q - p, y = r - p, u = (b.uv - a.uv) * place.texels, v = (c.uv - a.uv) * place.texels;
        const float twiceArea = x.x * y.y - x.y * y.x;
        cost.pixels += std::abs(twiceArea) / 2;
        if (cost.paint != Paint::Picture || twiceArea == 0) continue;
        // Solves for the change in texels per pixel, but leaves out the division by twice the
        // area, which moves to the other side of the comparison. A square of 100 pixels that shows
        // 300 texels gives 30000 against 2.3 * 10000 and becomes a ReducedPicture.
        const Vec2 toTheRight = u * y.y - v * x.y, upwards = v * x.x - u * y.x;  // texels there, times the area
        // The ratio of the farthest to the nearest corner allows for perspective, which packs
        // texels more densely at the far end than on average.
        const float densest = std::max(glm::length(toTheRight), glm::length(upwards)) * std::max({p.z, q.z, r.z});
        if (densest > kFullSizeWillDo * std::abs(twiceArea) * std::min({p.z, q.z, r.z}))
            cost.paint = Paint::ReducedPicture;
    }
    return cost;
}

// Appends the new indices to the last batch when one draw call can do both, unless many pixels would become dearer.
void DrawList::Join(const DrawState& state, const TexturePlace& place, std::size_t firstIndex) {
    constexpr float kMany = 20000;
    const auto added = static_cast<std::uint32_t>(indices.size() - firstIndex);
    const Cost own = CostOf(state, place, firstIndex);
    // StencilInFade also notes what it was asked, so it is called here for each mesh, whether or
    // not the mesh joins.
    const Stencil stencil = inFade ? StencilInFade(state.stencil) : state.stencil;
    if (!apart && !batches.empty()) {
        GpuBatch& last = batches.back();
        const Paint paint = ForBoth(last.paint, own.paint);
        // Counts pixels painted at a higher price than their own mesh needs. If the paint changes,
        // that is the whole last batch: 15000 pixels of Color joined by 4000 of Picture make 19000
        // and pass, while 6000 would make 21000 and start a new batch.
        const float dearer = (paint == last.paint ? last.dearer : last.pixels) + (paint == own.paint ? 0 : own.pixels);
        // A mesh without a texture has no array and fits any; the maximum below then keeps the one
        // that is set.
        const bool sameArray = last.array == place.array || !last.array || !place.array;
        if (sameArray && last.stencil == stencil && dearer <= kMany) {
            last.array = std::max(last.array, place.array);
            last.paint = paint;
            last.pixels += own.pixels;
            last.dearer = dearer;
            // This works because the new indices directly follow the batch's own. Wherever that
            // may not hold, `apart` has been set.
            last.indexCount += added;
            return;
        }
    }
    apart = false;
    batches.push_back({.array = place.array,
                       .stencil = stencil,
                       .paint = own.paint,
                       .firstIndex = static_cast<std::uint32_t>(firstIndex),
                       .indexCount = added,
                       .pixels = own.pixels});
}

// The mesh is flat, so the transform's z axis isn't needed. During an outline the vertices are
// stored in world space already, and the transform need not outlive the call.
void DrawList::Add(const DrawState& state, const Mat4& transform, std::span<const Vertex> mesh,
                   std::span<const std::uint16_t> meshIndices) {
    const Vec3 x(transform[0]), y(transform[1]), origin(transform[3]);
    const auto vertexAt = [&](std::size_t i) {
        const Vertex& v = mesh[i];
        return WorldVertex{x * v.position.x + y * v.position.y + origin, v.uv, v.color};
    };
    if (!outlining) return Emit(state, mesh.size(), vertexAt, meshIndices);
    const std::size_t first = recordedVertices.size();
    for (std::size_t i = 0; i < mesh.size(); ++i) recordedVertices.push_back(vertexAt(i));
    Record(state, meshIndices, first);
}

// The same for vertices that are in world space. Recording copies them, so the caller's memory is
// free again afterwards.
void DrawList::Add(const DrawState& state, std::span<const WorldVertex> mesh,
                   std::span<const std::uint16_t> meshIndices) {
    if (!outlining)
        return Emit(
            state, mesh.size(), [&](std::size_t i) { return mesh[i]; }, meshIndices);
    const std::size_t first = recordedVertices.size();
    recordedVertices.insert(recordedVertices.end(), mesh.begin(), mesh.end());
    Record(state, meshIndices, first);
}

// --- pictures --------------------------------------------------------------------------------------------------------

void DrawList::Add(DrawState state, const Mat4& transform, const Sprite& sprite) {
    state.texture = sprite.texture;
    Add(state, transform, sprite.Quad(), kQuadIndices);
}

void DrawList::Add(DrawState state, const Mat4& transform, const Sprite& sprite, const Rect& rect, float unit) {
    state.texture = sprite.texture;
    // The two buffers are shared by all stretched sprites. The next call may overwrite them,
    // because Add has by then emitted or copied what they hold.
    sprite.Stretch(rect, unit, stretchedVertices, stretchedIndices);
    Add(state, transform, stretchedVertices, stretchedIndices);
}

// --- clipping --------------------------------------------------------------------------------------------------------

void DrawList::Clip(const Mat4& transform, const Rect& rect) {
    const auto at = [&](float x, float y) { return Vec3(transform * Vec4(x, y, 0, 1)); };
    const float right = rect.x + rect.width, top = rect.y + rect.height;
    // In order around the rectangle, so that each corner and the next span an edge.
    const Vec3 corners[] = {at(rect.x, rect.y), at(right, rect.y), at(right, top), at(rect.x, top)};
    // The normal comes from the corners themselves, so it turns over with a mirroring transform
    // and the planes still face inwards.
    const Vec3 normal = glm::cross(corners[1] - corners[0], corners[3] - corners[0]);
    for (std::size_t i = 0; i < 4; ++i) {
        const Vec3 inwards = glm::cross(normal, corners[(i + 1) % 4] - corners[i]);
        // Dividing by the length makes distances true: a lower edge at y = 2 gives the plane (0,
        // 1, 0, -2), and a point at y = 5 is 3 above it.
        const float length = glm::length(inwards);
        // Without an area nothing is left over.
        clipPlanes.push_back(length > 0 ? Vec4(inwards, -glm::dot(inwards, corners[i])) / length : Vec4(0, 0, 0, -1));
    }
}

void DrawList::Unclip() {
    // Clip adds four planes each time, so this undoes the latest one. It needs a Clip before it in
    // the same view, as BeginView empties the list.
    clipPlanes.resize(clipPlanes.size() - 4);
}

void DrawList::ClipFrom(std::size_t firstVertex, std::vector<std::uint32_t>& triangles, std::size_t firstIndex,
                        float inset) {
    // Expects that the triangles from firstIndex on use the vertices from firstVertex to the end,
    // and that no others do, since both may be removed. The first pass settles the common cases,
    // all outside one plane or nothing cut, without touching a triangle.
    bool cuts = false;
    for (const Vec4& plane : clipPlanes) {
        std::size_t outside = 0;
        for (std::size_t i = firstVertex; i < vertices.size(); ++i)
            outside += IsCutOff(Above(plane, vertices[i].position) - inset);
        if (outside == vertices.size() - firstVertex) {
            vertices.resize(firstVertex);
            triangles.resize(firstIndex);
            return;
        }
        cuts |= outside > 0;
    }
    if (!cuts) return;
    clippedIndices.clear();
    // The results gather in a list of their own, because `corners` points into `triangles`, which
    // must not grow meanwhile.
    for (std::size_t i = firstIndex; i + 2 < triangles.size(); i += 3) ClipTriangle(&triangles[i], inset);
    triangles.resize(firstIndex);
    triangles.insert(triangles.end(), clippedIndices.begin(), clippedIndices.end());
}

void DrawList::ClipTriangle(const std::uint32_t* corners, float inset) {
    // Every plane adds one corner at most.
    constexpr std::size_t kMost = 32;
    std::array<std::uint32_t, kMost> shape{corners[0], corners[1], corners[2]}, cut;
    std::size_t count = 3;
    for (const Vec4& plane : clipPlanes) {
        std::size_t kept = 0;
        // Walks the edges and keeps inner corners and crossings, in order. An edge that leaves
        // adds two entries, its start and the crossing, hence the room for two in the condition.
        // With distances of 3 and -1 the crossing lies at 0.75 of the edge.
        for (std::size_t i = 0; i < count && kept + 2 < kMost; ++i) {
            const std::uint32_t from = shape[i], to = shape[(i + 1) % count];
            const float a = Above(plane, vertices[from].position) - inset,
                        b = Above(plane, vertices[to].position) - inset;
            if (!IsCutOff(a)) cut[kept++] = from;
            if (IsCutOff(a) == IsCutOff(b)) continue;
            // Always from the inside: neighbours that share the edge then get the very same point. What counts as
            // inside may lie a little below the plane; the crossing is there then, not far off on the other side.
            const GpuVertex crossing = a > b ? Between(vertices[from], vertices[to], std::max(a / (a - b), 0.0f))
                                             : Between(vertices[to], vertices[from], std::max(b / (b - a), 0.0f));
            cut[kept++] = static_cast<std::uint32_t>(vertices.size());
            vertices.push_back(crossing);
        }
        shape.swap(cut);
        count = kept;
    }
    // The shape stays convex, so a fan covers it: five corners give 0 1 2, 0 2 3 and 0 3 4. Fewer
    // than three give nothing.
    for (std::size_t i = 2; i < count; ++i)
        for (std::uint32_t corner : {shape[0], shape[i - 1], shape[i]}) clippedIndices.push_back(corner);
}

// --- fades -----------------------------------------------------------------------------------------------------------

void DrawList::BeginFade(float alpha) {
    // A fade is drawn as a picture apart so that overlapping things don't show through each other.
    // Inside another such picture or an outline, or with an alpha that needs no blending, the
    // factor does instead: 0.5 within a picture of 0.5 leaves 0.25.
    const bool asOne = !inFade && !outlining && alpha > 0 && alpha < 1;
    // Pushed before the BeginFade batch, so `firstBatch` is the index of that very batch, and
    // `firstVertex` is where the fade's own vertices start.
    fades.push_back({fadeFactor, asOne, batches.size(), vertices.size()});
    if (!asOne) {
        fadeFactor *= Clamp01(alpha);
        return;
    }
    inFade = true;
    marksInFade = false;
    fadeStencil = Stencil::Off;
    batches.push_back({.kind = GpuBatch::Kind::BeginFade});
    apart = true;
    fadeAlpha = alpha;
}

// The picture apart knows nothing of the masks around it: they are applied when it is shown.
Stencil DrawList::StencilInFade(Stencil stencil) {
    // Once something within the fade marks, later tests refer to that mask and pass through
    // unchanged. Before that, a test means a mask from outside; it is kept for the EndFade batch,
    // and the thing is drawn without it.
    marksInFade |= Marks(stencil);
    if (marksInFade || stencil == Stencil::Off) return stencil;
    fadeStencil = stencil;
    return Stencil::Off;
}

void DrawList::EndFade() {
    const Fade fade = fades.back();
    fades.pop_back();
    fadeFactor = fade.factor;
    // A fade by factor has nothing more to close: restoring the previous factor is enough.
    if (!fade.asOne) return;
    inFade = false;
    apart = true;
    // Starts the wrong way round, so that a fade without any vertices counts as empty below.
    Vec2 low(1), high(-1);
    for (std::size_t i = fade.firstVertex; i < vertices.size(); ++i) {
        const Vec4 clip = worldToClip * Vec4(vertices[i].position, 1);
        const Vec2 at = clip.w > 0 ? Vec2(clip) / clip.w : Vec2(0);
        low = glm::min(low, at), high = glm::max(high, at);
    }
    low = glm::max(low, Vec2(-1)), high = glm::min(high, Vec2(1));
    if (low.x >= high.x || low.y >= high.y) {  // nothing to be seen
        // Takes away the BeginFade batch and all after it. Their indices remain, so `apart` has to
        // be set: an older batch that grew now would take them in.
        batches.resize(fade.firstBatch);
        return;
    }
    // From clip space, -1..1, to parts of the view, 0..1: from -0.5 to 0.5 becomes a start of 0.25
    // and a size of 0.5.
    const Rect bounds{low.x * 0.5f + 0.5f, low.y * 0.5f + 0.5f, (high.x - low.x) * 0.5f, (high.y - low.y) * 0.5f};
    batches[fade.firstBatch].bounds = bounds;
    batches[fade.firstBatch].stencil = marksInFade ? Stencil::Mark : Stencil::Off;
    const auto first = static_cast<std::uint32_t>(vertices.size());
    const std::uint8_t alpha = ToByte(fadeAlpha);
    for (Vec2 corner : {low, Vec2(high.x, low.y), high, Vec2(low.x, high.y)}) {
        GpuVertex vertex;
        // These corners are in clip space already, unlike the world positions of other vertices,
        // so EndFade batches must not be transformed by the camera.
        vertex.position = Vec3(corner, 0);
        vertex.uv = Vec2(0);
        // White, premultiplied with the fade's alpha: 0.5 gives 128 in all four channels.
        vertex.color = {alpha, alpha, alpha, alpha};
        vertices.push_back(vertex);
    }
    batches.push_back({.stencil = fadeStencil,
                       .firstIndex = static_cast<std::uint32_t>(indices.size()),
                       .indexCount = 6,
                       .kind = GpuBatch::Kind::EndFade});
    for (std::uint16_t corner : kQuadIndices) indices.push_back(first + corner);
}

// --- outlines --------------------------------------------------------------------------------------------------------

void DrawList::BeginOutline(const Color& color, float width) {
    // An invisible outline records nothing: things are then emitted at once, and EndOutline
    // returns early. Outlines don't nest, as each one starts by emptying the records.
    outlining = color.a > 0 && width > 0;
    outlineColor = color;
    outlineWidth = width;
    recorded.clear();
    recordedVertices.clear();
    recordedIndices.clear();
}

// The indices stay relative to their own mesh, so the start and count of both lists are stored
// with them.
void DrawList::Record(const DrawState& state, std::span<const std::uint16_t> meshIndices, std::size_t firstVertex) {
    recorded.push_back(
        {state, firstVertex, recordedIndices.size(), recordedVertices.size() - firstVertex, meshIndices.size()});
    recordedIndices.insert(recordedIndices.end(), meshIndices.begin(), meshIndices.end());
}

// The silhouette is drawn in a ring of small steps around the place of the things themselves.
void DrawList::EndOutline() {
    if (!outlining) return;
    outlining = false;
    // Goes straight to Emit, so the clip planes and the fade factor at the time of EndOutline
    // apply, not those at the time of recording.
    const auto replay = [this](const Recorded& mesh, const DrawState& state, auto vertexFrom) {
        const WorldVertex* first = recordedVertices.data() + mesh.firstVertex;
        Emit(
            state, mesh.vertexCount, [&](std::size_t i) { return vertexFrom(first[i]); },
            std::span(recordedIndices).subspan(mesh.firstIndex, mesh.indexCount));
    };
    constexpr int kSteps = 16;
    for (int step = 0; step < kSteps; ++step) {
        const float angle = 2 * kPi * static_cast<float>(step) / kSteps;
        // Both axes have length one, so the width is in world units and the ring faces the camera.
        const Vec3 offset = (right * std::cos(angle) + up * std::sin(angle)) * outlineWidth;
        for (const Recorded& mesh : recorded) {
            DrawState silhouette = mesh.state;
            silhouette.tint = outlineColor;
            silhouette.flat = 1;
            silhouette.gray = silhouette.glow = 0;
            // Neighbouring steps overlap about four times; together they shall reach the outline's own alpha.
            silhouette.tint.a = (1 - std::pow(1 - Clamp01(outlineColor.a), 0.25f)) * mesh.state.tint.a;
            replay(mesh, silhouette, [&](const WorldVertex& v) {
                // The vertex's colour gives way to the outline's, but its alpha stays, so
                // transparent corners have an equally faint outline.
                return WorldVertex{v.position + offset, v.uv, {255, 255, 255, v.color.a}};
            });
        }
    }
    // Comes after all the silhouettes, so that the outline of one thing can't cover another of the
    // same group.
    for (const Recorded& mesh : recorded) replay(mesh, mesh.state, [](const WorldVertex& v) { return v; });
}

}  // namespace engine
