// Every feature of the renderer on one picture: gallery.png beside the test program. Look at it after a change; the
// test itself only reads the colours that tell whether a feature works at all.

#include <cmath>
#include <filesystem>

#include "engine/core/asset.h"
#include "engine/core/input.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/render/linerenderer.h"
#include "engine/render/particlesystem.h"
#include "engine/render/renderloop.h"
#include "engine/render/sortinggroup.h"
#include "engine/render/sprite.h"
#include "engine/render/spritemask.h"
#include "engine/render/text.h"
#include "engine/render/texture.h"
#include "engine/render/trailrenderer.h"
#include "tests/engine/render/allocations.h"
#include "tests/engine/render/picturebook.h"

using namespace engine;

namespace {

constexpr Color kInk{0.48f, 0.29f, 0.16f, 1}, kPaper{0.93f, 0.97f, 0.96f, 1};

// Hands its drawing over to a function, called with the object's current matrix. The function must
// be set before the first frame, because calling an empty std::function throws.
class Drawing : public Renderer {
public:
    std::function<void(DrawList&, const Mat4&)> draw;
    void Draw(DrawList& list) override { draw(list, object().LocalToWorld()); }
};

// Moves along a lying figure eight, 0.6 to either side and 0.3 up and down; at 0.12 a turn takes
// about 52 updates. The centre is read in Created, so the object has to be in place before this is
// added.
class Orbit : public Component {
public:
    float angle = 0;
    Vec3 center{0};
    void Created() override { center = object().Position(); }
    void Update() override {
        angle += 0.12f;
        object().SetPosition(center + Vec3(std::cos(angle), std::sin(2 * angle) * 0.5f, 0) * 0.6f);
    }
};

// Eight characters hold the #, six digits and the closing zero: {51, 191, 77} becomes #33bf4d.
std::string Hex(Rgba8 c) {
    char text[8];
    std::snprintf(text, sizeof text, "#%02x%02x%02x", c.r, c.g, c.b);
    return text;
}

// Allows 6 steps of difference in red, green and blue, and ignores alpha.
MATCHER_P(Near, color, "is nearly " + Hex(color)) {
    const auto close = [](int a, int b) { return std::abs(a - b) <= 6; };
    return close(arg.r, color.r) && close(arg.g, color.g) && close(arg.b, color.b);
}

}  // namespace

namespace engine {
// Lies in the namespace of Rgba8 so that GoogleTest finds it by argument-dependent lookup and
// failures show a colour as hex.
void PrintTo(Rgba8 c, std::ostream* out) {
    *out << Hex(c);
}
}  // namespace engine

class Gallery : public PictureBook {
protected:
    static constexpr int kColumns = 6;

    // The middle of the next frame on the wall, with its name below.
    Vec3 Next(const char* name) {
        // Fills rows from the left: the eighth call has column 1 and row 1 and gets the middle
        // (-3.15, 0). The 18 calls of the test fill three rows; a nineteenth would be centred at y
        // -3.6, below the camera's lower edge at -2.7.
        const int column = next % kColumns, row = next / kColumns;
        ++next;
        const Vec3 middle(static_cast<float>(column) * 2.1f - 5.25f, 1.8f - static_cast<float>(row) * 1.8f, 0);
        SpriteRenderer& frame = Show("panel", middle + Vec3(0, 0, 2));
        frame.size = {2.05f, 1.75f};
        frame.color = kPaper;
        // The layer keeps the paper behind the samples, so they may stand at any depth.
        frame.sortingLayer = "Background";
        Write(name, middle + Vec3(-0.95f, -0.84f, 0), {.size = 0.17f, .color = kInk});
        return middle;
    }

    Drawing& Draw(Vec3 position, std::function<void(DrawList&, const Mat4&)> draw) {
        GameObject& object = GameObject::Create("Drawing");
        object.SetPosition(position);
        Drawing& drawing = object.Add<Drawing>();
        drawing.draw = std::move(draw);
        return drawing;
    }

