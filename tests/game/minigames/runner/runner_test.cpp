// The runner, played through.

#include <gmock/gmock.h>

#include <random>

#include "engine/audio/audio.h"
#include "engine/audio/audioclip.h"
#include "engine/core/input.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "engine/render/camera.h"
#include "engine/skeleton/skeletonrenderer.h"
#include "game/animation/animationscontroller.h"
#include "game/companions/minigamecompanioncontroller.h"
#include "game/minigames/runner/collisionshandler.h"
#include "game/minigames/runner/runnergame.h"
#include "game/minigames/runner/skins.h"
#include "game/records/savedstats.h"
#include "tests/game/minigames/runner/runner.h"

using namespace game::runner;

namespace {

// Plays the runner with simulated fingers and checks what the run leaves behind: lives, saved
// stats, panels, sounds and places. Each test opens its own Game, touches buttons by their path
// and lets time pass, and then reads the dog, the scene tree and SavedStats. Level tests ride the
// way as the game builds it, while the Run fixture clears the way and puts down single obstacles.
// The dog moves on whenever time runs, so the order of placing, tapping and running decides what
// is met and when.
TEST(RunnerLevels, FirstTenCanBeWonByAChild) {
    Game game("Runner");
    // RunnerPlayer draws its timing error from engine::Random, so the seed makes those draws start
    // from the same point each time.
    engine::Random::Seed(3);
    game.Run(5s);
    int lost = 0;
    // The level is raised only by a win, so a lost one is played again.
    for (int level = 1; level <= 10;) {
        // A new player starts with no actions and no handled pieces. Its error is in seconds: at a
        // speed of 10, 0.12 moves the tap by up to 1.2 units either way. It is drawn again in each
        // frame and the first draw that fits lets the tap through, so the player tends to be
        // early.
        RunnerPlayer player(game, 0.12f);
        player.Play();
        EXPECT_GT(player.Actions(), 0) << "nothing in the way of level " << level;
        game.Run(4s);
        const bool won = player.Dog().GetFinished();
        won ? ++level : ++lost;
        // Losses are not reset by a win: three are allowed over all ten levels together.
        ASSERT_LE(lost, 3) << "in level " << level;
        if (!won) {
            // The offer to go on stands before the loss panel and has to be declined before Again
            // can be tapped.
            game.Tap("/Game/Panels/Continue/Close");
            game.Run(2s);
        }
        game.Tap(won ? "/Game/Panels/Win/Next" : "/Game/Panels/Loss/Again");
        game.Run(8s);
    }
    // The game counts levels from 0 and this loop from 1, so ten wins leave it at 10, the eleventh
    // level.
    EXPECT_EQ(LevelGenerator::The().GetCurrentLevel(), 10);
    EXPECT_TRUE(game.TakeErrors().empty());
}

// A child that presses both buttons all the time.
TEST(RunnerLevels, NobodyLosesTheFirstOne) {
    Game game("Runner");
    game.Run(4s);
    const auto& dog = RunnerPlayer::Dog();
    while (!dog.GetFinished()) {
        game.Tap("/Interface/Hud/Jump");
        game.Run(100ms);
        // The finish may have been crossed during the 100 ms above, and then no further tap should
        // follow.
        if (!dog.GetFinished()) game.Tap("/Interface/Hud/Crouch");
    }
    for (const char* lesson : {"jump", "jumpAgain", "jumpOnceMore"})
        EXPECT_EQ(game::SavedStats::GetStat("tutorial_" + std::string(lesson) + "_completed"), 1) << lesson;
    // Read before the two seconds in which the win panel appears: the level has to be saved at the
    // finish itself.
    EXPECT_EQ(game::SavedStats::GetStat("current_runner_level"), 1) << "also for who leaves before the dog stands";
    game.Run(2s);
    EXPECT_TRUE(game.Find("/Game/Panels/Win").IsActive());
}

TEST(RunnerLevels, TeachWhatWasMissedInTheNextRuns) {
    Game game("Runner");
    game.Run(100ms);
    const auto stat = [](const char* lesson) { return "tutorial_" + std::string(lesson) + "_completed"; };
    // With these two marked as learnt, jumpAgain is the jump lesson left over, and crouch comes
    // after it.
    for (const char* learnt : {"jump", "jumpOnceMore"}) game::SavedStats::SetStat(stat(learnt), 1);
    for (const auto& [lesson, button] : {std::pair("jumpAgain", "Jump"), {"crouch", "Crouch"}}) {
        kGame.PlaySpecificLevel(3);
        game.Run(1s);
        // The tap waits for the hand, so it answers the lesson and is no lucky jump.
        game.RunUntil([&] { return game.Find("/Interface/Hud/" + std::string(button) + "Hand").IsActive(); });
        game.Tap("/Interface/Hud/" + std::string(button));
        game.Run(1s);
        EXPECT_EQ(game::SavedStats::GetStat(stat(lesson)), 1) << lesson;
        EXPECT_TRUE(RunnerPlayer::Dog().IsRunning()) << "over or under it";
    }
}

TEST(RunnerLevels, TeachNobodyWhatHeDoesByHimself) {
    Game game("Runner");
    const auto rideTo = [&game](float x) {
        game.RunUntil([x] { return RunnerPlayer::Dog().object().Position().x > x; });
    };
    // Nothing waits for the hand here: the child jumps unasked, and the lesson has to count as
    // learnt by 23.
    rideTo(17);
    game.Tap("/Interface/Hud/Jump");
    rideTo(23);  // over the first basket
    EXPECT_EQ(game::SavedStats::GetStat("tutorial_jump_completed"), 1);
}

TEST(RunnerLevels, TeachAlsoBehindACrateThatTheDogHasBroken) {
    Game game("Runner");
    // Level 0 is started again until its lesson at 20 comes with a crate, as not each build has
    // one.
    do {
        game.Run(100ms);
        kGame.PlaySpecificLevel(0);
        game.Run(500ms);
    } while (!game.Find("/Track/Lessons/JumpAt20/Crate").IsActive());
    game.RunUntil([] { return RunnerPlayer::Dog().object().Position().x > 14.7f; });
    game.Tap("/Interface/Hud/Jump");  // too early: it comes down on the crate
    game.RunUntil([&game] { return game.Find("/Interface/Hud/JumpHand").IsActive(); });
    game.Run(2s);  // the child looks at the hand
    game.Tap("/Interface/Hud/Jump");
    EXPECT_TRUE(RunnerPlayer::Dog().IsRunning());
}

TEST(RunnerLevels, ShowWhatComesInTimeInEveryWindow) {
    // The widths are about 2.2, 1.3 and 0.56 times the heights. The upright window is the hard
    // one, as the point 7 units ahead of the dog has the least room there.
    for (const Bench::Size window : {Bench::Size{1600, 720}, Bench::Size{960, 720}, Bench::Size{720, 1280}}) {
        Game game("Runner", false, window);
        game.Run(5s);
        const engine::Vec3 ahead = RunnerPlayer::Dog().object().Position() + engine::Vec3(7, 1, 0);
        EXPECT_TRUE(IsOnScreen(engine::Vec2(engine::Camera::Main()->WorldToScreen(ahead)))) << window.width;
    }
}

// A child that taps wherever it likes. With --gtest_shuffle it plays differently every time.
TEST(RunnerLevels, TakeAnyTap) {
    Game play("Runner");
    std::mt19937 random(static_cast<unsigned>(testing::UnitTest::GetInstance()->random_seed()));
    const auto below = [&random](float limit) { return std::uniform_real_distribution<float>(0, limit)(random); };
    play.Run(100ms);
    // The cast cuts off the fraction, so the level is one of 0 to 21.
    game::SavedStats::SetStat("current_runner_level", static_cast<int>(below(22)));
    // Unscaled time is measured because a random tap may pause the game. The scaled clock then
    // stands still and the loop might not end.
    for (double end = engine::Time::UnscaledNow() + 60; engine::Time::UnscaledNow() < end;) {
        // An ad covers the game, so it is ended first, in about half of the cases before it is
        // over.
        if (play.App().Covering()) play.EndAd(below(2) < 1);
        const float width = static_cast<float>(engine::Screen::Width()),
                    height = static_cast<float>(engine::Screen::Height());
        const engine::Vec2 anywhere(below(width), below(height));
        const float choice = below(10);
        // About 40 percent of the presses go to the right corner, 20 to the left one and 40
        // anywhere. The width is read anew each turn, so the corners fit the current window.
        play.Press(choice < 4 ? engine::Vec2(width - 98, 88) : choice < 6 ? engine::Vec2(98, 88) : anywhere);
        play.Run(Bench::Seconds(below(0.3f)));
        play.Release();
        play.Run(Bench::Seconds(below(0.8f)));
    }
    EXPECT_THAT(play.TakeErrors(), testing::IsEmpty());
}

// Starts each test on level 1 with a running dog, an emptied way and two full hearts, so that one
// hit can be seen without ending the run.
class Run : public testing::Test {
protected:
    Run() {
        game.Run(100ms);
        kGame.PlaySpecificLevel(1);  // in the first one nobody loses
        game.Run(500ms);
        for (const char* folder : {"/Track/Lessons", "/Track/Pieces"})  // an empty way
            for (engine::GameObject* piece : game.Find(folder).Children()) piece->Destroy();
        Dog().powerUpSpawnedAt = X();
        // The dog stands still at first. Obstacles are placed relative to it, so the tests begin
        // once it rides.
        game.RunUntil([] { return !RunnerPlayer::Dog().GetPause(); });
        game.Run(500ms);
        PlayerStatsController::The().AddLife();
    }
    static MovementController& Dog() { return RunnerPlayer::Dog(); }
    static float X() { return Dog().object().Position().x; }
    // Measures from where the dog is at the moment of the call. Two calls with no time between
    // them, at 3 and 4, lie one unit apart.
    static engine::GameObject& Place(const char* prefab, float ahead = 3) {
        return engine::Assets::Load<engine::Prefab>(prefab)->Instantiate({X() + ahead, 0, 0}, engine::Vec3(0));
    }
    // Counts the hearts the player sees, each active one adding 1, so the display is tested along
    // with the lives.
    int Lives() {
        int full = 0;
        for (const char* heart : {"Heart1", "Heart2", "Heart3"})
            full += game.Find("/Interface/Hud/Lives/" + std::string(heart) + "/Full").IsActive();
        return full;
    }
    Game game{"Runner"};
};

TEST_F(Run, EachThingInTheWayCostsOneLifeUnlessItIsAvoidedOrAbsorbed) {
    Place("runner/SmallRoadObstacle");
    Place("runner/SmallRoadObstacle", 4);
    game.Run(1500ms);
    EXPECT_EQ(Lives(), 1) << "the second one meets a dog that has just been hit";
    // The protection after a hit has to wear off, or the hoop below would cost nothing even
    // without ducking.
    game.Run(3s);

    Place("runner/Hoop");
    game.Press(game.PlaceOf("/Interface/Hud/Crouch"));
    game.Run(100ms);
    // The button is let go well before the hoop is reached, so only the ducking that lasts on can
    // save the life.
    game.Release();
    game.Run(1s);
    EXPECT_EQ(Lives(), 1) << "it ducks for a while after the button was let go";
    game.Run(2s);

    Dog().SetShield();
    Place("runner/SmallRoadObstacle");
    game.Run(1s);
    EXPECT_EQ(Lives(), 1);
    EXPECT_TRUE(Dog().HasShield()) << "fading";
    game.Run(2s);
    EXPECT_FALSE(Dog().HasShield());

    Dog().SetBoost();
    Place("runner/BigRoadObstacle", 6);
    game.Run(2s);
    EXPECT_EQ(Lives(), 1);
}

TEST_F(Run, APondWetsTheDogAndLetsItGoOnBehind) {
    // Kept now, since X() moves on with the dog.
    const float pond = X() + 3;
    Place("runner/SmallGroundObstacle");
    game.Run(1s);
    EXPECT_TRUE(Dog().IsDropping());
    EXPECT_EQ(Lives(), 1);
    const auto trees = [this] { return game.Find("/Camera/Scenery/Park/Near").Position().x; };
    const float before = trees();
    game.Run(200ms);
    // Compared exactly: a stopped scenery has not moved at all.
    EXPECT_EQ(trees(), before) << "they stand still with the dog";
    game.Run(800ms);
    EXPECT_FALSE(Dog().IsDropping());
    // The pond was placed 3 ahead, so the dog must come out more than 5 units from where it
    // started.
    EXPECT_GT(X(), pond + 2);
    EXPECT_NEAR(Dog().object().Position().y, 0, 0.01);
}

TEST_F(Run, StaysInThePictureHoweverHighItJumps) {
    // The second press comes while the dog is still in the air, so the higher double jump is
    // looked at too.
    for (int press = 0; press < 2; ++press) {
        game.Tap("/Interface/Hud/Jump");
        game.Run(450ms);
        engine::Bounds dog;
        ASSERT_TRUE(game.Find("/Dog/Pet").Get<engine::SkeletonRenderer>()->WorldBounds(dog));
        EXPECT_LT(engine::Camera::Main()->WorldToScreen({X(), dog.max.y, 0}).y, engine::Screen::Height());
    }
}

TEST_F(Run, JumpsTwiceInTheAirAndNoMore) {
    for (int press = 0; press < 3; ++press) {
        game.Tap("/Interface/Hud/Jump");
        game.Run(200ms);
    }
    // The third tap, 400 ms after the first, must not count.
    EXPECT_EQ(Dog().GetJumpsCount(), 2);
    game.Run(2s);
    EXPECT_EQ(Dog().GetJumpsCount(), 0);
}

TEST_F(Run, ACompanionInTowLeapsWhereTheDogDidAndRidesWhereItRode) {
    game.Find("/Game/Pet").Get<RunnerCompanionSkinController>()->SpawnCompanions(game::CompanionBreed::Duck1);
    auto* companion = game.Find("/Dog/Companion").GetInChildren<game::MinigameCompanionController>();
    const auto plays = [companion] { return companion->Animations().GetCurrentAnimationName(); };
    Place("runner/BigPlatform", 8);
    game.Run(500ms);
    game.Tap("/Interface/Hud/Jump");
    game.Run(200ms);
    // The companion rides behind and leaps where the dog did, so 200 ms after the tap it is still
    // rolling.
    EXPECT_EQ(plays(), "00skateboardRide") << "it is not there yet";
    game.Run(400ms);
    EXPECT_EQ(plays(), "00skateboardJump1");
    game.Run(1s);
    EXPECT_EQ(plays(), "00skateboardRide") << "on the platform";

    game.RunUntil([] { return X() > 124; });
    Place("runner/SmallGroundObstacle", 6);
    game.Tap("/Interface/Hud/Jump");
    game.RunUntil([] { return Dog().IsDropping(); });
    // The dog is already in the pond while its companion is still in the air. It must come down to
    // the ground and not follow the dog into the water.
    EXPECT_GT(companion->object().Position().y, 1);
    game.Run(500ms);
    EXPECT_EQ(companion->object().Position().y, 0) << "beside the pond";
    EXPECT_EQ(plays(), "00skateboardRide");

    game.RunUntil([] { return !Dog().IsDropping(); });
    // Set 3 units before the end of the level, so that the jump carries over the finish and the
    // companion has to land after the run is over.
    Dog().object().SetPosition({LevelGenerator::The().GetCurrentLevelInfo().range.y - 3, 0, 0});
    game.Tap("/Interface/Hud/Jump");
    game.Run(2s);
    EXPECT_EQ(companion->object().Position().y, 0) << "at the finish";
}

// Names of the sounds that are looping and can be heard. One-shots and silent loops are left out,
// and two sources with the same clip count once.
std::set<std::string> Loops() {
    std::set<std::string> names;
    for (const engine::Audio::Playing& sound : engine::Audio::AllPlaying())
        if (!sound.oneShot && sound.loudness > 0) names.insert(sound.clip->name);
    return names;
}

TEST_F(Run, SoundsThatGoOnEndWithTheirCause) {
    Dog().SetBoost();
    Dog().SetShield();
    game.Run(2s);
    // A superset, because the ride, the park and the music sound as well. After the boosts have
    // ended, the list below is complete.
    EXPECT_THAT(Loops(), testing::IsSupersetOf({"SN-01speedBoost02", "SN-02shieldBoost02"}));
    game.Run(9s);
    EXPECT_THAT(Loops(), testing::UnorderedElementsAre("SN-00ride01", "ambience-park", "music-runner"));
    game.Tap("/Interface/Hud/Pause");
    game.Run(1s);
    EXPECT_THAT(Loops(), testing::ElementsAre("music-runner"));
}

TEST_F(Run, IsWonAlsoWithABoostAtTheFinish) {
    Dog().object().SetPosition({LevelGenerator::The().GetCurrentLevelInfo().range.y - 1, 0, 0});
    Dog().SetBoost();
    game.Run(5s);
    EXPECT_TRUE(game.Shows("/Game/Panels/Win/Next"));
    // The fixture plays level 1, so a win must save 2.
    EXPECT_EQ(game::SavedStats::GetStat("current_runner_level"), 2);
}

}  // namespace
