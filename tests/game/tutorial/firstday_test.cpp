// A child who has never seen the game, and cannot read: it follows the hands, arrows and presents from the egg to the
// market. SHOTS=folder saves the stations of the play as pictures, for who wants to look.

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>

#include "engine/render/camera.h"
#include "engine/ui/pointers.h"
#include "game/economy/petpurchasable.h"
#include "game/economy/shopcontroller.h"
#include "game/pets/bedcontroller.h"
#include "game/pets/petgrowth.h"
#include "game/pets/petneeds.h"
#include "game/pets/petsleep.h"
#include "game/pets/roompetbehaviour.h"
#include "game/records/savedstats.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/tutorialprogress.h"
#include "game/startup.h"
#include "game/tutorial/tutorialcontroller.h"
#include "game/wallet/playercontroller.h"
#include "tests/bench/bench.h"

using namespace game;

namespace {

// The numbers are those saved as "tutorial_progress", so their order is the order of the day.
// Tests compare them and wait for step + 1; a new step has to go where the game has it.
enum Step { Hatching, Eating, Drinking, Sleeping, Arcade, Toilet, Bathing, Petting, Market, Over };

int Now() {
    return SavedStats::GetStat("tutorial_progress");
}

RoomPetBehaviour& Puppy() {
    return *RoomPetBehaviour::PetsInRoom().at(0);
}

bool IsIn(const char* scene) {
    return engine::World::ActiveScene() == scene;
}

// Plays the tutorial by what is shown: the helpers tap where the hands, arrows and presents point
// and use the saved step to see whether that helped. The constructor already goes past the start
// screen. After Restart() or Kill() a test calls PressPlay() itself.
class FirstDay : public testing::Test {
protected:
    FirstDay() : FirstDay({1280, 720}) {}

    void PressPlay() {
        play.Run(1s);
        play.Tap("Play");
        play.Run(2s);
    }
    // Does nothing unless SHOTS is set. The numbers start at 100, so that files sorted by name
    // stay in the order of play: 100-hatch.png, then 101-need.png.
    void Shoot(const std::string& name) {
        if (const char* folder = std::getenv("SHOTS"))
            play.SaveScreenshot(std::string(folder) + "/" + std::to_string(100 + shots++) + "-" + name + ".png");
    }
    // Taps whichever arrow is shown and gives the view 1.2 s to travel. The right one is looked up
    // after the left one was followed, and with no arrow shown nothing is tapped.
    void FollowArrow() {
        play.Run(500ms);
        for (const char* arrow : {"/Interface/Hints/Left", "/Interface/Hints/Right"}) {
            if (!play.Shows(arrow)) continue;
            play.Tap(arrow);
            play.Run(1200ms);
        }
    }

    engine::Vec2 PlaceOfHand(const std::string& hand) {  // where its finger touches
        EXPECT_TRUE(play.Find(hand).IsActiveInHierarchy());
        return engine::Vec2(engine::Camera::The().WorldToScreen(play.Find(hand + "/Look").Position()));
    }

    // Does what the hands and presents of the current step say.
    void Follow() {
        // Kept from before the taps, because Now() changes during the step. The wait at the end is
        // for exactly one step more.
        const int step = Now();
        switch (step) {
            case Hatching:
                play.RunUntil([&] { return play.Find("/Tutorial/Hand").IsActive(); });
                Shoot("hatch");
                play.Tap(PlaceOfHand("/Tutorial/Hand"));
                play.Run(100ms);
                EXPECT_FALSE(play.Find("/Tutorial/Hand").IsActive()) << "covers the egg that opens";
                break;
            case Arcade:
                VisitArcade();
                break;
            case Petting:
                play.RunUntil([] { return Puppy().GetCurrentState() == PetState::Closeup; });
                play.Run(8s);
                Shoot("petting");
                // Petting means holding on: the finger stays down until the closeup ends and is
                // lifted afterwards.
                play.Press(PlaceOfHand("/Pets/retriever holder/retriever/PettingHand"));
                play.RunUntil([] { return Puppy().GetCurrentState() != PetState::Closeup; });
                play.Release();
                break;
            // There is nothing to follow here, so loops over Follow() have to stop at Market or
            // they would not end.
            case Market:
                return;
            default:
                AnswerNeed();
        }
        play.RunUntil([&] { return Now() == step + 1; }, 60s);
        play.Run(1s);
    }

