// Rooms get other looks.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/render/camera.h"
#include "engine/render/particlesystem.h"
#include "engine/render/sprite.h"
#include "engine/render/spriterenderer.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/skeleton/skeletonrenderer.h"
#include "engine/ui/pointers.h"
#include "game/decor/decoratable.h"
#include "game/decor/decorcontroller.h"
#include "game/decor/decordatacontainer.h"
#include "game/decor/decordatahandler.h"
#include "game/decor/decoritem.h"
#include "game/decor/itemclickbounds.h"
#include "game/economy/giftboxprogresshandler.h"
#include "game/pets/pethatching.h"
#include "game/props/ledscontroller.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/activebranch.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/startscreencontroller.h"
#include "game/wallet/playercontroller.h"
#include "tests/bench/room.h"

using namespace game;
using testing::IsEmpty;

namespace {

// Plays the decorating of rooms through taps on a running game and checks which look a thing ends
// up with, what is paid, and what becomes of pets, presents, lights and camera meanwhile. The
// usual path is Enter, Pick a thing, tap a theme below kThemes, perhaps buy it, and Leave; a look
// that is not paid is shown at once but taken back at the end. Cases that need another room,
// window size or start build their own Game instead of using the fixture.
const std::string kThemes = "/Interface/Decor/Themes/";

// Each case gets a new game with a hatched pet and 20 more coins. TearDown demands that no error
// was reported, so a case that expects one has to take it itself.
struct Decorating : testing::Test {
    void SetUp() override {
        Hatch(play);
        TestRemoveNeeds();
        PlayerController::Instance()->IncreaseMoney(20, false);
        // Drops what was reported during the preparation, so that TearDown judges only the case
        // itself.
        play.TakeErrors();
    }
    void TearDown() override { EXPECT_THAT(play.TakeErrors(), IsEmpty()); }

    // Waits for the button and then a second more, so that the taps that follow do not fall into
    // the way in.
    void Enter() {
        DecorController::Instance()->EnterDecor();
        play.RunUntil([this] { return play.Shows("/Interface/Decor/Done"); });
        play.Run(1s);
    }
    // Taps once only. While an unpaid look is on show the first taps merely make its price jump,
    // so a case in that state has to tap Done before it calls this.
    void Leave() {
        play.Tap("/Interface/Decor/Done");
        play.RunUntil([] { return !ActiveBranch::Is(Branch::Decor); });
        play.Run(1500ms);
    }
    // Takes a place and not a path: the second tap lands on whatever lies there by then, even if
    // the first one has made the button vanish. The 200 ms also pass after the last tap.
    void TapOn(engine::Vec2 place) {  // as children do
        for (int tap = 0; tap < 2; ++tap, play.Run(200ms)) play.Tap(place);
    }
    // Asks for the whole chain of parents, so a tick on a panel that is put away does not count.
    bool IsTicked(const std::string& theme) { return play.Find(kThemes + theme + "/Tick").IsActiveInHierarchy(); }
    // Gives the look the thing has at this moment, which may be one that is only tried on and not
    // owned.
    Theme ThemeOf(const std::string& item) { return play.Find("/DecorItems/" + item).Get<DecorItem>()->CurrentTheme(); }
    // Fits things with a single Bounds. The window and the floor have several places to tap, and
    // cases tap those by their full path.
    void Pick(const std::string& item) {
        play.Tap("/DecorItems/" + item + "/Bounds/Pointer");
        play.Run(600ms);
    }

    Game play{"DogRoom"};
};

struct DecoratedRoom : testing::TestWithParam<const char*> {};

}  // namespace

