// Testers unlock the console with a phrase; nobody else gets in.

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/core/input.h"
#include "engine/core/log.h"
#include "platform/ads/houseads.h"
#include "services/base/buildsettings.h"
#include "services/debug/consolelock.h"
#include "services/debug/debugconsole.h"
#include "services/debug/debugerrortext.h"
#include "tests/bench/game.h"

using services::DebugConsole;

namespace {

constexpr const char* kPhrase = "brown fox 7";

void StartForTesters() {
    game::StartUp();
    services::BuildSettings::Set("console_phrase_sha512", services::ConsoleLock::ComputeHash(kPhrase));
}

struct ConsoleTest : testing::Test {
    Bench game{StartForTesters, "DogRoom", bool(getenv("CONSOLE_SHOTS"))};

    void TapUpperEdge(int times) {
        for (int i = 0; i < times; ++i) game.Tap(640, 700);
    }
    void Enter(const std::string& line) {
        game.Tap("Input");
        engine::Input::QueueText(line);
        game.Frame();
        engine::Input::QueueKey("Return", true);
        game.Frame();
        engine::Input::QueueKey("Return", false);
        game.Frame();
    }
    void Unlock() {
        TapUpperEdge(7);
        Enter(kPhrase);
        ASSERT_TRUE(DebugConsole::IsOpen());
        game.Tap("ShowHideButtons");
    }
    void Shoot(const std::string& name) {
        if (const char* folder = getenv("CONSOLE_SHOTS"))
            game.SaveScreenshot(std::string(folder) + "/" + name + ".png");
    }
};

}  // namespace

TEST_F(ConsoleTest, OpensWithThePhraseOnly) {
    TapUpperEdge(6);
    game.Tap(640, 360);
    TapUpperEdge(1);
    EXPECT_FALSE(game.Shows("Input"));
    TapUpperEdge(6);
    EXPECT_TRUE(game.Shows("Input"));
    game.Run(16s);
    EXPECT_FALSE(game.Shows("Input"));
    TapUpperEdge(7);
    Enter("help");
    EXPECT_FALSE(DebugConsole::IsOpen());
    EXPECT_FALSE(game.Shows("Input"));
    TapUpperEdge(7);
    Enter(kPhrase);
    EXPECT_TRUE(DebugConsole::IsOpen());
    game.Restart();
    game.Frame();
    EXPECT_TRUE(DebugConsole::IsOpen()) << "a console that was left open opens again";
    Enter("close");
    EXPECT_FALSE(DebugConsole::IsOpen());
}

TEST_F(ConsoleTest, Pages) {
    Unlock();
    for (const char* page : {"Ads", "Versions", "Logs", "SDK Debugging", "SDK Debugging Logs", "Integration tests",
                             "Saved Data", "General", "A/B", "Settings", "PexoAds"}) {
        game.Tap(std::string("Button-") + page);
        game.Run(500ms);
        EXPECT_TRUE(game.Shows(std::string("Tab-") + page));
        std::string file = page;
        std::ranges::replace(file, '/', '-');
        Shoot(file);
    }
}

TEST_F(ConsoleTest, HouseAdsAreFilteredByTouch) {
    Unlock();
    game.Tap("Button-PexoAds");
    const auto add = [&](const char* filter) {
        game.Tap("filter");
        engine::Input::QueueText(filter);
        game.Frame();
        game.Tap("Add filter");
        game.Frame();
    };
    add("  ");
    EXPECT_TRUE(game.Reads("Ad Filter cannot be empty."));
    add("dogs");
    EXPECT_TRUE(game.Reads("Successfully added filter."));
    EXPECT_TRUE(game.Reads("  dogs\n"));
    platform::HouseAds::Tell("videoCached");
    services::DebugErrorText::Show("Ad Services Error. Check Console!");
    game.Run(200ms);
    Shoot("house-ads");
    game.Tap("Remove filter");
    game.Frame();
    EXPECT_FALSE(game.Reads("  dogs\n"));
}

TEST_F(ConsoleTest, SavedGamesAreMadeAndRemovedByTouch) {
    Unlock();
    game.Tap("Button-Saved Data");
    game.Tap("Create");
    game.Tap("name");
    engine::Input::QueueText(" first ");
    game.Frame();
    Shoot("create");
    game.Tap("Confirm");
    game.Run(200ms);
    Shoot("snapshots");
    game.Tap("Load");
    game.Run(1s);
    EXPECT_TRUE(game.Reads("Loaded 'first'"));
    game.Tap("Delete");
    game.Frame();
    Shoot("delete");
    game.Tap("/Services/DebugConsole/Console/Pages/Tab-Saved Data/ConfirmationDialogPopup/Content/Column/Row/Delete");
    game.Run(200ms);
    EXPECT_TRUE(game.Reads("Deleted 'first' snapshot"));
    EXPECT_FALSE(game.Shows("Load"));
}