    void AnswerNeed() {
        // Where the pet has strolled out of the picture the hand leads to the present, and then to what was in it.
        for (int taps = 0; taps < 2 && !Puppy().GetCurrentActionController(); ++taps) {
            play.RunUntil([&] { return play.Find("/Tutorial/Hand").IsActive(); });
            play.Run(1s);
            Shoot("need");
            play.Tap(PlaceOfHand("/Tutorial/Hand"));
            play.Run(500ms);
        }
        // The other needs are over by themselves, but a sleeping pet has to be woken by the
        // player.
        if (Now() != Sleeping) return;
        play.RunUntil([] { return Puppy().Sleep().IsInBed(); });
        play.Run(1s);
        Shoot("sleeping");
        play.RunUntil([&] { return play.Shows("WakeUp"); });
        play.Run(200ms);
        Shoot("wake");
        play.Tap("WakeUp");
        // Looks at every single frame, because a button that came back for a moment would be
        // missed by a check after a longer run.
        for (int frame = 0; frame < 420; ++frame) {
            play.Frame();
            ASSERT_FALSE(play.Shows("WakeUp")) << "it is up already";
        }
    }

    void VisitArcade() {
        FollowArrow();
        Shoot("arcade");
        // The present is there on the first visit; ArrowsLeadBackToThePuppyThatWaits comes a
        // second time, when it may be gone.
        if (play.Shows("ArcadeGift")) play.Tap("ArcadeGift");
        play.Run(1s);
        play.Tap("/Arcade");
        play.Run(1s);
        Shoot("games");
        play.Tap("/Interface/Panels/Arcade/Games/Runner");
        play.RunUntil([] { return IsIn("Runner"); });
        play.Run(2s);
        // Goes straight back without playing a round, since entering the game is what this step
        // asks for.
        ScenesManagement::The().LoadScene(Scenes::DogRoom, true);
        play.RunUntil([] { return IsIn("DogRoom"); });
    }

    void VisitMap() {
        play.Tap("/Interface/Places/Map");
        play.RunUntil([] { return IsIn("MainMap"); });
        play.Run(3s);
        Shoot("map");
        EXPECT_TRUE(play.Find("/Houses/DogsRoom/Hint").IsActive()) << "the way back";
        play.Tap("/Interface/Places/Dogs");
        play.RunUntil([] { return IsIn("DogRoom"); });
        play.Run(2s);
    }

    void CloseIntroduction() {
        const char* close = "/Interface/Panels/IntroduceMarket/Close";
        play.RunUntil([&] { return play.Shows(close); });
        play.Run(1s);
        play.Tap(close);
        play.Run(500ms);
    }

    // Starts in the dog room without the intro. PressPlay() is called in the body, when play and
    // shots are already built.
    explicit FirstDay(Bench::Size window) : play(StartUp, "DogRoom", std::getenv("SHOTS") != nullptr, window) {
        PressPlay();
    }

    Bench play;
    int shots = 0;
};

// The same day in windows of different widths, all 720 high.
class FirstDayInWindow : public FirstDay, public testing::WithParamInterface<int> {
protected:
    FirstDayInWindow() : FirstDay({GetParam(), 720}) {}
};

}  // namespace

