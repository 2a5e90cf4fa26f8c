/*
 * Plays films inside the whole game, from the tap on an egg to the reward, and checks what happens
 * to time, scene and picture meanwhile. The fixture walks through the menu into a room with a
 * waiting egg. Tests then start a film either through the interface or directly through
 * AdServices, end it by waiting, tapping or EndAd, and compare the egg's remaining time or the
 * values told to the callback. The mediation's mood is shared, so a test that changes it sets it
 * back to Willing.
 */
#include <gtest/gtest.h>

#include "engine/core/time.h"
#include "game/pets/pethatching.h"
#include "game/pets/roompetbehaviour.h"
#include "services/ads/adservices.h"
#include "tests/bench/game.h"

using engine::Time;
using services::AdLocation, services::AdServices;

namespace {

class Films : public testing::Test {
protected:
    // Each tap needs the second after it, so that the next button is there to be found.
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
        // A failed ASSERT leaves only this helper; the calling test goes on.
        ASSERT_TRUE(game.App().Covering());
    }
    static float Wait() { return game::RoomPetBehaviour::PetsInRoom().at(0)->Hatching().GetHatchTime(); }

    Game game{"BunnyRoom", getenv("SHOTS") != nullptr};  // whose first egg waits a little longer
};

TEST_F(Films, StopTheGameAndPayOnlyWhenSeenToTheEnd) {
    const double start = Time::Device();
    const float whole = Wait();
    WatchForTheEgg();
    // Game time and the egg's countdown must both stand still under the film, while Time::Device
    // goes on.
    const double now = Time::Now();
    const float wait = Wait();
    game.Run(3s);
    EXPECT_EQ(Time::Now(), now);
    EXPECT_EQ(Wait(), wait);
    game.Tap(1182, 622);  // the button in the corner
    game.Run(1s);
    EXPECT_FALSE(game.App().Covering());
    // The seconds under the film are made up afterwards, but only once. Leaving early brings no
    // reward, so the wait has shrunk by exactly the time that passed.
    EXPECT_NEAR(whole - Wait(), Time::Device() - start, 0.1) << "every second counts once";

    WatchForTheEgg();
    // Long enough for the film to end by itself, this time with its reward.
    game.Run(6s);
    EXPECT_FALSE(game.App().Covering());
    // Below zero the egg is ready; the reward takes off far more than was left to wait.
    EXPECT_LT(Wait(), -200);
    EXPECT_TRUE(game.Shows("Hatch"));
}

TEST_F(Films, AreOfferedAgainAfterAnyMishap) {
    using platform::Mediation;
    std::vector<bool> told;
    const auto show = [&] {
        return AdServices::ShowAd(AdLocation::KEYWORD_REWARD_COINS, [&](bool completed) { told.push_back(completed); });
    };
    struct Case {
        Mediation::Mood mood;
        // Also tells what ShowAd returns: an empty list means that no show began and nobody is
        // told, while a failure to display counts as a show that ended with false.
        std::vector<bool> outcome;
    };
    for (const Case& c : {Case{Mediation::Mood::NoFill, {}}, Case{Mediation::Mood::DisplayFails, {false}},
                          Case{Mediation::Mood::Silent, {true}}}) {  // a film that nobody saw end counts as seen
        told.clear();
        Mediation::SetMood(c.mood);
        EXPECT_EQ(show(), !c.outcome.empty());
        game.Run(6s);
        EXPECT_EQ(told, c.outcome);
        Mediation::SetMood(Mediation::Mood::Willing);
        // After a failure the next load comes only after a pause, so the ad needs time to be ready
        // again.
        game.Run(15s);
        ASSERT_TRUE(show());
        game.EndAd(true);
        EXPECT_TRUE(told.back());
    }
}

TEST_F(Films, SurviveAChangeOfScene) {
    WatchForTheEgg();
    // Replaces the scene while the film still runs, so its end arrives for an egg of the room that
    // was left. That must neither log an error nor leave the ads stuck in a show.
    engine::World::LoadScene("DogRoom");
    game.EndAd(true);
    game.Run(3s);
    EXPECT_TRUE(game.TakeErrors().empty());
    EXPECT_TRUE(AdServices::CanShowAd(AdLocation::KEYWORD_TIMED_GIFT));
    EXPECT_FALSE(AdServices::IsShowing());
}

TEST_F(Films, LeaveTheGameItsPlaceBesideABanner) {
    // The answer is false although the strip appears: a banner has no end to report, so it does
    // not count as showing either.
    EXPECT_FALSE(AdServices::ShowAd(AdLocation::KEYWORD_SCENE_BANNER)) << "nothing that could end";
    game.Run(1s);
    if (const char* f = getenv("SHOTS")) game.SaveScreenshot(std::string(f) + "/banner.png");
    EXPECT_FALSE(AdServices::IsShowing());
    EXPECT_TRUE(game.Shows("/Banner/Safe/Strip"));
    AdServices::HideBannerAd();
    game.Frame();
    EXPECT_FALSE(game.Shows("/Banner/Safe/Strip"));
}

TEST_F(Films, GiveWayToTheTestersCard) {
    AdServices::SetupTestAds();
    game.Run(1s);
    // The second round proves that the card works again after real films have been back in
    // between.
    for (const bool seen : {true, false}) {
        std::vector<bool> told;
        ASSERT_TRUE(AdServices::ShowAd(AdLocation::KEYWORD_REWARD_COINS, [&](bool completed) { told = {completed}; }));
        game.Run(1s);
        // The card is part of the game's own interface, so nothing covers the game, and its
        // buttons can be tapped by name.
        EXPECT_FALSE(game.App().Covering());
        EXPECT_TRUE(game.Reads("reward_coins"));
        game.Tap(seen ? "Completed" : "NotCompleted");
        game.Run(1s);
        EXPECT_EQ(told, std::vector{seen});

        AdServices::SetState(AdServices::State::LoadingConfig);  // back to films, and to the card once more
        game.Run(1s);
        ASSERT_TRUE(AdServices::ShowAd(AdLocation::KEYWORD_REWARD_COINS));
        game.Frame();
        // The real film has to end before the test card is set up again.
        game.EndAd(true);
        AdServices::SetupTestAds();
        game.Run(1s);
    }
}

}  // namespace
