// What is saved in drawing, nobody may see: small pictures are held in half their size, and hidden ones are left out.

#include <random>

#include "engine/render/camera.h"
#include "engine/render/gpu.h"
#include "engine/render/renderloop.h"
#include "engine/render/sprite.h"
#include "engine/render/spritemask.h"
#include "tests/engine/render/picturebook.h"

using namespace engine;

TEST_F(PictureBook, GrowingPicturesAreSharpAtOnce) {
    OpenScreen();
    GameObject& eye = GameObject::Create("Camera");
    eye.SetPosition({0, 0, -10});
    Camera& camera = eye.Add<Camera>();
    camera.orthographic = true;
    camera.orthographicSize = 3.6f;  // a picture's pixel is one of the screen
    GameObject& stripes = Show("stripes", {0, 0, 0}).object();
    const auto picture = [&](float size) {
        stripes.SetLocalScale(Vec3(size));
        Frame();
        return ReadScreen().rgba;
    };

    // The small picture must come first, so that the enlarged one is drawn straight after a frame
    // that needed little detail. That very frame is kept as grown and compared below with one
    // drawn after the pages were forgotten; a blurred frame in between would differ.
    const auto small = picture(0.25f);
    const auto grown = picture(2);
    EXPECT_EQ(picture(0.25f), small) << "the full size looks the same there";
    RenderLoop::Get().gpu->textures.ForgetPages();
    EXPECT_EQ(picture(2), grown);
}

TEST_F(PictureBook, WhatIsDrawnSmallerAndEnlargedStandsWhereItStood) {
    OpenScreen();
    GameObject::Create("Camera").Add<Camera>().object().SetPosition({0, 0, -10});
    Show("square", {-2, 1, 0}).color = {1, 0, 0, 1};
    SetPictureScale(0.7f);
    Frame();
    // Asked at the centre of a one-coloured square, where enlarging has nothing but red to mix, so
    // the colour must match exactly.
    EXPECT_EQ(PixelAt({-2, 1, 0}), Rgba8(255, 0, 0, 255));
}

TEST_F(PictureBook, WhatSolidPicturesHideIsNotMissed) {
    OpenScreen();
    Camera& camera = GameObject::Create("Camera").Add<Camera>();
    camera.object().SetPosition({0, 2, -10});
    camera.object().SetEuler({20, 0, 0});
    // The fixed seed repeats the same sequence of numbers in every run, so a failure can be
    // reproduced.
    std::mt19937 dice(1);
    const auto between = [&](float low, float high) {
        return low + (high - low) * static_cast<float>(dice() % 1000) / 1000;
    };
    SpriteMask& hole = GameObject::Create("Mask").Add<SpriteMask>();
    hole.sprite = Assets::Load<Sprite>("disc");
    hole.object().SetLocalScale(Vec3(5));
    std::vector<SpriteRenderer*> heap;
    for (int i = 0; i < 150; ++i) {
        const char* pictures[] = {"square", "disc", "panel", "stripes", "ring"};
        SpriteRenderer& shown = Show(pictures[dice() % 5], {between(-6, 6), between(-4, 4), between(-3, 6)});
        shown.object().SetEuler({between(-80, 80), 0, between(0, 360)});
        shown.object().SetLocalScale(Vec3(between(0.2f, 6)));
        // The remainders have different periods, so features meet in many combinations: picture 24
        // is opaque, masked and resized, picture 42 masked and grey. Every fifth one is half
        // transparent, which leaves 120 of 150 with full alpha.
        shown.color = {i % 2 ? 1.0f : 0, i % 3 ? 1.0f : 0, i % 4 ? 1.0f : 0, i % 5 ? 1.0f : 0.5f};
        shown.gray = i % 7 ? 0 : 1;
        if (i % 6 == 0) shown.mask = MaskInteraction::VisibleInsideMask;
        if (i % 8 == 0) shown.size = {3, 1};
        heap.push_back(&shown);
    }
    Frame();
    const Pixels quick = ReadScreen();
    // Guards the comparison: with hardly any solids, little would be hidden in the first frame and
    // the two frames would agree without proving anything.
    EXPECT_GT(LastFrame().solids, 20);
    for (SpriteRenderer* shown : heap)  // less than a step of colour, but they hide nothing any more
        if (shown->color.a == 1) shown->color.a = 0.999f;
    Frame();
    // With no solids left, the second frame leaves out nothing on their account and can serve as
    // the reference. An alpha of 0.999 is 254.7 of 255 and rounds to the full value, so the pixels
    // may be compared exactly.
    EXPECT_EQ(LastFrame().solids, 0);
    EXPECT_TRUE(ReadScreen().rgba == quick.rgba);
}
