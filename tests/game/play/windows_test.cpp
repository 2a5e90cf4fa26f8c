// Screens that fill the window, in windows of other shapes than the one they are drawn for.

#include <gmock/gmock.h>

#include "tests/bench/game.h"
#include "tests/game/play/sight.h"

namespace {

TEST(Windows, LeaveNothingToTouchBehindAFullScreen) {
    for (const Bench::Size window : {Bench::Size{960, 720}, Bench::Size{1680, 720}}) {
        Game game("DogRoom", false, window);
        game.Run(1s);
        game.Tap("Play");
        game.Run(1s);
        for (const std::string screen : {"Arcade", "Market"}) {
            game.Tap("/Interface/Left/" + screen);
            game.Run(4s);
            for (const Thing& thing : LookAround())
                EXPECT_THAT(thing.name, testing::HasSubstr("/Panels/" + screen)) << window.width;
            game.Tap("/Interface/Panels/" + screen + "/Exit");
            game.Run(4s);
        }
    }
}

}  // namespace
