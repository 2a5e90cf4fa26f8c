// The garden after its first visit.

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/core/input.h"
#include "engine/core/time.h"
#include "engine/render/sprite.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/animation/animationscontroller.h"
#include "game/records/petdata.h"
#include "game/room/cameramovementcontroller.h"
#include "game/sanctuary/basket.h"
#include "game/sanctuary/companionhatching.h"
#include "game/sanctuary/plantingdragobject.h"
#include "game/sanctuary/roommodules.h"
#include "game/sanctuary/sanctuarycompanioncontroller.h"
#include "game/wallet/playercontroller.h"
#include "tests/game/sanctuary/garden.h"

using namespace game;

namespace {

using enum PlantingSequence;

// Ends with a slash so that the names of the tub's parts can be added directly.
const std::string kSpot = "/Modules/Garden/PlantingSpots/PlantingSpot3/";

engine::Ref<RecipeInfoSO> Recipe(CompanionBreed breed) {
    return engine::Assets::Load<RecipeInfoSO>("garden/recipes/" + ToString(breed));
}

// Tests mostly write to the record first and then call Leave, because the scene takes up what was
// written when it is entered anew.
class GardenPlay : public testing::Test {
protected:
    // The garden is entered anew after so long in another room.
    void Leave(double seconds) {
        // The skipped time passes while the dog room is open, so the sanctuary has to work out on
        // entering what has grown or ripened. With 0 seconds this only rebuilds the scene from the
        // record.
        play.Run(100ms);
        GoTo(Scenes::DogRoom);
        engine::Time::Skip(seconds);
        GoTo(Scenes::Sanctuary);
    }
    void GoTo(Scenes scene) {
        ScenesManagement::Instance()->LoadScene(scene, false);
        play.Run(500ms);
        // Waits for the mask as well, so that later taps meet the new scene and not the
        // transition.
        play.RunUntil([] { return !ScenesManagement::Instance()->IsMaskMoving(); });
    }
    // Skips the work with the tools: the record says that the plant is watered and has this many
    // seconds left. The open scene isn't told.
    void PlantWatered(int spot, PlantEnum plant, float secondsLeft) {
        play.Record().Planted(spot, plant, secondsLeft);
        play.Record().UpdatePlantingSequence(spot, Watering);
    }
    float TimeLeft(int spot) { return play.Record().GetPlantingSpotInfo(spot).timeLeft; }
    engine::Vec2 PlaceOfTool(const char* name) {  // once it has come
        const std::string path = kSpot + "Visual/" + name;
        play.RunUntil([&] { return play.IsOn(path); });
        // The tool is active before it has settled, so its place is read a little later.
        play.Run(200ms);
        return play.PlaceOf(path);
    }
    void ShowHatching() {
        play.Tap("/Interface/Right");
        play.Run(1s);
    }
    void MakeEgg(const std::string& recipe) {  // in the second basket
        // Entering anew lets the scene see the plants that a test has just put into the record.
        Leave(0);
        ShowHatching();
        play.TapBasket(2);
        play.Run(500ms);
        play.TapRecipe(recipe);
    }

    Garden play;
};

}  // namespace

TEST_F(GardenPlay, PlantsGrowWhileThePlayerIsAway) {
    PlantWatered(3, PlantEnum::Corn, 150);
    PlantWatered(4, PlantEnum::Onion, 50000);
    Leave(30);
    // 150 - 30 = 120; the tolerance covers the seconds spent on changing scenes.
    EXPECT_NEAR(TimeLeft(3), 120, 2);
    EXPECT_EQ(play.Step(3), Growing1);
    EXPECT_TRUE(play.IsOn(kSpot + "Timer"));
    Leave(3600);
    // The time left is long over, yet the stage moves on by one only; the next one follows while
    // the player watches.
    EXPECT_EQ(play.Step(3), Growing2) << "no stage is skipped";
    play.Run(5s);
    EXPECT_FALSE(play.IsOn(kSpot + "Timer"));
    EXPECT_TRUE(play.IsOn(kSpot + "Plant"));
    // Of 50000 seconds about 46000 are left, so the onion is still in its first stage.
    EXPECT_EQ(play.Step(4), Growing1);

    play.TapSpot(3);
    play.Run(4s);
    EXPECT_EQ(play.Record().GetPlantsAmount(PlantEnum::Corn), 1);
    // Harvesting empties the record of the tub, which can then be planted again.
    EXPECT_EQ(play.Record().GetPlantingSpotInfo(3).seedName, PlantEnum::None);
    EXPECT_TRUE(play.IsOn(kSpot + "PlantHere"));
}

