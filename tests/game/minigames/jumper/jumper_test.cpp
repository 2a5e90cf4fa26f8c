// The jumper, played through.

#include <gmock/gmock.h>

#include <random>
#include <set>

#include "engine/audio/audiosource.h"
#include "engine/core/input.h"
#include "engine/data/prefab.h"
#include "engine/render/camera.h"
#include "engine/render/linerenderer.h"
#include "engine/render/sprite.h"
#include "engine/skeleton/skeletonanimation.h"
#include "game/minigames/jumper/levelbackground.h"
#include "game/minigames/jumper/spaceshipplatform.h"
#include "game/records/savedstats.h"
#include "game/shell/datahandler.h"
#include "game/wallet/playercontroller.h"
#include "tests/game/minigames/jumper/jumper.h"

using namespace game::jumper;

namespace {

constexpr const char* kLevel = "jumper_level";

// Levels count from 0. An ad may cover the new level and has to end before anything can be tapped.
void PlayLevel(Game& game, int level) {
    LevelManager::SpawnSpecificLevel(level);
    game.Run(2s);
    if (game.App().Covering()) game.EndAd(true);
    game.Run(1s);
}

TEST(JumperLevels, FirstTwentyCanBeWonByAChild) {
    Game game("Jumper");
    // The player draws its mistakes from this generator, so a fixed seed makes the same twenty
    // levels come out the same each time.
    engine::Random::Seed(5);
    game.Run(2s);
    int lost = 0;
    // Only a win moves on. A lost level is played again.
    for (int level = 0; level < 20;) {
        JumperPlayer player(game, 0.25f);
        const bool won = player.Play();
        won ? ++level : ++lost;
        // Five losses are allowed over all twenty levels together, not in each. The assert also
        // keeps the loop from going on forever at a level that can't be won.
        ASSERT_LE(lost, 5) << "in level " << level + 1;
        game.Run(5s);
        if (!won) {
            // After a fall the offer to continue comes first. The panel with Again appears only
            // when it is closed.
            game.Tap("/Game/Panels/Continue/Close");
            game.Run(2s);
        }
        game.Tap(won ? "/Game/Panels/Win/Next" : "/Game/Panels/Loss/Again");
        game.Run(4s);
        if (game.App().Covering()) game.EndAd(true);
        game.Run(2s);
    }
    EXPECT_EQ(game::SavedStats::GetStat(kLevel), 20);
    EXPECT_THAT(game.TakeErrors(), testing::IsEmpty());
}

TEST(JumperLevels, AreWonByAnyTappingAtFirstAndByLookingLater) {
    Game game("Jumper");
    engine::Random::Seed(5);
    game.Run(1s);
    const auto winsInTwenty = [&game](int level) {
        int won = 0;
        for (int climb = 0; climb < 20; ++climb) {
            PlayLevel(game, level);
            while (!JumperPlayer::WasWon() && !JumperPlayer::TheBunny().IsGameOver()) {
                game.Tap("/Interface/Jump");
                // Two ways of tapping without looking, in turn: four times a second and once a
                // second.
                game.Run(climb % 2 ? 1s : 250ms);
            }
            won += JumperPlayer::WasWon();
        }
        return won;
    };
    EXPECT_EQ(winsInTwenty(2), 20);
    // The early level forgives everything, while in the two later ones together less than half of
    // the climbs may succeed this way.
    EXPECT_LT(winsInTwenty(10) + winsInTwenty(19), 20) << "of 40";
}

// With --gtest_shuffle it plays differently every time.
TEST(JumperLevels, TakeAnyTap) {
    Game play("Jumper");
    std::mt19937 random(static_cast<unsigned>(testing::UnitTest::GetInstance()->random_seed()));
    const auto below = [&random](float limit) { return std::uniform_real_distribution<float>(0, limit)(random); };
    play.Run(1s);
    PlayLevel(play, static_cast<int>(below(30)));
    for (double end = engine::Time::UnscaledNow() + 90; engine::Time::UnscaledNow() < end;) {
        if (play.App().Covering()) play.EndAd(below(2) < 1);
        const engine::Vec2 middle(640, 200), anywhere(below(1280), below(720));
        // Seven of ten taps go to one spot in the lower or upper middle, so that the game itself
        // is played and not just its buttons. The others go anywhere.
        play.Press(below(10) < 7 ? middle : anywhere);
        play.Run(Bench::Seconds(below(0.2f)));
        play.Release();
        play.Run(Bench::Seconds(below(0.8f)));
    }
    EXPECT_THAT(play.TakeErrors(), testing::IsEmpty());
}

// Starts each test in level 7, counted from 0, with helpers that put the bunny on a chosen row.
// Platforms belong to the loaded level: a reference from Row must not be used after another
// PlayLevel.
class Climb : public testing::Test {
protected:
    Climb() {
        game.Run(1s);
        PlayLevel(game, 7);
    }
    static Bunny& Pet() { return JumperPlayer::TheBunny(); }
    static PlatformBase& Row(std::size_t row) {
        return *LevelGenerator::The().GetPlatformRows().at(row).platforms.front();
    }
    void PutOn(PlatformBase& platform) {
        Pet().object().SetPosition(platform.object().Position() + engine::Vec3(0, 1.5f, 0));
        // The bunny may still count as standing on its old platform right after the move. Without
        // this pause the wait below could end at once, with the bunny in the air.
        game.Run(100ms);
        game.RunUntil([] { return Pet().IsTouchingGround(); }, 2s);
    }
    void JumpBeside() {  // where nothing is above
        PutOn(Row(2));
        // The row stays switched off afterwards. A test that wants to climb on has to switch it on
        // again.
        Row(3).object().SetActive(false);
        game.Tap("/Interface/Jump");
        game.RunUntil([] { return Pet().IsGameOver(); });
        game.Run(4s);
    }
    int Coins() { return game::PlayerController::GetPlayer()->GetMoney(); }
    Game game{"Jumper"};
};

TEST_F(Climb, IsLostOnceAndPaysOnce) {
    JumpBeside();
    const int before = Coins();
    game.Tap("/Game/Panels/Continue/Close");
    // Leaves time for a second payment, which would make the difference more than 5.
    game.Run(15s);
    EXPECT_EQ(Coins(), before + 5);
    EXPECT_TRUE(game.Shows("/Game/Panels/Loss/Again"));
}

TEST_F(Climb, OffersNothingWhileItIsPaused) {
    // The steps of JumpBeside without its last four seconds, because the pause has to fall between
    // the end of the game and the offer to continue.
    PutOn(Row(2));
    Row(3).object().SetActive(false);
    game.Tap("/Interface/Jump");
    game.RunUntil([] { return Pet().IsGameOver(); });
    game.Run(1300ms);  // on the parasol
    game.Tap("Pause");
    game.Run(3s);
    EXPECT_FALSE(game.Shows("/Game/Panels/Continue/Watch"));
    game.Tap("/Game/Panels/Pause/Resume");
    game.Run(2s);
    EXPECT_TRUE(game.Shows("/Game/Panels/Continue/Watch"));
}

TEST_F(Climb, GoesOnWhereTheBunnyFell) {
    game.Run(2s);
    // Read before the fall, to be compared with the place where the bunny is put back.
    const float height = Row(2).object().Position().y;
    JumpBeside();
    game.Tap("/Game/Panels/Continue/Watch");
    game.Frame();
    if (game.App().Covering()) game.EndAd(true);
    game.Run(2s);
    ASSERT_TRUE(Pet().IsTouchingGround());
    // A standing bunny has its position about 1.2 above that of its platform.
    EXPECT_NEAR(Pet().object().Position().y, height + 1.2f, 0.1f);
    // JumpBeside took this row away, and without it there is no way up.
    Row(3).object().SetActive(true);
    // A player with no mistake in its timing, so a loss here would not be bad luck.
    EXPECT_TRUE(JumperPlayer(game, 0).Play());
}

TEST_F(Climb, StaysWonWhateverIsTapped) {
    PlatformBase& top = Row(LevelGenerator::The().GetPlatformRows().size() - 1);
    PutOn(top);
    game.Tap("Pause");
    game.Run(1s);
    game.Tap("/Game/Panels/Pause/Resume");
    game.Run(100ms);
    // A tap right after Resume, when the bunny already stands at the top: it must not jump off and
    // lose what it has won.
    game.Tap(640, 200);
    game.Run(8s);
    EXPECT_TRUE(top.object().IsActive());
    EXPECT_TRUE(game.Shows("/Game/Panels/Win/Next"));
    EXPECT_FALSE(game.Shows("/Game/Panels/Continue/Watch"));
    EXPECT_EQ(game::SavedStats::GetStat(kLevel), 8);
}

TEST_F(Climb, LandsAlsoOnTheVeryEdge) {
    // Goes inwards in steps of 0.002, from 1.85 to 1.828, across the border between falling past
    // and standing. On which side a step falls doesn't matter, but the height and IsTouchingGround
    // must agree: a bunny held by the edge without touching ground could never jump again.
    for (int i = 0; i < 12; ++i) {
        // Fetched anew each time, since a fall loads the level again and the old platform is gone.
        PlatformBase& platform = Row(1);
        platform.SetMoveState(false);
        const float edge = 1.85f - 0.002f * static_cast<float>(i);  // half of the platform and of the feet
        Pet().object().SetPosition(platform.object().Position() + engine::Vec3(edge, 2, 0));
        game.Run(300ms);
        const bool stands = Pet().object().Position().y > platform.object().Position().y + 1.1f;
        EXPECT_EQ(stands, Pet().IsTouchingGround()) << edge;
        if (!stands) PlayLevel(game, 7);
    }
}

TEST_F(Climb, CrackedGroundHoldsForAWhile) {
    PutOn(Row(2));
    // Still whole 3.5 s after the landing, and broken with the bunny fallen by 5 s.
    game.Run(3500ms);
    EXPECT_TRUE(Pet().IsTouchingGround());
    game.Run(1500ms);
    EXPECT_TRUE(Pet().IsGameOver());
}

TEST_F(Climb, AMagnetBringsPlatformsAndTheirCoins) {
    PlatformBase &own = Row(3), &next = Row(4);
    // Makes sure there is a coin to bring. Otherwise its absence below would prove nothing.
    ASSERT_TRUE(next.GetCollectable());
    own.SpawnMagnetPowerup();
    PutOn(own);
    game.Run(3s);
    EXPECT_NEAR(next.object().Position().x, Pet().object().Position().x, 0.05f);
    EXPECT_FALSE(next.GetCollectable());
    EXPECT_GT(Coins(), 0);
    // Read back from the saved data and not from the player in memory.
    EXPECT_EQ(game::DataHandler::LoadPlayerData().GetMoney(), Coins()) << "saved at once";
    const float place = next.object().Position().x;
    game.Run(5s);
    // By now the magnet is over, so a platform still at its old place would have been left
    // standing.
    EXPECT_GT(std::abs(next.object().Position().x - place), 0.1f) << "it swings again";
}

TEST_F(Climb, PaysCoinsAlsoWhenItIsLeftWhileTheyFly) {
    const int before = Coins();
    Row(2).SpawnCoin();
    PutOn(Row(2));
    // Comes right after the landing, while the coin is on its way. The coin has to count although
    // the scene is left.
    game.Tap("Pause");
    game.Run(1s);
    game.Tap("/Game/Panels/Pause/Home");
    game.Run(3s);
    EXPECT_EQ(Coins(), before + 1);
}

TEST_F(Climb, AMagnetLeavesTheBunnyWhereItLanded) {
    Row(3).SpawnMagnetPowerup();
    Row(3).OnPlatformTouched();  // stands still
    const float place = Row(3).object().Position().x;
    // Dropped 0.7 beside the middle, yet expected within 0.1 of the middle after five seconds: it
    // has to be brought there and must not be pulled away by the magnet.
    Pet().object().SetPosition(Row(3).object().Position() + engine::Vec3(0.7f, 1.5f, 0));
    game.Run(5s);
    EXPECT_NEAR(Pet().object().Position().x, place, 0.1f);
}

TEST_F(Climb, ArrowsRunAlongAMagnetsLines) {
    Row(3).SpawnMagnetPowerup();
    PutOn(Row(3));
    std::set<std::string> pictures;
    // Ten looks within 0.8 s have to meet all four pictures of the running arrows.
    for (int i = 0; i < 10; ++i) {
        game.Run(80ms);
        pictures.insert(game.Find("/MagnetLine").Get<engine::LineRenderer>()->sprite->name);
    }
    EXPECT_EQ(pictures.size(), 4u);
}

TEST_F(Climb, AMagnetFallsSilentAlsoAfterAFall) {
    Row(2).SpawnMagnetPowerup();
    PutOn(Row(2));
    const auto& hum = *game.Find("/Bunny/MagnetSounds").Get<engine::AudioSource>();
    EXPECT_TRUE(hum.IsPlaying());
    JumpBeside();
    game.Run(4s);
    EXPECT_FALSE(hum.IsPlaying());
}

TEST_F(Climb, ASecondMagnetHasItsFullTime) {
    // When the second has run for 3 s, the first was taken more than 6 s ago. One magnet is silent
    // after 6 s, so a hum at this point shows that the end of the first did not stop the second.
    for (const std::size_t row : {2, 3}) {
        Row(row).SpawnMagnetPowerup();
        PutOn(Row(row));
        game.Run(3s);
    }
    const auto& hum = *game.Find("/Bunny/MagnetSounds").Get<engine::AudioSource>();
    EXPECT_TRUE(hum.IsPlaying());
    game.Run(3s);
    EXPECT_FALSE(hum.IsPlaying());
    game.Run(2s);
    const engine::Skeleton& pet = game.Find("/Bunny/Visual").Need<engine::SkeletonAnimation>().GetSkeleton();
    const auto* neck = pet.Slots().at(static_cast<std::size_t>(pet.FindSlot("bowtie"))).picture;
    // An empty slot is as good as another picture. Only the magnet must be gone.
    EXPECT_FALSE(neck && neck->sprite.find("magnet") != std::string::npos) << "it is put off with the magnet";
}

TEST_F(Climb, ShipsCrossTheScreenAtEvenDistances) {
    PlayLevel(game, 4);
    const auto& ships = LevelGenerator::The().GetPlatformRows().at(1).platforms;
    // Two distances at least are needed, or there would be nothing to compare.
    ASSERT_GT(ships.size(), 2u);
    game.Run(20s);
    std::vector<float> places;
    for (const auto& ship : ships) places.push_back(ship->object().Position().x);
    std::ranges::sort(places);
    // Begins at 2, because the distance between the first two is the measure for the others.
    for (std::size_t i = 2; i < places.size(); ++i) EXPECT_NEAR(places[i] - places[i - 1], places[1] - places[0], 0.2f);
    PutOn(*ships[1]);
    // Landing on one ship takes the others of its row away, and must not take the one that carries
    // the bunny.
    EXPECT_FALSE(ships[0]->object().IsActive());
    EXPECT_TRUE(ships[1]->object().IsActive());
}

TEST_F(Climb, LeadsThroughSevenWorlds) {
    const LevelBackground& world = *engine::World::FindFirst<LevelBackground>();
    // The border at 35 is tried closely from both sides, the other worlds at one height each.
    // Below the start, at -20, it is still the first world.
    const std::pair<float, Environment> heights[] = {
        {-20, Environment::Dirt},    {34.9f, Environment::Dirt},    {35.1f, Environment::Sand},
        {110, Environment::Grass},   {180, Environment::Sanctuary}, {250, Environment::Snow},
        {320, Environment::Rainbow}, {450, Environment::Space},
    };
    for (const auto& [height, environment] : heights)
        EXPECT_EQ(world.GetPlatformEnvironment(height), environment) << height;
}

TEST_F(Climb, SoundsLikeTheWorldItHasReachedHoweverSoon) {
    const auto volume = [this](const char* world) {
        return game.Find(std::string("/Ambience/") + world).Need<engine::AudioSource>().volume;
    };
    PlayLevel(game, 2);
    LevelGenerator::The().SetEnvironmentAmbience(Environment::Sand);
    game.Run(6s);
    // Compared exactly: the change must have run to its end, not just come close.
    EXPECT_EQ(volume("Dirt"), 0);
    EXPECT_EQ(volume("Sand"), 1);
}

TEST_F(Climb, IsSeenAsBeforeAfterAVeryWideWindow) {
    const float size = engine::Camera::Main()->orthographicSize;
    engine::Screen::Set(2560, 720, {0, 0, 2560, 720});
    game.Run(500ms);
    EXPECT_LT(engine::Camera::Main()->orthographicSize, size);
    engine::Screen::Set(1280, 720, {0, 0, 1280, 720});
    game.Run(500ms);
    // Equal to the last bit, so the size must follow from the window and not from the size before,
    // where small errors would add up.
    EXPECT_EQ(engine::Camera::Main()->orthographicSize, size);
}

TEST(JumperInATallWindow, ShowsPlatformsOnTheirWholeWay) {
    Game game("Jumper", false, {576, 1280});
    game.Run(2s);
    PlayLevel(game, 23);  // the fastest platforms go farthest
    const LevelGenerator& level = LevelGenerator::The();
    const float half = level.GetPlatformRows().at(0).platforms.at(0)->GetWidth() / 2;
    // The bounds hold for the middle of a platform. Its edge reaches half a width farther, and
    // that has to be in the picture too.
    EXPECT_LT(engine::Camera::Main()->ViewportToWorld({0, 0, 0}).x, level.GetLeftBound() - half);
    EXPECT_GT(engine::Camera::Main()->ViewportToWorld({1, 0, 0}).x, level.GetRightBound() + half);
}

TEST_F(Climb, PassesTheHeightOfTheInterfaceWithoutSeeingIt) {
    const int interface = game.Find("/Interface").layer;
    // The shift comes before the &, so this is the bit of the interface's layer. It must be 0, or
    // the camera would show the interface as an object in the world when the bunny climbs past it.
    EXPECT_EQ(engine::Camera::Main()->cullingMask >> interface & 1, 0u);
}

}  // namespace
