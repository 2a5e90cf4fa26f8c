// Small pictures are held in half their size: nobody may see it, also when they grow.

#include "engine/render/camera.h"
#include "engine/render/gpu.h"
#include "engine/render/renderloop.h"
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
    Gpu& gpu = *RenderLoop::Get().gpu;
    const auto picture = [&](float size) {
        stripes.SetLocalScale(Vec3(size));
        Frame();
        return ReadScreen().rgba;
    };

    const auto small = picture(0.25f);
    const auto grown = picture(2);
    EXPECT_EQ(picture(0.25f), small) << "the full size looks the same there";
    gpu.ForgetPages();
    EXPECT_EQ(picture(2), grown);
}