TEST_F(FirstDay, LeadsFromTheEggToTheMarket) {
    while (Now() < Market) {
        // Compares two truths, so the button must be missing before the arcade step and present
        // from then on.
        EXPECT_EQ(play.Shows("/Interface/Left/Arcade"), Now() >= Arcade) << Now();
        EXPECT_FALSE(play.Shows("/Interface/Left/Market")) << Now();
        Follow();
    }
    EXPECT_GE(PlayerController::GetPlayer()->GetMoney(), 40) << "enough for another pet";
    CloseIntroduction();
    EXPECT_TRUE(play.Shows("/Interface/Left/Market"));
    FollowArrow();
    Shoot("stall");
    play.Tap("StallGift");
    play.Run(1s);
    play.Tap("/Market/Stall");
    play.Run(4s);
    Shoot("market");
    ASSERT_TRUE(play.Find("BuyHand").IsActive());
    // The hand hangs on the card it points at, so its parent is what a child would tap.
    play.Tap(play.Find("BuyHand").Parent()->name);
    play.RunUntil([&] { return play.Find("ExitHand").IsActive(); });
    Shoot("exit");
    play.Tap("/Interface/Panels/Market/Exit");
    play.Run(4s);
    Shoot("bought");
    EXPECT_TRUE(TutorialController::The().IsTutorialInProgress()) << "the present is still to be opened";
    play.Tap("LavaLampGift");
    play.Run(2s);
    Shoot("over");
    EXPECT_EQ(Now(), Over);
    EXPECT_TRUE(TutorialProgress::KnowsTheGame());
    // Checks that not all needs are locked: a tutorial that ended with locked needs would leave a
    // pet that wants nothing.
    EXPECT_FALSE(std::ranges::all_of(Puppy().Needs().All(), &PetNeed::GetLocked)) << "it goes on to need its player";

    EXPECT_TRUE(play.Find("UiHand").IsActive()) << "there are coins for another pet";
    play.Tap("/Interface/Left/Pets");
    play.Run(1s);
    play.Tap("/Interface/Panels/PetShop/Sheet/List/Cards/dalmatian");
    play.Run(2s);
    Shoot("second-egg");
    EXPECT_FALSE(play.Find("UiHand").IsActive());
}

TEST_F(FirstDay, GoesOnWhereItWasLeft) {
    for (int step = Hatching; step < Market; ++step) {
        ASSERT_EQ(Now(), step);
        play.Run(4s);
        // Four seconds into the step the game is killed, and the same step has to be offered again
        // in the new run.
        play.Kill();
        PressPlay();
        Shoot("again");
        // Coming back during this step leads to the introduction of the market without any
        // petting, which the wait after the loop relies on.
        if (step == Petting) break;  // who comes back has been petted enough
        if (step == Sleeping) {
            play.Tap("Need");
            play.RunUntil([] { return Puppy().Sleep().IsInBed(); });
            play.Run(1s);
            // Interrupts a second time, now with the pet in bed. It must still be there in the
            // next run, and waking it must finish the step.
            play.Restart();  // it is still asleep
            PressPlay();
            Shoot("again-in-bed");
            play.RunUntil([&] { return play.Shows("WakeUp"); });
            play.Tap("WakeUp");
            play.RunUntil([] { return Now() == Arcade; });
            EXPECT_TRUE(play.Shows("/Interface/Left/Arcade"));
        } else {
            Follow();
        }
    }
    play.RunUntil([&] { return play.Shows("/Interface/Panels/IntroduceMarket/Close"); });
    play.Tap("/Interface/Left/Market");  // the new button itself, before its introduction is closed
    play.Run(4s);
    EXPECT_TRUE(play.Shows("/Interface/Panels/Market/Exit"));
    play.Kill();
    PressPlay();
    // Having been in the market is enough, though nothing was bought and the present was not
    // opened.
    EXPECT_EQ(Now(), Over);
    EXPECT_FALSE(TutorialController::The().IsTutorialInProgress());
}

TEST_F(FirstDay, NothingElseThatIsDoneFirstStopsIt) {
    while (Now() < Petting) {
        SCOPED_TRACE(Now());
        // An egg cannot be carried, so the first step goes without.
        if (Now() != Hatching) {  // carries the pet away from what it wants
            play.RunUntil([] { return !Puppy().IsBusy(); });
            // Aims half a unit above the pet's position, to touch its body rather than the floor
            // at its feet.
            const engine::Vec3 place = Puppy().object().Position() + engine::Vec3(0, 0.5f, 0);
            const engine::Vec2 pet(engine::Camera::Main()->WorldToScreen(place));
            play.Drag(pet, pet + engine::Vec2(200, -60), 1s);
            play.Run(1s);
        }
        Shoot("carried");
        VisitMap();
        Shoot("back");
        Follow();
    }
    // Takes the puppy out of its walk to the player and lays it in bed, so the hand has to lead
    // there instead.
    Puppy().OnPetPickUp();  // on its way to be petted
    Puppy().SnapToAction(BedController::The());
    play.RunUntil([&] { return play.Find("/Tutorial/Hand").IsActive(); });
    FollowArrow();
    Shoot("in-bed");
    EXPECT_TRUE(IsOnScreen(PlaceOfHand("/Tutorial/Hand")));
    play.Tap(PlaceOfHand("/Tutorial/Hand"));
    play.RunUntil([] { return Now() == Market; });
}

