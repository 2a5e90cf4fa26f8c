// The reward calendars and what else is different on holidays.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/audio/audiosource.h"
#include "engine/render/sprite.h"
#include "engine/render/spriterenderer.h"
#include "engine/ui/image.h"
#include "engine/ui/recttransform.h"
#include "game/calendar/holidaypasscardbase.h"
#include "game/calendar/holidaypasscontroller.h"
#include "game/economy/shopcontroller.h"
#include "game/party/confetticontroller.h"
#include "game/records/savedstats.h"
#include "game/shell/panelscontroller.h"
#include "game/shell/scenesmanagement.h"
#include "game/wallet/playercontroller.h"
#include "tests/bench/room.h"

using namespace game;
using testing::IsEmpty;

namespace {

// The game is a member, so it is built before SetUp runs and is still there when TearDown collects
// its errors. Tests move through the year with GoTo, handle the Christmas cards with Open and
// StateOf, and read the result from the cards, the player or the scene.
struct Holidays : testing::Test {
    void SetUp() override {
        Hatch(play);
        SavedStats::SetStat("finished_tutorial_event_sent", 1);
    }
    // A test of this fixture also fails when errors are left at its end, even if its own
    // expectations held.
    void TearDown() override { EXPECT_THAT(play.TakeErrors(), IsEmpty()); }

    // The clock is set before the restart, so the game starts up on the given day and does not see
    // the date change while it runs. What was won earlier stays, so one test can walk through
    // several days.
    void GoTo(engine::Date day, int hour = 12) {
        engine::Time::SetLocal({day, hour, 0, 0});
        play.Restart();
        PressPlay(play);
        play.Run(1s);
    }
    // Paths lead to the Christmas calendar only; a test for Easter has to spell out its own.
    static std::string Day(int day) {
        return "/Interface/Panels/ChristmasCalendar/Board/List/Cards/Day" + std::to_string(day);
    }
    CardState StateOf(int day) { return play.Find(Day(day)).Get<HolidayPassCardBase>()->GetState(); }
    // This returns before the show is over. Callers that go on to another card or close the
    // calendar run 8 more seconds first; callers that restart or just count coins need not.
    void Open(int day) {
        play.Tap(Day(day));
        play.Run(1s);
        play.Tap(150, 600);  // anywhere
        play.Run(1500ms);
    }
    // The player is asked for anew at each call, so the figure is also right after a restart.
    static int Coins() { return PlayerController::GetPlayer()->GetMoney(); }

    Game play{"DogRoom"};
};

}  // namespace

TEST_F(Holidays, DaysWaitUntilTheyAreOpened) {
    GoTo({2026, 12, 5});  // opens by itself
    // On the 5th, cards 1 to 5 wait and 6 and 7 are locked: a day that was missed can still be
    // opened later.
    for (int day = 1; day <= 7; ++day)
        EXPECT_EQ(StateOf(day), day <= 5 ? CardState::Waiting : CardState::Locked) << day;
    // With five cards waiting the second one pays its full 30 coins. ManyWaitingCardsPayLessEach
    // opens the same card among twelve and gets 6.
    Open(2);
    EXPECT_EQ(Coins(), 30);
    // The coins and the claimed state must be saved by now, not at the end of the show. Otherwise
    // the restart would lose the present or let the card pay twice.
    play.Restart();  // in the middle of the show
    PressPlay(play);
    play.Run(1s);
    EXPECT_EQ(Coins(), 30);
    EXPECT_EQ(StateOf(2), CardState::Claimed);
    Open(1);
    EXPECT_TRUE(PlayerController::ItemPurchased("Hat-10 (Christmas)"));
    play.Run(8s);
    Open(3);
    EXPECT_EQ(ConfettiController::The().GetConfettiAmount(ConfettiType::Snowflake), 3);

    // Card states last over New Year but belong to one season. Cards 1 and 2 were both claimed,
    // yet next December card 1 waits again on the 1st and card 2 is locked until its day.
    GoTo({2027, 1, 4});  // still last year's
    EXPECT_EQ(StateOf(2), CardState::Claimed);
    GoTo({2027, 1, 10});
    EXPECT_FALSE(play.Shows("/Interface/Places/Calendar"));
    GoTo({2027, 12, 1});
    EXPECT_EQ(StateOf(1), CardState::Waiting);
    EXPECT_EQ(StateOf(2), CardState::Locked);
}

