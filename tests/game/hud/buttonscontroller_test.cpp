#include "game/hud/buttonscontroller.h"
#include "engine/ui/button.h"
#include "game/records/savedstats.h"
#include "tests/bench/stage.h"

namespace game {
namespace {

using namespace engine;

// All buttons of a room, and an introduction for each button that may have one.
class RoomButtons : public TestStage {
protected:
    RoomButtons() {
        AddCalendarTypes();
        AddDecorTypes();
        AddEconomyTypes();
        AddWalletTypes();
        AddTutorialTypes();
        std::filesystem::create_directories(folder / "data");
        std::ofstream(folder / "data/GameSettings.json") << R"({"type": "GameSettings"})";
    }

    struct Stat {
        const char* name;
        int value;
    };
    void Enter(const char* room, std::initializer_list<Stat> stats) {
        for (const char* name :
             {"tutorial_progress", "dressUp_enter_times", "sanctuary_enter_times", "dressup_panel_shown",
              "sanctuary_panel_shown", "market_panel_shown", "finished_tutorial_event_sent"})
            SavedStats::SetStat(name, 0);
        for (const Stat& stat : stats) SavedStats::SetStat(stat.name, stat.value);

        std::string objects;
        for (const char* name :
             {"Shop", "DressUp", "Arcade", "Sanctuary", "Map", "Dogs", "Cats", "Bunnies", "Confetti", "Market"})
            objects += Format(R"({"name": "{}", "active": false, "components": [{"type": "RectTransform"},
                {"type": "Button"}]},)",
                              name);
        for (const char* name : {"DressUp", "Sanctuary", "Market"})
            objects += Format(R"({"name": "Introduce{}", "active": false,
                "components": [{"type": "Image"}, {"type": "ButtonIntroductionPanel",
                "finalUIButton": "/{}", "introductionButton": "Copy", "closeButton": "Close", "starsParticles": "Stars"}],
                "children": [{"name": "Copy"}, {"name": "Close", "components": [{"type": "Button"}]},
                             {"name": "Stars", "active": false,
                                 "components": [{"type": "ParticleSystem"}]}]},)",
                              name, name);
        Load(objects + R"(
            {"name": "Game", "components": [{"type": "GameManager", "defaultSettings": "GameSettings"}]},
            {"name": "Wallet", "components": [{"type": "PlayerController"}, {"type": "ShopController"},
                {"type": "PurchasedPetsVisualsController"}, {"type": "GiftBoxProgressHandler"}]},
            {"name": "CalendarButton"}, {"name": "DecorButton"}, {"name": "Looks"},
            {"name": "Calendar", "components": [{"type": "HolidayPassController", "passButton": "/CalendarButton"}]},
            {"name": "Decor", "components": [{"type": "DecorUIController", "decorButton": "/DecorButton",
                "buttonsPanelGO": "/Looks"}]},
            {"name": "Letter", "active": false},
            {"name": "Panels", "components": [{"type": "PanelsController", "panels": ["/Letter"]}]},
            {"name": "Tutorial", "components": [{"type": "TutorialController", "tutorialStatesOrder":
                ["Hatching", "Drinking", "Eating", "Wc", "Bathing", "Sleeping", "Arcade"]}]},
            {"name": "Buttons", "components": [{"type": "ButtonsController", "shopButton": "/Shop",
                "dressUpButton": "/DressUp",
                "arcadeButton": "/Arcade", "sanctuaryButton": "/Sanctuary", "mapButtons": "/Map", "dogButtons": "/Dogs",
                "catsRoomButton": "/Cats", "bunniesRoomButton": "/Bunnies", "confettiButton": "/Confetti",
                "marketButton": "/Market",
                "dressupIntroductionPanel": "/IntroduceDressUp", "sanctuaryIntroductionPanel": "/IntroduceSanctuary",
                "marketIntroductionPanel": "/IntroduceMarket"}]})",
             room);
    }
    static std::string Shown() {
        std::string shown;
        for (const GameObject* object : World::Roots())
            if (object->IsActive() && object->Get<Button>()) shown += object->name + " ";
        for (const GameObject* object : World::Roots())
            if (object->IsActive() && object->name.starts_with("Introduce"))
                shown += "(" + object->name.substr(9) + ") ";
        return shown;
    }
};

TEST_F(RoomButtons, AppearAsThePlayerGetsOn) {
    struct Case {
        const char* when;
        const char* room;
        std::initializer_list<Stat> stats;
        const char* shown;  // in brackets: being introduced
    };
    // clang-format off
    const Case cases[] = {
        {"at the start", "DogRoom", {}, "Map Dogs "},
        {"after three steps", "DogRoom", {{"tutorial_progress", 3}}, "Map Dogs "},
        {"after four", "DogRoom", {{"tutorial_progress", 4}}, "Shop Arcade Map Dogs Confetti "},
        {"once the pet was bathed", "DogRoom", {{"tutorial_progress", 5}},
            "Shop Arcade Map Dogs Confetti Market (Market) "},
        {"once the market is known", "DogRoom", {{"tutorial_progress", 5}, {"market_panel_shown", 1}},
         "Shop Arcade Map Dogs Confetti Market "},
        {"back from the sanctuary", "DogRoom", {{"sanctuary_enter_times", 1}, {"sanctuary_panel_shown", 1}},
         "DressUp Sanctuary Map Dogs (DressUp) "},
        {"once dress-up is known", "DogRoom", {{"sanctuary_enter_times", 1}, {"dressup_panel_shown", 1}},
            "DressUp Map Dogs "},
        {"with the cats", "CatRoom", {{"market_panel_shown", 1}}, "Shop Arcade Map Dogs Confetti Market "},
    };
    // clang-format on
    for (const Case& c : cases) {
        Enter(c.room, c.stats);
        EXPECT_EQ(Shown(), c.shown) << c.when;
    }
}

TEST_F(RoomButtons, AnIntroductionEndsWithTheButtonInItsPlace) {
    Enter("DogRoom", {{"tutorial_progress", 5}});
    Seconds(3);
    EXPECT_FALSE(World::Find("/IntroduceMarket/Copy")->IsActive());
    EXPECT_TRUE(World::Find("/IntroduceMarket/Close")->IsActive());
    World::Find("/IntroduceMarket")->SetActive(false);
    ButtonsController::Instance()->TryToEnableButtons();
    EXPECT_EQ(Shown(), "Shop Arcade Map Dogs Confetti Market ");
}

TEST_F(RoomButtons, ANewButtonKeepsItsSizeWheneverATouchEndsItsIntroduction) {
    Enter("DogRoom", {{"tutorial_progress", 5}});
    Seconds(2.1f);  // it swells in its place
    World::Find("/IntroduceMarket")->SetActive(false);
    Seconds(1);
    EXPECT_EQ(World::Find("/Market")->LocalScale(), Vec3(1));
}

TEST_F(RoomButtons, AnIntroductionWaitsUntilThePlayerSeesTheRoom) {
    Enter("DogRoom", {});
    World::Find("/Letter")->SetActive(true);
    SavedStats::SetStat("tutorial_progress", 5);
    ButtonsController::Instance()->TryToEnableButtons();
    Seconds(3);
    EXPECT_EQ(Shown(), "Shop Arcade Map Dogs Confetti ");
    World::Find("/Letter")->SetActive(false);
    Seconds(1);
    EXPECT_EQ(Shown(), "Shop Arcade Map Dogs Confetti Market (Market) ");
}

}  // namespace
}  // namespace game