    // The text is shared with the closure, which keeps it alive as long as the drawing. A
    // std::function must be copyable, so it could not hold a unique_ptr.
    void Write(std::string words, Vec3 position, TextStyle style, Vec2 box = {0, 0}) {
        auto text = std::make_shared<Text>();
        text->Set(words, style, box);
        Draw(position, [text](DrawList& list, const Mat4& place) { text->Draw(list, {}, place); });
    }

    // The position is set before the component is added, so a component that reads it on creation
    // finds the right one.
    template <class T>
    T& Make(Vec3 position) {
        GameObject& object = GameObject::Create("Object");
        object.SetPosition(position);
        return object.Add<T>();
    }

    int next = 0;
};

TEST_F(Gallery, ShowsEveryFeature) {
    Screen::Set(1280, 540, {0, 0, 1280, 540});
    OpenScreen();
    // Fixed, so that whatever is drawn from Random comes out alike in each run.
    Random::Seed(3);
    Camera& camera = Make<Camera>({0, 0, -10});
    camera.object().tag = "MainCamera";
    camera.orthographic = true;
    // Shows 5.4 units in 540 pixels, thus 100 pixels a unit, and 12.8 units across, enough for six
    // columns of 2.1.
    camera.orthographicSize = 2.7f;
    camera.background = {0.74f, 0.87f, 0.82f, 1};

    const Vec3 tints = Next("tint, alpha, flip");
    Show("square", tints + Vec3(-0.5f, 0.2f, 0)).color = {1, 0, 0, 1};
    // Nearer by one unit, so it is blended over the red square: half of either gives {127, 0, 128}
    // where they overlap.
    Show("square", tints + Vec3(0.1f, 0.4f, -1)).color = {0, 0, 1, 0.5f};
    SpriteRenderer& flipped = Show("arrow", tints + Vec3(0.5f, -0.2f, -2));
    flipped.flipX = true;

    const Vec3 effects = Next("gray, flat, glow");
    Show("disc", effects + Vec3(-0.5f, 0.2f, 0)).gray = 1;
    SpriteRenderer& flat = Show("star", effects + Vec3(0.1f, 0.2f, -1));
    // Replaces the star's own colours by the tint, of which 0.5 green is read back as 128.
    flat.flat = 1, flat.color = {0, 0.5f, 0, 1};
    SpriteRenderer& glow = Show("disc", effects + Vec3(0.5f, -0.1f, -2));
    glow.glow = 1, glow.color = {0.5f, 0.5f, 0.5f, 1};

    const Vec3 outlines = Next("outline");
    SpriteRenderer& outlined = Show("star", outlines + Vec3(-0.45f, 0.1f, 0));
    outlined.outlineColor = {0.2f, 0.75f, 0.3f, 1}, outlined.outlineWidth = 0.08f;
    SpriteRenderer& faint = Show("disc", outlines + Vec3(0.5f, 0.1f, 0));
    faint.outlineColor = {0.9f, 0.1f, 0.2f, 0.5f}, faint.outlineWidth = 0.08f;

    const Vec3 orders = Next("distance, order, group");
    Show("square", orders + Vec3(-0.5f, 0.1f, 1)).color = {1, 0, 0, 1};  // farther, yet on top by its order
    Show("square", orders + Vec3(-0.3f, 0.3f, 0)).color = {0, 0, 1, 1};
    // The red square is the last root but one, because the blue one was made right after it.
    // Another object created between or after them would shift this index.
    World::Roots()[World::Roots().size() - 2]->Get<SpriteRenderer>()->sortingOrder = 1;
    GameObject& group = GameObject::Create("Group");
    group.SetPosition(orders + Vec3(0.4f, 0, -1));
    group.Add<SortingGroup>();
    Show("disc", orders + Vec3(0.5f, 0, 5), &group).sortingOrder = 5;  // inside the group only the group's place counts
    // Stands at -0.5, behind the group at -1 but well in front of the group's disc at 5. The disc
    // must still cover it.
    Show("star", orders + Vec3(0.3f, 0.2f, -0.5f)).color = {0.5f, 0, 1, 1};

    const Vec3 masks = Next("masks");
    Make<SpriteMask>(masks + Vec3(-0.4f, 0.1f, 0)).sprite = Assets::Load<Sprite>("star");
    Show("stripes", masks + Vec3(-0.4f, 0.1f, 0)).mask = MaskInteraction::VisibleInsideMask;
    Make<SpriteMask>(masks + Vec3(0.55f, 0.1f, 0)).sprite = Assets::Load<Sprite>("disc");
    // Near its corner, 0.64 from the disc's centre, the square must show; in the middle the paper
    // must.
    Show("square", masks + Vec3(0.55f, 0.1f, 0)).mask = MaskInteraction::VisibleOutsideMask;
    World::Roots().back()->Get<SpriteRenderer>()->color = {0, 0.4f, 0.4f, 1};

    const Vec3 stretches = Next("borders kept, tiles");
    SpriteRenderer& wide = Show("panel", stretches + Vec3(0, 0.4f, 0));
    wide.size = {1.8f, 0.7f};
    SpriteRenderer& tiles = Show("star", stretches + Vec3(0, -0.35f, 0));
    tiles.object().SetLocalScale(Vec3(0.4f));
    // The size is in the object's own units, before the scale: 4.5 * 0.4 makes it 1.8 wide, like
    // the panel above.
    tiles.size = {4.5f, 1.5f}, tiles.tiled = true;

    const Vec3 lines = Next("line, trail");
    LineRenderer& line = Make<LineRenderer>(lines);
    for (int i = 0; i < 9; ++i)
        line.SetPoint(static_cast<std::size_t>(i),
                      lines + Vec3(static_cast<float>(i) * 0.2f - 0.8f, i % 2 ? 0.6f : 0.3f, 0));
    line.startColor = {1, 0, 0, 1}, line.endColor = {0, 0, 1, 1}, line.endWidth = 0.02f;
    TrailRenderer& trail = Make<TrailRenderer>(lines + Vec3(0, -0.2f, 0));
    trail.startColor = {1, 0.6f, 0, 1}, trail.endColor = {1, 0, 0.5f, 0}, trail.time = 0.7f;
    trail.object().Add<Orbit>();

    const Vec3 sparks = Next("particles");
    ParticleSystem& fountain = Make<ParticleSystem>(sparks + Vec3(-0.4f, -0.5f, 0));
    fountain.sprites = {Assets::Load<Sprite>("star"), Assets::Load<Sprite>("disc")};
    fountain.direction = {75, 105}, fountain.startSpeed = {2, 3}, fountain.gravity = {0, -4, 0},
    fountain.rateOverTime = 25;
    fountain.startSpin = {-200, 200}, fountain.startSize = {0.15f, 0.3f};
    // Full alpha up to 0.7 of a particle's life, then down to nothing at its end.
    fountain.alphaOverLife = Curve{{0, 1, 0, 0}, {0.7f, 1, 0, 0}, {1, 0, 0, 0}};
    GameObject& ground = GameObject::Create("Ground");
    ground.SetPosition(sparks + Vec3(0, -0.6f, 0));
    ParticleSystem& rain = Make<ParticleSystem>(sparks + Vec3(0.5f, 0.7f, 0));
    rain.shape = EmitterShape::Box, rain.shapeSize = {0.7f, 0, 0}, rain.direction = Range(270),
    rain.startSpeed = Range(1.5f);
    rain.startSize = Range(0.08f), rain.startColors = {Color{0.2f, 0.5f, 1, 1}}, rain.rateOverTime = 40,
    rain.worldSpace = true;
    // The drops start 1.3 above the ground. With speed 1.5 and gravity 3 they get there after
    // about 0.56 seconds, less than half their lifetime, so without the plane they would fall on
    // through the lower edge of the frame.
    rain.gravity = {0, -3, 0}, rain.collisionPlanes = {Ref<GameObject>(&ground)}, rain.startLifetime = Range(1.2f);

    const Vec3 words = Next("text");
    Write(
        "<b>Big</b> <color=#E2604F>red</color> <link=\"x\">12</link>", words + Vec3(-0.95f, 0.2f, 0),
        {.size = 0.36f, .color = {1, 1, 1, 1}, .align = TextAlign::Center, .outlineColor = kInk, .outlineWidth = 0.1f},
        {1.9f, 0.6f});
    // Neither the lone & nor <keeps> is markup, so both should appear as written.
    Write("wraps at the end of its box & <keeps> this", words + Vec3(-0.9f, -0.65f, 0),
          {.size = 0.2f, .color = kInk, .align = TextAlign::Right}, {1.8f, 0});

    const Vec3 bent = Next("moved letters");
    auto arch = std::make_shared<Text>();
    arch->Set("HAPPY DAY",
              {.size = 0.34f, .color = {1, 0.51f, 0.44f, 1}, .outlineColor = {1, 1, 1, 1}, .outlineWidth = 0.08f});
    // Uses the letter's middle as a fraction of the width: the ends of the line stay almost in
    // place, a letter at a quarter rises by 0.28, the middle one by 0.4. The four corners move
    // alike, so letters aren't bent. This has to follow Set, which lays the characters out.
    for (Text::Character& c : arch->Characters())
        for (Vec2& corner : c.corners) corner.y += 0.4f * std::sin(kPi * (c.left + c.right) / 2 / arch->Size().x);
    Draw(bent + Vec3(-arch->Size().x / 2, -0.2f, 0),
         [arch](DrawList& list, const Mat4& place) { arch->Draw(list, {}, place); });

    const Vec3 fades = Next("faded parts, as one");
    // On the left, ring and disc are each half transparent, so the ring shows through the disc. On
    // the right they are drawn opaque between BeginFade and EndFade and then faded together.
    for (float x : {-0.45f, 0.5f})
        Draw(fades + Vec3(x, 0.1f, 0), [x](DrawList& list, const Mat4& place) {
            const float alpha = 0.5f;
            if (x > 0) list.BeginFade(alpha);
            const DrawState state{.tint = {1, 1, 1, x > 0 ? 1 : alpha}};
            list.Add(state, place, *Assets::Load<Sprite>("ring"));
            list.Add(state, place, *Assets::Load<Sprite>("disc"), {-0.4f, -0.6f, 0.8f, 0.8f});
            if (x > 0) list.EndFade();
        });

    const Vec3 clips = Next("clipped, nested");
    Draw(clips, [](DrawList& list, const Mat4& place) {
        const Sprite& stripes = *Assets::Load<Sprite>("stripes");
        list.Clip(place, {-0.7f, -0.4f, 1.4f, 1});
        list.Add({.tint = {0.8f, 0.8f, 1, 1}}, place, stripes, {-2, -2, 4, 4});
        const float turn = 0.5f;
        Mat4 turned = place;
        // Replaces the x and y axes of the matrix by a turn of 0.5 radians and keeps its position,
        // which is enough because the drawing itself is neither turned nor scaled. The turn goes
        // to the clip alone; the stripes still use the unturned place, and what is seen of them
        // lies inside both clips.
        turned[0] = {std::cos(turn), std::sin(turn), 0, 0}, turned[1] = {-std::sin(turn), std::cos(turn), 0, 0};
        list.Clip(turned, {-0.3f, -0.6f, 0.6f, 1.4f});
        list.Add({.tint = {0.2f, 0.6f, 0.3f, 1}}, place, stripes, {-2, -2, 4, 4});
        list.Unclip();
        list.Unclip();
    });

    const Vec3 covers = Next("cover with a hole");
    Show("stripes", covers + Vec3(0, 0.1f, 1)).size = {1.7f, 1.2f};
    Draw(covers + Vec3(0, 0.1f, 0), [](DrawList& list, const Mat4& place) {
        const DrawState cover{.tint = {0.3f, 0.2f, 0.5f, 1}, .inverted = true};
        list.Add(cover, place, *Assets::Load<Sprite>("star"));
        const Sprite& square = *Assets::Load<Sprite>("square");
        // The inverted star colours its own square from -0.5 to 0.5 except for the star. These
        // four bars continue from there to 1.7 by 1.2, the size of the stripes behind, and need
        // the same tint to hide the joints.
        for (const Rect& side : {Rect{-0.85f, -0.6f, 0.35f, 1.2f}, Rect{0.5f, -0.6f, 0.35f, 1.2f},
                                 Rect{-0.5f, 0.5f, 1, 0.1f}, Rect{-0.5f, -0.6f, 1, 0.1f}})
            list.Add({.tint = cover.tint}, place, square, side);
    });

    const Vec3 written = Next("written texture");
    Texture graph(40, 24, false);
    for (int x = 0; x < 40; ++x) {
        std::vector<Rgba8> column(24, Rgba8{40, 40, 60, 255});
        const int height = static_cast<int>(11 + 9 * std::sin(static_cast<float>(x) * 0.3f));
        // Row 0 is the top, so the green part is filled from the last rows: at x 0 the height is
        // 11, which colours rows 13 to 23.
        for (int y = 24 - height; y < 24; ++y) column[static_cast<std::size_t>(y)] = {90, 220, 90, 255};
        graph.SetColumn(x, column);
    }
    Sprite graphPicture(graph, 24);
    // Texture and sprite are locals held by reference, so frames may be drawn only while this
    // test's body runs. The same goes for the film below.
    Draw(written, [&](DrawList& list, const Mat4& place) { list.Add({}, place, graphPicture); });

    const Vec3 targets = Next("camera into texture");
    Texture film(256, 256);
    Camera& filming = Make<Camera>({100, 1, -4});
    // The lower order films the scene before the main camera shows the texture. The scene stands
    // at x 100, far outside the main view.
    filming.target = &film, filming.order = -1, filming.background = {0.6f, 0.85f, 1, 1};
    Show("disc", {100, 1, 0});
    Show("star", {101, 1.7f, 1});
    Sprite filmPicture(film, 190);
    Draw(targets + Vec3(0, 0.1f, 0), [&](DrawList& list, const Mat4& place) {
        list.Add({.tint = {1, 0.8f, 0.8f, 1}}, place, filmPicture);
    });

    const Vec3 rooms = Next("perspective, shifted lens");
    Camera& room = Make<Camera>({200, 4.17f, -9.86f});
    room.object().SetEuler({25, 0, 0});
    room.lensShift = {0, -0.223f}, room.order = 1, room.background = {1, 0.95f, 0.85f, 1};
    // Converts the corners of the cell into parts of the screen, so the main camera must already
    // have its final place and size. The room's camera, with the higher order, then draws over
    // that part.
    const Vec3 low = camera.WorldToViewport(rooms - Vec3(0.9f, 0.6f, 0)),
               high = camera.WorldToViewport(rooms + Vec3(0.9f, 0.75f, 0));
    room.viewport = {low.x, low.y, high.x - low.x, high.y - low.y};
    SpriteRenderer& floor = Show("stripes", {200, 0, -4});
    floor.object().SetEuler({90, 0, 0});
    floor.sortingLayer = "Background";
    floor.size = {20, 8}, floor.tiled = true, floor.color = {1, 0.9f, 0.7f, 1};
    for (float z : {-6.0f, -3.0f, -0.1f}) {
        SpriteRenderer& standing = Show("disc", {200 + z * 0.5f, 1, z});
        // Leans back by the same 25 degrees as the camera, so the discs look round.
        standing.object().SetEuler({25, 0, 0});
        standing.object().SetLocalScale(Vec3(2));
    }

    const Vec3 colors = Next("average colour");
    Show("disc", colors + Vec3(-0.45f, 0.1f, 0));
    Show("square", colors + Vec3(0.45f, 0.1f, 0)).color = Assets::Load<Sprite>("disc")->average;

    const Vec3 sizes = Next("drawn smaller, turned");
    float x = -0.8f;
    // Places the stars side by side by their own widths with gaps of 0.02, from -0.8 to about
    // 0.87, and turns them by 60 down to 7 degrees.
    for (float size : {0.6f, 0.4f, 0.25f, 0.15f, 0.1f, 0.07f}) {
        SpriteRenderer& star = Show("star", sizes + Vec3(x + size / 2, 0.3f, 0));
        star.object().SetLocalScale(Vec3(size));
        star.object().SetLocalEuler({0, 0, size * 100});
        x += size + 0.02f;
    }
    for (int i = 0; i < 4; ++i) {
        const float size = 0.1f + 0.05f * static_cast<float>(i);
        Write("Aa5", sizes + Vec3(-0.9f + 1.6f * size * static_cast<float>(i), -0.5f, 0),
              {.size = size, .color = kInk});
    }

    // Gives the particles and the trail time to build up before the picture is taken.
    for (int i = 0; i < 90; ++i) Frame();
    // Written before the checks, so the picture is there to look at even when they fail.
    WritePng(std::filesystem::read_symlink("/proc/self/exe").replace_filename("gallery.png"), ReadScreen());

    const Rgba8 paper = PixelAt(tints + Vec3(0.8f, 0.7f, 0));
    struct Expected {
        const char* what;
        Vec3 at;
        Rgba8 color;
    };
    // Colours follow from the values set above: the film's background {0.6, 0.85, 1} times the
    // tint {1, 0.8, 0.8} gives {153, 173, 204}. The fading row compares two pixels of the same
    // disc, 0.35 and 0.15 from the ring's centre, so a ring showing through at one of them would
    // make them differ.
    const Expected table[] = {
        {"half transparent blue over red", tints + Vec3(-0.2f, 0.3f, 0), {127, 0, 128}},
        {"a flipped arrow has its head on the left", tints + Vec3(0.2f, -0.3f, 0), {64, 189, 179}},
        {"grey without any colour", effects + Vec3(-0.6f, 0.1f, 0), {165, 165, 165}},
        {"flat star in its tint", effects + Vec3(0.05f, 0.15f, 0), {0, 128, 0}},
        {"outline above the tip of the star", outlines + Vec3(-0.45f, 0.6f, 0), {51, 191, 77}},
        {"the order wins over the distance", orders + Vec3(-0.4f, 0.2f, 0), {255, 0, 0}},
        {"the nearer group covers the star whatever its parts", orders + Vec3(0.4f, -0.1f, 0), {255, 130, 112}},
        {"nothing outside of the mask", masks + Vec3(-0.85f, 0.5f, 0), paper},
        {"nothing inside of the mask", masks + Vec3(0.55f, 0.1f, 0), paper},
        {"the corner outside of the mask", masks + Vec3(0.1f, 0.55f, 0), {0, 102, 102}},
        {"parts of a fading thing do not show through", fades + Vec3(0.5f, -0.25f, 0),
         PixelAt(fades + Vec3(0.5f, -0.05f, 0))},
        {"behind the clip is nothing", clips + Vec3(0, 0.75f, 0), paper},
        {"the cover", covers + Vec3(-0.7f, 0.1f, 0), {77, 51, 128}},
        {"written pixels", written + Vec3(-0.75f, -0.4f, 0), {90, 220, 90}},
        {"the film, tinted", targets + Vec3(-0.5f, -0.4f, 0), {153, 173, 204}},
    };
    for (const Expected& expected : table) EXPECT_THAT(PixelAt(expected.at), Near(expected.color)) << expected.what;
    // Samples have to share draw calls to stay below this; the number grows when a change of state
    // splits what was drawn together.
    EXPECT_LT(LastFrame().drawCalls, 40);

    DrawList list;
    const auto fill = [&] {
        list.Clear(nullptr);
        RenderLoop::Get().Fill(list, camera);
    };
    // The first fill may still enlarge buffers, so counting starts after it. The second must
    // manage with what the first left behind, which means Clear may not give memory back.
    fill();
    const std::size_t before = Allocations();
    fill();
    EXPECT_EQ(Allocations(), before) << "a frame like the last one must not ask for memory";
    // An error logged anywhere during the test fails it, even if the pixels are right.
    EXPECT_TRUE(TakeLoggedErrors().empty());
}