TEST_F(GardenPlay, OneHandLeadsFromTubToTub) {
    const std::string second = "/Modules/Garden/PlantingSpots/PlantingSpot4/";
    // No time is left for either plant, so both can be harvested and both would have a reason to
    // show a hand.
    for (const int spot : {3, 4}) PlantWatered(spot, PlantEnum::Corn, 0);
    Leave(0);
    // The hand comes only after the player has been idle for a while.
    play.Run(12s);
    EXPECT_TRUE(play.IsOn(kSpot + "HarvestHint"));
    EXPECT_FALSE(play.IsOn(second + "HarvestHint"));
    play.TapSpot(3);
    play.Run(1s);
    EXPECT_TRUE(play.IsOn(second + "HarvestHint"));
}

TEST_F(GardenPlay, NoHandComesBackBehindAnOpenList) {
    play.TapSpot(3);
    play.Run(1s);
    play.TapSeeds("Radish");
    AnimationsController& hand = *play.Find(kSpot + "DragHint").Get<AnimationsController>();
    // The hand has to be up before the list opens; otherwise the test would pass without anything
    // to hide.
    play.RunUntil([&] { return hand.object().IsActiveInHierarchy(); }, 10s);
    play.Run(300ms);
    play.Tap("/Interface/Seeds");
    play.Run(300ms);
    // Looks at each of 90 frames, since a short flash would escape a single look at the end.
    for (int frame = 0; frame < 90; ++frame, play.Frame()) EXPECT_LT(hand.GetAlpha(), 0.01f) << frame;
}

TEST_F(GardenPlay, NoHandCallsToAnEggWhileAnotherHatches) {
    const std::string hand = "/Modules/Hatching/Baskets/Basket2/HatchHint";
    play.Record().Incubated(1, *Recipe(CompanionBreed::Frog1));
    play.Record().Incubated(2, *Recipe(CompanionBreed::Duck1));
    Leave(3600);
    ShowHatching();
    // Four taps leave the egg closed and the fifth hatches it, so the hand on the other basket may
    // still show here.
    for (int tap = 0; tap < 4; ++tap) play.TapBasket(1);
    play.RunUntil([&] { return play.IsOn(hand); });
    play.TapBasket(1);
    play.Run(1s);
    EXPECT_FALSE(play.IsOn(hand));
    play.RunUntil([] { return !Basket::IsHatching(); });
    play.Run(1s);
    EXPECT_TRUE(play.IsOn(hand));
}

TEST_F(GardenPlay, NothingLeadsAwayFromAnEggThatHatches) {
    play.Record().Incubated(1, *Recipe(CompanionBreed::Mog1));
    // Turns the first egg into a companion and frees the basket, so the Frog can be laid into the
    // same one.
    play.Record().HatchedEgg(1);
    play.Record().Incubated(1, *Recipe(CompanionBreed::Frog1));
    play.Record().Incubated(2, *Recipe(CompanionBreed::Seal3));
    Leave(3600);
    ShowHatching();
    for (int tap = 0; tap < 5; ++tap) play.TapBasket(1);
    play.Run(1s);
    // This timer still runs. A tap on it would otherwise offer to skip the wait and cover the egg.
    play.Tap("/Modules/Hatching/Baskets/Basket2/Timer/Plate");
    EXPECT_FALSE(play.IsOn("/Interface/Panels/SkipIncubating"));
    const std::string mog = "/Modules/Hatching/Companions/Mog";
    // A smaller z is nearer to the viewer, so the Mog stands in front of the basket and receives
    // the tap.
    const engine::Vec3 front = play.Find("/Modules/Hatching/Baskets/Basket1").Position() - engine::Vec3(0, 0, 1.5f);
    play.Find(mog).Need<SanctuaryCompanionController>().TeleportToPos(front);
    play.Tap(mog);
    // The tap on the Mog must not give the camera back while the egg still hatches.
    EXPECT_FALSE(CameraMovementController::CanMove()) << "a wipe would lose the egg from sight";
}

