/*
 * Checks in which order renderers are drawn, which of them a camera leaves out, and two edge cases
 * of stretching and clipping. Instead of producing pictures, the test renderers append their
 * object's name to one shared list when the render loop calls them. The fixture's Draw empties
 * that list, fills a draw list through the camera and returns the names, so an expectation reads
 * from back to front. The last two tests need no world and look at the vertices directly.
 */
#include <gmock/gmock.h>

#include "engine/core/appstatic.h"
#include "engine/core/input.h"
#include "engine/core/layers.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/render/gpu.h"
#include "engine/render/renderer.h"
#include "engine/render/renderloop.h"
#include "engine/render/sortinggroup.h"
#include "engine/render/sprite.h"

using namespace engine;
using testing::ElementsAre;

namespace {

std::vector<std::string> drawn;

class Thing : public Renderer {
public:
    void Draw(DrawList&) override { drawn.push_back(object().name); }
    // A cube of side 1 about the object, so that leaving things out of view depends on position
    // alone.
    bool WorldBounds(Bounds& bounds) const override {
        const Vec3 here = object().Position();
        bounds = {here - 0.5f, here + 0.5f};
        return true;
    }
};

}  // namespace

class DrawOrder : public testing::Test {
protected:
    DrawOrder() {
        Screen::Set(1280, 720, {0, 0, 1280, 720});
        camera.object().SetPosition({0, 0, -10});
    }
    ~DrawOrder() override {
        World::Clear();
        AppStaticBase::ResetAll();
    }
    static Thing& Make(const char* name, Vec3 position, int order = 0, GameObject* parent = nullptr) {
        GameObject& object = GameObject::Create(name, parent);
        object.SetPosition(position);
        Thing& thing = object.Add<Thing>();
        thing.sortingOrder = order;
        return thing;
    }
    // Returns the shared list itself, which the next call overwrites; copy it to compare two
    // draws.
    const std::vector<std::string>& Draw() {
        drawn.clear();
        list.Clear(nullptr);
        RenderLoop::Get().Fill(list, camera);
        return drawn;
    }
    Camera& camera = GameObject::Create("Camera").Add<Camera>();
    DrawList list;
};

TEST_F(DrawOrder, LayerThenOrderThenDistanceThenAge) {
    Make("near", {0, 0, 0});
    Make("far", {0, 0, 2});
    // Has the same depth along the view as "far" but a greater straight distance from the camera.
    // It is drawn after "far", so depth alone counts, and at equal depth the older one goes first.
    Make("as far", {1, 1, 2});
    Make("farthest but ordered", {0, 0, 3}, 1);
    Make("behind by its order", {0, 0, -1}, -1);
    Make("in the room's layer", {0, 0, 9}, -5).sortingLayer = "Room Objects";
    Make("on the wall", {0, 0, 0}, 50).sortingLayer = "Room Walls";
    EXPECT_THAT(Draw(), ElementsAre("on the wall", "behind by its order", "far", "as far", "near",
                                    "farthest but ordered", "in the room's layer"));
}

TEST_F(DrawOrder, AGroupIsOneThingAndGroupsNest) {
    GameObject& pet = GameObject::Create("pet");
    pet.SetPosition({0, 0, 1});
    SortingGroup& petGroup = pet.Add<SortingGroup>();
    Make("tail", {0, 0, -3}, 0, &pet);
    Make("head", {0, 0, 5}, 1, &pet);
    GameObject& hat = GameObject::Create("hat", &pet);
    hat.SetPosition({0, 0, 4});
    SortingGroup& hatGroup = hat.Add<SortingGroup>();
    Make("feather", {0, 0, 0}, -9, &hat);
    Make("brim", {0, 0, 0}, -10, &hat);
    Make("chair", {0, 0, 2});
    Make("ball", {0, 0, 0});
    // The pet's group stands at z 1, between chair and ball, whatever the depths of its parts.
    // Within it the hat, a group at z 4, comes before the tail at -3, and the orders -10 and -9
    // count just inside the hat.
    EXPECT_THAT(Draw(), ElementsAre("chair", "brim", "feather", "tail", "head", "ball"));

    hatGroup.sortingOrder = 2;
    EXPECT_THAT(Draw(), ElementsAre("chair", "tail", "head", "brim", "feather", "ball"));

    hatGroup.SetEnabled(false);  // its parts now belong to the pet's group
    EXPECT_THAT(Draw(), ElementsAre("chair", "brim", "feather", "tail", "head", "ball"));

    petGroup.SetEnabled(false);
    // With both groups off, all parts compete with chair and ball: first by order, -10 and -9,
    // then by depth among those of order 0, and last the head with order 1.
    EXPECT_THAT(Draw(), ElementsAre("brim", "feather", "chair", "ball", "tail", "head"));

    hatGroup.SetEnabled(true);
    hat.SetParent(nullptr);
    hat.SetPosition({0, 0, -5});
    // The hat still has the order 2 given above, so it follows the head with its 1.
    EXPECT_THAT(Draw(), ElementsAre("chair", "ball", "tail", "head", "brim", "feather"));
}