// A bath takes half a minute: too long for many a child.
TEST_F(FirstDay, WhoLeavesDuringTheBathNeedNotBeginAgain) {
    while (Now() < Bathing) Follow();
    play.RunUntil([&] { return play.Shows("Need"); });
    play.Tap("Need");
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::Bathing; });
    play.Run(1s);
    // The bath has begun but does not count yet; leaving the room is what completes the step, as
    // the check after the map shows.
    EXPECT_EQ(Now(), Bathing);
    VisitMap();
    EXPECT_EQ(Now(), Petting);
    CloseIntroduction();
    EXPECT_TRUE(play.Shows("/Interface/Left/Market"));
}

TEST_F(FirstDay, EndsWithAnotherVisitToTheMarketThoughThePresentIsStillWrapped) {
    Follow();
    // Writes the step directly to save playing through the ones between. The egg is hatched first,
    // because the later steps need a puppy, and the restart makes the game read the new value.
    SavedStats::SetStat("tutorial_progress", Petting);
    PlayerController::The().PerformMoneyAddition(40);
    play.Restart();
    PressPlay();
    CloseIntroduction();
    // The first visit buys something else than the hand suggests, and the tutorial goes on because
    // of the wrapped present. The second buys nothing and ends it.
    for (const bool buys : {true, false}) {
        play.Tap("/Interface/Left/Market");
        play.Run(4s);
        if (buys) {
            play.Tap("/Interface/Panels/Market/List/ItemsList/Cards/SausageSwing");  // not what the hand points at
            play.RunUntil([&] { return play.Find("ExitHand").IsActive(); });
            EXPECT_FALSE(play.Find("BuyHand").IsActive());
        }
        play.Tap("/Interface/Panels/Market/Exit");
        play.Run(4s);
        EXPECT_EQ(TutorialController::The().IsTutorialInProgress(), buys);
    }
    EXPECT_FALSE(std::ranges::all_of(Puppy().Needs().All(), &PetNeed::GetLocked));
}

TEST_P(FirstDayInWindow, LeadsToTheMarketAgain) {
    Follow();
    SavedStats::SetStat("tutorial_progress", Petting);
    play.Restart();
    PressPlay();
    CloseIntroduction();
    VisitMap();
    Shoot("before");
    FollowArrow();
    Shoot("stall");
    const engine::Vec2 finger = PlaceOfHand("/Tutorial/Hand");
    // PlaceOfHand() gives the tip of the finger; the picture reaches further to the right, so a
    // point 80 to that side must be on the screen as well.
    EXPECT_TRUE(IsOnScreen(finger) && IsOnScreen(finger + engine::Vec2(80, 0))) << "the whole hand is seen";
}

// From a narrow window to a very wide one, since the width decides how much of the room is seen
// beside the stall.
INSTANTIATE_TEST_SUITE_P(Widths, FirstDayInWindow, testing::Values(960, 1080, 1280, 1700));

TEST_F(FirstDay, TheHandPointsWhereAFingerOpensAPresent) {
    Follow();
    SavedStats::SetStat("tutorial_progress", Petting);
    play.Restart();
    PressPlay();
    CloseIntroduction();
    FollowArrow();
    const engine::Vec3 present = play.Find("StallGift").Position();
    play.Find("/Toys/SpringToy").SetActive(true);
    // Stands one unit before the present and may cover part of it. The hand has to choose a point
    // where a touch still meets the present.
    play.Find("/Toys/SpringToy").SetPosition(present + engine::Vec3(0, 0, -1));
    play.Run(500ms);
    Shoot("before-the-present");
    const auto touched = engine::HitTest(PlaceOfHand("/Tutorial/Hand"));
    EXPECT_TRUE(touched && touched.object->IsChildOf(play.Find("StallGift")));

    Puppy().Growth().StartBirthday();
    play.Run(3s);
    EXPECT_FALSE(play.Find("/Tutorial/Hand").IsActive()) << "none can be opened during the party";
}

