#include <gtest/gtest.h>

#include "engine/core/time.h"
#include "game/pets/roompetbehaviour.h"
#include "services/ads/adservices.h"
#include "tests/bench/game.h"

using engine::Time;
using services::AdLocation, services::AdServices;

namespace {

class Films : public testing::Test {
protected:
    Films() {
        game.Run(1s);
        game.Tap("Play");
        game.Run(1s);
        game.Tap("/Interface/Panels/DailyBonus/Panel/Close");
        game.Run(1s);
    }

    // Up to the moment in which the film covers the game.
    void WatchForTheEgg() {
        game.Tap("HatchTimer");
        game.Run(1s);
        game.Tap("/Interface/Panels/SkipHatch/Content/Watch");
        ASSERT_TRUE(game.App().Covering());
    }
    static float Wait() { return game::RoomPetBehaviour::PetsInRoom().at(0)->GetHatchTime(); }

    Game game{"BunnyRoom"};  // whose first egg waits a little longer
};

TEST_F(Films, StopTheGameAndPayOnlyWhenSeenToTheEnd) {
    const double start = Time::Device();
    const float whole = Wait();
    WatchForTheEgg();
    const double now = Time::Now();
    const float wait = Wait();
    game.Run(3s);
    EXPECT_EQ(Time::Now(), now);
    EXPECT_EQ(Wait(), wait);
    game.Tap(1182, 622);  // the button in the corner
    game.Run(1s);
    EXPECT_FALSE(game.App().Covering());
    EXPECT_NEAR(whole - Wait(), Time::Device() - start, 0.1) << "every second counts once";

    WatchForTheEgg();
    game.Run(6s);
    EXPECT_FALSE(game.App().Covering());
    EXPECT_LT(Wait(), -200);
    EXPECT_TRUE(game.Shows("Hatch"));
}

TEST_F(Films, ComeUnaskedOnlyNowAndThen) {
    const auto between = AdLocation::KEYWORD_BETWEEN_SCENES, coins = AdLocation::KEYWORD_REWARD_COINS;
    EXPECT_FALSE(AdServices::CanShowAd(between));
    game.Run(30s);
    EXPECT_TRUE(AdServices::ShowAd(between));
    game.EndAd(true);
    game.Run(80s);
    EXPECT_FALSE(AdServices::CanShowAd(between));
    EXPECT_TRUE(AdServices::CanShowAd(coins));
    game.Run(10s);
    EXPECT_TRUE(AdServices::CanShowAd(between));
}

}  // namespace
