// What a child has just paid for, taken or unwrapped outlives the sudden end of the game, and comes only once.

#include <gmock/gmock.h>
#include <signal.h>

#include <cstdlib>
#include <random>
#include <thread>

#include "engine/core/appstatic.h"
#include "engine/data/files.h"
#include "game/economy/giftboxprogresshandler.h"
#include "game/party/confetticontroller.h"
#include "game/pets/pethatching.h"
#include "game/room/cameramovementcontroller.h"
#include "game/wallet/playercontroller.h"
#include "tests/game/pets/room.h"
#include "tests/game/sanctuary/garden.h"

using namespace game;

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
    RoomPetBehaviour::TestForceHatch();
    Puppy().Hatching().SetHatchConfirmed();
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

void SaveNow() {
    DataHandler::SaveAllData();
    engine::FinishSaving();
}

void KillSoon() {
    const double share = std::uniform_real_distribution(0., 1.)(*new std::random_device);
    std::thread([time = share * share * 200ms] {
        std::this_thread::sleep_for(time);
        kill(getpid(), SIGKILL);
    }).detach();
}

void PlayOn(Bench& game) {
    for (;; std::this_thread::sleep_for(16ms)) game.Frame();
}

void BuyPoppers() {
    Game game("DogRoom");
    Hatch(game);
    PlayerController::GetPlayer()->IncreaseMoneyBy(10);
    ConfettiController::The().OpenOrCloseTable();
    game.Run(1s);
    SaveNow();
    KillSoon();
    game.Tap("/Interface/ConfettiTable/Table/Love");
    PlayOn(game);
}

void OpenAPresent() {
    Game game("DogRoom");
    PressPlay(game);
    GiftBoxProgressHandler::The().AddReward(30, true);
    game.Restart();
    PressPlay(game);
    SaveNow();
    KillSoon();
    game.Tap("/Presents/CoinGiftBox/Look/GiftContainer/Bounds");
    PlayOn(game);
}

void HatchThePuppy() {
    Game game("DogRoom");
    PressPlay(game);
    RoomPetBehaviour::TestForceHatch();
    game.RunUntil([&] { return game.Shows("Hatch"); });
    SaveNow();
    KillSoon();
    game.Tap("Hatch");
    PlayOn(game);
}

void Harvest() {
    Garden game(SanctuaryTutorial::GatherPlant);
    game.Record().Planted(3, PlantEnum::Radish, 0);
    game.ComeBack();
    game.RunUntil([&] { return game.IsOn("/Modules/Garden/PlantingSpots/PlantingSpot3/Plant"); });
    SaveNow();
    game.TapSpot(3);
    game.RunUntil([&] { return game.Record().GetPlantsAmount(PlantEnum::Radish) == 1; });
    KillSoon();
    PlayOn(game);
}

int SavedStat(std::string_view name) {
    SavedStats record = DataManager::LoadData<SavedStats>("Saved_Stats").value();
    record.InitializeStats();
    return SavedStats::GetStat(name);
}

std::string Coins() {
    return std::to_string(DataHandler::LoadPlayerData().GetMoney()) + " coins, ";
}

// What the player owns before and after, as the records tell.
struct Deal {
    const char* name;
    void (*play)();
    std::string (*owned)();
    const char *before, *after;
};

const Deal kDeals[] = {
    {"Purchase", BuyPoppers,
     [] {
         const auto poppers = DataManager::LoadData<ConfettiData>("confetti_data").value().inventoryConfetti;
         return Coins() + std::to_string(poppers.size()) + " poppers";
     },
     "10 coins, 0 poppers", "0 coins, 3 poppers"},
    {"Present", OpenAPresent,
     [] {
         const auto boxes = DataManager::LoadData<CoinGiftBoxes>("DogsRoom_gained_coin_gift_boxes").value().giftBoxes;
         return Coins() + std::to_string(boxes.size()) + " presents";
     },
     "0 coins, 1 presents", "30 coins, 0 presents"},
    {"Hatch", HatchThePuppy,
     [] {
         const bool hasNeed = DataHandler::LoadPetData(Breed::retriever)->currentNeedIndex >= 0;
         const bool isHatched = SavedStat("retriever_hatch_confirmed") == 1;
         return std::string(isHatched ? "hatched" : "egg") + (hasNeed ? " with a need" : "");
     },
     "egg", "hatched with a need"},
    {"Harvest", Harvest,
     [] {
         int radishes = 0;
         const auto garden = DataManager::LoadData<SanctuaryData>("sanctuary_data").value();
         for (const ResourceData& owned : garden.resourcesData) radishes += owned.plantsAmount;
         return std::to_string(radishes) + " radishes, step " +
                std::to_string(SavedStat("sanctuary_tutorial_progress"));
     },
     "0 radishes, step 1", "1 radishes, step 2"},
};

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
    EXPECT_EXIT(deal.play(), testing::KilledBySignal(SIGKILL), "");
    const std::filesystem::path folder = std::filesystem::directory_iterator(std::getenv("KILLED"))->path();
    engine::SetFolders({folder / "private", "build/content", folder / "preferences"});
    EXPECT_THAT(deal.owned(), testing::AnyOf(deal.before, deal.after));
}
INSTANTIATE_TEST_SUITE_P(Each, KilledWhileSaving, testing::ValuesIn(kDeals),
                         [](const auto& deal) { return deal.param.name; });
