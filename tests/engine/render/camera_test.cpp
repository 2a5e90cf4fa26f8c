/*
 * Checks the camera's conversions between world, screen, viewport and ray, and the choice of the
 * main camera. The fixture sets a screen of 1280 by 720 and makes one camera, which the tests then
 * place, turn and shift. Points are sent to the screen and back by three routes and must return to
 * where they began; fixed pixel positions pin down the projection itself.
 */
#include "engine/render/camera.h"

#include <gtest/gtest.h>

#include "engine/core/appstatic.h"
#include "engine/core/input.h"
#include "engine/core/world.h"

using namespace engine;

class CameraViews : public testing::Test {
protected:
    CameraViews() { Screen::Set(1280, 720, {0, 0, 1280, 720}); }
    ~CameraViews() override {
        World::Clear();
        AppStaticBase::ResetAll();
    }
    static void ExpectSame(Vec3 a, Vec3 b) {
        EXPECT_LT(Distance(a, b), 0.002f) << a.x << " " << a.y << " " << a.z << ", " << b.x << " " << b.y << " " << b.z;
    }
    Camera& camera = GameObject::Create("Camera").Add<Camera>();
};

TEST_F(CameraViews, PointsGoToTheScreenAndBack) {
    struct Case {
        bool orthographic;
        Vec3 euler;
        Vec2 shift;
        Rect viewport;
    };
    const Case cases[] = {
        {false, {0, 0, 0}, {0, 0}, {0, 0, 1, 1}},
        {false, {25, 0, 0}, {0, -0.223f}, {0, 0, 1, 1}},
        {false, {10, 20, 5}, {0.1f, 0}, {0.5f, 0.25f, 0.5f, 0.5f}},
        {true, {0, 0, 0}, {0, 0}, {0, 0, 1, 1}},
        {true, {25, 0, 0}, {0, 0.1f}, {0, 0, 0.5f, 1}},
    };
    camera.object().SetPosition({3, 4.17f, -9.86f});
    for (const Case& c : cases) {
        camera.orthographic = c.orthographic;
        camera.lensShift = c.shift;
        camera.viewport = c.viewport;
        camera.object().SetEuler(c.euler);
        for (Vec3 point : {Vec3(3, 1, -2), Vec3(5.5f, 0, 0), Vec3(1, 2.5f, -4)}) {
            const Vec3 screen = camera.WorldToScreen(point);
            // Depth is the distance along the world's z axis even when the camera is turned: a
            // point at z -2 gets 7.86 in all the cases. ScreenToWorld needs this value to find the
            // point again.
            EXPECT_FLOAT_EQ(screen.z, point.z + 9.86f);
            ExpectSame(camera.ScreenToWorld(screen), point);
            ExpectSame(camera.ViewportToWorld(camera.WorldToViewport(point)), point);
            const Ray ray = camera.ScreenToRay(Vec2(screen));
            // The dot product gives the distance along the ray, provided the direction has unit
            // length.
            ExpectSame(ray.At(glm::dot(point - ray.origin, ray.direction)), point);
        }
    }
}

// Pixels from the upper edge, as the rooms were drawn: the foot of the wall, and pets near to and far from it.
TEST_F(CameraViews, TheRoomsLensKeepsItsFloorWhereItWasDrawn) {
    camera.object().SetPosition({0, 4.17f, -9.86f});
    camera.object().SetEuler({25, 0, 0});
    camera.lensShift = {0, -0.223f};
    camera.fieldOfView = 47;
    // Screen y counts from the lower edge, hence 720 minus it. Without the shift the wall's foot
    // would be at about 390; the lens lowers it by 0.223 * 720, about 161, to 229, which is 491
    // from above.
    for (const auto& [fromWall, drawnAt] : {std::pair(0.0f, 490), std::pair(0.3f, 500), std::pair(3.3f, 629)})
        EXPECT_NEAR(720 - camera.WorldToScreen({0, 0, -fromWall}).y, drawnAt, 3);
    EXPECT_NEAR(camera.WorldToScreen({0, 0, -1}).x, 640, 0.01f);
    // What leans back like the camera is seen undistorted: as wide above as below.
    const Vec3 top = FromEuler({25, 0, 0}) * Vec3(0, 3, 0);
    const auto widthAt = [&](Vec3 at) {
        return camera.WorldToScreen(at + Vec3(1, 0, 0)).x - camera.WorldToScreen(at).x;
    };
    EXPECT_NEAR(widthAt({0, 0, 0}), widthAt(top), 0.01f);
}

TEST_F(CameraViews, TheMainCameraIsTheTaggedOneElseTheFirst) {
    Camera& second = GameObject::Create("Second").Add<Camera>();
    // First means lowest order, not oldest: the fixture's camera was made earlier.
    second.order = -1;
    EXPECT_EQ(Camera::Main(), &second);
    camera.object().tag = "MainCamera";
    EXPECT_EQ(Camera::Main(), &camera);
    camera.object().SetActive(false);
    EXPECT_EQ(Camera::Main(), &second);
    second.SetEnabled(false);
    EXPECT_EQ(Camera::Main(), nullptr);
}
