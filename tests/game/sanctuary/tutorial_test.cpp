// The first visit of the garden.

#include <gtest/gtest.h>

#include "engine/skeleton/skeletonanimation.h"
#include "game/sanctuary/basket.h"
#include "tests/game/sanctuary/garden.h"

using namespace game;

namespace {

using enum SanctuaryTutorial;

// A tub that the tutorial doesn't use, since it works on spot 3. Its sign is hidden once the first
// seed is bought and is back when the tutorial is finished.
const std::string kOtherTub = "/Modules/Garden/PlantingSpots/PlantingSpot4/PlantHere";

// The steps of the tutorial as helpers, so that one test can walk straight through and the other
// can leave between them. They are called in the order BuyRadish, WorkTheEarth, Harvest,
// ChooseFrog, Crack, as each waits for or taps what the step before has brought up.
class GardenTutorial : public testing::Test {
protected:
    static SanctuaryTutorial Now() { return SanctuaryManager::GetTutorialProgress(); }

    void BuyRadish() {
        play.Follow("/Modules/Garden/SpotHint");
        play.Run(500ms);
        EXPECT_EQ(play.Find("/Modules/Garden/SpotHint").Get<engine::SkeletonAnimation>()->GetAlpha(), 0)
            << "in an upright window the tub is still seen: a tap there would only close the list";
        play.TapSeeds("Radish");
        play.Run(1s);
        EXPECT_FALSE(play.IsOn(kOtherTub)) << "one plant is enough now";
    }
    void WorkTheEarth() {
        // The shovel comes twice: it digs the hole and, after the seeds, covers them. Only then is
        // there something to water.
        for (const char* tool : {"Shovel", "Seeds", "Shovel", "WateringCan"}) {
            // A tap does the work of the tool that is shown, so the helper waits for the right one
            // before it taps.
            play.RunUntil(
                [&] { return play.IsOn(std::string("/Modules/Garden/PlantingSpots/PlantingSpot3/Visual/") + tool); });
            play.Shoot(tool);
            play.TapSpot(3);
        }
    }
    void Harvest() {
        play.RunUntil([&] { return play.IsOn("/Modules/Garden/PlantingSpots/PlantingSpot3/Plant"); });
        play.Shoot("ripe");
        play.TapSpot(3);
    }
    void ChooseFrog() {
        play.Follow("/Modules/Hatching/Machine/Hint");
        play.Run(500ms);
        play.Shoot("recipes");
        EXPECT_FALSE(play.Shows("/Interface/Panels/Recipes/Sheet/List/Cards/Radish/Seeds"))
            << "only the egg is free now";
        play.TapRecipe("Radish/Frog1");
    }
    // The pause of 300 ms keeps the taps apart. Five of them are enough for a fresh egg.
    void Crack(int times) {
        for (int i = 0; i < times; ++i) {
            play.TapBasket(1);
            play.Run(300ms);
        }
    }

    // The garden starts at the tutorial's first purchase instead of in its usual state.
    Garden play{BuySeeds};
};

}  // namespace

