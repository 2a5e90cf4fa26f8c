/*
 * Taps a picture in the dog room near its top and compares how far its two ends have moved after
 * 100 ms, which shows that it turns about the upper one.
 */
#include <gtest/gtest.h>

#include "engine/render/camera.h"
#include "engine/render/spriterenderer.h"
#include "tests/bench/room.h"

TEST(WallPictures, SwingOnTheirNailWhenTheyAreTapped) {
    Game game("DogRoom");
    PressPlay(game);
    const engine::GameObject& picture = game.Find("PictureBone");
    const float height = picture.Get<engine::SpriteRenderer>()->Size().y;
    // Computed from the present pose at each call, while top and bottom keep the places from
    // before the tap.
    const auto placeAt = [&](float share) { return picture.ToWorld({0, share * height, 0}); };
    const engine::Vec3 top = placeAt(1), bottom = placeAt(0);
    game.Tap(engine::Vec2(engine::Camera::Main()->WorldToScreen(placeAt(0.9f))));
    game.Run(100ms);
    EXPECT_GT(engine::Distance(placeAt(0), bottom), 0.05f);
    EXPECT_LT(engine::Distance(placeAt(1), top), engine::Distance(placeAt(0), bottom) / 2);
}