TEST_F(GardenPlay, EveryWayToHandleAToolDoesItsStepOnce) {
    play.TapSpot(3);
    play.Run(500ms);
    play.TapSeeds("Radish");
    const engine::Vec2 shovel = PlaceOfTool("Shovel");
    // The drag reaches the earth, which does the step in the ordinary way.
    play.Drag(shovel, shovel + engine::Vec2(-40, -60));  // into the earth
    const engine::Vec2 bag = PlaceOfTool("Seeds");
    EXPECT_EQ(play.Step(3), Digging);
    // Letting go far from the tub counts too. The shovel comes back for the next step, which shows
    // that the seeds were sown.
    play.Drag(bag, bag + engine::Vec2(500, 50));  // far away
    PlaceOfTool("Shovel");
    EXPECT_EQ(play.Step(3), Planting);
    // A plain tap, without any drag, also does the step.
    play.Tap(kSpot + "Visual/Shovel");
    const engine::Vec2 can = PlaceOfTool("WateringCan");
    EXPECT_EQ(play.Step(3), Burying);
    // The can is held down and not moved; the view must not pan while a tool is in the hand.
    play.Press(can);
    play.Run(300ms);
    EXPECT_FALSE(CameraMovementController::CanMove());
    play.Release();
    play.Run(5s);
    EXPECT_EQ(play.Step(3), Growing1);
    EXPECT_TRUE(CameraMovementController::CanMove());
    // A radish takes 60 seconds, and part of the five seconds above has already gone by.
    EXPECT_NEAR(TimeLeft(3), 60, 4);
}

TEST_F(GardenPlay, AToolFollowsItsFingerWhileAnotherRestsOnTheScreen) {
    play.TapSpot(3);
    play.Run(500ms);
    play.TapSeeds("Radish");
    const engine::Vec2 shovel = PlaceOfTool("Shovel");
    // This finger rests away from the tools. The shovel has to follow the one that presses it.
    engine::Input::QueueTouch(1, {60, 420}, engine::TouchPhase::Began);
    play.Run(300ms);
    play.Press(shovel);
    // Taking hold alone does nothing; the step is done when the shovel reaches the earth.
    EXPECT_NE(play.Step(3), Digging);
    play.MoveTo(shovel + engine::Vec2(-40, -60));  // into the earth
    EXPECT_EQ(play.Step(3), Digging);
}

TEST_F(GardenPlay, AShovelThatStaysInTheHandAlsoCoversTheSeeds) {
    play.TapSpot(3);
    play.Run(500ms);
    play.TapSeeds("Radish");
    const engine::Vec2 shovel = PlaceOfTool("Shovel");
    // Finger 1 takes the shovel and keeps it, while the tap on the seeds comes from another one.
    engine::Input::QueueTouch(1, shovel, engine::TouchPhase::Began);
    play.Run(100ms);
    engine::Input::QueueTouch(1, shovel + engine::Vec2(-40, -60), engine::TouchPhase::Moved);  // into the earth
    play.Tap(PlaceOfTool("Seeds"));                                                            // by the other hand
    // The shovel is needed again while it is still in the hand, so its second use must not wait
    // for it to be put down and taken up.
    play.RunUntil([&] { return play.Step(3) == Burying; });

    auto& tool = play.Find(kSpot + "Visual/Shovel").Need<PlantingDragObject>();
    engine::Input::QueueTouch(1, shovel, engine::TouchPhase::Ended);
    play.Frame();
    // Offers the tool one frame after its release. The hiding that follows a release must not win
    // over the new offer.
    tool.Offer();
    play.Run(200ms);
    EXPECT_TRUE(tool.object().IsActive()) << "put down just before its next use";
}

TEST_F(GardenPlay, TheViewRestsUntilBothHandsHaveLetGoOfTheirTools) {
    for (const int spot : {3, 4}) {
        play.TapSpot(spot);
        play.Run(1s);
        play.TapSeeds("Radish");
        play.Run(3s);
    }
    // One hand keeps the shovel of the other tub. The tap below takes and releases a tool of its
    // own, and that release alone must not free the camera.
    engine::Input::QueueTouch(1, play.PlaceOf("/Modules/Garden/PlantingSpots/PlantingSpot4/Visual/Shovel"),
                              engine::TouchPhase::Began);
    play.Tap(kSpot + "Visual/Shovel");
    EXPECT_EQ(play.Step(3), Digging);
    EXPECT_FALSE(CameraMovementController::CanMove());
}

TEST_F(GardenPlay, AllThatIsHarvestedTogetherStaysInSight) {
    PlantWatered(3, PlantEnum::Radish, 0);
    PlantWatered(4, PlantEnum::Artichoke, 0);  // at the other end of the shelf
    Leave(0);
    play.Run(5s);
    play.TapSpot(3);
    play.TapSpot(4);
    const auto& camera = play.Find("/UiCamera").Need<engine::Camera>();
    // Goes on until the artichoke is counted and nothing flies any more. The count alone could end
    // the loop while a vegetable is still in the air.
    while (play.Record().GetPlantsAmount(PlantEnum::Artichoke) == 0 ||
           !play.Find("/Interface/Flying").Children().empty()) {
        for (const engine::GameObject* vegetable : play.Find("/Interface/Flying").Children())
            ASSERT_TRUE(IsOnScreen(engine::Vec2(camera.WorldToScreen(vegetable->Position()))));
        play.Frame();
    }
}

