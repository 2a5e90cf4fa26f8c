/*
 * Draws small shapes in code, packs them into one page with an index and opens that folder as the
 * engine's pictures, so that tests render known content. The constructor does this anew for each
 * test; OpenScreen adds a graphics context for those that draw. Show puts a picture into the
 * world, Frame runs a whole frame and keeps a copy of the screen, and PixelAt reads from that
 * copy, so changes to the world show up there only after the next Frame.
 */
#include "tests/engine/render/picturebook.h"

#include <SDL.h>
#include <unistd.h>

#include <cmath>
#include <fstream>

#include "engine/core/appstatic.h"
#include "engine/core/asset.h"
#include "engine/core/input.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/render/sprite.h"

using namespace engine;

namespace {

constexpr int kSize = 100;

struct Drawn {
    const char* name;
    std::function<Color(Vec2)> colorAt;  // -1..1, y up
    std::uint16_t border = 0;
};

// Takes the distance to the edge, positive inside, in units of half a picture, and fades over one
// pixel: 0 gives half the alpha, 0.01 (half a pixel) gives 0.01 * 50 + 0.5 = 1.
Color Soft(float inside, Color color) {
    return color.WithAlpha(color.a * Clamp01(inside * kSize / 2 + 0.5f));
}

std::vector<Drawn> Shapes() {
    const Color white{}, coral{1, 0.51f, 0.44f, 1}, sun{1, 0.8f, 0.28f, 1}, teal{0.25f, 0.74f, 0.7f, 1},
        cream{1, 0.97f, 0.9f, 1};
    // The colours are captured by value, since the functions are called after this one has
    // returned.
    return {
        {"square", [=](Vec2) { return white; }},
        {"disc",
         [=](Vec2 p) {
             return Soft(0.95f - glm::length(p), glm::length(p - Vec2(-0.3f, 0.4f)) < 0.15f ? white : coral);
         }},
        {"star",
         [=](Vec2 p) {
             // Folds the circle into one wedge of 36 degrees between a tip (angle 0) and a dent.
             // Adding 11 wedges keeps the argument of fmod positive and puts a tip at the top:
             // there atan2 is 0, and 11 wedges modulo 2 leave 1, minus 1 is 0.
             const float wedge = kPi / 5,
                         angle = std::abs(std::fmod(std::atan2(p.x, p.y) + 11 * wedge, 2 * wedge) - wedge);
             const Vec2 q = glm::length(p) * Vec2(std::cos(angle), std::sin(angle));
             const Vec2 tip(0.95f, 0), dent = 0.5f * Vec2(std::cos(wedge), std::sin(wedge)), side = dent - tip;
             // The cross product divided by the length of the side is the distance to that side,
             // positive towards the centre, where it is about 0.45.
             return Soft((side.x * (q.y - tip.y) - side.y * (q.x - tip.x)) / glm::length(side), sun);
         }},
        {"ring", [=](Vec2 p) { return Soft(0.2f - std::abs(glm::length(p) - 0.7f), teal); }},
        {"arrow",
         [=](Vec2 p) {
             // The factor 0.7 below turns head into a distance, as its sides are slanted by 45
             // degrees. Head and shaft overlap from x = 0.1 to 0.3, so their union has no gap.
             const float head = 0.9f - p.x - std::abs(p.y),
                         shaft = std::min(0.25f - std::abs(p.y), std::min(p.x + 0.9f, 0.3f - p.x));
             return Soft(std::max(std::min(head * 0.7f, p.x - 0.1f), shaft), teal);
         }},
        {"panel",
         [=](Vec2 p) {
             // Measures from an inner square of half size 0.5, which rounds the corners. They
             // begin 25 pixels from the picture's edge, so the border of 30 contains them.
             const Vec2 corner = glm::max(glm::abs(p) - 0.5f, Vec2(0));
             const float inside = 0.45f - glm::length(corner);
             return Soft(inside, inside > 0.14f ? cream : sun);
         },
         30},
        {"stripes", [=](Vec2 p) { return std::fmod(p.x + p.y + 4, 0.5f) < 0.25f ? cream : coral; }},
    };
}

void Compile(const std::filesystem::path& folder) {
    const std::vector<Drawn> shapes = Shapes();
    constexpr int kStep = kSize + 4;
    const int width = static_cast<int>(shapes.size()) * kStep;
    std::vector<std::uint8_t> page(static_cast<std::size_t>(width * kStep * 4));
    SpriteIndex index;
    for (std::size_t i = 0; i < shapes.size(); ++i) {
        // Each picture has a cell of 104 pixels with 2 spare ones on either side: the second cell
        // starts at 104, its picture at 106.
        const int left = static_cast<int>(i) * kStep + 2;
        for (int y = 0; y < kStep; ++y)
            for (int x = -2; x < kSize + 2; ++x) {  // the outermost pixels are repeated around the picture
                const Vec2 at(std::clamp(x, 0, kSize - 1), std::clamp(y - 2, 0, kSize - 1));
                // Samples at pixel centres and turns y up: row 0 becomes 0.99, row 99 becomes
                // -0.99.
                const Rgba8 c =
                    ToRgba8(shapes[i].colorAt(Vec2(2, -2) * ((at + 0.5f) / static_cast<float>(kSize) - 0.5f)));
                std::uint8_t* pixel = &page[static_cast<std::size_t>((y * width + left + x) * 4)];
                pixel[0] = c.r, pixel[1] = c.g, pixel[2] = c.b, pixel[3] = c.a;
            }
        SpriteEntry entry{.name = shapes[i].name,
                          .x = static_cast<std::uint16_t>(left),
                          .y = 2,
                          .width = kSize,
                          .height = kSize,
                          .fullWidth = kSize,
                          .fullHeight = kSize};
        entry.border.fill(shapes[i].border);
        // Starts at the picture's own first pixel, below the 2 repeated rows, and steps by the
        // width of the page, so the repeated pixels do not count.
        entry.average = MeanColor(&page[static_cast<std::size_t>((2 * width + left) * 4)], kSize, kSize, width);
        index.sprites.push_back(entry);
    }
    index.pages.push_back({"shapes", static_cast<std::uint16_t>(width), kStep, FindSolidAreas(page, width, kStep),
                           FindUsedSquares(page, width, kStep)});
    WritePage(folder / "pages/shapes.page", width, kStep, page);
    WriteSpriteIndex(folder / "sprites.index", index);
    std::filesystem::copy(std::filesystem::path(SOURCE_DIR) / "content/fonts", folder / "fonts");
}

}  // namespace

