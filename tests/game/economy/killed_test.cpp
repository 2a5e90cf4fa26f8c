// What a child has just paid for, taken or unwrapped outlives the sudden end of the game, and comes only once.

#include <gmock/gmock.h>
#include <signal.h>

#include <array>
#include <cstdlib>
#include <fstream>
#include <memory>
#include <random>
#include <thread>

#include "engine/core/appstatic.h"
#include "engine/data/files.h"
#include "game/economy/giftboxprogresshandler.h"
#include "game/party/confetticontroller.h"
#include "game/pets/pethatching.h"
#include "game/room/cameramovementcontroller.h"
#include "game/wallet/playercontroller.h"
#include "services/debug/gamesnapshotcontroller.h"
#include "tests/bench/room.h"
#include "tests/game/sanctuary/garden.h"

using namespace game;
using services::GameSnapshotController;

class Killed : public testing::Test {
protected:
    void TapAndKill(const std::string& object) {
        game.Tap(object);
        game.Run(50ms);
        game.Kill();
        game.Run(1s);
    }
    void OpenMarket() {
        game.Tap("/Interface/Left/Market");
        game.Run(3s);
    }
    int Money() const { return PlayerController::GetPlayer()->GetMoney(); }
    std::size_t Owned() const { return PlayerController::GetPlayer()->GetPurchasedItems().size(); }

    Game game{"DogRoom"};
};

TEST_F(Killed, WithAPresentJustOpened) {
    PressPlay(game);
    GiftBoxProgressHandler::The().AddReward(30, true);
    game.Run(50ms);
    game.Kill();
    PressPlay(game);
    TapAndKill("/Presents/CoinGiftBox/Look/GiftContainer/Bounds");
    EXPECT_EQ(Money(), 30);
    EXPECT_FALSE(engine::World::Find("/Presents/CoinGiftBox"));

    PressPlay(game);
    GiftBoxProgressHandler::The().SpawnClothesGiftBox();
    const std::size_t owned = Owned();
    TapAndKill("/Presents/ClothesGiftBox/Look/GiftContainer/Bounds");
    EXPECT_EQ(Owned(), owned + 1);
    EXPECT_FALSE(engine::World::Find("/Presents/ClothesGiftBox"));
}

TEST_F(Killed, WithAToyJustBoughtAndJustUnwrapped) {
    PressPlay(game);
    HatchAll(game);
    game.Run(5s);
    PlayerController::The().PerformMoneyAddition(30);
    OpenMarket();
    TapAndKill("/Interface/Panels/Market/List/ItemsList/Cards/LavaLamp");
    EXPECT_EQ(Money(), 22);
    EXPECT_TRUE(game.Find("/Gifts/LavaLampGift").IsActive());

    PressPlay(game);
    CameraMovementController::The().UpdateHorizontalPosition(game.Find("/Gifts/LavaLampGift").Position().x);
    TapAndKill("/Gifts/LavaLampGift/Look/GiftContainer/Bounds");
    EXPECT_TRUE(game.Find("/Toys/LavaLamp").IsActive());

    PressPlay(game);
    OpenMarket();
    game.Tap("/Interface/Panels/Market/List/Consumables");
    game.Run(1s);
    TapAndKill("/Interface/Panels/Market/List/ConsumablesList/Cards/Love");
    EXPECT_EQ(Money(), 12);
    EXPECT_EQ(ConfettiController::The().GetConfettiAmount(ConfettiType::Love), 3);
}

TEST(KilledElsewhere, WithTheDailyBonusJustTaken) {
    Game game("CatRoom");
    game.Run(1s);
    game.Tap("Play");
    game.Run(1s);
    game.Tap("/Interface/Panels/DailyBonus/Panel/Collect");
    game.Run(50ms);
    game.Kill();
    game.Run(1s);
    EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), 10);
    EXPECT_FALSE(game.Find("/Interface/Panels/DailyBonus").IsActive());
}

// --- at any moment within the next 200 ms ----------------------------------------------------------------------------