// Only 100 ms pass after the tap, so the unboxing panel has to come up without a longer animation
// before it.
TEST_F(Holidays, TheButtonBringsTheFirstPresentAtOnce) {
    GoTo({2026, 12, 5});
    play.Tap("/Interface/Panels/ChristmasCalendar/Board/Collect");
    play.Run(100ms);
    EXPECT_TRUE(play.Find("/Interface/Panels/Unboxing").IsActive());
}

// The calendar opens by itself, as in the other tests, but must not cover the daily bonus. It
// stays inactive two seconds after Play and has one second to appear once the bonus is closed.
TEST(Calendar, WaitsUntilTheDailyBonusIsClosed) {
    Game play("MainMap");
    engine::Time::SetLocal({{2026, 12, 5}, 12, 0, 0});
    play.Restart();
    play.Run(1s);
    play.Tap("Play");
    play.Run(2s);
    const engine::GameObject& calendar = play.Find("/Interface/Panels/ChristmasCalendar");
    EXPECT_FALSE(calendar.IsActive());
    play.Tap("/Interface/Panels/DailyBonus/Panel/Close");
    play.Run(1s);
    EXPECT_TRUE(calendar.IsActive());
    EXPECT_TRUE(play.Find("/Interface/Places/Calendar").IsActive()) << "to open it again";
}

TEST(Christmas, DressesTheSunAndTheRug) {
    struct Look {
        const char *scene, *thing, *summer, *christmas;
    };
    // Only the first entry names its type: the element type of the list is deduced from it, and
    // bare braces are enough for those after it.
    for (const Look& look : {Look{"MainMap", "/Ambience/Sun/Picture", "map/sun", "map/sun-christmas"},
                             {"DogRoom", "/Room/Rug", "rooms/dog/rug", "rooms/dog/rug-christmas"}}) {
        Game play(look.scene);
        // The picture is chosen for the day on which the scene starts, hence clock first and
        // restart second. The object is looked up again each time, as the restart builds the scene
        // anew.
        const auto pictureOn = [&](engine::Date day) {
            engine::Time::SetLocal({day, 12, 0, 0});
            play.Restart();
            play.Run(100ms);
            return play.Find(look.thing).Get<engine::SpriteRenderer>()->sprite->name;
        };
        // One game goes through all three days, so the last line also proves that the Christmas
        // picture goes away again.
        EXPECT_EQ(pictureOn({2026, 11, 30}), look.summer);
        EXPECT_EQ(pictureOn({2026, 12, 20}), look.christmas);
        EXPECT_EQ(pictureOn({2027, 1, 10}), look.summer);
    }
}

TEST_F(Holidays, ClothesShowInTheirSeasonAndToWhoOwnsThem) {
    // The cards are brought up to date by PrepareClothesForDressup, so it has to run before each
    // look; the date alone does not switch them here.
    const auto shows = [this](const std::string& item) {
        ShopController::The().PrepareClothesForDressup();
        return play.Find("/Interface/DressUp/Contents/Holidays/View/Cards/" + item).IsActive();
    };
    GoTo({2026, 12, 5});
    EXPECT_TRUE(shows("Hat-10 (Christmas)"));
    EXPECT_FALSE(shows("Hat-11 (Easter)"));
    // Card 1 holds Hat-10, so in June the hat is shown because it is owned. The scarf of the same
    // season was never won and is hidden.
    Open(1);
    GoTo({2027, 6, 1});
    EXPECT_TRUE(shows("Hat-10 (Christmas)"));
    EXPECT_FALSE(shows("Scarf-3 (Christmas)"));
}

TEST_F(Holidays, MidnightBringsTheNextCard) {
    // The game starts at 23:00 and an hour is skipped later, which lands shortly after midnight on
    // the 2nd. There is no restart in between, so the running game has to notice the new day
    // itself.
    GoTo({2026, 12, 1}, 23);
    Open(1);
    play.Run(8s);
    EXPECT_EQ(StateOf(2), CardState::Locked);
    engine::Time::Skip(3600);
    play.Run(1s);
    EXPECT_EQ(StateOf(2), CardState::Waiting);
}