// The process number in the name keeps test processes that run side by side out of each other's
// folder.
PictureBook::PictureBook() : folder(std::filesystem::temp_directory_path() / ("pictures" + std::to_string(getpid()))) {
    ResetLog();
    Time::Simulate(true);
    Screen::Set(1280, 720, {0, 0, 1280, 720});
    // A run that was killed may have left files under the same number, and copying the fonts fails
    // on files that exist.
    std::filesystem::remove_all(folder);
    Compile(folder);
    OpenPictures(folder);
}

PictureBook::~PictureBook() {
    World::Clear();
    Assets::Clear();
    // Rendering stops while the context still exists, because graphics calls need one; the window
    // goes after its context. Both are null in tests that never opened a screen.
    if (context) StopRendering();
    AppStaticBase::ResetAll();
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
    std::filesystem::remove_all(folder);
}

// A failed ASSERT leaves only this function, not the calling test. The driver hint has to precede
// the initialization, and the attributes have to precede the window, which is created with them.
void PictureBook::OpenScreen() {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0) << SDL_GetError();
    SDL_GL_LoadLibrary(nullptr);  // held, since the driver cannot be unloaded without leaks
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    window = SDL_CreateWindow("", 0, 0, Screen::Width(), Screen::Height(), SDL_WINDOW_OPENGL);
    context = window ? SDL_GL_CreateContext(window) : nullptr;
    ASSERT_TRUE(context) << SDL_GetError();
    StartRendering();
}

SpriteRenderer& PictureBook::Show(const char* picture, Vec3 position, GameObject* parent) {
    GameObject& object = GameObject::Create(picture, parent);
    object.SetPosition(position);
    SpriteRenderer& shown = object.Add<SpriteRenderer>();
    shown.sprite = Assets::Load<Sprite>(picture);
    return shown;
}

void PictureBook::Frame(double seconds) {
    Time::BeginFrame(seconds);
    World::RunStarted();
    World::RunUpdates();
    World::RunLateUpdates();
    RenderFrame();
    World::RunDestructions();
    screen = ReadScreen();
}

Rgba8 PictureBook::PixelAt(Vec3 worldPoint) {
    const Vec3 at = Camera::Main()->WorldToScreen(worldPoint);
    // Screen points count y from the bottom, the rows of the copy from the top: y = 0 is row 719.
    // The point must lie on the screen, as the index is not clamped.
    const int x = static_cast<int>(at.x), y = screen.height - 1 - static_cast<int>(at.y);
    const std::uint8_t* pixel = &screen.rgba[static_cast<std::size_t>((y * screen.width + x) * 4)];
    return {pixel[0], pixel[1], pixel[2], pixel[3]};
}