// The whole tutorial in one visit, with a few taps that a child might make out of turn. Each of
// them must leave the guided step as it was.
TEST_F(GardenTutorial, LeadsFromTheSeedToTheCompanion) {
    play.Shoot("start");
    BuyRadish();
    WorkTheEarth();
    Harvest();
    play.RunUntil([&] { return play.IsOn("/Modules/Hatching/Machine/Hint"); });
    play.Run(1s);
    ChooseFrog();
    play.RunUntil([&] { return play.IsOn("HatchHint"); });
    play.Tap("/Interface/Vegetables/List/Row/Radish");
    play.Run(500ms);
    // The tap on the radish in the list must not pull the camera from the basket, where the egg
    // waits to be cracked.
    EXPECT_NEAR(play.Find("/Camera").Position().x, play.Find("Basket1").Position().x, 0.1) << "nothing leads away";
    Crack(5);
    for (int i = 0; i < 8; ++i) {
        play.Run(500ms);
        play.Shoot("hatches");
    }
    // The pictures above cover four seconds. The rest of the hatching is waited for by its state,
    // not by a guessed time.
    play.RunUntil([] { return !Basket::IsHatching(); });
    EXPECT_EQ(Now(), ChooseCompanion);
    play.Run(2s);
    play.Shoot("wardrobe");
    play.Tap("/Interface/DressUp/Done");  // without a choice: the wardrobe waits
    play.Run(2s);
    play.Shoot("wardrobe-left");
    play.Tap("/Interface/Wardrobe");
    play.Run(2s);
    play.Follow("/Interface/DressUp/TabHint");
    play.Run(500ms);
    play.Shoot("companions");
    const std::string hand = "/Interface/DressUp/Contents/Companions/View/Cards/Frog1/Hint";
    // The hand's place is kept so that the drag can be seen to move it: it has to stay with its
    // card, not with the screen.
    const float pointsAt = play.Find(hand).Position().x;
    play.Drag(engine::Vec2(400, 90), engine::Vec2(600, 90));
    play.Run(1s);
    EXPECT_GT(play.Find(hand).Position().x, pointsAt) << "another companion is there now";
    // Dragged back by the same 200, so that the frog's card is in reach again when the hand is
    // followed.
    play.Drag(engine::Vec2(600, 90), engine::Vec2(400, 90));
    play.Run(1s);
    play.Follow(hand);
    // Seven seconds in steps of a half. The pet is tapped after 1.5 s and the wardrobe after 2 s,
    // and the celebration must still be going on at each step up to 3 s (i = 5). After that it is
    // free to end.
    for (int i = 0; i < 14; ++i) {
        play.Run(500ms);
        play.Shoot("celebrates");
        if (i == 2) play.Tap("/Modules/DressUp/Touch");     // the pet
        if (i == 3) play.Tap("/Modules/DressUp/Wardrobe");  // has to wait
        EXPECT_TRUE(i > 5 || SanctuaryManager::The().IsCelebrating()) << "no tap cuts it short";
    }
    EXPECT_EQ(Now(), FinishTutorial);
    EXPECT_TRUE(play.IsOn(kOtherTub));
    play.Tap("/Interface/Wardrobe");
    play.Run(2s);
    play.Tap("/Interface/DressUp/Contents/Hats/View/Cards/Hat-1");
    play.Run(1s);
    play.Shoot("hat");
    play.Tap("/Interface/DressUp/Done");
    play.Run(2s);
    play.ComeBack();
    // Read from the stored record after the garden was left, so this shows that both choices were
    // saved and not just displayed.
    const auto record = DataHandler::LoadPetData(Breed::retriever);
    EXPECT_EQ(record->attachedCompanion, CompanionBreed::Frog1);
    EXPECT_EQ(record->attachments, std::vector<std::string>{"Hat-1"}) << "what it wears here it wears in its room";
    EXPECT_TRUE(play.TakeErrors().empty());
}

// Leaves the garden at one stage after another and checks which step it takes up again. An
// interrupted step is either counted as done or offered anew, but never leaves the player stuck.
TEST_F(GardenTutorial, GoesOnWhereItWasLeft) {
    play.ComeBack();
    BuyRadish();
    EXPECT_EQ(Now(), GatherPlant);
    play.ComeBack();  // sown, but neither buried nor watered: it has grown all the same
    Harvest();
    // Half a second is too short for the harvest to count, so the step stays at GatherPlant. The
    // second harvest gets 1500 ms and moves on to ChooseEgg.
    play.Run(500ms);
    play.ComeBack();  // the radish was not yet out of the earth
    EXPECT_EQ(Now(), GatherPlant);
    Harvest();
    play.Run(1500ms);
    EXPECT_EQ(Now(), ChooseEgg);
    play.ComeBack();
    play.Run(1s);
    ChooseFrog();
    play.Run(500ms);
    play.ComeBack();  // the machine was at work
    EXPECT_EQ(Now(), HatchEgg);
    Crack(3);
    play.ComeBack();
    // As many taps as a fresh egg needs, so the test doesn't rely on the three from before the
    // return being remembered.
    Crack(5);
    play.ComeBack();
    EXPECT_EQ(Now(), ChooseCompanion);
    // The companion is already unlocked in the record although none has been chosen yet, so
    // leaving at this point can't lose it.
    EXPECT_TRUE(play.Record().IsCompanionUnlocked(CompanionBreed::Frog1));
}