TEST_F(FirstDay, AnArrowLeadsBackToTheEgg) {
    // Wipes to the right twice, which takes the view so far away that the egg leaves the screen.
    for (int wipes = 0; wipes < 2; ++wipes) {
        play.Drag(engine::Vec2(300, 120), engine::Vec2(1000, 120));
        play.Run(1s);
    }
    EXPECT_FALSE(play.Shows("Hatch"));
    FollowArrow();
    EXPECT_TRUE(play.Shows("Hatch"));
}

TEST_F(FirstDay, ArrowsLeadBackToThePuppyThatWaits) {
    const auto wipe = [&](float from, float to) {
        play.Drag(engine::Vec2(from, 120), engine::Vec2(to, 120));
        play.Run(1s);
    };
    while (Now() < Arcade) Follow();
    // The pet sleeps although the current step is about the arcade, so a wake-up button is needed
    // outside the step for sleeping.
    Puppy().SnapToAction(BedController::The());  // it was put to bed again
    VisitArcade();
    // Wipes the other way than for the egg, to lose sight of the bed.
    for (int wipes = 0; wipes < 2; ++wipes) wipe(1000, 300);
    EXPECT_FALSE(play.Shows("WakeUp"));
    FollowArrow();
    Shoot("asleep");
    play.Tap("WakeUp");
    play.RunUntil([] { return !Puppy().IsBusy(); });

    while (Now() < Petting) Follow();
    play.RunUntil([] { return Puppy().GetCurrentState() == PetState::Closeup; });
    play.Run(8s);
    wipe(300, 900);
    const char* hand = "/Pets/retriever holder/retriever/PettingHand";
    // PlaceOfHand() also expects the hand to be active, so it must be waiting beyond the edge
    // rather than be hidden.
    EXPECT_FALSE(IsOnScreen(PlaceOfHand(hand)));
    FollowArrow();
    Shoot("waits");
    EXPECT_TRUE(IsOnScreen(PlaceOfHand(hand)));
}

TEST_F(FirstDay, EveryRoomPointsAtItsPetShop) {
    // Marks the tutorial as finished, so that the hand in these rooms does not depend on the steps
    // of the first day.
    SavedStats::SetStat("finished_tutorial_event_sent", 1);
    for (const auto& [scene, pet] :
         {std::pair(Scenes::CatRoom, Breed::calicoCat), {Scenes::BunnyRoom, Breed::whiteBunny}}) {
        SCOPED_TRACE(engine::ToString(pet));
        ScenesManagement::The().LoadScene(scene, true);
        play.Run(4s);
        EXPECT_FALSE(play.Find("UiHand").IsActive());
        const int price = ShopController::The().GetPetPurchasable(pet)->GetPrice();
        // Adds just the difference, so that the player owns exactly the price: the smallest sum
        // for which the hand may appear. The second round starts with the price of the cat still
        // in the purse.
        PlayerController::The().PerformMoneyAddition(price - PlayerController::GetPlayer()->GetMoney());
        play.Run(1s);
        EXPECT_TRUE(play.Find("UiHand").IsActive());
    }
}

TEST_F(FirstDay, CanBeSkippedByTesters) {
    TutorialController::The().TestFinishTutorial();
    CloseIntroduction();
    EXPECT_TRUE(TutorialProgress::KnowsTheGame());
    EXPECT_TRUE(play.Shows("/Interface/Left/Arcade"));
    // Skipping leaves the egg closed. It must still hatch by a tap, and the present for the stall
    // must follow.
    play.RunUntil([&] { return play.Shows("Hatch"); });
    play.Tap("Hatch");
    play.RunUntil([&] { return play.Shows("StallGift"); });
}
