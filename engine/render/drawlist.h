#pragma once
// What a camera draws: flat meshes of textured triangles, filled anew in every frame by the renderers in its view.
//
// A Renderer's Draw() adds its meshes back to front; they stay together and in this order. Between renderers the list
// is sorted (renderer.h), and neighbours are joined into few draw calls whatever pictures they show, so nobody needs to
// care for batches. The list copies what it is given: the caller keeps and reuses its own vertices.
//
//     list.Add({.texture = page, .tint = color}, object().LocalToWorld(), vertices, indices);
//
// Without a graphics card each pixel counts. What lies behind the solid areas of pages (spritefile.h) is therefore not
// drawn, nor are large empty parts of pictures. Nobody sees a difference.
//
// Clip() cuts everything that is added until Unclip() to a rectangle, by cutting triangles: it costs no draw call.
// Clips nest. Stencil masks are for other shapes; they cost a draw call for each change.

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/core/math.h"

namespace engine {

class Sprite;
class Texture;
class TextureMemory;
struct GpuBatch;
struct GpuVertex;
struct TexturePlace;
enum class Paint : std::uint8_t;

struct Rgba8 {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;
    bool operator==(const Rgba8&) const = default;
};
Rgba8 ToRgba8(const Color& color);  // clamped

struct Vertex {
    Vec2 position;  // in the plane of the transform, y up
    Vec2 uv;        // 0..1 over the whole texture, v = 0 at its top row
    Rgba8 color;    // multiplied with the tint; alpha is not premultiplied
};

struct WorldVertex {
    Vec3 position;
    Vec2 uv;
    Rgba8 color;
};

inline constexpr std::array<std::uint16_t, 6> kQuadIndices{0, 1, 2, 0, 2, 3};

enum class Stencil : std::uint8_t {
    Off,
    Inside,   // only where a mask was drawn
    Outside,  // only where none was drawn
    Mark,     // draws no colour: opaque pixels become mask ...
    Unmark,   // ... and stop to be it. Draw the same mesh again with this when the masked things are done.
};

struct DrawState {
    const Texture* texture = nullptr;  // null: plain colour
    Color tint;
    float gray = 0;  // 0..1, towards greyscale
    float flat = 0;  // 0..1, towards the plain tint: silhouettes, white flashes
    float glow = 0;  // 0..1, from covering to adding light
    Stencil stencil = Stencil::Off;
    bool inverted = false;  // covers where the picture is transparent: a cover with a hole in the picture's shape
    float edge = 0;         // above 0: the texture holds distances (letters), solid from this value on
};

class DrawList {
public:
    DrawList();
    ~DrawList();
    DrawList(const DrawList&) = delete;

    // One mesh. Indices in threes; either winding, both sides are seen. At most 65,536 vertices.
    void Add(const DrawState& state, const Mat4& transform, std::span<const Vertex> vertices,
             std::span<const std::uint16_t> indices);
    // Vertices in the world instead of a plane, for ribbons and particles.
    void Add(const DrawState& state, std::span<const WorldVertex> vertices, std::span<const std::uint16_t> indices);

    // The whole picture about its pivot. The texture is set here.
    void Add(DrawState state, const Mat4& transform, const Sprite& sprite);
    // The picture stretched over a rectangle: see Sprite::Stretch.
    void Add(DrawState state, const Mat4& transform, const Sprite& sprite, const Rect& rect, float unit = 1);

    void Clip(const Mat4& transform, const Rect& rect);
    void Unclip();

    // A line around everything that is added until EndOutline(), drawn behind it. The width is in world units.
    void BeginOutline(const Color& color, float width);
    void EndOutline();

    // Everything between the two fades as one picture: what lies behind its parts does not show through them. Costs two
    // draw calls more while alpha is between 0 and 1, nothing otherwise. A fade within another one fades each mesh
    // alone.
    void BeginFade(float alpha);
    void EndFade();

    // The view that is being filled.
    const Mat4& WorldToClip() const { return worldToClip; }
    Vec3 ViewRight() const { return right; }
    Vec3 ViewUp() const { return up; }