// Follows one bed through trying on, buying, trying another, leaving and starting again. The coins
// go from 20 to 10, so the look costs 10, and a tick stands for owned and chosen, not for shown.
TEST_F(Decorating, WhatIsOnlyLookedAtGoesAndWhatIsBoughtStays) {
    Enter();
    EXPECT_LT(Puppy().object().Position().x, -40) << "the pet is in the way";
    Pick("dog-bed");
    play.Tap(kThemes + "Special2");
    EXPECT_EQ(ThemeOf("dog-bed"), Theme::Special2);
    EXPECT_FALSE(IsTicked("Special2")) << "it is not paid yet";
    play.Tap(kThemes + "BuyForCoins");
    EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), 10);
    EXPECT_TRUE(IsTicked("Special2"));
    play.Tap(kThemes + "Special1");
    EXPECT_EQ(ThemeOf("dog-bed"), Theme::Special1);
    // Special1 is unpaid here, so these two taps may not lead out yet; the single tap in Leave
    // then does.
    TapOn(play.PlaceOf("/Interface/Decor/Done"));
    play.Run(2s);
    EXPECT_EQ(ThemeOf("dog-bed"), Theme::Special1) << "first its price jumps";
    Leave();
    // Falls back to the look that was bought last, not to the one the room began with.
    EXPECT_EQ(ThemeOf("dog-bed"), Theme::Special2);
    EXPECT_GT(Puppy().object().Position().x, -25);

    // Starting again shows that the purchase was saved and does not live in memory only.
    play.Restart();
    PressPlay(play);
    EXPECT_EQ(ThemeOf("dog-bed"), Theme::Special2);
    Enter();
    Pick("dog-bed");
    play.Tap(kThemes + "Default");  // free, and so it stays
    Leave();
    EXPECT_EQ(ThemeOf("dog-bed"), Theme::Default);
    // Going back to the free look must not give up what was paid for.
    EXPECT_TRUE(DecorDataHandler::Instance()->IsThemeUnlocked("dog-bed", Theme::Special2));
}

TEST_F(Decorating, WhoKeepsTappingOnTheWayOutGetsOut) {
    Enter();
    Pick("dog-bed");
    play.Tap(kThemes + "Special2");
    // The place is read once, while the button is surely there; a later tap may find it gone.
    const engine::Vec2 done = play.PlaceOf("/Interface/Decor/Done");
    for (int tap = 0; tap < 3; ++tap, play.Run(200ms)) play.Tap(done);
    // The three taps take 600 ms together. The first may be spent on the jumping price, but the
    // rest must lead out within two seconds.
    play.RunUntil([] { return !ActiveBranch::Is(Branch::Decor); }, 2s);
}

// Closing the themes has to take back an unpaid look just as leaving does, and the second tap on
// Close must not pick what lies behind it.
TEST_F(Decorating, TheThemesCanBePutAwayToReachTheFloor) {
    const std::string floor = "/DecorItems/dog-floor/Bounds3/Pointer";
    Enter();
    Pick("dog-bed");
    play.Tap(kThemes + "Special2");
    EXPECT_FALSE(play.Shows(floor));
    TapOn(play.PlaceOf(kThemes + "Close"));
    EXPECT_FALSE(play.Shows(kThemes + "Close"));
    EXPECT_EQ(ThemeOf("dog-bed"), Theme::Default);
    // The first tap brings up the themes, perhaps right under the finger. The second must not
    // choose one of them, so the floor keeps its default look.
    TapOn(play.PlaceOf(floor));
    EXPECT_EQ(ThemeOf("dog-floor"), Theme::Default) << "the themes have come up there";
    play.Tap(kThemes + "Cash1");
    EXPECT_EQ(ThemeOf("dog-floor"), Theme::Cash1);
    play.Tap(kThemes + "Close");
    Leave();
}

TEST_F(Decorating, ArrowsLeadToThePresentsAgainAfterwards) {
    GiftBoxProgressHandler::The().SpawnClothesGiftBox();
    // Moves the view to the right, so that the present lies beyond the left edge and its arrow has
    // a reason to show.
    CameraMovementController::The().UpdateHorizontalPosition(100);
    play.Run(100ms);
    EXPECT_TRUE(play.Shows("/Interface/Hints/GiftLeft"));
    Enter();
    EXPECT_FALSE(play.Shows("/Interface/Hints/GiftLeft")) << "they are put away";
    Leave();
    EXPECT_TRUE(play.Shows("/Interface/Hints/GiftLeft"));
}

TEST_F(Decorating, APresentThatWasJustOpenedIsGoneAfterwards) {
    GiftBoxProgressHandler::The().SpawnClothesGiftBox();
    play.Run(100ms);
    play.Tap("/Presents/ClothesGiftBox");
    // No time passes between the tap on the present and this call, so decorating begins while the
    // present is still opening.
    Enter();
    play.Tap("/Interface/Decor/Done");
    play.RunUntil([] { return !ActiveBranch::Is(Branch::Decor); });
    // Looks after 100 ms and does not use Leave, whose 1.5 seconds would give a present that came
    // back time to go again.
    play.Run(100ms);
    EXPECT_FALSE(engine::World::Find("/Presents/ClothesGiftBox/Look")) << "it would burst once more";
}

