// The hidden bunnies, played with a finger.

#include "tests/game/minigames/findbunnies/findbunnies.h"

#include <gmock/gmock.h>

#include <limits>
#include <map>
#include <random>

#include "engine/core/input.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/skeleton/skeletonrenderer.h"
#include "engine/ui/button.h"
#include "game/economy/giftboxprogresshandler.h"
#include "game/minigames/findbunnies/clickable.h"
#include "game/minigames/findbunnies/findbunniesgame.h"
#include "game/records/datamanager.h"
#include "game/records/player.h"
#include "game/records/savedstats.h"
#include "game/shell/panelscontroller.h"
#include "game/wallet/playercontroller.h"
#include "tests/bench/room.h"

using namespace game::findbunnies;
using game::Difficulty;

namespace {

constexpr const char* kLevel = "current_find_bunnies_level";

// After the tenth level the indexes go on from 3 to 9 and then start at 2: 16 gives 9 and 17 gives
// 2, so 0 and 1 do not return.
TEST(HiddenBunniesLevels, ComeAgainButTheFirstTwo) {
    const std::pair<int, int> indexes[] = {{0, 0}, {9, 9}, {10, 3}, {16, 9}, {17, 2}, {18, 3}};
    for (const auto& [won, index] : indexes) EXPECT_EQ(LevelIndexFor(won, 10), index) << won;
}

TEST(HiddenBunniesLevels, PayWholeCoins) {
    EXPECT_EQ(RewardFor(Difficulty::Easy, 1), 15);
    EXPECT_EQ(RewardFor(Difficulty::Medium, 2.59f), 51);
    EXPECT_EQ(RewardFor(Difficulty::Hard, 2.59f), 64);
}

class HiddenBunnies : public testing::Test {
protected:
    HiddenBunnies() { game.Run(1s); }
    // Takes an index from 0, so 6 is the level named Level7. It returns only when the camera lets
    // go of the input, as earlier touches would be lost.
    void PlayLevel(int index) {
        kGame.PlaySpecificLevel(index);
        game.Run(1s);
        player.WaitForLevel();
    }
    // Needs at least one bunny in the list.
    static Bunny& Last() { return *LevelManager::The().BunniesInLevel().back(); }
    static std::size_t Left() { return LevelManager::The().BunniesInLevel().size(); }
    static engine::Vec3 View() { return engine::Camera::Main()->object().Position(); }