TEST_F(GardenPlay, AFilmShortensAWait) {
    PlantWatered(3, PlantEnum::Corn, 12);
    play.Record().Incubated(1, *Recipe(CompanionBreed::Seal3));
    Leave(0);
    const std::string pop = "/Interface/Panels/SkipGrowing";
    play.TapSpot(3);
    // The tap comes with about 12 seconds left; 13 seconds later the plant has outgrown the offer.
    play.Run(13s);
    EXPECT_FALSE(play.IsOn(pop)) << "there is nothing left to skip";

    ShowHatching();
    // A film that is broken off leaves the time as it was, and only one seen to the end brings it
    // down to zero.
    for (const bool completed : {false, true}) {
        play.TapBasket(1);
        play.Run(1s);
        play.Tap("/Interface/Panels/SkipIncubating/Content/Watch");
        play.Frame();
        play.EndAd(completed);
        play.Run(500ms);
        EXPECT_EQ(play.Record().GetUnlockedBasketInfo(1).timeLeft <= 0, completed);
    }
    play.Kill();
    EXPECT_LE(play.Record().GetUnlockedBasketInfo(1).timeLeft, 0) << "what a film brings is safe at once";
}

TEST_F(GardenPlay, WhoTapsTwiceOnAButtonOnlyOpensItsList) {
    play.Record().AddFruitsCheat();
    PlayerController::The().PerformMoneyAddition(50);
    Leave(0);
    for (const std::string list : {"Seeds", "Recipes"}) {
        // Read before the list opens and kept, so that all three taps fall on the same place even
        // if something covers the button by then.
        const engine::Vec2 button = play.PlaceOf("/Interface/" + list);
        for (int tap = 0; tap < 3; ++tap) {
            play.Tap(button);
            play.Run(300ms);
        }
        // The number of taps is odd, but the wait between them is short, so the list has to be
        // open after them and not half way through closing.
        EXPECT_TRUE(play.IsOn("/Interface/Panels/" + list));
        play.Tap("/Interface/Panels/" + list + "/Backdrop");
        play.Run(1s);
    }
}

TEST_F(GardenPlay, RecipesOpenWhereAnEggCanBeMade) {
    play.Record().AddRemovePlants(PlantEnum::Onion, 5);
    play.Record().AddRemovePlants(PlantEnum::Artichoke, 2);
    // The card is tapped without scrolling, so the list has to open with it in sight.
    MakeEgg("Onion/Mog1");
    EXPECT_EQ(play.Record().GetUnlockedBasketInfo(2).companion, CompanionBreed::Mog1);
}

TEST_F(GardenPlay, RecipesOpenWhereEggsAreMissing) {
    // Radishes make these three frogs. With all of them hatched the list should start further on.
    for (const CompanionBreed frog : {CompanionBreed::Frog1, CompanionBreed::Frog2, CompanionBreed::Frog3}) {
        play.Record().Incubated(1, *Recipe(frog));
        play.Record().HatchedEgg(1);
    }
    Leave(0);
    ShowHatching();
    play.Tap("/Interface/Recipes");
    play.Run(500ms);
    EXPECT_LT(play.PlaceOf("/Interface/Panels/Recipes/Sheet/List/Cards/Corn").x, 640) << "the frogs are all there";
}

TEST_F(GardenPlay, SeedsOpenWhereEggsNeedMore) {
    // Opens the list, reads the card's place and closes the list again, so it can be asked
    // repeatedly. A card with x between 0 and 400 counts as the first.
    const auto isFirst = [&](const std::string& seed) {  // of the list
        play.TapSpot(3);
        play.Run(1s);
        const engine::Vec2 place = play.PlaceOf("/Interface/Panels/Seeds/Sheet/List/Cards/" + seed);
        play.Tap("/Interface/Panels/Seeds/Backdrop");
        play.Run(1s);
        return place.x > 0 && place.x < 400;
    };
    EXPECT_TRUE(isFirst("Radish"));
    // The frogs take 1, 2 and 3 radishes, six together, so five still leave one missing.
    play.Record().AddRemovePlants(PlantEnum::Radish, 5);
    EXPECT_TRUE(isFirst("Radish")) << "three frogs eat six";
    play.Record().AddRemovePlants(PlantEnum::Radish, 1);
    play.Record().AddRemovePlants(PlantEnum::Corn, 7);
    // This corn isn't harvested yet but has to count with the seven in store, or the list would
    // open at Corn instead of Pepper.
    PlantWatered(4, PlantEnum::Corn, 150);
    Leave(0);
    PlayerController::The().PerformMoneyAddition(3);
    EXPECT_TRUE(isFirst("Pepper"));
    // Takes away the three coins just given, so the purse is empty.
    PlayerController::GetPlayer()->DecreaseMoneyBy(3);
    EXPECT_TRUE(isFirst("Radish")) << "without coins nothing else can be planted";
}

