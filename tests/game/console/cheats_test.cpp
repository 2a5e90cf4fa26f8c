// The testers' tools over the game, by touch.

#include <gmock/gmock.h>

#include <cstdlib>

#include "engine/core/input.h"
#include "game/decor/decoritem.h"
#include "game/map/mapmanager.h"
#include "game/map/mappetbehaviour.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/roompetbehaviour.h"
#include "game/props/trashcontroller.h"
#include "game/records/player.h"
#include "game/records/savedstats.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/activebranch.h"
#include "game/shell/log.h"
#include "game/shell/scenesmanagement.h"
#include "game/wallet/coin.h"
#include "game/wallet/playercontroller.h"
#include "services/base/buildsettings.h"
#include "services/base/saveddata.h"
#include "services/debug/consolelock.h"
#include "services/debug/debugconsole.h"
#include "tests/bench/game.h"

using testing::IsEmpty;

namespace {

// The other two starts build on this one and change only what sets them apart.
void StartLocked() {
    game::StartUp();
    game::SavedStats::SetStat("tutorial_progress", 8);
    game::SavedStats::SetStat("market_panel_shown", 1);
    services::BuildSettings::Set("console_phrase_sha512", services::ConsoleLock::ComputeHash("x"));
    services::SavedData::Init();
}

void StartForTesters() {
    StartLocked();
    services::SavedData::SetInt("debug_console_enabled", 1);  // left open the last time
}

// Both saved flags are on here, and yet AreNotMadeWithoutThePhrase expects the console to stay
// shut: what the save holds is not enough by itself.
void StartWithoutPhrase() {
    StartForTesters();
    services::BuildSettings::Set("console_phrase_sha512", "");
    game::SavedStats::SetStat("cheats_enabled", 1);
}

// Does nothing unless CONSOLE_SHOTS names a folder. Tests that call it pass the same condition to
// Bench as its third argument, and a new one should do so too.
void Shoot(Bench& game, const std::string& name) {
    if (const char* folder = getenv("CONSOLE_SHOTS")) game.SaveScreenshot(std::string(folder) + "/" + name + ".png");
}

int Coins() {
    return game::PlayerController::GetPlayer()->GetMoney();
}

// Switches tools on, on the console's page, and leaves the page.
void SwitchOn(Bench& game, std::initializer_list<const char*> tools) {
    // The scene gets a second to start before the first tap. The same button opens and closes the
    // console, so an extra tap on it would leave the page open over the tools.
    game.Run(1s);
    game.Tap("ShowHideButtons");
    game.Tap("Button-Settings");
    for (const char* tool : tools) game.Tap(std::string("Switch ") + tool);
    game.Tap("ShowHideButtons");
}

// Down and up each get a frame of their own, so that the game sees the key held once and then let
// go.
void Press(Bench& game, const char* key) {
    engine::Input::QueueKey(key, true);
    game.Frame();
    engine::Input::QueueKey(key, false);
    game.Frame();
}

}  // namespace

TEST(Cheats, WorkByTouchInEachPlace) {
    // Every scene gets a new game, so the tools are switched on afresh in each.
    for (const char* scene : {"DogRoom", "MainMap", "Sanctuary"}) {
        SCOPED_TRACE(scene);
        Bench game(StartForTesters, scene, getenv("CONSOLE_SHOTS") != nullptr);
        SwitchOn(game, {"Cheats"});
        game.Tap("General");
        Shoot(game, std::string("cheats-") + scene);
        // Compared with the amount before, so the test does not depend on what a new player owns.
        const int before = Coins();
        game.Tap("1000 coins");
        EXPECT_EQ(Coins(), before + 1000);
        EXPECT_THAT(game.TakeErrors(), IsEmpty());
    }
}

TEST(Cheats, ShowALookOnEverythingAtOnce) {
    Bench game(StartForTesters, "DogRoom", getenv("CONSOLE_SHOTS") != nullptr);
    SwitchOn(game, {"Cheats"});
    game.Tap("/Cheats/Cheats/Groups/Decor");
    const auto lookOf = [&](const char* item) { return game.Find(item).Get<game::DecorItem>()->CurrentTheme(); };
    game.Tap("/Cheats/Cheats/Decor/Special");
    // The look reaches the things that are already in the room. The piano is still to be unlocked
    // and keeps its default; unlocking then puts its gift into the room.
    EXPECT_EQ(lookOf("/DecorItems/dog-wall"), game::Theme::Special1);
    EXPECT_EQ(lookOf("/DecorItems/dog-piano"), game::Theme::Default) << "is not there yet";
    game.Tap("Unlock all things");
    EXPECT_TRUE(game.Find("/Gifts/PianoGift").IsActive());
    // The first round hides pets and things, the second brings them back; hence they are expected
    // to be active only when i is 1.
    for (int i = 0; i < 2; ++i) {
        for (const char* toggle : {"Pets", "Things", "Outlines"})
            game.Tap(std::string("/Cheats/Cheats/Decor/") + toggle);
        game.Run(200ms);
        Shoot(game, "decor" + std::to_string(i));
        EXPECT_EQ(game.Find("/Pets/retriever holder").IsActive(), i == 1);
        EXPECT_EQ(game.Find("/Care/Bed").IsActive(), i == 1);
    }
    EXPECT_THAT(game.TakeErrors(), IsEmpty());
}