TEST_F(Holidays, TheLastCardComesAlsoToWhoSleptThroughItsDay) {
    GoTo({2026, 12, 23}, 20);
    // The cards are claimed directly through the controller, which spares 23 shows and leaves card
    // 24 as the only one still to come.
    for (int day = 1; day <= 23; ++day)
        HolidayPassController::The().ChangeCardState(*play.Find(Day(day)).Get<HolidayPassCardBase>(),
                                                     CardState::Claimed);
    play.Tap("/Interface/Panels/ChristmasCalendar/Board/Close");
    // From 20:00 on the 23rd, 38 hours lead to 10:00 on the 25th. The whole of the 24th passes in
    // the pause, and its card must wait all the same.
    play.Pause(38h);
    play.Run(1s);
    EXPECT_EQ(StateOf(24), CardState::Waiting);
}

TEST_F(Holidays, ANightAsleepFillsTheBarToTheNextDay) {
    const std::string day = "/Interface/Panels/ChristmasCalendar/Progress/Milestone";
    // Bar 3 is the measure for a full bar, so the test needs no width in numbers. At 20:00 on the
    // 5th bar 4 is still shorter.
    const auto width = [&](int i) { return engine::RectOf(play.Find(day + std::to_string(i) + "/Bar"))->Size().x; };
    GoTo({2026, 12, 5}, 20);
    EXPECT_LT(width(4), width(3));
    play.Tap("/Interface/Panels/ChristmasCalendar/Board/Close");
    // 14 hours later it is 10:00 on the 6th: bar 4 has become as long as bar 3 and bar 5 has only
    // begun.
    play.Pause(14h);
    play.Tap("/Interface/Places/Calendar");
    play.Run(1s);
    EXPECT_EQ(width(4), width(3));
    EXPECT_EQ(play.Find(day + "5/Picture/Done").Get<engine::Image>()->color.a, 1) << "it is reached";
    EXPECT_LT(width(5), width(4));
}

TEST_F(Holidays, TheNextDaysCardIsNoticed) {
    GoTo({2026, 12, 1});
    Open(1);
    // The show has to end first, or the tap on Close would come too early.
    play.Run(8s);
    play.Tap("/Interface/Panels/ChristmasCalendar/Board/Close");
    EXPECT_FALSE(play.Find("/Interface/Places/Calendar/Badge").IsActive());
    GoTo({2026, 12, 2});
    EXPECT_TRUE(play.Shows(Day(2))) << "opens by itself";
    EXPECT_EQ(StateOf(2), CardState::Waiting);
    // Closing the calendar leaves card 2 unopened, and that is what the badge tells; the day
    // before, with card 1 claimed, there was none.
    play.Tap("/Interface/Panels/ChristmasCalendar/Board/Close");
    EXPECT_TRUE(play.Find("/Interface/Places/Calendar/Badge").IsActive());
}

TEST_F(Holidays, ManyWaitingCardsPayLessEach) {
    // Twelve cards wait on the 12th, and the reward shrinks to 30 / 5 = 6.
    GoTo({2026, 12, 12});
    Open(2);
    EXPECT_EQ(Coins(), 6);  // a fifth of the card's 30
}

TEST_F(Holidays, PresentsFlyToTheButtonOfTheirPlace) {
    // Both houses are built before GoTo, so that the restart brings up the room with the buttons
    // of all four places.
    for (const MapObjectEnum house : {MapObjectEnum::CatsRoom, MapObjectEnum::BunniesRoom}) {
        PlayerController::GetPlayer()->UnlockObject(house, 0);
        PlayerController::GetPlayer()->SetMapObjectToBuilt(house);
    }
    GoTo({2026, 12, 5});
    // The panel is switched on directly, without a card; one frame lets it put its buttons in
    // place. Each must then lie on the real button of the same place, or presents would fly past
    // it.
    play.Find("/Interface/Panels/Unboxing").SetActive(true);
    play.Frame();
    for (const std::string button : {"Map", "Dogs", "Cats", "Bunnies"}) {
        const engine::Vec3 target = play.Find("/Interface/Panels/Unboxing/Buttons/" + button).Position();
        EXPECT_LT(engine::Distance(target, play.Find("/Interface/Places/" + button).Position()), 0.1f) << button;
    }
}