TEST_F(GardenPlay, NoSeedIsSoldWhileAllTubsAreFull) {
    for (int spot = 1; spot <= 6; ++spot) PlantWatered(spot, PlantEnum::Corn, 600);
    Leave(0);
    PlayerController::The().PerformMoneyAddition(100);
    ShowHatching();
    play.Tap("/Interface/Recipes");
    play.Run(500ms);
    // Asks for seeds from within the recipes. With all six tubs taken the purse must stay at 100,
    // and the player is led to the garden to see why.
    play.TapRecipe("Corn/Seeds");
    play.Run(1s);
    EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), 100);
    EXPECT_TRUE(play.Shows(kSpot + "Touch")) << "there is no room";
}

TEST_F(GardenPlay, WhoTapsASeedTwiceSowsOne) {
    PlayerController::The().PerformMoneyAddition(100);
    play.TapSpot(3);
    play.Run(1s);
    const engine::Vec2 corn = play.PlaceOf("/Interface/Panels/Seeds/Sheet/List/Cards/Corn");
    for (int tap = 0; tap < 2; ++tap, play.Run(50ms)) play.Tap(corn);  // the list still sinks
    // One seed of corn costs 2 coins, so a second one would leave 96.
    EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), 98);
}

TEST_F(GardenPlay, WhoTapsASeedTwiceIsOfferedNoFilm) {
    PlantWatered(5, PlantEnum::Corn, 600);
    Leave(0);
    // The place is read while the tub can be seen. The first tap there hits a card of the open
    // list, the second comes when the list has gone and would reach the growing corn.
    const engine::Vec2 tub = play.PlaceOf("/Modules/Garden/PlantingSpots/PlantingSpot5/Touch");  // behind a card
    PlayerController::The().PerformMoneyAddition(100);
    play.TapSpot(3);
    play.Run(1s);
    for (int tap = 0; tap < 2; ++tap, play.Run(330ms)) play.Tap(tub);  // the list is just down
    EXPECT_NE(play.Record().GetPlantingSpotInfo(3).seedName, PlantEnum::None);
    EXPECT_FALSE(play.IsOn("/Interface/Panels/SkipGrowing"));
}

TEST_F(GardenPlay, RecipesTakeWhatTheyNeedAndABasket) {
    play.Record().AddRemovePlants(PlantEnum::Radish, 4);
    // Frog2 takes two of the four radishes.
    MakeEgg("Radish/Frog2");
    EXPECT_FALSE(play.Find("/Interface/Recipes").Need<engine::Button>().CanBeUsed()) << "the machine is at work";
    EXPECT_EQ(play.Record().GetUnlockedBasketInfo(2).companion, CompanionBreed::Frog2);
    EXPECT_EQ(play.Record().GetPlantsAmount(PlantEnum::Radish), 2);
    // Gives the machine time to finish, as the recipes can't be opened before.
    play.Run(15s);
    play.Tap("/Interface/Recipes");
    play.Run(500ms);
    play.TapRecipe("Radish/Frog2");
    // Frog3 needs three radishes and only two are left, so nothing may be taken.
    play.TapRecipe("Radish/Frog3");
    EXPECT_EQ(play.Record().GetPlantsAmount(PlantEnum::Radish), 2) << "one is taken, for the other a radish is missing";
    const auto card = [&](const std::string& recipe) {
        return play.Find("/Interface/Panels/Recipes/Sheet/List/Cards/" + recipe).Need<engine::Image>().GetSprite();
    };
    EXPECT_EQ(card("Radish/Frog2"), card("Radish/Frog3")) << "neither calls to be made";
    // Frog1 takes one of the two that are left and goes to the other basket, as the second is
    // occupied. Both have to be recorded by the time the game is killed.
    play.TapRecipe("Radish/Frog1");
    play.Kill();
    EXPECT_EQ(play.Record().GetUnlockedBasketInfo(1).companion, CompanionBreed::Frog1);
    EXPECT_EQ(play.Record().GetPlantsAmount(PlantEnum::Radish), 1);
}