TEST_F(Decorating, LightsThatAreOutStayOut) {
    auto& lights = *play.Find("/Room/LightStrip/Lit").Get<engine::SkeletonAnimation>();
    // Switches the lights before decorating starts. The alpha must then be 0 both while the window
    // is being decorated and after leaving, or the mode has put its own state over theirs.
    play.Find("/Room/LightStrip").Get<LedsController>()->ChangeGlowState();
    play.Run(300ms);
    Enter();
    play.Tap("/DecorItems/dog-window/Window/Pointer");
    play.Run(400ms);
    EXPECT_EQ(lights.GetAlpha(), 0);
    Leave();
    EXPECT_EQ(lights.GetAlpha(), 0);
}

TEST(DecoratedMap, ItsHousesDoNotBlinkAsOne) {
    Game play("MainMap");
    PressPlay(play);
    const auto& house = *play.Find("/Houses/CatsRoom/Room/Visual").Get<engine::SkeletonAnimation>();
    // Read before decorating and compared for exact equality afterwards: the pace has to be put
    // back as it was, not set to a common value.
    const float pace = house.timeScale;
    DecorController::The().EnterDecor();
    play.Run(2s);
    DecorController::The().ExitDecor();
    play.Run(1s);
    EXPECT_EQ(house.timeScale, pace);
}

// The camera is centred on the toy before it is picked, and once the themes are up the topmost
// object at the toy must still be the toy. One of the rooms is narrow at that place, which limits
// how far the camera can give way.
TEST(DecorThemes, DoNotHideTheThing) {
    struct {
        const char *room, *thing;
        Bench::Size screen;
    } cases[] = {{"DogRoom", "dog-water-toy", {1280, 720}},
                 {"BunnyRoom", "bunny-xylophone", {1600, 720}}};  // the room ends there
    for (const auto& [room, thing, screen] : cases) {
        SCOPED_TRACE(thing);
        Game play(room, false, screen);
        Hatch(play);
        DecorController::The().EnterDecor();
        play.Run(3s);
        const engine::GameObject& toy = play.Find(std::string("/DecorItems/") + thing + "/Bounds");
        CameraMovementController::The().UpdateHorizontalPosition(toy.Position().x);
        play.Tap(toy.Path() + "/Pointer");
        play.Run(1s);
        // Aims half a unit above the toy's origin.
        const engine::Vec3 onScreen = engine::Camera::The().WorldToScreen(toy.Position() + engine::Vec3(0, 0.5f, 0));
        EXPECT_EQ(engine::HitTest(onScreen).object->Path(), toy.Path());
        // These games do not come from the fixture, so the errors are checked here.
        EXPECT_THAT(play.TakeErrors(), IsEmpty());
    }
}

TEST_F(Decorating, ToysAtTheWallArePickedUpToTheirTop) {
    Enter();
    for (const auto& [toy, item] : {std::pair("TyreSwing", "dog-tyre-swing"), {"SausageSwing", "dog-sausage-swing"}}) {
        const engine::GameObject& thing = play.Find(std::string("/Toys/") + toy);
        CameraMovementController::The().UpdateHorizontalPosition(thing.Position().x);
        // One frame lets the new camera position take effect before the bounds and the place on
        // screen are worked out.
        play.Frame();
        engine::Bounds seen;
        thing.GetInChildren<engine::SkeletonRenderer>()->WorldBounds(seen);
        // A point near the upper right of what is drawn: with a lower edge at 2 and a height of 5
        // it lies at 2 + 0.8 * 5 = 6. It is taken from the drawn skeleton, so the area that can be
        // tapped has to reach as high as the picture.
        const engine::Vec3 top = seen.min + seen.Size() * engine::Vec3(0.7f, 0.8f, 0.8f);
        const engine::PointerHit hit = engine::HitTest(engine::Vec2(engine::Camera::The().WorldToScreen(top)));
        EXPECT_EQ(hit.object->Path(), std::string("/DecorItems/") + item + "/Bounds");
    }
}

