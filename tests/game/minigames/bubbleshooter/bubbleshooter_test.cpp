// The ball game, played through.

#include <gmock/gmock.h>

#include <random>

#include "engine/core/input.h"
#include "engine/render/camera.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/minigames/bubbleshooter/ball.h"
#include "game/minigames/bubbleshooter/powerupspawner.h"
#include "game/shell/panelscontroller.h"
#include "game/shell/scenesmanagement.h"
#include "game/wallet/playercontroller.h"
#include "tests/bench/room.h"
#include "tests/game/map/map.h"
#include "tests/game/minigames/bubbleshooter/bubbleshooter.h"

using namespace game::bubbleshooter;
using game::Difficulty;
using game::SavedStats;

namespace {

// Holds how many levels are won, so level 1 is played while it is 0.
constexpr const char* kLevel = "current_bubble_shooter_lvl";

class BubbleShooterWindow : public testing::TestWithParam<Bench::Size> {};

TEST_P(BubbleShooterWindow, LetsAChildWinTheFirstTwentyLevels) {
    Game game("BubbleShooter", false, GetParam());
    // The player's misses and its blind throws come from this generator; a fixed seed makes them
    // repeat.
    engine::Random::Seed(3);
    game.Run(3s);
    int lost = 0;
    for (int level = 1; level <= 20;) {
        // A new player for each try, since the fruits are counted anew. It misses its angle by up
        // to one degree to either side.
        ThrowPlayer(game, 1).Play();
        game.Run(2s);
        // The stat only reaches the number of the level being played when that level is won; after
        // a loss it is still one behind.
        const bool won = SavedStats::GetStat(kLevel) == level;
        won ? ++level : ++lost;
        // Losses add up over all twenty levels and are not reset after a win.
        ASSERT_LE(lost, 6) << "in level " << level;
        if (!won) {
            // A lost level first offers to go on, and the offer has to be closed before the loss
            // panel can be tapped.
            game.Tap("/Game/Panels/Continue/Close");
            game.Run(2s);
        }
        game.Tap(won ? "/Game/Panels/Win/Next" : "/Game/Panels/Loss/Again");
        game.Run(5s);
    }
    EXPECT_THAT(game.TakeErrors(), testing::IsEmpty());
}
INSTANTIATE_TEST_SUITE_P(Usual, BubbleShooterWindow, testing::Values(Bench::Size{1280, 720}));
INSTANTIATE_TEST_SUITE_P(Upright, BubbleShooterWindow, testing::Values(Bench::Size{720, 1280}));

TEST(BubbleShooterLevels, FirstOneIsAlsoWonByWhoNeverAims) {
    for (const Bench::Size window : {Bench::Size{1280, 720}, Bench::Size{960, 720}}) {
        Game game("BubbleShooter", false, window);
        game.Run(2s);
        // Nothing is dragged, so the arm stays as the level set it. The loop also ends on a loss,
        // and then the stat stays behind and the check below fails.
        while (ThrowPlayer::Level().IsPlaying()) {
            game.Tap(500, 320);
            game.Run(1s);
        }
        EXPECT_EQ(SavedStats::GetStat(kLevel), 1) << window.width;
    }
}

TEST(BubbleShooterLevels, ShowAllTheirFruitsInEveryWindow) {
    for (const Bench::Size window : {Bench::Size{1600, 720}, Bench::Size{960, 720}, Bench::Size{720, 1280}}) {
        Game game("BubbleShooter", false, window);
        SavedStats::SetStat(kLevel, 12);  // the widest layout
        // The stat alone does not change the level on the screen; the scene is loaded again to
        // bring it up.
        game::ScenesManagement::The().ReloadCurrentScene();
        game.Run(2s);
        for (const auto* fruit : ThrowPlayer::Level().Layout().GetAllInChildren<Target>())
            EXPECT_TRUE(IsOnScreen(engine::Vec2(engine::Camera::The().WorldToScreen(fruit->object().Position()))))
                << window.width;
    }
}

TEST(BubbleShooterLevels, TheBallInThePawFitsAWindowThatChangesItsShape) {
    Game game("BubbleShooter");
    game.Run(1s);
    // Looks the ball up anew on each call, so the same measure serves before and after the window
    // changes.
    const auto size = [&game] { return game.Find("/Hand").GetInChildren<Ball>()->object().LocalScale().x; };
    const float wide = size();
    engine::Screen::Set(720, 1280, {0, 0, 720, 1280});
    game.Run(100ms);
    EXPECT_LT(size(), wide / 2) << "else it hides the cat";
}

// A child that taps and wipes wherever it likes. With --gtest_shuffle it plays differently every time.
TEST(BubbleShooterLevels, TakeAnyTap) {
    Game play("BubbleShooter");
    // Without shuffling, the seed from gtest is 0 and the same taps come every time, so a failure
    // can be repeated.
    std::mt19937 random(static_cast<unsigned>(testing::UnitTest::GetInstance()->random_seed()));
    const auto below = [&random](float limit) { return std::uniform_real_distribution<float>(0, limit)(random); };
    const auto anywhere = [&] {
        return engine::Vec2(below(static_cast<float>(engine::Screen::Width())),
                            below(static_cast<float>(engine::Screen::Height())));
    };
    play.Run(100ms);
    SavedStats::SetStat(kLevel, static_cast<int>(below(60)));
    // Measured by the unscaled clock, because a tap may well hit the pause button, and a clock
    // that stands still would never end the loop.
    for (double end = engine::Time::UnscaledNow() + 60; engine::Time::UnscaledNow() < end;) {
        // An ad can cover the game at any moment; it is ended with true or false at even odds.
        if (play.App().Covering()) play.EndAd(below(2) < 1);
        play.Press(anywhere());
        play.Run(Bench::Seconds(below(0.2f)));
        // Half of the presses move before they are released, the others stay taps.
        if (below(2) < 1) play.MoveTo(anywhere());
        play.Run(Bench::Seconds(below(0.2f)));
        play.Release();
        play.Run(Bench::Seconds(below(0.8f)));
    }
    EXPECT_THAT(play.TakeErrors(), testing::IsEmpty());
}

// The first five come in their order. After that the place in the round sets the difficulty: 6 is
// place 1, and the only Medium level is index 1. Levels 5, 10 and 15 all fall on place 0, which is
// Easy, and go through the three Easy ones as 2, 3 and 0.
TEST(BubbleShooterLevels, ReturnByDifficultyBehindTheLastOne) {
    Levels levels;
    using enum Difficulty;
    for (const Difficulty difficulty : {Easy, Medium, Easy, Easy, Hard})
        levels.levels.push_back({.difficulty = difficulty});
    const std::pair<int, int> cases[]{{0, 0}, {4, 4}, {5, 2}, {6, 1}, {9, 4}, {10, 3}, {15, 0}, {12, 2}};
    for (const auto& [level, index] : cases) EXPECT_EQ(levels.GetLevelIndex(level), index) << "level " << level;
}

TEST(BubbleShooterLevels, PayMoreForSparedBallsAndHarderLevels) {
    EXPECT_EQ(CalculateReward(3, Difficulty::Medium, 1), 28);
    // The factor applies to the whole reward: 28 * 1.29 is 36.12, paid as 36.
    EXPECT_EQ(CalculateReward(3, Difficulty::Medium, 1.29f), 36);
    EXPECT_EQ(CalculateReward(0, Difficulty::Hard, 1), 30);
}

class Throwing : public testing::Test {
protected:
    Throwing() { game.Run(3s); }
    // Counts levels from 1, while the stat counts those won, hence the one less.
    void PlayLevel(int level) {
        SavedStats::SetStat(kLevel, level - 1);
        game::ScenesManagement::The().ReloadCurrentScene();
        game.Run(2s);
    }
    // Throws at the upper stop of the arm until the level no longer plays, then leaves a second
    // for what follows, such as the consolation coins and the panel.
    void ThrowAllAway(ThrowPlayer& player) {
        while (ThrowPlayer::Level().IsPlaying()) {
            if (ThrowPlayer::Level().IsAiming()) player.ThrowBall(-85);
            game.Run(500ms);
        }
        game.Run(1s);
    }
    // The ball still in the paw hangs under the hand and is not counted here.
    std::size_t BallsInFlight() { return game.Find("/Balls").Children().size(); }
    static int Coins() { return game::PlayerController::GetPlayer()->GetMoney(); }
    Game game{"BubbleShooter"};
};

TEST(ThrowingInAnUprightWindow, OneWipeTurnsTheArmAllTheWayAndAShortOneAims) {
    Game game("BubbleShooter", false, {720, 1280});
    game.Run(3s);
    ThrowPlayer player(game);
    const auto wipe = [&game](float from, float to) {
        game.Drag(engine::Vec2(from, 300), engine::Vec2(to, 300), 200ms);
    };
    // Half the width of the window is enough to go from any angle to the stop at the other end.
    wipe(100, 460);
    EXPECT_NEAR(player.Angle(), 20, 0.1);
    wipe(460, 100);
    EXPECT_NEAR(player.Angle(), -85, 0.1);
    wipe(460, 480);
    // At the scale of a wide window 20 pixels would turn only 4.8 degrees, to -80.2. More than
    // that shows that a pixel counts for more in a narrow one.
    EXPECT_GT(player.Angle(), -80);
}

TEST_F(Throwing, ADragAimsAndOnlyATapThrows) {
    ThrowPlayer player(game);
    player.AimAt(-40);
    EXPECT_NEAR(player.Angle(), -40, 0.1);
    // Far beyond the range, so the arm has to stop at -85 and not turn round.
    player.AimAt(-400);
    EXPECT_NEAR(player.Angle(), -85, 0.1);
    game.Run(500ms);
    EXPECT_EQ(BallsInFlight(), 0u);
    // Buttons take their taps for themselves: neither pausing nor resuming may let a ball go.
    game.Tap("/Interface/Pause");
    game.Run(1s);
    EXPECT_EQ(BallsInFlight(), 0u);
    game.Tap("/Game/Panels/Pause/Resume");
    game.Run(1s);
    EXPECT_EQ(BallsInFlight(), 0u);
    // However long the finger rests, without moving it is still a tap and throws on release.
    game.Press({640, 40});
    game.Run(3s);  // to look where it will fly
    game.Release();
    game.Run(500ms);
    EXPECT_EQ(BallsInFlight(), 1u);
}

// Another finger lies on the edge of the screen all the time.
TEST_F(Throwing, CarefulHandsAimAndThrowBesideAHandThatRests) {
    ThrowPlayer player(game);
    player.AimAt(-40);
    engine::Input::QueueTouch(7, {1270, 300}, engine::TouchPhase::Began);
    game.Run(1s);
    game.Press({640, 300});
    // Such small moves have to add up; if each were dropped as trembling, the arm would stay at
    // -40.
    for (int pixels = 1; pixels <= 60; ++pixels) {  // a pixel in two frames
        game.MoveTo({640 + pixels, 300});
        game.Frame();
    }
    game.Release();
    game.Run(1s);
    // The reverse of kPixelsPerDegree: 60 pixels are 14.4 degrees, which leads to -25.6.
    EXPECT_NEAR(player.Angle(), -40 + 60 * 0.008f / 3.5f * 105, 0.5f);
    EXPECT_EQ(BallsInFlight(), 0u);

    game.Tap(640, 300);
    game.Run(500ms);
    EXPECT_EQ(BallsInFlight(), 1u);
    engine::Input::QueueTouch(7, {1270, 300}, engine::TouchPhase::Ended);
    game.Run(500ms);
    // Lifting the resting finger must not count as a tap of its own and throw a second ball.
    EXPECT_EQ(BallsInFlight(), 1u);
}

TEST_F(Throwing, AHandHelpsWhoHesitatesOrThrowsWithoutAiming) {
    const auto helps = [this](const char* hand) { return game.Find(hand).IsActiveInHierarchy(); };
    const char *aim = "/Interface/HintAim", *tap = "/Interface/HintTap";
    ThrowPlayer player(game);
    EXPECT_TRUE(helps(aim)) << "a beginner";
    player.AimAt(-40);
    EXPECT_TRUE(helps(tap));
    game.Tap(640, 300);
    game.Run(1s);
    EXPECT_FALSE(helps(aim) || helps(tap));
    // With the second above, eight seconds have passed since the throw.
    game.Run(7s);
    EXPECT_TRUE(helps(aim)) << "hesitates";
    game.Tap(640, 300);
    game.Run(1s);
    EXPECT_TRUE(helps(aim)) << "did not aim";
    player.AimAt(-50);
    // Unlike the first aim, this one brings no hand for the tap: the player has shown to know it.
    EXPECT_FALSE(helps(aim) || helps(tap));
}

TEST_F(Throwing, EachTimeTheBallsAreGoneThereIsOneOfferAndOneEnd) {
    ThrowPlayer player(game);
    const int coins = Coins();
    ThrowAllAway(player);
    // Measured and not written down, so the test holds whatever the amount is; only its repetition
    // matters.
    const int consolation = Coins() - coins;
    EXPECT_GT(consolation, 0);
    game.Tap("/Game/Panels/Continue/Watch");
    game.Frame();
    game.EndAd(true);
    game.Run(1s);
    EXPECT_TRUE(game.Reads("2"));
    ThrowAllAway(player);
    EXPECT_EQ(Coins(), coins + 2 * consolation);
    game.Run(12s);  // nobody answers
    EXPECT_TRUE(game.Shows("/Game/Panels/Loss/Again"));
    // The coins came with the end of the balls, so the loss panel must not pay them again.
    EXPECT_EQ(Coins(), coins + 2 * consolation);
    EXPECT_EQ(SavedStats::GetStat(kLevel), 0);
}

TEST_F(Throwing, ABallThatLiesStillCountsAsGone) {
    ThrowPlayer player(game);
    player.ThrowBall(-85);
    game.Run(500ms);
    auto& ball = *game.Find("/Balls").Children().front();
    // The shelf's top lies at -1.9 and the ball is put just above it, so it comes to rest and
    // never falls out of the picture.
    auto& floor = engine::GameObject::Create("Shelf");
    floor.SetPosition({0, -2, 0});
    floor.Add<engine::BoxCollider2D>().SetSize({4, 0.2f});
    ball.SetPosition({0, -1.5f, 0});
    // Still there after two seconds: a short rest is not taken for the end.
    game.Run(2s);
    EXPECT_EQ(BallsInFlight(), 1u);
    game.Run(20s);
    EXPECT_EQ(BallsInFlight(), 0u);
}

TEST_F(Throwing, TheBigBallWaitsWhereAFruitWasAndLastsAWhile) {
    PowerUpSpawner::The().SpawnBigBallPowerUp();
    EXPECT_THROW(game.Find("BigBall"), std::exception) << "not in the first levels";
    PlayLevel(4);
    ThrowPlayer player(game);
    // Clears the fruits away, since the big ball only appears in a place where one has been.
    for (engine::GameObject* fruit : ThrowPlayer::Level().Layout().Children()) fruit->Child("Target")->Destroy();
    game.Frame();
    PowerUpSpawner::The().SpawnBigBallPowerUp();
    game.Run(100ms);
    player.ThrowBall(-85);
    game.Run(300ms);
    auto& ball = *game.Find("/Balls").Children().front();
    const float size = ball.LocalScale().x;
    // Puts the ball right onto the power-up, so that the test does not hang on aim. The size is
    // read before, as the touch changes it.
    ball.SetPosition(game.Find("BigBall").Position());
    game.Run(500ms);
    EXPECT_NEAR(ball.LocalScale().x, size * 1.8f, 0.01);
    EXPECT_THROW(game.Find("BigBall"), std::exception);
}

TEST(ThrowArcade, TakesTheCatWithItsCompanionAlongAndBringsAPresentBack) {
    Game game("CatRoom");
    Hatch(game);
    GiveBuilding(game::MapObjectEnum::CatsRoom);
    Puppy().SetAttachedCompanion(game::CompanionBreed::Duck1);
    Puppy().DebugSetWalkToAction(game::PetState::Arcade);
    game.RunUntil([] { return game::PanelsController::Instance()->IsMiniGamePanelActive(); });
    game.Run(1s);
    game.Tap("/Interface/Panels/Arcade/Games/CatsPlayButtons/BubbleShooter");
    game.Run(4s);
    EXPECT_TRUE(game.Find("/Stage/Side/Cat").Get<engine::SkeletonAnimation>()->initialSkin.ends_with("CatChild"));
    EXPECT_TRUE(game.Find("/Stage/Side/SitInRoom/Duck").IsActiveInHierarchy());
    // No mistake is given, so it throws exactly at the chosen angle; the win panel is expected
    // next.
    ThrowPlayer(game).Play();
    game.Run(3s);
    game.Tap("/Game/Panels/Win/Home");
    game.Run(4s);
    // Stops here if the way home failed, since looking for the present in another scene would tell
    // nothing.
    ASSERT_EQ(game::ScenesManagement::GetActiveSceneName(), "CatRoom");
    EXPECT_NO_THROW(game.Find("CoinGiftBox"));
    EXPECT_THAT(game.TakeErrors(), testing::IsEmpty());
}

}  // namespace