TEST_F(GardenPlay, TheShelfCountsWhatIsHarvestedWhileTheMachineEats) {
    PlantWatered(3, PlantEnum::Cauliflower, 0);
    play.Record().AddRemovePlants(PlantEnum::Cauliflower, 6);
    Leave(0);
    play.Run(5s);
    play.Tap("/Interface/Recipes");
    play.Run(1s);
    // The machine eats the six in store while the harvest of spot 3 is added, so the shelf has to
    // end at 6 - 6 + 1 = 1.
    play.TapRecipe("Cauliflower/Alpaca3");
    play.Tap("/Interface/Left");
    play.Run(600ms);
    play.TapSpot(3);
    play.Run(5s);
    EXPECT_TRUE(play.Reads("1"));
}

TEST_F(GardenPlay, EveryKindHatchesAndStrollsInTheGarden) {
    // The breeds of a kind follow each other in threes, like Frog1 to Frog3, so steps of 3 take
    // one of each kind.
    for (int breed = 1; breed < engine::Count<CompanionBreed>(); breed += 3) {
        const auto companion = static_cast<CompanionBreed>(breed);
        play.Record().Incubated(1, *Recipe(companion));
        // Ten hours are meant to outlast the incubation of whichever egg lies in the basket.
        Leave(3600 * 10);
        ShowHatching();
        for (int tap = 0; tap < 5; ++tap) play.TapBasket(1);
        play.RunUntil([] { return !Basket::IsHatching(); });
        const auto all = engine::World::FindAll<SanctuaryCompanionController>();
        EXPECT_TRUE(std::ranges::any_of(all, [&](auto* each) { return each->GetCompanionBreed() == companion; }))
            << ToString(companion);
        // Errors are taken after each round, so they are reported with the kind that caused them.
        for (const std::string& error : play.TakeErrors()) ADD_FAILURE() << error;
    }
}

TEST_F(GardenPlay, CompanionsDanceAsLongAsTheMusicPlays) {
    play.Record().Incubated(1, *Recipe(CompanionBreed::Frog1));
    play.Record().HatchedEgg(1);
    Leave(0);
    play.Tap("/Interface/Left");
    play.Run(1s);
    const auto tapMusic = [&](Bench::Seconds wait) {
        play.Tap("/Modules/Companions/Boombox");
        play.Run(wait);
    };
    auto& frog = *engine::World::FindFirst<SanctuaryCompanionController>();
    const auto dances = [&] { return frog.GetCurrentState() == PetState::Dancing; };
    // The second tap follows after 200 milliseconds and must not switch the music off again.
    for (const auto wait : {200ms, 2000ms}) tapMusic(wait);  // children tap twice
    EXPECT_TRUE(dances());
    for (int room = 0; room < 4; ++room) {
        play.Tap("/Interface/Right");
        play.Run(1s);
    }
    EXPECT_TRUE(dances()) << "the player went once round the garden";

    for (const bool music : {false, true}) {  // changes while the frog is in the player's hand
        // Without a wait the frog is picked up right after the music changes. Being held goes
        // before dancing, and only on release does it take up what the music asks for.
        tapMusic(0s);
        play.Press(play.PlaceOf(frog.object().name));
        play.Run(2s);
        EXPECT_EQ(frog.GetCurrentState(), PetState::Dragged);
        play.Release();
        play.Run(1s);
        EXPECT_EQ(dances(), music);
    }

    play.Record().Incubated(1, *Recipe(CompanionBreed::Alpaca1));  // hatches while the music plays
    play.Record().HatchedEgg(1);
    // Brings the companion into the open scene, where the record alone wouldn't show it until the
    // next visit.
    CompanionHatching::The().SetHatched(*Recipe(CompanionBreed::Alpaca1));
    const auto& alpaca = play.Find("/Modules/Companions/Companions/Alpaca").Need<SanctuaryCompanionController>();
    play.RunUntil([&] { return alpaca.GetCurrentState() == PetState::Walking; });
    // The loop above left the music on, so this tap turns it off while the Alpaca walks. State and
    // animation then have to agree.
    tapMusic(1s);
    play.RunUntil([&] { return alpaca.GetCurrentState() == PetState::Idling; });
    EXPECT_EQ(alpaca.Animations().GetCurrentAnimationName(), "00idle") << "it walks on the spot";
}