TEST(Decor, WhatIsStillToComeLeavesTheFingerToTheWindowBehindIt) {
    Game play("DogRoom");
    PressPlay(play);
    DecorController::The().EnterDecor();
    play.Run(3s);
    const engine::GameObject& window = play.Find("/DecorItems/dog-window/Window3");  // behind the sausage swing
    CameraMovementController::The().UpdateHorizontalPosition(window.Position().x);
    play.Run(100ms);
    const engine::Vec3 onScreen = engine::Camera::The().WorldToScreen(window.Position());
    EXPECT_EQ(engine::HitTest(engine::Vec2(onScreen)).object->Path(), window.Path());
}

TEST(UprightWindow, ShowsEveryLookHoweverQuicklyOneFollowsTheOther) {
    Game play("DogRoom", false, {720, 1280});
    Hatch(play);
    DecorController::The().EnterDecor();
    play.RunUntil([&] { return play.Shows("/Interface/Decor/Done"); });
    play.Run(1s);
    play.Tap("/DecorItems/dog-floor/Bounds3/Pointer");
    play.Run(600ms);
    const DecorItem& floor = *play.Find("/DecorItems/dog-floor").Get<DecorItem>();
    // The looks follow each other after 200 ms, a third of the wait after picking a thing, so a
    // change may still be under way when the next one is asked for. The newest has to win each
    // time.
    for (Theme theme : {Theme::Cash1, Theme::Special1, Theme::Special2}) {
        play.Tap(kThemes + ToString(theme));
        play.Run(200ms);
        EXPECT_EQ(floor.CurrentTheme(), theme);
    }
}

// The second tap falls where the button was. If it picked the lamp behind, the last theme would go
// to the lamp and the window would stay at Special2.
TEST_F(Decorating, WhoTapsTwiceToBuyStaysWithTheThing) {
    Enter();
    play.Tap("/DecorItems/dog-window/Window/Pointer");
    play.Run(600ms);
    play.Tap(kThemes + "Special2");
    play.Run(600ms);
    TapOn(play.PlaceOf(kThemes + "BuyForCoins"));  // the lava lamp stands behind the button
    play.Run(300ms);
    play.Tap(kThemes + "Special1");
    EXPECT_EQ(ThemeOf("dog-window"), Theme::Special1);
}

TEST_F(Decorating, ATapWhileTheScreenIsStillUncoveredLocksNothing) {
    // The screen is covered first and uncovered by the callback. Entering during that time has to
    // be refused without leaving anything half switched, which the later Enter and Leave prove.
    ScenesManagement::Instance()->FadeInScreen(std::string("DogRoom"), false,
                                               [] { ScenesManagement::Instance()->FadeOut(); });
    DecorController::Instance()->EnterDecor();
    EXPECT_FALSE(ActiveBranch::Is(Branch::Decor));
    play.Run(2s);
    Enter();
    Leave();
    EXPECT_TRUE(play.Shows("/Interface/Pause"));
}

TEST_F(Decorating, APauseAtTheSameMomentLeavesThePetsAway) {
    DecorController::The().EnterDecor();
    // No frame runs between the two calls, so the pause meets decorating at its very start.
    // Afterwards the mode must still be on and the pet still out of the room.
    StartScreenController::The().PauseGame();  // with another finger
    play.Run(2s);
    play.Tap("Play");
    play.Run(2s);
    EXPECT_TRUE(ActiveBranch::Is(Branch::Decor));
    EXPECT_LT(Puppy().object().Position().x, -40);
}

TEST_F(Decorating, TheTimeAwayCountsOnce) {
    play.Find("/Pets/dalmatian holder/dalmatian").SetActive(true);
    play.Run(200ms);
    RoomPetBehaviour& egg = *RoomPetBehaviour::PetsInRoom().at(1);
    Enter();
    // Set after Enter, so that the way in does not count towards the time.
    egg.Hatching().SetHatchTime(1000, 0);
    play.Run(20s);
    play.Pause(30s);
    play.Run(10s);
    Leave();
    // 20 + 30 + 10 seconds make 60, so about 940 are left. Counting the pause twice would give
    // 910, far outside the tolerance of 5, which is there for the way out.
    EXPECT_NEAR(egg.Hatching().GetHatchTime(), 1000 - 60, 5);
}