    Game game{"FindBunnies"};
    // Keeps a reference to the game, so it has to be declared after it.
    BunnyFinder player{game};
};

TEST_F(HiddenBunnies, AreAllFoundInAllLevels) {
    for (int level = 0; level < 10; ++level) {
        player.Play();
        ASSERT_EQ(game::SavedStats::GetStat(kLevel), level + 1);
        game.Run(3s);
        game.Tap("/Game/Panels/Win/Next");
        game.Run(4s);
        // An ad may come between two levels, and it would swallow the taps of the next one.
        if (game.App().Covering()) game.EndAd(true);
        game.Run(1s);
    }
    EXPECT_THAT(game.TakeErrors(), testing::IsEmpty());
}

TEST_F(HiddenBunnies, EveryPropAnswersATap) {
    PlayLevel(8);
    // The sizes at rest are noted before the first tap, because a tapped prop swells and is
    // compared with them twice.
    std::map<engine::GameObject*, float> sizes;
    for (const auto& prop : engine::World::FindAll<Clickable>()) sizes[&prop->object()] = prop->object().LocalScale().y;
    // Guards against a pass with nothing to tap.
    ASSERT_GT(sizes.size(), 200u);
    for (const auto& [prop, size] : sizes) {
        player.ScrollTo(*prop);
        const auto answers = [&] {
            if (const auto place = BunnyFinder::PlaceOn(*prop)) game.Tap(*place);
            game.Run(100ms);
            // An answer is a prop more than 2 percent taller, 100 ms after the tap. With no free
            // place there was no tap, and the prop is tried again later.
            return prop->LocalScale().y > size * 1.02f;
        };
        bool answered = answers();
        for (int again = 0; again < 8 && !answered; ++again) {  // it flies behind something now
            game.Run(700ms);
            answered = answers();
        }
        EXPECT_TRUE(answered) << prop->Path() << " at " << prop->Position().x;
    }
    game.Run(1s);
    // The swelling must leave no trace, even after several taps.
    for (const auto& [prop, size] : sizes) EXPECT_FLOAT_EQ(prop->LocalScale().y, size) << prop->Path();
}

TEST_F(HiddenBunnies, FlyIntoPlacesOfTheirOwn) {
    Bunny &first = *LevelManager::The().BunniesInLevel()[0], &second = *LevelManager::The().BunniesInLevel()[4];
    player.Find(first);
    // Short enough that the first is still flying when the second is found; both must then choose
    // different places.
    game.Run(300ms);
    player.Find(second);
    game.Run(4s);
    EXPECT_EQ(Left(), 3u);
    EXPECT_TRUE(game.Reads("2/5"));
    EXPECT_NE(first.object().Parent(), second.object().Parent());
    // Zero within its parent means that it has landed exactly on its place.
    EXPECT_EQ(first.object().LocalPosition(), engine::Vec3(0));
    EXPECT_EQ(game.Find("/Magician/Hat").LocalScale(), engine::Vec3(1)) << "it sprang for both at once";
}

TEST_F(HiddenBunnies, StayWonWhateverIsTapped) {
    player.Play();
    game.Pause(5s);
    game.Run(2s);
    LevelManager::The().PauseGame();
    LevelManager::The().UnpauseGame();
    // After the win the game stays paused, and unpausing by hand must not bring it back to life.
    EXPECT_TRUE(LevelManager::The().IsGamePaused());
    EXPECT_EQ(game::SavedStats::GetStat(kLevel), 1);
    const auto boxes = game::DataManager::LoadData<game::CoinGiftBoxes>("BunniesRoom_gained_coin_gift_boxes");
    ASSERT_TRUE(boxes);
    // One box only: the win was paid once although time and pauses went on.
    EXPECT_EQ(boxes->giftBoxes.size(), 1u);
}

TEST_F(HiddenBunnies, AreAllCountedAndStayFoundWhenThePlayerLeaves) {
    while (Left() > 1) {
        player.Find(Last());
        game.Run(3s);
    }
    player.Find(Last());
    game.Frame();
    // The win is saved at the tap on the last bunny, not at its landing, so leaving in between
    // loses nothing.
    EXPECT_EQ(game::SavedStats::GetStat(kLevel), 1) << "while it flies";
    game.RunUntil([] { return Left() == 0; });
    game.Run(500ms);
    EXPECT_TRUE(game.Reads("5/5"));
    EXPECT_FALSE(game.Find("/Game/Panels/Win").IsActive());
}

TEST_F(HiddenBunnies, ShowThemselvesToWhoWaits) {
    game.Run(6s);
    // The first level helps with a hand and has no hint button; from the second on the button does
    // it.
    EXPECT_TRUE(LevelManager::The().BunniesInLevel().front()->TutorialHandActive());
    EXPECT_FALSE(game.Shows("/Interface/Safe/Hint"));
    PlayLevel(1);
    engine::GameObject& button = game.Find("/Interface/Safe/Hint");
    game.Run(14s);
    // Fourteen seconds are too short and 15.5 are enough, so the button starts to move somewhere
    // between.
    EXPECT_EQ(button.LocalScale().x, 1);
    game.Run(1500ms);
    EXPECT_NE(button.LocalScale().x, 1);
    player.Find(Last());
    game.Run(1s);
    // A find ends the movement and puts the button back to its exact size.
    EXPECT_EQ(button.LocalScale().x, 1);
}

TEST_F(HiddenBunnies, AFilmLeadsToTheHardestOne) {
    PlayLevel(6);
    game.Run(2s);
    // The list begins with the hardest one, and the hint has to lead to it.
    const Bunny& hardest = *LevelManager::The().BunniesInLevel().front();
    game.Tap("/Interface/Safe/Hint");
    game.Frame();
    if (game.App().Covering()) game.EndAd(true);
    game.Run(2s);
    EXPECT_LT(std::abs(View().x - hardest.object().Position().x), 4);
    EXPECT_TRUE(game.Find("/Bunnies/Level7/Bunny1/Sparkle").IsActive());
    player.Find(hardest);
    game.Run(3s);
    // Eight bunnies less the one found.
    EXPECT_EQ(Left(), 7u);
    EXPECT_TRUE(game.Find("/Interface/Safe/Hint").Need<engine::Button>().IsInteractable());
}

TEST_F(HiddenBunnies, AreBehindNoHatOrButtonWhereAFilmLeads) {
    for (int level = 1; level < 9; ++level) {
        PlayLevel(level);
        for (const auto& bunny : LevelManager::The().BunniesInLevel()) {
            CameraMovementController::The().MoveCameraToBunny(*bunny);
            player.WaitForLevel();
            engine::Bounds hat;
            game.Find("/Magician/Hat").Need<engine::SkeletonRenderer>().WorldBounds(hat);
            const engine::Vec3 place = bunny->object().Position();
            // The bunny is given the hat's own depth, so that only overlap in width and height
            // counts.
            EXPECT_FALSE(hat.Contains({place.x, place.y, hat.min.z})) << bunny->object().Path();
            // A point somewhat above the bunny's origin must not lie under any button, or a tap
            // there would go to the interface.
            const engine::Vec3 face = engine::Camera::Main()->WorldToScreen(place + engine::Vec3(0, 0.72f, 0));
            EXPECT_FALSE(engine::HitTest(engine::Vec2(face)).onCanvas) << bunny->object().Path();
        }
    }
}

TEST_F(HiddenBunnies, SellNoHintWhileTheLastOnesFly) {
    PlayLevel(1);
    while (Left() > 2) {
        player.Find(Last());
        game.Run(3s);
    }
    // A copy, because the manager's list gets shorter while the two are being found.
    const auto lastTwo = LevelManager::The().BunniesInLevel();
    player.Find(*lastTwo[0]);
    game.Run(500ms);
    player.Find(*lastTwo[1]);
    // One has landed and the other is still in the air: the list is not empty, but there is
    // nothing left to sell a hint for.
    game.RunUntil([] { return Left() == 1; });
    EXPECT_FALSE(game.Find("/Interface/Safe/Hint").Need<engine::Button>().IsInteractable());
}

TEST_F(HiddenBunnies, ThePictureFollowsTheFingerAndGlidesOn) {
    PlayLevel(8);
    const engine::Vec2 from(900, 500), to(700, 500);
    const float start = View().x;
    game.Press(from);
    for (int i = 1; i <= 10; ++i) {
        game.MoveTo(from + (to - from) * (static_cast<float>(i) / 10));
        game.Frame();
    }
    // The view is 17.07 units wide over 1280 pixels, so 200 pixels to the left move it about 2.67
    // to the right, and the picture stays under the finger.
    EXPECT_NEAR(View().x - start, 200 * 17.07f / 1280, 0.3f);
    game.Release();
    game.Frame();
    const float released = View().x;
    game.Run(1s);
    // The picture keeps some of its speed after the release.
    EXPECT_GT(View().x, released + 0.2f);

    engine::Input::QueueTouch(7, {1270, 100}, engine::TouchPhase::Began);  // a hand rests there
    const float before = View().x;
    game.Press(to);
    for (int pixels = 1; pixels <= 60; ++pixels) {  // slowly back
        game.MoveTo(to + engine::Vec2(pixels, 0));
        game.Frame();
    }
    // One pixel a frame must count in full, 60 pixels being 0.8 units, even with another finger
    // resting on the screen.
    EXPECT_NEAR(View().x - before, -60 * 17.07f / 1280, 0.1f);
    game.Release();
    engine::Input::QueueTouch(7, {1270, 100}, engine::TouchPhase::Ended);
    game.Run(1s);
    game.Press(game.PlaceOf("RightArrow"));
    game.Run(6s);
    game.Release();
    EXPECT_FALSE(game.Shows("RightArrow"));
    // The camera stops half a view before the picture's edge: 59.5 less 8.535 is about 50.97.
    EXPECT_NEAR(View().x, 59.5f - 17.07f / 2, 0.5f);
}

TEST_F(HiddenBunnies, AnArrowLeadsOnUnderAFingerThatSlips) {
    PlayLevel(8);
    const float start = View().x;
    const engine::Vec2 arrow = game.PlaceOf("RightArrow");
    game.Drag(arrow, arrow + engine::Vec2(40, 0), 100ms);
    game.Run(1s);
    // As a drag, a finger going right would pull the view to the left. Going right instead proves
    // that the arrow kept the touch.
    EXPECT_GT(View().x, start + 0.5f);
}

TEST(HiddenBunniesFromTheArcade, FlyToThePlayersOwnBunny) {
    Game game("BunnyRoom");
    Hatch(game);
    game::PlayerController::GetPlayer()->UnlockObject(game::MapObjectEnum::BunniesRoom, 0);
    game::PlayerController::GetPlayer()->SetMapObjectToBuilt(game::MapObjectEnum::BunniesRoom);
    // Taken now, while the pet's room is still there to ask.
    const std::string skin = engine::ToString(Puppy().GetBreed()) + "Child";
    Puppy().SetAttachedCompanion(game::CompanionBreed::Duck1);
    Puppy().DebugSetWalkToAction(game::PetState::Arcade);
    game.RunUntil([] { return game::PanelsController::Instance()->IsMiniGamePanelActive(); });
    game.Run(1s);
    game.Tap("/Interface/Panels/Arcade/Games/BunniesPlayButtons/FindBunnies");
    game.Run(4s);
    EXPECT_EQ(game.Find("/Magician").Get<engine::SkeletonAnimation>()->initialSkin, skin);
    EXPECT_TRUE(game.Find("/CompanionPlace/Duck").IsActiveInHierarchy());
    BunnyFinder(game).Play();
    game.Run(3s);
    game.Tap("/Game/Panels/Win/Home");
    game.Run(4s);
    EXPECT_EQ(engine::World::ActiveScene(), "BunnyRoom");
    EXPECT_THAT(game.TakeErrors(), testing::IsEmpty());
}

// With --gtest_shuffle it plays differently every time.
TEST_F(HiddenBunnies, TakeAnyTap) {
    std::mt19937 random(static_cast<unsigned>(testing::UnitTest::GetInstance()->random_seed()));
    const auto below = [&random](float limit) { return std::uniform_real_distribution<float>(0, limit)(random); };
    // Gives 0 to 11, which is more than the ten levels played above, so indexes past the end are
    // tried as well.
    PlayLevel(static_cast<int>(below(12)));
    for (double end = engine::Time::UnscaledNow() + 90; engine::Time::UnscaledNow() < end;) {
        if (game.App().Covering()) game.EndAd(below(2) < 1);
        game.Press({below(1280), below(720)});
        game.Run(Bench::Seconds(below(0.2f)));
        if (below(4) < 1) game.MoveTo({below(1280), below(720)});
        game.Release();
        game.Run(Bench::Seconds(below(0.5f)));
    }
    EXPECT_THAT(game.TakeErrors(), testing::IsEmpty());
}

TEST_F(HiddenBunnies, SurviveADamagedRecord) {
    // Below zero and at the limit, where adding one would overflow, a level with bunnies still has
    // to come up.
    for (const int level : {-5, std::numeric_limits<int>::max()}) {
        PlayLevel(level);
        EXPECT_GT(Left(), 0u) << level;
    }
    EXPECT_THAT(game.TakeErrors(), testing::IsEmpty());
}

}  // namespace