TEST_F(GardenPlay, NoCompanionIsLostBehindTheTubs) {
    play.Record().Incubated(1, *Recipe(CompanionBreed::Duck1));
    play.Record().HatchedEgg(1);
    Leave(0);
    auto& duck = *engine::World::FindFirst<SanctuaryCompanionController>();
    play.Press(play.PlaceOf(duck.object().name));
    play.Run(500ms);
    // Aims a little above the tub, where the floor behind it would be.
    play.MoveTo(play.PlaceOf("/Modules/Garden/PlantingSpots/PlantingSpot5/PlantHere") + engine::Vec2(0, 20));
    play.Run(1s);
    play.Release();
    play.Run(1s);
    const auto& tubs = play.Find("/Modules/Garden/PlantingSpots/PlantingSpot6");  // the back row
    // The depth is read from the container that moves, and it has to stay in front of the back
    // row.
    EXPECT_LT(duck.MovementContainer().Position().z, tubs.Position().z) << "it would be seen no more";
}

TEST_F(GardenPlay, TheWardrobeTakesACompanionOutOfTheHand) {
    play.Record().Incubated(1, *Recipe(CompanionBreed::Frog1));
    play.Record().HatchedEgg(1);
    Leave(0);
    play.Tap("/Interface/Left");
    play.Run(1s);
    play.Press(play.PlaceOf(engine::World::FindFirst<SanctuaryCompanionController>()->object().name));
    play.Run(500ms);
    const engine::Vec2 shirt = play.PlaceOf("/Interface/Wardrobe");
    // The first finger still holds the frog, so the wardrobe is opened with touches of a second
    // one.
    for (const auto phase : {engine::TouchPhase::Began, engine::TouchPhase::Ended}) {  // another finger
        engine::Input::QueueTouch(1, shirt, phase);
        play.Frame();
    }
    play.Run(2s);
    EXPECT_TRUE(play.IsOn("/Interface/DressUp"));
    EXPECT_FALSE(play.IsOn("/Interface/DressUp/Pets/NextPet")) << "there is only one pet";
    EXPECT_NEAR(play.Find("/Camera").Position().x, play.Find("/Modules/DressUp").Position().x, 0.1);
    play.Release();
    // Putting the frog down would normally free the camera, but the player is still in the
    // wardrobe.
    EXPECT_FALSE(CameraMovementController::CanMove());
}

TEST_F(GardenPlay, WhoTapsOnAtTheWardrobeGoesInOnceAndOutOnce) {
    for (int room = 0; room < 2; ++room) ShowHatching();  // and the podium behind it
    const auto tapOn = [&](engine::Vec2 place) {
        // The place stays fixed while the screen changes beneath it, so later taps fall on
        // whatever has appeared there.
        for (int tap = 0; tap < 4; ++tap, play.Run(450ms)) play.Tap(place);
        play.Run(2s);
    };
    tapOn(play.PlaceOf("/Modules/DressUp/Wardrobe") + engine::Vec2(50, 0));
    EXPECT_TRUE(play.IsOn("/Interface/DressUp"));
    tapOn(play.PlaceOf("/Interface/DressUp/Exit"));
    EXPECT_EQ(engine::World::ActiveScene(), "Sanctuary") << "the map's button was behind";
}

TEST_F(GardenPlay, ClothesAreTakenOffInItsWardrobeToo) {
    const std::string hat = "/Interface/DressUp/Contents/Hats/View/Cards/Hat-1";
    // Bought and confirmed as hatched, the dalmatian is a second pet beside the retriever of the
    // fixture.
    PlayerController::GetPlayer()->AddPurchasedItem("dalmatian");
    SavedStats::SetStat("dalmatian_hatch_confirmed", 1);
    Leave(0);
    play.Tap("/Interface/Wardrobe");
    play.Run(3s);
    play.Tap(hat);
    play.Run(1s);
    play.Tap(hat + "/Remove");
    play.Run(1s);
    // The button to remove belongs to a hat that is worn, so its absence shows that the hat is
    // off.
    EXPECT_FALSE(play.IsOn(hat + "/Remove"));
}

TEST_F(GardenPlay, WritesNoRecordOfAPetThatHasNone) {
    PlayerController::GetPlayer()->AddPurchasedItem("dalmatian");
    SavedStats::SetStat("dalmatian_hatch_confirmed", 1);
    GoTo(Scenes::MainMap);
    GoTo(Scenes::Sanctuary);
    // Makes sure that the pet is really there; otherwise the missing record below would prove
    // nothing.
    EXPECT_TRUE(play.IsOn("/Modules/DressUp/Pets/dalmatian holder/dalmatian"));
    GoTo(Scenes::MainMap);
    // Leaving the scene must not save a blank record for the pet. The retriever has one because
    // the fixture writes it.
    EXPECT_FALSE(DataHandler::LoadPetData(Breed::dalmatian));
}