TEST_F(Decorating, APresentIsALookThatIsNotOwnedYet) {
    DecorDataHandler& decor = *DecorDataHandler::Instance();
    std::set<std::string> given;
    // Ends when nothing locked is left to give. Each round unlocks one look, and an item that
    // comes up again stops the case, as the loop might otherwise never end.
    while (const DecorDataContainerSO* item = decor.GetRandomLockedDecor()) {
        EXPECT_NE(item->Room(), RoomType::CatsRoom) << "that house is not built";
        ASSERT_TRUE(given.insert(item->Id()).second) << item->Id() << " twice";
        decor.UnlockTheme(*item, Theme::Cash1);
        // A present is owned but not put on: the room changes only when the child chooses it.
        EXPECT_EQ(decor.GetSelectedTheme(item->Id()), Theme::Default);
        EXPECT_TRUE(item->AnyThemeHasNotification());
    }
    // Each thing found in the room has to be reachable as a present, either through a box of its
    // own or through the random choice above.
    for (const DecorItem* item : engine::World::FindAll<DecorItem>())
        EXPECT_TRUE(item->GetCorrespondingGiftBox() || given.contains(item->ItemData().Id())) << item->object().name;
    EXPECT_TRUE(DecorController::Instance()->HasNewNotifications());
}

TEST(FruitTree, TakesItsBasketAndItsLeavesAlong) {
    Game play("BunnyRoom");
    Hatch(play);
    const auto basket = [&] {
        return play.Find("/Toys/MiniTree/Visual/Fruit/Basket").Get<engine::SpriteRenderer>()->sprite->name;
    };
    // Taken before the change, as the other look hangs the fruit on the opposite side: an x of 2
    // has to become -2.
    const float side = play.Find("/Toys/MiniTree/Visual/Fruit").LocalPosition().x;
    play.Find("/DecorItems/bunny-mini-tree").Get<DecorItem>()->ChangeTheme(Theme::Cash1, false);
    play.Run(100ms);
    EXPECT_EQ(basket(), "objects/basket-cash1");
    EXPECT_EQ(play.Find("/Toys/MiniTree/Visual/Fruit").LocalPosition().x, -side);
    Puppy().DebugSetWalkToAction(PetState::MiniTree);
    const auto leaves = [&](const char* theme) {
        return play.Find(std::string("/Toys/MiniTree/Leaves/") + theme).Get<engine::ParticleSystem>()->IsPlaying();
    };
    // The pet has to walk to the tree before leaves fall, hence the long limit. Only the leaves of
    // the chosen look may fall then.
    play.RunUntil([&] { return leaves("Cash1"); }, 40s);
    EXPECT_FALSE(leaves("Default"));
}

TEST_P(DecoratedRoom, HasManyThingsWithFourLooks) {
    Game play(GetParam());
    play.Run(1s);
    int things = 0;
    for (const DecorItem* item : engine::World::FindAll<DecorItem>(true)) {
        ++things;
        EXPECT_TRUE(item->GetInChildren<ItemClickBounds>(true)) << item->object().name;
        for (Theme theme : {Theme::Default, Theme::Cash1, Theme::Special1, Theme::Special2}) {
            const ItemThemeChangeData& data = item->ItemData().GetItemThemeChangeData(theme);
            // The theme is compared as well, because a lookup that fell back to another entry
            // would still bring a picture.
            EXPECT_TRUE(data.theme == theme && data.buttonImage) << item->object().name << " " << ToString(theme);
            const auto parts = item->object().GetAllInChildren<Decoratable>(true);
            // It is enough that one part of the thing changes with the theme; the others may look
            // the same in all four.
            EXPECT_TRUE(std::ranges::any_of(parts, [theme](const auto* part) { return part->HasThemeSetup(theme); }));
        }
    }
    // Without this a room in which no things are found would pass, as the loop would check
    // nothing.
    EXPECT_GE(things, 8);
}

INSTANTIATE_TEST_SUITE_P(Rooms, DecoratedRoom, testing::Values("DogRoom", "CatRoom", "BunnyRoom"));