    // --- for the render loop ---------------------------------------------------------------------------------------
    void Clear(TextureMemory* textures);  // without one nothing is brought there
    // How many pixels it is wide and high; returns the index of its first batch.
    std::size_t BeginView(const Mat4& worldToClip, const Mat4& viewToWorld, Vec2 pixels);
    std::span<const GpuVertex> Vertices() const;
    std::span<const std::uint32_t> Indices() const { return indices; }
    std::span<const std::uint32_t> Solids() const { return solids; }
    std::span<const GpuBatch> Batches() const;

private:
    struct Recorded {
        DrawState state;
        std::size_t firstVertex, firstIndex, vertexCount, indexCount;
    };
    struct Cost {
        float pixels;
        Paint paint;
    };
    template <class VertexAt>
    void Emit(const DrawState& state, std::size_t count, VertexAt vertexAt, std::span<const std::uint16_t> meshIndices);
    // An upright rectangle of a page, where a mesh shows it.
    struct Part {
        std::size_t index;                        // the first of its six
        Vec3 place, x, y;                         // its first corner in the world, and its sides from there
        Vec2 corner, texels;                      // the same on the page
        float unit = 0, pixels = 0, density = 0;  // on the screen; density: pixels for each texel
        bool isOpaque = false;                    // where its picture is
        Vec3 At(Vec2 texel) const {
            const Vec2 share = (texel - corner) / texels;
            return place + x * share.x + y * share.y;
        }
    };
    Vec3 OnScreen(Vec3 place) const;  // in pixels, and the distance
    float PixelsPerUnit(Vec3 place) const;
    template <class VertexAt>
    bool NeedsSharp(const Texture& texture, VertexAt vertexAt, std::span<const std::uint16_t> meshIndices) const;
    template <class VertexAt>
    void FindParts(const Texture& texture, VertexAt vertexAt, std::span<const std::uint16_t> meshIndices);
    void AddSolids(const Texture& texture, const Part& part);
    bool AddSquares(const Texture& texture, const TexturePlace& place, const Part& part, GpuVertex vertex);
    void Record(const DrawState& state, std::span<const std::uint16_t> meshIndices, std::size_t firstVertex);
    template <class VertexAt>
    bool IsClippedAway(std::size_t count, VertexAt vertexAt) const;
    void ClipFrom(std::size_t firstVertex, std::vector<std::uint32_t>& triangles, std::size_t firstIndex,
                  float inset = 0);
    void ClipTriangle(const std::uint32_t* corners, float inset);
    Stencil StencilInFade(Stencil stencil);
    Cost CostOf(const DrawState& state, const TexturePlace& place, std::size_t firstIndex) const;
    void Join(const DrawState& state, const TexturePlace& place, std::size_t firstIndex);

    TextureMemory* textures = nullptr;
    std::vector<GpuVertex> vertices;
    std::vector<std::uint32_t> indices;
    std::vector<std::uint32_t> solids;  // triangles through which nothing can be seen
    std::vector<Part> parts;            // of the mesh that is being added
    std::vector<GpuBatch> batches;
    bool apart = true;  // the next mesh must not join the last batch

    struct Fade {
        float factor;  // of the tints, from the fades around it
        bool asOne;
        std::size_t firstBatch, firstVertex;
    };
    std::vector<Fade> fades;
    float fadeFactor = 1, fadeAlpha = 1;
    bool inFade = false, marksInFade = false;
    Stencil fadeStencil = Stencil::Off;

    std::vector<Vertex> stretchedVertices;
    std::vector<std::uint16_t> stretchedIndices;

    std::vector<Vec4> clipPlanes;  // four for each clip; what is below one of them is cut off
    std::vector<std::uint32_t> clippedIndices;

    bool outlining = false;
    Color outlineColor;
    float outlineWidth = 0;
    std::vector<Recorded> recorded;
    std::vector<WorldVertex> recordedVertices;
    std::vector<std::uint16_t> recordedIndices;

    Mat4 worldToClip{1};
    Vec3 right{1, 0, 0}, up{0, 1, 0}, position{0};
    Vec2 halfSize{0};     // of the view, in pixels
    float unitAtOne = 1;  // pixels, at a distance of 1
};

}  // namespace engine
