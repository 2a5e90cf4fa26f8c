// The game of the stolen fruits: its rules, its levels, and the game played through.

#include <gmock/gmock.h>

#include <limits>
#include <random>
#include <set>

#include "engine/core/input.h"
#include "engine/core/time.h"
#include "engine/render/spriterenderer.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/animation/animationscontrollerui.h"
#include "game/minigames/findmissingobjects/catcontroller.h"
#include "game/minigames/findmissingobjects/levelcreator.h"
#include "game/minigames/findmissingobjects/racooncontroller.h"
#include "game/minigames/findmissingobjects/transitioncontroller.h"
#include "game/records/player.h"
#include "game/records/savedstats.h"
#include "game/shell/panelscontroller.h"
#include "game/wallet/playercontroller.h"
#include "tests/bench/room.h"
#include "tests/game/minigames/findmissingobjects/findmissingobjects.h"

using namespace game::findmissingobjects;
using game::Difficulty;
using game::SavedStats;
using testing::IsEmpty;

namespace {

// --- the rules -------------------------------------------------------------------------------------------------------

TEST(MissingRules, LevelsComeAgainButTheFirstOnes) {
    // Levels below the count are taken as they are. From there on they go round between the first
    // repeated one and the last: 16 of 10 gives 3 + (16 - 10) % 7 = 9, and 17 starts again at 3. A
    // negative level becomes 0. When the first repeated index lies beyond the list, as in the last
    // case, the last level is used.
    struct Case {
        int level, count, firstRepeated, index;
    };
    for (const Case& c : {Case{9, 10, 3, 9}, Case{10, 10, 3, 3}, Case{16, 10, 3, 9}, Case{17, 10, 3, 3},
                          Case{13, 10, 7, 7}, Case{2'000'000'000, 10, 3, 5}, Case{-5, 10, 3, 0}, Case{4, 2, 3, 1}})
        EXPECT_EQ(Repeat(c.level, c.count, c.firstRepeated), c.index) << c.level;
}

// With 10 and 5 the indices fall into two groups, 0 to 9 and 10 to 14, and none may leave its own:
// 8 by 3 goes round to 1. The same offset moves the smaller group less far: 10 becomes 12 and 14
// becomes 11, two places on among five, and an offset of 1 doesn't move 12 at all.
TEST(MissingRules, PicturesAreExchangedWithinTheirGroup) {
    struct Case {
        int index, offset, shown;
    };
    for (const Case& c : {Case{12, 0, 12}, Case{8, 3, 1}, Case{10, 3, 12}, Case{14, 3, 11}, Case{12, 1, 12}})
        EXPECT_EQ(ShiftPicture(c.index, c.offset, 10, 5), c.shown) << c.index << " by " << c.offset;
}

TEST(MissingRules, JuiceHasTheColourOfItsFruits) {
    const engine::Color red{0.6f, 0.2f, 0.2f, 0}, green{0.2f, 0.6f, 0.2f, 0}, grey{0.4f, 0.4f, 0.4f, 0};
    // The colours are averaged, then saturation and brightness are multiplied. Red and green
    // average to (0.4, 0.4, 0.2): brightness 0.4 * 1.5 = 0.6, saturation 0.5 * 1.5 = 0.75, so blue
    // ends at 0.6 * (1 - 0.75) = 0.15. Grey has no saturation to raise and only gets brighter.
    const engine::Color one = MixJuice({red}, 1, 1), mixed = MixJuice({red, green}, 1.5f, 1.5f),
                        dull = MixJuice({grey}, 1.5f, 1.5f);
    EXPECT_NEAR(one.r, 0.6f, 1e-5);
    EXPECT_NEAR(one.g, 0.2f, 1e-5);
    EXPECT_NEAR(mixed.r, 0.6f, 1e-5);
    EXPECT_NEAR(mixed.g, 0.6f, 1e-5);
    EXPECT_NEAR(mixed.b, 0.15f, 1e-5);
    EXPECT_NEAR(dull.r, 0.6f, 1e-5);
    EXPECT_NEAR(dull.b, 0.6f, 1e-5);
}

TEST(MissingRules, HardLevelsPayMore) {
    EXPECT_EQ(RewardFor(Difficulty::Easy, 3, 1, 1), 30);
    // The two factors are not both multiplied straight into the 30 of the line above, which would
    // give more than 45.
    EXPECT_EQ(RewardFor(Difficulty::Easy, 3, 1.3f, 1.17f), 36);
    EXPECT_EQ(RewardFor(Difficulty::Hard, 1, 1.5f, 1), 46);
}

// --- the game --------------------------------------------------------------------------------------------------------

class Missing : public testing::Test {
protected:
    Missing() { game.Run(1s); }
    // Levels count from 0 here, while the screen and the saved record count from 1. The two
    // seconds let the scene load again.
    void PlayFrom(int level) {
        LevelManager::The().SpawnSpecificLevel(level);
        game.Run(2s);
    }
    // Needs a box with at least three different pictures that were not stolen: TapWrong takes each
    // picture once and does nothing when there is none left, and then the panel would never come.
    void LoseAllLives() {
        for (int i = 0; i < 3; ++i) {
            player.TapWrong();
            game.Run(300ms);
        }
        game.RunUntil([this] { return game.Shows("/Game/Panels/Continue/Watch"); });
        game.Run(1s);
    }
    static int Coins() { return game::PlayerController::GetPlayer()->GetMoney(); }

    // Has to stand before the player, who keeps a reference to it: members are constructed in the
    // order of their declaration.
    Game game{"FindMissingObjects"};
    MissingPlayer player{game};
};

TEST_F(Missing, ABeginnerIsShownWhatToTap) {
    ASSERT_TRUE(player.WatchTheft());
    const engine::GameObject& hand = game.Find("/BoxInside/Hand");
    EXPECT_FALSE(hand.IsActive());
    // Nothing is tapped meanwhile: the hand has to come by waiting alone, within eight seconds.
    game.RunUntil([&] { return hand.IsActive(); }, 8s);
    player.TakeBack();
    EXPECT_FALSE(hand.IsActive());
}

TEST_F(Missing, ABeginnersFirstMistakeBringsTheHand) {
    ASSERT_TRUE(player.WatchTheft());
    player.TapWrong();
    // Kept short, so that it is the mistake that brings the hand and not the waiting of the test
    // above.
    game.Run(500ms);
    EXPECT_TRUE(game.Find("/BoxInside/Hand").IsActive());
}

TEST_F(Missing, TakesNoHeartBeforeTheThingsAreSeen) {
    // Stops as soon as the box is there, earlier than WatchTheft, which waits for the raccoon of
    // the interface and one second more. The taps below thus come before the search has begun.
    game.RunUntil([this] { return game.Find("/BoxInside").IsActive(); }, 60s);
    for (const DroppedItem* item : engine::World::FindAll<DroppedItem>())
        game.Tap(engine::Vec2(engine::Camera::Main()->WorldToScreen(item->object().Position())));
    game.Run(2s);
    EXPECT_TRUE(player.IsSearching());
    EXPECT_FALSE(game.Find("/Game/Panels/Continue").IsActive());
}

TEST_F(Missing, ReactsToEveryTapAlsoWhenAnotherMotionIsAboutToEnd) {
    ASSERT_TRUE(player.WatchTheft());
    for (const char* name : {"/Interface/Raccoon", "/Interface/Cat"}) {
        auto& onlooker = *game.Find(name).GetInChildren<game::AnimationsControllerUI>(true);
        // Asks for the current entry of track 0 at each call, since every reaction puts a new one
        // there.
        const auto motion = [&] { return onlooker.GetSkeletonGraphic().State().Current(0); };
        RacoonController::The().ReactToCorrectClick();
        CatController::The().ReactToCorrectClick();
        // The wrong tap comes in the last tenth of a second of the motion before. If the end of
        // that motion still started whatever follows it, the new reaction would be replaced within
        // the 300 ms below, and the entry would no longer be the same.
        game.RunUntil([&] { return motion()->AnimationTime() > motion()->AnimationEnd() - 0.1f; });
        RacoonController::The().ReactToWrongClick();
        CatController::The().ReactToWrongClick();
        const engine::EntryRef reaction = motion();
        game.Run(300ms);
        EXPECT_EQ(motion(), reaction) << name;
    }
}

// A stage can't end when something was stolen that is not in the box.
TEST_F(Missing, EveryLevelCanBeWon) {
    const LevelCreator& creator = LevelCreator::The();
    const SavedLevels saved = LevelCreator::LoadData();
    // Without this a record that failed to load would pass, as the loops would have nothing to
    // check.
    ASSERT_GT(saved.levels.size(), 3u);
    for (std::size_t level = 0; level < saved.levels.size(); ++level)
        for (const SavedStage& stage : saved.levels[level].stages) {
            SCOPED_TRACE("level " + std::to_string(level + 1));
            // The numbers behind enum1 and enum2 choose the layout and are at the same time its
            // count of places, which the two asserts below hold them to.
            const std::size_t onTable = creator.GetInitialPositions(stage.enum1).size();
            const std::size_t inBox = creator.GetDroppedPositions(stage.enum2).size();
            ASSERT_EQ(onTable, static_cast<std::size_t>(stage.enum1));
            ASSERT_EQ(inBox, static_cast<std::size_t>(stage.enum2));
            // Only as many items count as the layout has places, since a target beyond them would
            // never be seen. A list that is too short throws in at(). The multiset ignores the
            // order but keeps duplicates: two stolen apples need two apples in the box.
            const auto targets = [&](const std::vector<Item>& items, std::size_t count) {
                std::multiset<int> pictures;
                for (std::size_t i = 0; i < count; ++i)
                    if (items.at(i).target) pictures.insert(items[i].spIndx);
                return pictures;
            };
            EXPECT_THAT(targets(stage.initial, onTable), testing::Not(IsEmpty()));
            EXPECT_EQ(targets(stage.initial, onTable), targets(stage.dropped, inBox));
            for (const Item& item : stage.dropped) EXPECT_TRUE(creator.GetSpriteByIndex(item.spIndx, 5));
        }
}

TEST_F(Missing, AllLevelsAreWonByTakingBackWhatIsGone) {
    const int levels = static_cast<int>(LevelCreator::LoadData().levels.size());
    // Goes one past the last stored level on purpose, so that the step into the repeated ones is
    // played too.
    for (int level = 0; level <= levels; ++level) {
        SCOPED_TRACE("level " + std::to_string(level + 1));
        // An assert and not an expectation: each round starts from the level the round before has
        // won, so after a failure the rest would mean nothing.
        ASSERT_TRUE(game.Reads(std::to_string(level + 1)));
        player.PlayLevel();
        ASSERT_EQ(SavedStats::GetStat("trash_panda_level"), level + 1);
        game.Run(2s);
        game.Tap("/Game/Panels/Win/Next");
        game.Run(4s);
        // An ad may come between two levels. Left open it would lie over the next one and take its
        // taps.
        if (game.App().Covering()) game.EndAd(true);
        game.Run(100ms);
    }
    EXPECT_THAT(game.TakeErrors(), IsEmpty());
}

TEST_F(Missing, IsWonWithTheLastFruitAndNotLostByLeavingTheKitchen) {
    ASSERT_TRUE(player.WatchTheft());
    player.TakeBack();
    game.Run(3s);
    // The Next button is not touched: the record below must have been written by winning itself,
    // not by going on to another level.
    game.Tap("Pause");
    game.Run(1s);
    game.Tap("/Game/Panels/Pause/Home");
    game.Run(3s);
    EXPECT_EQ(SavedStats::GetStat("trash_panda_level"), 1);
    EXPECT_NO_THROW(game.Find("CoinGiftBox"));
}

TEST_F(Missing, GoesOnInTheBoxForAFilmAndIsLostOnce) {
    game.Run(2s);
    PlayFrom(6);
    player.WatchTheft();
    LoseAllLives();
    EXPECT_FALSE(player.IsSearching());
    game.Tap("/Game/Panels/Continue/Watch");
    // The tap needs a frame to start the film before the film can be ended.
    game.Frame();
    game.EndAd(true);
    game.Run(1s);
    EXPECT_TRUE(player.IsSearching());
    const int coins = Coins();
    // One mistake is enough now, as the film gives back a single life. The player still remembers
    // its three wrong taps and takes a fourth picture.
    player.TapWrong();
    game.RunUntil([this] { return game.Shows("/Game/Panels/Continue/Close"); });
    game.Run(1s);
    game.Tap("/Game/Panels/Continue/Close");
    // Long enough for a second loss to be paid as well, which would show as more than 5 coins.
    game.Run(15s);
    EXPECT_EQ(Coins(), coins + 5);

    // A copy, although OnTable returns a reference: the next WatchTheft overwrites the list, and
    // the comparison below would then be of the list with itself.
    const auto pictures = player.OnTable();
    game.Tap("/Game/Panels/Loss/Again");
    game.Run(4s);
    if (game.App().Covering()) game.EndAd(true);
    player.WatchTheft();
    EXPECT_NE(player.OnTable(), pictures) << "the same level looks new";
    EXPECT_THAT(game.TakeErrors(), IsEmpty());
}

TEST_F(Missing, HidesTheCatBehindAPauseAndFinishesAllTheSame) {
    player.WatchTheft();
    game.Tap("Pause");
    game.Run(1s);
    EXPECT_FALSE(game.Find("/Interface/Cat").IsActiveInHierarchy());
    game.Tap("/Game/Panels/Pause/Resume");
    game.Run(1s);
    EXPECT_TRUE(game.Find("/Interface/Cat").IsActiveInHierarchy());
    // This first stage steals one thing, so a single tap decides the level. What follows must not
    // lose that win.
    player.TapOn(player.Missing().front());
    game.Run(500ms);
    // The interruption falls into the time between the last tap and the win. The game comes back
    // with its pause panel open, which is why Resume is tapped again.
    game.Pause(10s);
    game.Run(1s);
    game.Tap("/Game/Panels/Pause/Resume");
    game.RunUntil([this] { return player.HasWon(); }, 60s);
    EXPECT_FALSE(game.Find("/Interface/Cat").IsActiveInHierarchy());
}

TEST(MissingFromTheArcade, CooksWithThePlayersOwnCat) {
    Game game("CatRoom");
    auto& owner = *game::PlayerController::GetPlayer();
    owner.UnlockObject(game::MapObjectEnum::CatsRoom, 0);
    owner.SetMapObjectToBuilt(game::MapObjectEnum::CatsRoom);
    Hatch(game);
    Puppy().SetAttachedCompanion(game::CompanionBreed::Duck1);
    Puppy().DebugSetWalkToAction(game::PetState::Arcade);
    game.RunUntil([] { return game::PanelsController::Instance()->IsMiniGamePanelActive(); });
    game.Run(1s);
    game.Tap("/Interface/Panels/Arcade/Games/CatsPlayButtons/FindMissingObjects");
    game.Run(2s);
    EXPECT_EQ(game.Find("/Kitchen/ChefCat").Get<engine::SkeletonAnimation>()->initialSkin, "orangeCatChild");
    EXPECT_TRUE(game.Find("/Kitchen/CompanionSit/Duck").IsActiveInHierarchy());
    MissingPlayer player(game);
    player.WatchTheft();
    EXPECT_TRUE(game.Find("/Interface/Companion/Duck").IsActiveInHierarchy());
    // Ends the stage that is already being searched. PlayLevel begins with WatchTheft, which first
    // waits for the running search to be over, and without these taps it never would be.
    player.TakeBack();
    player.PlayLevel();
    EXPECT_THAT(game.TakeErrors(), IsEmpty());
}

TEST(MissingInTheScene, PlaysLevelsThatWerePutThereByHand) {
    Game game("FindMissingObjects");
    game.Run(1s);
    // The level has to be made at the moment of loading: SpawnSpecificLevel loads the scene again,
    // and anything put there before the call would be gone.
    const engine::Subscription watch = engine::World::OnSceneLoaded().Add([](const std::string&) {
        engine::GameObject& level = engine::GameObject::Create("ByHand");
        const SavedStage stage = LevelCreator::LoadData().levels.front().stages.front();
        game::findmissingobjects::Stage::Create(level).Fill(stage, 0);
        LevelManager::The().useLevelsFromFile = false;
        LevelManager::The().levels = {&level};
    });
    LevelManager::The().SpawnSpecificLevel(0);
    game.Run(2s);
    // Otherwise each later load would put another level there.
    engine::World::OnSceneLoaded().Remove(watch);
    EXPECT_TRUE(game.Find("/ByHand").IsActiveInHierarchy());
    MissingPlayer(game).PlayLevel();
    EXPECT_EQ(SavedStats::GetStat("trash_panda_level"), 1);
}

// Wallpaper, floor and the like reach all corners of what the camera sees.
bool FillsThePicture() {
    const engine::Camera& camera = *engine::Camera::Main();
    // The corner is moved to the depth of the picture, so only width and height decide. The shift
    // binds before the &: layer 5 asks for bit 32 of the mask. Bounds are boxes, so transparent
    // parts of a picture count as covering.
    const auto covers = [&](const engine::SpriteRenderer* picture, engine::Vec3 corner) {
        engine::Bounds seen;
        const bool isDrawn = camera.cullingMask & 1u << picture->object().layer;
        return isDrawn && picture->WorldBounds(seen) && seen.Contains({corner.x, corner.y, seen.min.z});
    };
    // Corners in parts of the view, from 0 to 1. Each may be covered by a different picture.
    for (const engine::Vec3& corner : {engine::Vec3(0, 0, 1), {1, 0, 1}, {0, 1, 1}, {1, 1, 1}})
        if (std::ranges::none_of(engine::World::FindAll<engine::SpriteRenderer>(),
                                 [&](const auto* picture) { return covers(picture, camera.ViewportToWorld(corner)); }))
            return false;
    return true;
}

TEST(MissingInAnyWindow, ShowsNothingBareRoundKitchenAndBreadBox) {
    // From very wide to very tall: width by height is 2.33, 1.33, 0.56 and 0.45. Each needs a game
    // of its own, since the size is given at the start.
    for (const Bench::Size screen : {Bench::Size{1680, 720}, {1024, 768}, {720, 1280}, {576, 1280}}) {
        SCOPED_TRACE(screen.width);
        Game game("FindMissingObjects", false, screen);
        game.Run(1s);
        EXPECT_TRUE(FillsThePicture());
        ASSERT_TRUE(MissingPlayer(game).WatchTheft());
        EXPECT_TRUE(FillsThePicture()) << "in the box";
    }
}

TEST(MissingInATallWindow, KeepsAllThingsInReach) {
    Game game("FindMissingObjects", false, {720, 1280});
    game.Run(1s);
    LevelManager::The().SpawnSpecificLevel(6);
    game.Run(2s);
    MissingPlayer(game).PlayLevel();
    // Level 6 counted from 0 is the seventh, hence 7.
    EXPECT_EQ(SavedStats::GetStat("trash_panda_level"), 7);
}

TEST_F(Missing, SurvivesADamagedRecord) {
    // The largest int can't take one more without overflow, and in C++ the remainder of a negative
    // number is negative: -7 % 5 is -2, which is no index.
    for (const int offset : {-7, std::numeric_limits<int>::max()}) {
        SavedStats::SetStat("trash_panda_level", std::numeric_limits<int>::max());
        SavedStats::SetStat("trash_panda_level_sprite_offset", offset);
        LevelManager::The().OnNextLevelClicked();
        game.Run(2s);
        EXPECT_TRUE(player.WatchTheft()) << offset;
    }
    EXPECT_THAT(game.TakeErrors(), IsEmpty());
}

// A child that taps wherever it likes. With --gtest_shuffle it plays differently every time.
TEST_F(Missing, TakesAnyTap) {
    // Without shuffling the seed is 0, so a failure can be played again exactly.
    std::mt19937 random(static_cast<unsigned>(testing::UnitTest::GetInstance()->random_seed()));
    const auto below = [&random](float limit) { return std::uniform_real_distribution<float>(0, limit)(random); };
    PlayFrom(static_cast<int>(below(40)));
    // Measured on the unscaled clock, so that a game which stops its own time behind a panel can't
    // keep the loop from ending.
    for (double end = engine::Time::UnscaledNow() + 120; engine::Time::UnscaledNow() < end;) {
        if (game.App().Covering()) game.EndAd(below(2) < 1);
        game.Press(
            {below(static_cast<float>(engine::Screen::Width())), below(static_cast<float>(engine::Screen::Height()))});
        game.Run(Bench::Seconds(below(0.2f)));
        game.Release();
        game.Run(Bench::Seconds(below(0.6f)));
        // A round takes 0.4 s on average, so this comes about once in 24 s of play.
        if (below(60) < 1) game.Pause(5s);
    }
    EXPECT_THAT(game.TakeErrors(), IsEmpty());
}

}  // namespace
