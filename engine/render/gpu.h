#pragma once
// Draws what a DrawList holds. Where its textures are, texturememory.h knows: only these two talk to OpenGL ES.

#include <array>
#include <cstdint>
#include <span>
#include <unordered_map>

#include "engine/core/math.h"
#include "engine/render/drawlist.h"
#include "engine/render/spritefile.h"
#include "engine/render/texturememory.h"

namespace engine {

struct GpuVertex {
    Vec3 position;
    Vec2 uv;
    Rgba8 color;             // premultiplied
    std::uint8_t layer = 0;  // and the flags below
    std::uint8_t gray = 0;   // the edge's value for distance pictures
    std::uint8_t flat = 0, glow = 0;

    static constexpr std::uint8_t kLayerMask = 31, kPicture = 32, kDistances = 64, kInverted = 128;
};

// What a pixel takes, the cheapest first. Without a graphics card the difference counts.
enum class Paint : std::uint8_t {
    Color,
    Picture,
    ReducedPicture,  // so small that its reduced copies are needed, or with hard pixels
    Effects,         // all that can be drawn
};

struct GpuBatch {
    enum class Kind : std::uint8_t {
        Mesh,
        BeginFade,  // what follows is drawn apart; with a stencil if there are masks in it
        EndFade,    // and shown through this mesh, which is in clip space
    };
    unsigned array = 0;  // 0: no picture at all
    Stencil stencil = Stencil::Off;
    Paint paint = Paint::Color;
    std::uint32_t firstIndex = 0, indexCount = 0;
    Kind kind = Kind::Mesh;
    Rect bounds{};                 // of what is drawn apart, 0..1 over the view
    float pixels = 0, dearer = 0;  // about; those that would be cheaper in a call of their own
};

class Gpu {
public:
    // A context must be current, also for all other calls. What may take long in the middle of play is done here.
    explicit Gpu(Vec2 screenSize);
    ~Gpu();
    Gpu(const Gpu&) = delete;

    void Forget(const Texture& texture);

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

    TextureMemory textures;

private:
    // What is drawn on.
    struct Picture {
        unsigned texture = 0, frameBuffer = 0, stencilBuffer = 0;  // without a frame buffer: the screen
        Vec2 size{0};
    };
    struct Program {
        unsigned handle = 0;
        int worldToClip = -1;
    };

    void Rehearse();
    static Picture MakePicture(Vec2 size, unsigned format);
    static void Delete(Picture& picture);
    unsigned BufferOf(const Texture& target);  // a frame buffer
    void MakeFading(Vec2 size);
    void BeginFade(const GpuBatch& batch);
    void Use(int program, const Mat4& matrix) const;
    void Enlarge();
    Rect Scaled(const Rect& area) const;  // from the screen to the picture

    enum { kColor, kPicture, kEffects, kStencil, kSolid, kFade, kEnlarge, kPrograms };
    std::array<Program, kPrograms> programs;
    unsigned vertexArray = 0, vertexBuffer = 0, indexBuffer = 0;
    unsigned fullSize = 0;      // sampler for pictures whose reduced copies are not needed
    Picture smaller, enlarged;  // the latter as large as the screen
    Picture fading;             // where fading things are drawn first
    std::unordered_map<const Texture*, Picture> targets;
    Mat4 view{1}, clipToView{1};
    Rect viewArea;
    unsigned viewBuffer = 0;  // frame buffer of the view
};

}  // namespace engine