TEST_F(DrawOrder, GroupsSideBySideDontFlickerThroughEachOther) {
    GameObject *dog = &GameObject::Create("dog"), *cat = &GameObject::Create("cat");
    for (GameObject* pet : {dog, cat}) {
        pet->Add<SortingGroup>();
        Make(pet->name.c_str(), {0, 0, 0}, 0, pet);
    }
    const auto drawAt = [&](float depth) {
        dog->SetPosition({0, 0, depth});
        // A copy on purpose, since Draw returns a reference to the list that later calls change.
        const auto drawn = Draw();
        EXPECT_EQ(IsDrawnOver(SortingGroup::Above(*dog), SortingGroup::Above(*cat), camera), drawn.back() == "dog");
        return drawn;
    };
    EXPECT_THAT(drawAt(0.01f), ElementsAre("dog", "cat"));
    EXPECT_THAT(drawAt(-0.01f), ElementsAre("cat", "dog"));
    // The order depends on earlier frames, so these calls can't be rearranged. The dog moved to
    // the front at -0.01 and keeps that place at 0.01, although it is now slightly farther away;
    // at 0.1 the gap is wide enough to swap again.
    EXPECT_THAT(drawAt(0.01f), ElementsAre("cat", "dog")) << "it has only just come before the cat";
    EXPECT_THAT(drawAt(0.1f), ElementsAre("dog", "cat"));
}

TEST_F(DrawOrder, ACameraDrawsOnlyItsLayersInItsView) {
    Make("seen", {0, 0, 0});
    Make("outside", {30, 0, 0});
    Thing& behind = Make("behind the camera", {0, 0, -12});
    Make("other layer", {0, 0, 0}).object().layer = LayerIndex("Inside");
    Make("on the screen", {0, 0, 0}).screenSpace = true;
    camera.cullingMask = ~LayerMask("Inside");
    EXPECT_THAT(Draw(), ElementsAre("seen"));
    EXPECT_FALSE(behind.IsVisible());

    camera.cullingMask = LayerMask("Inside");
    EXPECT_THAT(Draw(), ElementsAre("other layer"));

    // FillScreenSpace is called without the fixture's Draw, so the names must be cleared by hand.
    // It takes no camera, and the culling mask set above doesn't keep its thing out.
    drawn.clear();
    RenderLoop::Get().FillScreenSpace(list, {1280, 720});
    EXPECT_THAT(drawn, ElementsAre("on the screen"));
}

// By rounding, the visible part of a picture can end a little beyond the whole.
TEST(Stretching, FillsTheRectangleWhateverMarginWasCutOff) {
    std::vector<Vertex> mesh;
    std::vector<std::uint16_t> triangles;
    for (int pixels = 1; pixels <= 400; ++pixels) {
        const float margin = 0.005f, size = static_cast<float>(pixels) * 0.005f, whole = size + margin;
        Sprite picture;
        picture.full = {-whole / 2, 0, whole, 1};
        // The margin is cut off on the left, so both rectangles should end at whole / 2. The right
        // edge is reached by different sums, though, and their rounding can differ; the 400 widths
        // try many such sums.
        picture.area = {-whole / 2 + margin, 0, size, 1};
        picture.Stretch({0, 0, 10, 1}, 1, mesh, triangles);
        for (const std::uint16_t corner : triangles) ASSERT_LE(mesh[corner].position.x, 10) << pixels;
    }
}

// Else it shows what stands beside it on its page.
TEST(Clipping, StretchesNoPictureThatEndsNearlyAtTheEdge) {
    DrawList list;
    list.Clear(nullptr);
    list.BeginView(Mat4(1), Mat4(1), {1, 1});
    list.Clip(Mat4(1), {-1, -1, 2, 2});
    // The lower corners lie 0.00009 and 0.00011 below the clip's edge. A crossing with that edge
    // calculated between them would fall at -0.00009 / 0.00002 = -4.5 widths and give a u of -4.5,
    // far outside the picture.
    const Vertex paw[] = {
        {{0, -1.00009f}, {0, 1}, {}}, {{1, -1.00011f}, {1, 1}, {}}, {{1, 0}, {1, 0}, {}}, {{0, 0}, {0, 0}, {}}};
    list.Add({}, Mat4(1), paw, kQuadIndices);
    // Without this, a quad that was clipped away entirely would pass the loop unchecked.
    ASSERT_FALSE(list.Indices().empty());
    for (const std::uint32_t corner : list.Indices()) EXPECT_GE(list.Vertices()[corner].uv.x, 0);
}
