// Every offer that is paid by a film, taken by touch: it pays when the film was seen to its end and only then, and
// whatever goes wrong, it can be taken again.

#include <gtest/gtest.h>

#include "game/minigames/stage/minigamestage.h"
#include "game/room/cameramovementcontroller.h"
#include "services/ads/adservices.h"
#include "services/base/appconfig.h"
#include "tests/bench/room.h"
#include "tests/game/map/map.h"
#include "tests/game/sanctuary/garden.h"

using namespace game;
using platform::Mediation;

namespace {

int Money() {
    return PlayerController::GetPlayer()->GetMoney();
}

// One offer as a tap path, a button panel and a measure of what it pays. A remaining time is
// measured negated, so that a shorter wait counts as a gain, just as more coins do.
struct Offer {
    std::string way;    // to the panel that offers the film
    std::string panel;  // with the button that starts it
    std::function<double()> have;
    // The least gain a watched film must bring. A failed one must stay below half of it rather
    // than at zero, because timers run on while the test waits.
    double reward;
};

// Takes the same offer four times in one game: without a film, with one that can't be shown, with
// one closed early and with one seen to its end. Each round starts from the way again, so a mishap
// that blocked the offer would fail the next round.
void TakeAfterEachMishap(Game& play, const Offer& offer) {
    const auto gainOf = [&](const std::function<void()>& end) {
        play.Tap(offer.way);
        play.Run(1s);
        // Read with the panel already open, so that only what happens from the tap on Watch
        // counts.
        const double before = offer.have();
        play.Tap(offer.panel + "/Content/Watch");
        play.Frame();
        end();
        play.Run(1s);
        return offer.have() - before;
    };
    const auto close = [&] {
        play.Run(1s);
        play.Tap("/Interface/Panels/NoAds/Close");
    };
    Mediation::SetMood(Mediation::Mood::NoFill);
    EXPECT_LT(gainOf(close), offer.reward / 2) << "there is no film";
    Mediation::SetMood(Mediation::Mood::DisplayFails);
    play.Run(4s);
    // There is no film to end here, so nothing is done after the tap.
    EXPECT_LT(gainOf([] {}), offer.reward / 2) << "it could not be shown";
    Mediation::SetMood(Mediation::Mood::Willing);
    play.Run(4s);
    EXPECT_LT(gainOf([&] { play.EndAd(false); }), offer.reward / 2) << "it was closed";
    EXPECT_GE(gainOf([&] { play.EndAd(true); }), offer.reward);
    EXPECT_TRUE(play.TakeErrors().empty());
}

}  // namespace

TEST(Offers, OfTheRoom) {
    Game play("DogRoom");
    PressPlay(play);
    TakeAfterEachMishap(play, {"/Interface/Money/Button", "/Interface/Panels/GetCoins", Money, 30});
}

TEST(Offers, OfTheEgg) {
    Game play("BunnyRoom");
    PressPlay(play);
    Puppy().Hatching().SetHatchTime(5000, 0);
    // From 5000 the hatch time must fall to 3200 or less, which raises the negated value by at
    // least 1800. The start has to exceed the reward for the whole of it to show.
    TakeAfterEachMishap(
        play, {"HatchTimer", "/Interface/Panels/SkipHatch", [] { return -Puppy().Hatching().GetHatchTime(); }, 1800});
}

TEST(Offers, OfTheMap) {
    Game play("DogRoom");
    play.Run(1s);
    for (const Breed breed : {Breed::retriever, Breed::dalmatian}) GivePet(breed);
    GoToMap(play);
    PlayerController::The().PerformMoneyAddition(100);
    // Brings the slide into view first, since the tap goes to its place on the screen.
    CameraMovementController::The().UpdateHorizontalPosition(play.Find("/Rides/TreeSlide").Position().x);
    play.Frame();
    play.Tap("/Rides/TreeSlide/Construction/Touch");
    play.Run(1s);
    play.Tap("/Interface/Panels/BuyTreeSlide/Content/Buy");
    play.Run(3s);
    // The sign gives 0 or 1 as a double: a mishap must leave it at 0, below the half of 1, and the
    // watched film must switch it on.
    TakeAfterEachMishap(play, {"/Rides/TreeSlide/Ui/Timer", "/Interface/Panels/SkipBuild",
                               [&] { return play.Find("/Rides/TreeSlide/Ui/Ready/Sign").IsActiveInHierarchy(); }, 1});
}

TEST(Offers, OfTheGarden) {
    Garden play;
    play.Record().Planted(3, PlantEnum::Corn, 3000);
    play.Record().UpdatePlantingSequence(3, PlantingSequence::Growing1);
    play.ComeBack();
    // Spot 3 is the one planted above. Its time left is negated, so 2500 less to wait is a gain of
    // 2500.
    TakeAfterEachMishap(play, {"/Modules/Garden/PlantingSpots/PlantingSpot3/Touch", "/Interface/Panels/SkipGrowing",
                               [&] { return -play.Record().GetPlantingSpotInfo(3).timeLeft; }, 2500});
}

TEST(UnaskedFilms, ComeOnlyWhereTheConfigurationSaysSo) {
    const auto start = [] {
        game::StartUp();
        SavedStats::SetStat("tutorial_progress", 8);
        auto& settings = engine::Assets::Load<services::AppConfigObject>("app_config.android")->data.settings;
        settings.interstitial_ads_enabled = true;
    };
    for (const bool allowed : {false, true}) {
        // The cast gives both branches one type: start captures nothing and so converts to a plain
        // function pointer.
        Bench play(allowed ? static_cast<void (*)()>(start) : game::StartUp, "DogRoom");
        play.Run(1s);
        // Set in both rounds, so that the progress of the tutorial is no difference between them
        // and only the setting decides.
        SavedStats::SetStat("tutorial_progress", 8);
        services::AdServices::ShortenTimers();
        play.Run(6s);
        ScenesManagement::The().LoadScene(Scenes::CatRoom, false);
        play.RunUntil([] { return ScenesManagement::GetActiveSceneName() == "CatRoom"; });
        play.Run(100ms);
        EXPECT_EQ(play.App().Covering() != nullptr, allowed);
        // Nobody ends the film here; it has to go away by itself within these seconds.
        play.Run(8s);
        EXPECT_FALSE(play.App().Covering());
        EXPECT_TRUE(play.TakeErrors().empty());
    }
}

TEST(Offers, ToGoOnStandsWhenThereWasNoFilm) {
    for (const Scenes scene : {Scenes::Runner, Scenes::Jumper, Scenes::BubbleShooter, Scenes::FindMissingObjects}) {
        SCOPED_TRACE(ToString(scene));
        Game play(ToString(scene));
        play.Run(4s);
        int lost = 0;
        MiniGameStage::The().onLost.Add([&] { ++lost; });
        MiniGameStage::The().OfferContinue();
        play.Run(2s);
        Mediation::SetMood(Mediation::Mood::NoFill);
        play.Tap("/Game/Panels/Continue/Watch");
        play.Run(1s);
        // The offer to continue must still stand behind this panel, as Watch is tapped again
        // below.
        play.Tap("/Game/Panels/NoAds/Close");
        Mediation::SetMood(Mediation::Mood::Willing);
        play.Run(5s);
        play.Tap("/Game/Panels/Continue/Watch");
        play.Frame();
        play.EndAd(true);
        // Long enough for a loss that comes late to be counted as well.
        play.Run(12s);
        EXPECT_EQ(lost, 0);
        EXPECT_FALSE(play.Find("/Game/Panels/Continue").IsActiveInHierarchy());
        EXPECT_TRUE(play.TakeErrors().empty());
    }
}