TEST(Cheats, PlayAnyLevelOfTheSmallGames) {
    // Each small game is paired with the stat that holds its progress.
    const std::pair<const char*, const char*> games[] = {
        {"Jumper", "jumper_level"},         {"BubbleShooter", "current_bubble_shooter_lvl"},
        {"Match2", "match2_level"},         {"FindMissingObjects", "trash_panda_level"},
        {"Runner", "current_runner_level"}, {"FindBunnies", "current_find_bunnies_level"}};
    for (const auto& [scene, levelsWon] : games) {
        SCOPED_TRACE(scene);
        Bench game(StartForTesters, scene, getenv("CONSOLE_SHOTS") != nullptr);
        SwitchOn(game, {"Cheats"});
        game.Tap("Levels");
        game.Tap("level");
        // The field was tapped just before, so the text goes there. Playing level 7 means that six
        // are won, so the stat must read 6.
        engine::Input::QueueText("7");
        game.Frame();
        game.Tap("Play level");
        game.Run(1s);
        Shoot(game, std::string("level7-") + scene);
        EXPECT_EQ(game::SavedStats::GetStat(levelsWon), 6);
        EXPECT_THAT(game.TakeErrors(), IsEmpty());
    }
}

TEST(Cheats, ToolsLieBesideEachOther) {
    Bench game(StartForTesters, "DogRoom", getenv("CONSOLE_SHOTS") != nullptr);
    SwitchOn(game, {"Cheats", "Marketing", "Frame rate", "Age changer", "Camera control", "Animation viewer"});
    game.Tap("Play");
    game.Run(1s);
    const auto room = [] { return game::CameraMovementController::The().object().Position(); };
    const engine::Vec3 before = room();
    // The slider lies over the room, and a drag on it must not reach the camera: its position has
    // to be exactly the same afterwards.
    game.Drag("/Cheats/Age changer/Panel/Row/Slider", {60, 590});
    EXPECT_EQ(room(), before) << "the finger also moved the room";
    game.Tap("General");
    // Tapping each button shows that no tool covers another. Hide UI comes last because it takes
    // the others away.
    for (const char* tool :
         {"Age changer/Panel/Row/Slider", "Age changer/Panel/Row/Adult", "Camera control/Panel/Row/Reset",
          "Frame rate/Panel/Row/Force", "Frame rate/Panel/Row/Device info", "Cheats/General/Grow",
          "Cheats/General/Finish tutorial", "Marketing/Hide UI"})
        game.Tap(std::string("/Cheats/") + tool);
    EXPECT_FALSE(game.Shows("Grow"));
    // The button must stay within reach while everything else is hidden, since the same tap brings
    // it all back.
    game.Tap("Hide UI");
    EXPECT_TRUE(game.Shows("Grow"));
    game.Tap("/Cheats/Animation viewer/Panel/Row/Picker");
    game.Run(100ms);
    Shoot(game, "tools");
    EXPECT_THAT(game.TakeErrors(), IsEmpty());
}

TEST(Cheats, TheGameSpeaksWhileItsSwitchIsOn) {
    Bench game(StartForTesters, "DogRoom");
    // Opens the log page, writes a line and looks for it on the screen. Each call needs a line of
    // its own, or one still standing there from before would count as heard.
    const auto hears = [&](const char* line) {
        game.Tap("Button-Logs");
        game::Log::Message(line);
        game.Run(200ms);
        return game.Reads(line);
    };
    game.Run(1s);
    game.Tap("ShowHideButtons");
    EXPECT_TRUE(hears("at first")) << "the switch is on before anybody touches it";
    game.Tap("Button-Settings");
    game.Tap("Switch Logging");
    EXPECT_FALSE(hears("switched off"));
    // The switch is saved: after a restart the log has to stay silent without another tap.
    game.Restart();
    game.Run(1s);
    game.Tap("ShowHideButtons");
    EXPECT_FALSE(hears("still off"));
}