TEST_F(GardenPlay, AListLeadsToItsRoomWhenItOpens) {
    play.Record().Incubated(1, *Recipe(CompanionBreed::Frog1));
    Leave(3600);
    ShowHatching();
    for (int tap = 0; tap < 5; ++tap) play.TapBasket(1);
    const auto distance = [&](const std::string& room) {
        return std::abs(play.Find("/Camera").Position().x - play.Find(room).Position().x);
    };
    // Taps on until the list opens. As long as it is refused the camera has to stay with the
    // hatching, and the limit of 100 ends the loop if it never opens.
    for (int tap = 0; tap < 100 && !play.IsOn("/Interface/Panels/Seeds"); ++tap) {
        EXPECT_LT(distance("/Modules/Hatching"), 2) << "the companion shows itself";
        play.Tap("/Interface/Seeds");
    }
    play.Run(1s);
    EXPECT_TRUE(play.IsOn("/Interface/Panels/Seeds"));
    EXPECT_LT(distance("/Modules/Garden"), 0.1);
}

TEST_F(GardenPlay, ArrowsTellWhereAnEggWaits) {
    play.Record().Incubated(1, *Recipe(CompanionBreed::Frog1));
    const auto badges = [&] {
        // The pair tells left first, then right. The two seconds let the camera arrive and the
        // badges follow.
        play.Run(2s);
        return std::pair(play.IsOn("/Interface/Left/Egg"), play.IsOn("/Interface/Right/Egg"));
    };
    EXPECT_EQ(badges(), std::pair(false, false)) << "it is not ready";
    Leave(3600);
    EXPECT_EQ(badges(), std::pair(false, true));
    // The stays lie close together around the moment of arrival, where a badge could be dropped as
    // seen and then not come back.
    for (const auto stay : {500ms, 550ms, 600ms}) {
        play.Tap("/Interface/Right");
        play.Run(stay);
        play.Tap("/Interface/Left");
        EXPECT_EQ(badges(), std::pair(false, true)) << "there and back";
    }
    ShowHatching();
    EXPECT_EQ(badges(), std::pair(false, false)) << "the player sees it";
    // One room further the egg lies behind the player, so the badge has to change to the left
    // arrow.
    play.Tap("/Interface/Right");
    EXPECT_EQ(badges(), std::pair(true, false));
    play.Tap("/Interface/Left");
    play.Run(1s);
    for (int tap = 0; tap < 5; ++tap) play.TapBasket(1);
    play.RunUntil([] { return !Basket::IsHatching(); });
    play.Tap("/Interface/Left");
    // The egg has hatched, so no arrow has anything to announce in the garden.
    EXPECT_EQ(badges(), std::pair(false, false));
}

TEST_F(GardenPlay, GoesRoundInARing) {
    const auto& camera = play.Find("/Camera");
    const auto expectNeighbours = [&](const std::string& where) {  // the view needs them on both sides
        int near = 0;
        // Counts the modules less than 17 units from the camera: the one in view and a neighbour
        // on each side. The ring only works if modules are moved round in time.
        for (const engine::GameObject* module : play.Find("/Modules").Children())
            near += std::abs(module->Position().x - camera.Position().x) < 17;
        EXPECT_EQ(near, 3) << where;
    };
    for (const std::string way : {"/Interface/Right", "/Interface/Left"}) {
        for (const int steps : {1, 2, 3, 4, 5}) {
            play.Tap(way);
            play.Run(1s);
            expectNeighbours(way + std::to_string(steps));
            play.Tap(way);
            play.Run(100ms);
            play.Tap("/Interface/Wardrobe");  // before the camera has arrived
            play.Run(1s);
            expectNeighbours("wardrobe");
            EXPECT_NEAR(play.Find("/Modules/DressUp").Position().x, camera.Position().x, 0.1);
            play.Tap("/Interface/DressUp/Done");
            play.Run(1s);
            // Each round ends this many rooms from the wardrobe, so the next one starts its
            // journey from another place in the ring, also past a full turn.
            for (int room = 0; room < steps; ++room) {
                play.Tap(way);
                play.Run(1s);
            }
        }
    }
    // After all the turns a list still has to find the garden where the ring has put it.
    play.Tap("/Interface/Seeds");
    play.Run(1s);
    EXPECT_NEAR(play.Find("/Modules/Garden").Position().x, camera.Position().x, 0.1);
}
