// The testers' tools over the game, by touch.

#include <gmock/gmock.h>

#include <cstdlib>

#include "engine/core/input.h"
#include "game/economy/player.h"
#include "game/economy/playercontroller.h"
#include "game/shell/savedstats.h"
#include "game/shell/scenesmanagement.h"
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

// Switches tools on, on the console's page, and leaves the page.
void SwitchOn(Bench& game, std::initializer_list<const char*> tools) {
    game.Run(1s);
    game.Tap("ShowHideButtons");
    game.Tap("Button-Settings");
    for (const char* tool : tools) game.Tap(std::string("Switch ") + tool);
    game.Tap("ShowHideButtons");
}

TEST(Cheats, WorkByTouchInEachPlace) {
    for (const char* scene : {"DogRoom", "MainMap", "Sanctuary"}) {
        SCOPED_TRACE(scene);
        Bench game(StartForTesters, scene, getenv("CONSOLE_SHOTS") != nullptr);
        SwitchOn(game, {"Cheats"});
        game.Tap("General");
        Shoot(game, std::string("cheats-") + scene);
        const int before = Coins();
        game.Tap("1000 coins");
        EXPECT_EQ(Coins(), before + 1000);
        EXPECT_TRUE(game.TakeErrors().empty());
    }
}

TEST(Cheats, PlayAnyLevelOfTheSmallGames) {
    for (const char* scene : {"Runner", "Jumper", "BubbleShooter", "Match2", "FindMissingObjects", "FindBunnies"}) {
        SCOPED_TRACE(scene);
        Bench game(StartForTesters, scene, getenv("CONSOLE_SHOTS") != nullptr);
        SwitchOn(game, {"Cheats"});
        game.Tap("Levels");
        game.Tap("level");
        engine::Input::QueueText("7");
        game.Frame();
        Shoot(game, std::string("cheats-") + scene);
        game.Tap("Play level");
        game.Run(3s);
        Shoot(game, std::string("level7-") + scene);
        EXPECT_TRUE(game.TakeErrors().empty());
    }
}

TEST(Cheats, ToolsLieBesideEachOther) {
    Bench game(StartForTesters, "DogRoom", getenv("CONSOLE_SHOTS") != nullptr);
    SwitchOn(game, {"Cheats", "Marketing", "Frame rate", "Age changer", "Camera control", "Animation viewer"});
    game.Tap("General");
    game.Run(1s);
    Shoot(game, "tools");
    game.Tap("/Cheats/Age changer/Panel/Row/Slider");
    game.Tap("Reset");
    game.Tap("Device info");
    game.Tap("/Cheats/Animation viewer/Panel/Row/Picker");
    game.Frame();
    Shoot(game, "tools2");
    game.Tap("Option");
    game.Frame();
    Shoot(game, "tools3");
    game.Tap("Hide UI");
    game.Run(300ms);
    Shoot(game, "hidden");
    game.Tap("Hide UI");
    EXPECT_TRUE(game.TakeErrors().empty());
}

TEST(Cheats, LoadTheMapWithPets) {
    Bench game(StartForTesters, "DogRoom", getenv("CONSOLE_SHOTS") != nullptr);
    SwitchOn(game, {"Cheats", "Marketing", "Frame rate"});
    game.Tap("Unlock");
    game.Tap("Unlock all");
    game.Run(3s);
    Shoot(game, "unlocked");
    game::ScenesManagement::The().LoadScene(game::Scenes::MainMap, false);
    game.Run(4s);
    game.Tap("Load test");
    for (int i = 0; i < 10; ++i) game.Tap("Add pet");
    game.Run(2s);
    Shoot(game, "load");
    game.Tap("Hide UI");
    Shoot(game, "load-h");
    game.Tap("Hide UI");
    game.Tap("Animate");
    game.Run(1s);
    game.Tap("All walk");
    for (int i = 0; i < 40; ++i) game.Tap("Remove pet");
    game.Run(2s);
    Shoot(game, "load2");
    EXPECT_THAT(game.TakeErrors(), testing::IsEmpty());
}

TEST(Cheats, AreNotMadeWithoutAPassPhrase) {
    Game game("DogRoom");
    game::SavedStats::SetStat("cheats_enabled", 1);
    game.Run(1s);
    EXPECT_THROW(game.Find("TestCanvas"), std::exception);
    EXPECT_THROW(game.Find("DebugConsole"), std::exception);
}
