// The testers' tools over the game, by touch.

#include <gtest/gtest.h>

#include <cstdlib>

#include "game/economy/player.h"
#include "game/economy/playercontroller.h"
#include "game/shell/savedstats.h"
#include "services/base/buildsettings.h"
#include "services/base/saveddata.h"
#include "services/debug/consolelock.h"
#include "services/debug/debugconsole.h"
#include "tests/bench/game.h"

namespace {

void StartForTesters() {
    game::StartUp();
    game::SavedStats::SetStat("tutorial_progress", 8);
    services::BuildSettings::Set("console_phrase_sha512", services::ConsoleLock::ComputeHash("x"));
    services::SavedData::Init();
    services::SavedData::SetInt("debug_console_enabled", 1);  // left open the last time
}

void Shoot(Bench& game, const std::string& name) {
    if (const char* folder = getenv("CONSOLE_SHOTS")) game.SaveScreenshot(std::string(folder) + "/" + name + ".png");
}

int Coins() {
    return game::PlayerController::GetPlayer()->GetMoney();
}

}  // namespace

TEST(Cheats, WorkByTouchInEachPlace) {
    for (const char* scene : {"DogRoom", "MainMap", "Sanctuary"}) {
        SCOPED_TRACE(scene);
        Bench game(StartForTesters, scene, getenv("CONSOLE_SHOTS") != nullptr);
        game.Run(1s);
        game.Tap("ShowHideButtons");
        game.Frame();
        game.Tap("Button-Settings");
        game.Frame();
        game.Tap("Switch Cheats");
        game.Tap("ShowHideButtons");
        game.Tap("General");
        Shoot(game, std::string("cheats-") + scene);
        const int before = Coins();
        game.Tap("1000 coins");
        EXPECT_EQ(Coins(), before + 1000);
        EXPECT_TRUE(game.TakeErrors().empty());
    }
}

TEST(Cheats, AreNotMadeWithoutAPassPhrase) {
    Game game("DogRoom");
    game::SavedStats::SetStat("cheats_enabled", 1);
    game.Run(1s);
    EXPECT_THROW(game.Find("TestCanvas"), std::exception);
    EXPECT_THROW(game.Find("DebugConsole"), std::exception);
}