TEST(Cheats, CrowdTheMapWithPets) {
    Bench game(StartForTesters, "DogRoom", getenv("CONSOLE_SHOTS") != nullptr);
    SwitchOn(game, {"Cheats", "Frame rate"});
    game.Tap("Unlock");
    game.Tap("Unlock all");
    game.Run(1s);
    game.Tap("Play");
    game.Run(2s);
    // Unlocking everything also makes the pets in the room adults.
    for (const auto& pet : game::RoomPetBehaviour::PetsInRoom()) EXPECT_TRUE(pet->IsAdult()) << pet->object().name;
    game::ScenesManagement::The().LoadScene(game::Scenes::MainMap, false);
    game.Run(4s);
    const auto pets = [] { return game::MapManager::The().GetActivePetsList().size(); };
    // The map has pets of its own, so later counts start from this number; with none there would
    // be no rider to take.
    const std::size_t before = pets();
    ASSERT_GT(before, 0U);
    game.Tap("Load test");
    for (int i = 0; i < 10; ++i) game.Tap("Add pet");
    EXPECT_EQ(pets(), before + 10);
    for (const char* button : {"Animate", "All walk"}) {
        game.Tap(button);
        game.Run(1s);
    }
    Shoot(game, "crowd");
    // The first pet of the list is used for both rides. The reference must not be used after the
    // pets are removed.
    game::MapPetBehaviour& rider = *game::MapManager::The().GetActivePetsList().front();
    const auto ride = [&] {
        rider.SnapToAction(*game::ActionControllerBase::GetSpecificAction(game::PetState::TreeSlide));
        game.RunUntil([&] { return rider.GetCurrentState() == game::PetState::TreeSlide; });
    };
    ride();
    // The order matters: the pet is taken off the slide first and then told to walk with the
    // others.
    game.Tap("Off the rides");
    game.Tap("All walk");
    EXPECT_EQ(rider.GetCurrentState(), game::PetState::Walking);
    // The rider is put on the slide again, so that the removal also meets a pet in the middle of a
    // ride.
    ride();
    // Forty taps are more than there are pets, so the button is also pressed on an empty map and
    // must do no harm there.
    for (int i = 0; i < 40; ++i) game.Tap("Remove pet");
    EXPECT_EQ(pets(), 0U);
    game.Run(1s);
    EXPECT_THAT(game.TakeErrors(), IsEmpty());
}

// --- nobody else -----------------------------------------------------------------------------------------------------

TEST(Cheats, KeysHelpOnlyTesters) {
    // The same keys are pressed in both rounds. Only the unlocked game may answer, with a coin in
    // the room and one more piece of litter; the locked one must stay as it was.
    for (const bool unlocked : {false, true}) {
        SCOPED_TRACE(unlocked);
        Bench game(unlocked ? StartForTesters : StartLocked, "DogRoom");
        game.Run(1s);
        game.Tap("Play");
        game.Run(1s);
        const auto litter = [] { return game::TrashController::The().GetTrashData().GetAllTrashData().size(); };
        const std::size_t before = litter();
        for (const char* key : {"M", "Keypad 7", "S", "Down", "Up"}) Press(game, key);
        EXPECT_FALSE(game::ActiveBranch::IsAnyBranchActive()) << "there is only an egg: it has no birthday";
        EXPECT_EQ(!engine::World::FindAll<game::Coin>().empty(), unlocked);
        EXPECT_EQ(litter(), before + (unlocked ? 1 : 0));
        EXPECT_THAT(game.TakeErrors(), IsEmpty());
    }
}

TEST(Cheats, AreNotMadeWithoutThePhrase) {
    // In the first start the taps bring up the input field and the lines typed there are refused.
    // In the second the field must not even appear.
    for (void (*start)() : {StartLocked, StartWithoutPhrase}) {
        Bench game(start, "DogRoom");
        game.Run(1s);
        // The capital letter differs from the phrase set in StartLocked only in its case, so case
        // has to count.
        for (const char* line : {"", "help", "X", "cheats_enabled"}) {
            for (int i = 0; i < 7; ++i) game.Tap(640, 700);
            EXPECT_EQ(game.Shows("Input"), start == StartLocked);
            if (game.Shows("Input")) game.Tap("Input");
            engine::Input::QueueText(line);
            Press(game, "Return");
        }
        EXPECT_FALSE(services::DebugConsole::IsOpen());
        // Find throws when there is no such object, so this asks that the tools were never made,
        // not just that they are hidden.
        for (const char* tool : {"TestCanvas", "Switch Cheats"}) EXPECT_THROW(game.Find(tool), std::exception);
    }
}
