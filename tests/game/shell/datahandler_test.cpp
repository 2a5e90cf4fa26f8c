// When records are written, and what is told to whom.

#include <gmock/gmock.h>

#include <stdexcept>

#include "engine/data/files.h"
#include "game/economy/giftboxprogresshandler.h"
#include "game/records/savedstats.h"
#include "game/shell/datahandler.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/wallet/playercontroller.h"
#include "platform/device/links.h"
#include "services/analytics/vantel.h"
#include "services/base/indicators.h"
#include "services/base/saveddata.h"
#include "tests/bench/fulldisk.h"
#include "tests/bench/room.h"

using namespace game;

namespace {
// Loads the record anew instead of asking the PlayerController, so it tells what was last saved
// and not what the player holds at the moment.
int SavedMoney() {
    return DataHandler::LoadPlayerData().GetMoney();
}
}  // namespace

// Three ways to a saved record, each with 5 more coins: the regular save, which falls between 15
// and 21 seconds here, SaveSoon, which is done within 50 ms, and the pause of the app.
TEST(Saving, HappensNowAndThenAndWhenTheAppIsLeft) {
    Game game("DogRoom");
    PressPlay(game);
    PlayerController::GetPlayer()->IncreaseMoneyBy(5);
    game.Run(15s);
    EXPECT_EQ(SavedMoney(), 0);
    game.Run(6s);
    EXPECT_EQ(SavedMoney(), 5);
    PlayerController::GetPlayer()->IncreaseMoneyBy(5);
    DataHandler::SaveSoon();
    game.Run(50ms);
    EXPECT_EQ(SavedMoney(), 10);
    PlayerController::GetPlayer()->IncreaseMoneyBy(5);
    game.Pause(1s);
    EXPECT_EQ(SavedMoney(), 15);

    SavedStats::SetStat("trash_spawned_after_quit_in_CatRoom", 1);
    game.Restart();
    // The default of 7 tells a stored 0 from a missing stat: the restart must have set it back,
    // not removed it.
    EXPECT_EQ(SavedStats::GetStat("trash_spawned_after_quit_in_CatRoom", 7), 0);
}

// A reward is earned, opened and carried to another scene while nothing can be written. Once there
// is room again, the money and the opened box must both be remembered. If only one were, the
// reward would be lost or could be taken twice.
TEST(Saving, LosesNothingOnADiskThatIsFullForAWhile) {
    Game game("DogRoom");
    PressPlay(game);
    game.Run(1s);
    {
        // The disk is full for as long as this object lives, so the pause at the end of the block
        // still falls into that time and the restart after it doesn't.
        const FullDisk full;
        GiftBoxProgressHandler::The().AddReward(30, true);
        ScenesManagement::The().LoadScene(Scenes::DogRoom, false);
        PressPlay(game);
        game.Tap("/Presents/CoinGiftBox/Look/GiftContainer/Bounds");
        game.Run(5s);
        ScenesManagement::The().LoadScene(Scenes::MainMap, false);
        game.Run(1s);
        // Checked while the disk is still full: the running game has to go on from memory.
        EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), 30);
        game.Pause(1s);
    }
    game.Restart();
    PressPlay(game);
    EXPECT_EQ(PlayerController::GetPlayer()->GetMoney(), 30);
    EXPECT_FALSE(engine::World::Find("/Presents/CoinGiftBox"));
}

TEST(Saving, IsDoneInMemoryWhereNotEvenTheFolderCanBeMade) {
    // /dev/null is a device and not a folder, so nothing can be created below it, whatever rights
    // the user has. It has to be set before the data folder is looked up.
    for (const char* folder : {"HOME", "XDG_DATA_HOME"}) setenv(folder, "/dev/null/nowhere", 1);
    const engine::AppOptions options{.headless = true, .graphics = false, .scene = "DogRoom"};
    ASSERT_TRUE(platform::OutsideLinks::Begin(engine::DataFolder(options), ""));
    engine::App app(options);
    StartUp();
    // 300 frames of 1/60 s are five seconds, enough for the start to reach the room.
    for (int i = 0; i < 300; ++i) app.Frame(1 / 60.0);
    ASSERT_EQ(engine::World::ActiveScene(), "DogRoom");
    PlayerController::GetPlayer()->IncreaseMoneyBy(5);
    DataHandler::SaveAllData();
    EXPECT_EQ(SavedMoney(), 5);
}

// The letters are joined in the order s, h, d but arrive as "hds", so the order is that of the
// steps and not of the listeners. The shelf's second listener throws, and the later steps and the
// player's money must still be saved.
TEST(Saving, GoesOnWhenOneRecordFails) {
    Game game("DogRoom");
    std::string steps;
    auto join = [&](SaveStep step, char name) { DataHandler::OnSave(step).Add([&steps, name] { steps += name; }); };
    join(SaveStep::Sanctuary, 's');
    join(SaveStep::Shelf, 'h');
    join(SaveStep::Decor, 'd');
    DataHandler::OnSave(SaveStep::Shelf).Add([] { throw std::runtime_error("no shelf"); });
    PlayerController::GetPlayer()->IncreaseMoneyBy(5);
    DataHandler::SaveAllData();
    EXPECT_EQ(steps, "hds");
    EXPECT_EQ(SavedMoney(), 5);
}

TEST(Switches, AreRememberedAndReportedTheFirstTime) {
    Game game("DogRoom");
    std::vector<std::string> sent;
    services::Vantel::OnEvent().Add([&](const services::Vantel::Event& event) { sent.push_back(event.label); });
    auto& vibration = services::IndicatorManager::GetController(services::IndicatorType::Vibration);
    EXPECT_TRUE(vibration.Enabled()) << "offered by the room";
    EXPECT_EQ(services::SavedData::GetInt("PexoIndicator_Vibration"), 3);
    // Switching off what is already off sends nothing more, so three calls leave a single event.
    for (int i = 0; i < 3; ++i) HapticFeedbackController::Instance()->DisableVibrations();
    EXPECT_THAT(sent, testing::ElementsAre("disabled_in_dogroom"));
    game.Restart();
    EXPECT_FALSE(services::IndicatorManager::GetController(services::IndicatorType::Vibration).Value());
}

TEST(Events, AreCountedAndGoOnAfterwards) {
    Game game("DogRoom");
    std::vector<std::string> sent;
    services::Vantel::OnEvent().Add([&](const services::Vantel::Event& event) { sent.push_back(event.label); });
    for (int i = 0; i < 500; ++i) VantelEventsManager::SendCustomEvent("a", "b", "c", "d", 1);
    // All 500 events go out, and one more reports that the limit was reached. The limit is a
    // notice and doesn't stop the sending.
    EXPECT_EQ(sent.size(), 501u);
    EXPECT_EQ(std::ranges::count(sent, "max_events_per_session_reached"), 1);
}
