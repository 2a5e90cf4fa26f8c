#pragma once
// The only place that talks to OpenGL ES.
//
// Textures live in layers of texture arrays, because then triangles with different pictures can be drawn by one call.
// Compiled pages and the letters share layers that are 2048 pixels wide and high: a page takes as many cells of a layer
// as it needs. A new scene begins without pages; in it, those that are not drawn make room for new ones. Where that is
// not enough, a further layer, half as high if that will do, is an array by itself: one larger array would need the
// memory of both for a moment, and a copy. Other written textures, camera targets and oversized pages have an array of
// their own.
//
// A page comes in half its size while it is drawn so small that the full one would not be looked at, and on small
// screens if it is detailed. Both are known only when a frame's list is filled: pages that it misses come then, the
// largest first, and the list is filled again.

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/core/math.h"
#include "engine/render/drawlist.h"
#include "engine/render/spritefile.h"

namespace engine {

class Texture;

struct GpuVertex {
    Vec3 position;
    Vec2 uv;
    Rgba8 color;             // premultiplied
    std::uint8_t layer = 0;  // and the flags below
    std::uint8_t gray = 0;   // the edge's value for distance pictures
    std::uint8_t flat = 0, glow = 0;

    static constexpr std::uint8_t kLayerMask = 31, kPicture = 32, kDistances = 64, kInverted = 128;
};

// Where a texture is.
struct GpuPlace {
    int array;
    std::uint8_t layer;
    Vec2 uvOffset, uvScale;
    Vec2 texels{0, 0};  // of a layer with reduced copies
};

// What a pixel takes, the cheapest first. Without a graphics card the difference counts.
enum class Paint : std::uint8_t {
    Color,
    Picture,
    ReducedPicture,  // so small that its reduced copies are needed
    Effects,         // all that can be drawn
};

struct GpuBatch {
    enum class Kind : std::uint8_t {
        Mesh,
        BeginFade,  // what follows is drawn apart; with a stencil if there are masks in it
        EndFade,    // and shown through this mesh, which is in clip space
    };
    int array = -1;  // -1: no picture at all
    Stencil stencil = Stencil::Off;
    Paint paint = Paint::Color;
    std::uint32_t firstIndex = 0, indexCount = 0;
    Kind kind = Kind::Mesh;
    Rect bounds{};                 // of what is drawn apart, 0..1 over the view
    float pixels = 0, dearer = 0;  // about; those that would be cheaper in a call of their own
};

class Gpu {
public:
    Gpu();  // a context must be current, also for all other calls
    ~Gpu();
    Gpu(const Gpu&) = delete;

    void BeginFrame(Vec2 screenSize);

    GpuPlace Bring(const Texture& texture);  // there when needed
    // The view whose list is being filled, and how many pixels wide and high it is.
    void Measure(const Mat4& worldToClip, Vec2 pixels);
    Vec3 OnScreen(Vec3 place) const;  // in pixels, and the distance
    float PixelsPerUnit(Vec3 place) const;
    // Until the next scene.
    bool MayDoWithHalf(const Texture& texture) const;
    void KeepSharp(const Texture& texture);
    bool BringMissing();  // pages that were asked for since; true: places have changed
    void Forget(const Texture& texture);
    void ForgetPages();  // a new scene brings its own

    // Solids come after the other indices. They are drawn on the screen first, for all views: what they will hide costs
    // next to nothing then.
    void Upload(std::span<const GpuVertex> vertices, std::span<const std::uint32_t> indices,
                std::span<const std::uint32_t> solids);
    // Everything that follows for the screen is drawn in this size instead, and enlarged by EndViews. 1: directly.
    void BeginPicture(Vec2 screenSize, float scale);
    void DrawSolids(const Rect& area, const Mat4& worldToClip, std::uint32_t firstIndex, std::uint32_t count);
    // An area of the screen in pixels, or of a texture (its rows are then drawn upside down, as textures keep them).
    void BeginView(const Texture* target, const Rect& area, const Mat4& worldToClip, const Color* clear);
    void Draw(const GpuBatch& batch);
    void EndViews();