TEST_F(Holidays, APetIsAPresentAndInItsPlaceAtOnce) {
    GoTo({2026, 12, 24});
    // Open does not fit here: a pet's present goes on by its cradle button, not by a tap anywhere.
    play.Tap(Day(24));
    play.Run(1s);
    play.Tap("/Interface/Panels/Unboxing/CradleButton");
    play.Run(8s);
    play.Tap("/Interface/Panels/ChristmasCalendar/Board/Close");
    // The egg hatches only in view, so the calendar is closed and the room is given time to show
    // it.
    play.Run(10s);
    EXPECT_TRUE(ShopController::The().IsPetBought(Breed::huskyDog));
    const auto& husky = *play.Find("/Pets/huskyDog holder/huskyDog").Get<RoomPetBehaviour>();
    EXPECT_EQ(husky.GetStage(), Stage::Child) << "it was seen out of its egg";
    EXPECT_EQ(Coins(), 0);
    EXPECT_EQ(StateOf(24), CardState::Claimed);
}

TEST_F(Holidays, APetKeepsWhatItPutsOnBeforeItWasInItsHouse) {
    // Unlike GoTo, this changes the scene of the running game and leaves the date alone.
    const auto goTo = [this](Scenes scene) {
        ScenesManagement::The().LoadScene(scene, false);
        play.Run(3s);
    };
    GoTo({2027, 3, 28});
    play.Tap("/Interface/Panels/EasterCalendar/Board/List/Cards/Day10");
    play.Run(1s);
    play.Tap("/Interface/Panels/Unboxing/CradleButton");
    play.Run(10s);
    goTo(Scenes::Sanctuary);
    play.Tap("/Interface/Wardrobe");
    play.Run(2s);
    play.Tap("/Interface/DressUp/Pets/List/Cards/easterBunny");
    play.Run(2s);
    // The bunny gets its hat in the sanctuary, before its own room has been loaded since it was
    // won. The room must take over the hat and not start the pet bare.
    play.Tap("/Interface/DressUp/Contents/Hats/View/Cards/Hat-1");
    goTo(Scenes::BunnyRoom);
    auto& bunny = *play.Find("/Pets/easterBunny holder/easterBunny").Get<RoomPetBehaviour>();
    EXPECT_EQ(bunny.GetOriginAttachments(), std::vector<std::string>{"Hat-1"});
    // Entries of the list can be null, so each is tested before it is closed.
    for (const auto& panel : PanelsController::The().Panels())
        if (panel) panel->SetActive(false);  // all that the day brings: it hatches when it is seen
    play.RunUntil([&] { return bunny.GetStage() == Stage::Child; });
}

TEST_F(Holidays, ALockedThingOfTheWardrobeLeadsToItsCard) {
    HolidayPassController::The().ScrollToCardFromDressup(HolidayType::AdventEvent, 21);  // nothing in summer
    GoTo({2026, 12, 5});
    play.Tap("/Interface/Panels/ChristmasCalendar/Board/Close");
    // A request for a holiday that is not on must leave the closed calendar closed. The Advent
    // request after it opens the calendar and scrolls to card 21, although that card is far from
    // its day.
    HolidayPassController::The().ScrollToCardFromDressup(HolidayType::EasterEvent, 3);
    EXPECT_FALSE(play.Shows(Day(1)));
    HolidayPassController::The().ScrollToCardFromDressup(HolidayType::AdventEvent, 21);
    play.Run(2s);
    EXPECT_TRUE(play.Shows(Day(21)));
}

TEST_F(Holidays, DressTheRoom) {
    // The Christmas things stay up on 6 January and are gone by February. Only Christmas changes
    // the music; at Easter the usual tune plays on.
    for (auto [day, christmas, easter] :
         std::vector<std::tuple<engine::Date, bool, bool>>{{{2026, 7, 1}, false, false},
                                                           {{2026, 12, 1}, true, false},
                                                           {{2027, 1, 6}, true, false},
                                                           {{2027, 2, 1}, false, false},
                                                           {{2027, 3, 28}, false, true}}) {
        GoTo(day);
        EXPECT_EQ(play.Find("/Christmas").IsActive(), christmas) << day.month;
        EXPECT_EQ(play.Find("/Easter").IsActive(), easter) << day.month;
        EXPECT_EQ(play.Find("/Sounds/Music").Get<engine::AudioSource>()->clip->name,
                  christmas ? "music-dog-room-christmas" : "music-dog-room");
    }
}