namespace {

// A tap that changes two records: a kill leaves both changes or none.
struct Deal {
    const char* name;
    std::unique_ptr<Game> (*prepare)();
    void (*tap)(Game&);
    std::array<int, 2> (*owned)();  // as the records tell
};

std::unique_ptr<Game> Room() {
    auto game = std::make_unique<Game>("DogRoom");
    PressPlay(*game);
    return game;
}

int SavedStat(std::string_view name) {
    DataManager::LoadData<SavedStats>("Saved_Stats").value().InitializeStats();
    return SavedStats::GetStat(name);
}

template <class Record>
Record Saved(std::string_view key) {
    return DataManager::LoadData<Record>(key).value();
}

const Deal kDeals[] = {
    {"Purchase",
     [] {
         auto game = Room();
         PlayerController::GetPlayer()->IncreaseMoneyBy(10);
         ConfettiController::The().OpenOrCloseTable();
         game->Run(1s);
         return game;
     },
     [](Game& game) { game.Tap("/Interface/ConfettiTable/Table/Love"); },
     [] {
         const auto poppers = Saved<ConfettiData>("confetti_data").inventoryConfetti.size();
         return std::array{DataHandler::LoadPlayerData().GetMoney(), static_cast<int>(poppers)};
     }},
    {"Present",
     [] {
         auto game = Room();
         GiftBoxProgressHandler::The().AddReward(30, true);
         game->Restart();
         PressPlay(*game);
         return game;
     },
     [](Game& game) { game.Tap("/Presents/CoinGiftBox/Look/GiftContainer/Bounds"); },
     [] {
         const auto presents = Saved<CoinGiftBoxes>("DogsRoom_gained_coin_gift_boxes").giftBoxes.size();
         return std::array{DataHandler::LoadPlayerData().GetMoney(), static_cast<int>(presents)};
     }},
    {"Hatch",
     [] {
         auto game = Room();
         TestForceHatch();
         game->RunUntil([&] { return game->Shows("Hatch"); });
         return game;
     },
     [](Game& game) { game.Tap("Hatch"); },
     [] {
         int needs = 0;  // that it had
         for (const PetNeedData& need : Saved<PetData>("retriever_Data").needs)
             needs = std::max(needs, need.needsPassedSinceAssigned);
         return std::array{SavedStat("retriever_hatch_confirmed"), needs};
     }},
    {"Harvest",
     []() -> std::unique_ptr<Game> {
         auto game = std::make_unique<Garden>(SanctuaryTutorial::GatherPlant);
         game->Record().Planted(3, PlantEnum::Radish, 0);
         game->ComeBack();
         game->RunUntil([&] { return game->IsOn("/Modules/Garden/PlantingSpots/PlantingSpot3/Plant"); });
         return game;
     },
     [](Game& game) {
         game.Tap("/Modules/Garden/PlantingSpots/PlantingSpot3/Touch");
         game.RunUntil([] { return Garden::Record().GetPlantsAmount(PlantEnum::Radish) == 1; });
     },
     [] {
         int radishes = 0;
         const auto garden = Saved<SanctuaryData>("sanctuary_data");
         for (const ResourceData& vegetable : garden.resourcesData) radishes += vegetable.plantsAmount;
         return std::array{radishes, SavedStat("sanctuary_tutorial_progress")};
     }},
    {"Snapshot",
     [] {
         auto game = Room();
         DataHandler::SaveAllData();
         GameSnapshotController::CreateSnapshot("begin", services::SnapshotStorageType::Local);
         PlayerController::GetPlayer()->IncreaseMoneyBy(10);
         GiftBoxProgressHandler::The().AddReward(30, true);
         return game;
     },
     [](Game&) { GameSnapshotController::Load({.name = "begin"}); },
     [] {
         GameSnapshotController::FinishRestoring();
         const auto presents = Saved<CoinGiftBoxes>("DogsRoom_gained_coin_gift_boxes").giftBoxes.size();
         return std::array{DataHandler::LoadPlayerData().GetMoney(), static_cast<int>(presents)};
     }},
};

void PlayAndBeKilled(const Deal& deal) {
    const std::unique_ptr<Game> game = deal.prepare();
    DataHandler::SaveAllData();
    const auto [one, other] = deal.owned();
    std::ofstream(game->DataFolder() / "before") << one << ' ' << other;
    engine::FinishSaving();
    std::thread([] {
        const double share = std::uniform_real_distribution(0., 1.)(*new std::random_device);
        std::this_thread::sleep_for(share * share * share * 200ms);
        kill(getpid(), SIGKILL);
    }).detach();
    deal.tap(*game);
    for (;; std::this_thread::sleep_for(16ms)) game->Frame();
}

// The game plays in a process of its own, which comes by here, too, and finds the folder in its environment.
class KilledWhileSaving : public testing::TestWithParam<Deal> {
protected:
    void SetUp() override {
        GTEST_FLAG_SET(death_test_style, "threadsafe");
        if (std::getenv("KILLED")) return;
        std::string home = (std::filesystem::temp_directory_path() / "killed-XXXXXX").string();
        ASSERT_TRUE(mkdtemp(home.data()));
        for (const char* name : {"KILLED", "TMPDIR"}) setenv(name, home.c_str(), 1);
    }
    void TearDown() override {
        engine::FinishSaving();
        engine::AppStaticBase::ResetAll();
        std::filesystem::remove_all(std::getenv("KILLED"));
        for (const char* name : {"KILLED", "TMPDIR"}) unsetenv(name);
    }
};

}  // namespace

// --gtest_repeat=50 tries 50 moments of each.
TEST_P(KilledWhileSaving, LeavesAllOfADealOrNothing) {
    const Deal& deal = GetParam();
    EXPECT_EXIT(PlayAndBeKilled(deal), testing::KilledBySignal(SIGKILL), "");
    const std::filesystem::path folder = std::filesystem::directory_iterator(std::getenv("KILLED"))->path();
    engine::SetFolders({folder / "private", "build/content", folder / "preferences"});
    std::array<int, 2> before{}, after = deal.owned();
    std::ifstream(folder / "before") >> before[0] >> before[1];
    EXPECT_EQ(after[0] == before[0], after[1] == before[1])
        << testing::PrintToString(before) << " became " << testing::PrintToString(after);
}
INSTANTIATE_TEST_SUITE_P(Each, KilledWhileSaving, testing::ValuesIn(kDeals),
                         [](const auto& deal) { return deal.param.name; });