    bool DrawsInSoftware() const;
    Pixels ReadScreen(int width, int height);
    std::size_t TextureBytes() const;

private:
    static constexpr int kSide = 2048, kCells = 64, kCell = kSide / kCells, kLevels = 3;
    static constexpr int kUsualLayers = 4;                 // when they are full, unused pages go first
    static constexpr int kUnused = 60, kLongUnused = 600;  // frames
    static constexpr int kSmallScreen = 800;               // pixels in height

    struct Array {
        unsigned handle = 0;
        int width = 0, height = 0, layers = 0, levels = 1;
        unsigned frameBuffer = 0, stencilBuffer = 0;  // for camera targets
    };
    struct Resident {
        const Texture* texture = nullptr;
        GpuPlace place{};
        int sharedLayer = -1;                            // -1: it has an array of its own
        int column = 0, row = 0, columns = 0, rows = 0;  // cells in the shared layer
        int reduction = 0;                               // 1: half size
        std::int64_t usedInFrame = 0;
    };
    struct SharedLayer {
        int array = 0;
        std::uint8_t layer = 0;
        int rows = kCells;
    };
    using Cells = std::array<std::uint64_t, kCells>;  // rows with a bit for each column
    // What is drawn apart, to be enlarged.
    struct Picture {
        unsigned texture = 0, frameBuffer = 0, stencilBuffer = 0;
    };
    struct Program {
        unsigned handle = 0;
        int worldToClip = -1;
        bool fresh = false;  // has the view's matrix
    };

    void Rehearse();
    unsigned MakeArray(const Array& array, bool smooth);
    int AddArray(Array array, bool smooth);
    void DeleteArray(int index);
    void AddSharedLayers(int count, int rows);
    Cells TakenCells(int layer, std::int64_t since, int size = 0) const;
    bool FindCells(Resident& resident, std::int64_t since) const;
    bool FindCellsToClear(Resident& resident) const;
    void TakeCells(Resident& resident);
    int ReductionOf(const Texture& texture) const;
    void DropEmptyLayers();
    void SendWritten(const Resident& resident);
    void Send(const Resident& resident, int level, const Pixels& pixels, int top);
    Resident& Add(const Texture& texture);
    void Use(Program& program, const Mat4& matrix);
    void Bind(int array);
    void MakeTarget(Array& array);
    void MakeFadeArray(Vec2 size);
    static Picture MakePicture(Vec2 size, bool hasStencil);
    static void Delete(Picture& picture);
    void Enlarge();
    void BeginFade(const GpuBatch& batch);
    Rect Scaled(const Rect& area) const;  // from the screen to the picture

    std::vector<Array> arrays;
    std::vector<Resident> residents;
    std::vector<SharedLayer> sharedLayers;
    std::vector<const Texture*> missing;
    std::vector<bool> sharp;    // by page
    Vec4 pixelX{0}, pixelY{0};  // from the view: their products with a place
    Vec4 distance{0, 0, 0, 1};
    float unitAtOne = 1;  // pixels, at a distance of 1
    bool smallScreen = false;
    enum { kColor, kPicture, kEffects, kStencil, kFade, kSolid, kEnlarge, kPrograms };
    std::array<Program, kPrograms> programs;
    unsigned vertexArray = 0, vertexBuffer = 0, indexBuffer = 0;
    Mat4 view{1}, clipToView{1};
    Rect viewArea;
    unsigned viewBuffer = 0;    // frame buffer of the view
    int fadeArray = -1;         // where fading things are drawn first
    Picture smaller, enlarged;  // while the picture is smaller than the screen
    Vec2 screenSize{0}, pictureSize{0};
    int boundArray = -1;
    unsigned fullSize = 0;  // sampler for pictures whose reduced copies are not needed
    const Program* boundProgram = nullptr;
    Stencil boundStencil = Stencil::Off;
    std::int64_t frame = 1;
};

}  // namespace engine
