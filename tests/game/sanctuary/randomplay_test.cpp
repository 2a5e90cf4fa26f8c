// A child that taps and drags wherever it likes in a full garden. Nothing that it does may cause an error, or lock it
// out. With --gtest_shuffle it plays differently every time; --gtest_random_seed=N repeats one of them.

#include <gmock/gmock.h>

#include <random>

#include "engine/core/input.h"
#include "engine/core/time.h"
#include "game/room/cameramovementcontroller.h"
#include "game/wallet/playercontroller.h"
#include "tests/game/sanctuary/garden.h"

using namespace game;

namespace {

// The fixture fills a garden and then draws random touches, all from one generator, so that one
// seed decides the whole play. A touch starts at any place on the screen or at a known thing, and
// StayInTheGarden brings the play back whenever a button has led out of the scene.
class GardenRandomPlay : public testing::Test {
protected:
    void FillGarden() {
        play.Record().AddFruitsCheat();
        PlayerController::GetPlayer()->IncreaseMoneyBy(500);
        // Spots 1 to 5 are planted at times from 12 to 60, so the plants differ in age.
        // TemptingPlace also reaches spot 6, which gets no plant here.
        for (int spot = 1; spot <= 5; ++spot) {
            play.Record().Planted(spot, static_cast<PlantEnum>(spot), 12.f * static_cast<float>(spot));
            play.Record().UpdatePlantingSequence(spot, PlantingSequence::Growing1);
        }
        play.Record().Incubated(1, *engine::Assets::Load<RecipeInfoSO>("garden/recipes/Bird2"));
        play.Record().UpdateIncubateTime(1, 5);
        play.ComeBack();
    }
    float Below(int limit) { return std::uniform_real_distribution<float>(0, static_cast<float>(limit))(random); }
    // Braces are evaluated from left to right, so x is drawn before y and a seed gives the same
    // places again.
    engine::Vec2 AnyPlace() { return {Below(engine::Screen::Width()), Below(engine::Screen::Height())}; }
    // Often something that does more than the wallpaper.
    engine::Vec2 TemptingPlace() {
        static const std::vector<std::string> kThings{"/Modules/Garden/PlantingSpots/PlantingSpot",
                                                      "/Modules/Hatching/Baskets/Basket",
                                                      "/Modules/Hatching/Machine",
                                                      "/Interface/Wardrobe",
                                                      "/Interface/Seeds",
                                                      "/Interface/Recipes",
                                                      "/Interface/Right",
                                                      "/Interface/Panels/Recipes/Sheet/List/Cards",
                                                      "/Interface/Panels/Seeds/Sheet/List/Cards"};
        std::string thing = kThings[static_cast<std::size_t>(Below(static_cast<int>(kThings.size())))];
        // Spots are numbered 1 to 6 and baskets 1 to 3: a draw of 5.3 for a spot becomes 1 + 5 =
        // 6. The other paths are used as they are.
        if (thing.ends_with("Spot") || thing.ends_with("Basket"))
            thing += std::to_string(1 + static_cast<int>(Below(thing.ends_with("Spot") ? 6 : 3)));
        try {
            return play.PlaceOf(thing);
        } catch (const std::runtime_error&) {
            return AnyPlace();  // it is hidden
        }
    }
    void Touch() {
        const engine::Vec2 place = Below(2) < 1 ? AnyPlace() : TemptingPlace();
        // One touch in five is a drag of 0.2 to 2.2 seconds. Otherwise the count is a fraction
        // that is rounded up: 2.3 runs through 2.3, 1.3 and 0.3, which makes three quick taps on
        // the same place.
        if (Below(5) < 1)
            play.Drag(place, AnyPlace(), Bench::Seconds(0.2 + Below(2)));
        else
            for (float taps = Below(6); taps > 0; --taps) play.Tap(place);
    }
    // Buttons lead home and to the map: it comes back.
    void StayInTheGarden() {
        if (ScenesManagement::IsActiveScene(Scenes::Sanctuary)) return;
        ScenesManagement::Instance()->LoadScene(Scenes::Sanctuary, false);
        play.Run(1s);
    }

    Garden play;
    std::mt19937 random{static_cast<unsigned>(testing::UnitTest::GetInstance()->random_seed())};
};

}  // namespace

TEST_F(GardenRandomPlay, CausesNoErrors) {
    FillGarden();
    // Three minutes on the engine's clock. It moves on in the loop's step, where up to a second
    // passes after each touch.
    for (double end = engine::Time::Now() + 180; engine::Time::Now() < end; play.Run(Bench::Seconds(Below(1)))) {
        // An ad lies over the garden, so it is ended before the scene is checked and touched. A
        // coin toss decides which of the two endings it gets.
        if (play.App().Covering()) play.EndAd(Below(2) < 1);
        StayInTheGarden();
        Touch();
    }
    // The last wait may have brought up an ad or another scene, so both are dealt with once more
    // before the garden is given time to settle.
    if (play.App().Covering()) play.EndAd(true);
    StayInTheGarden();
    play.Run(20s);
    // The random play may stop with the wardrobe open. It has to be left through its button before
    // the camera can be expected to move.
    if (play.IsOn("/Interface/DressUp")) play.Tap("/Interface/DressUp/Done");
    play.Run(2s);
    EXPECT_TRUE(CameraMovementController::CanMove());
    EXPECT_THAT(play.TakeErrors(), testing::IsEmpty());
}
