// What happened elsewhere meanwhile is told on the buttons that lead there.

#include <gtest/gtest.h>

#include "tests/bench/room.h"
#include "tests/game/map/map.h"

using namespace game;

TEST(NavigationBadges, TellOfEggsAndFinishedBuildings) {
    Game play("DogRoom");
    PressPlay(play);
    const auto marked = [&play](const char* button) {
        ScenesManagement::The().LoadScene(Scenes::DogRoom, false);
        play.Run(2s);
        return play.Find(std::string("/Interface/Places/") + button + "/Event").IsActiveInHierarchy();
    };
    EXPECT_TRUE(marked("Map")) << "never been there";
    GoToMap(play);
    PlayerController::GetPlayer()->AddPurchasedItem("Seesaw");
    PlayerController::GetPlayer()->UnlockObject(MapObjectEnum::Seesaw, 5);
    EXPECT_FALSE(marked("Map")) << "still being built";
    play.Run(5s);
    EXPECT_TRUE(marked("Map"));
    GoToMap(play);
    EXPECT_FALSE(play.Find("/Interface/Places/Map/Event").IsActiveInHierarchy()) << "the player is there";

    GiveBuilding(MapObjectEnum::CatsRoom);
    EXPECT_TRUE(marked("Cats")) << "an egg waits";
    GivePet(Breed::orangeCat);
    EXPECT_FALSE(marked("Cats"));
}

TEST(NavigationBadges, TellOfHousesThatCanBePaidFor) {
    Game play("DogRoom");
    PressPlay(play);
    SavedStats::SetStat("tutorial_progress", 9);
    GivePet(Breed::dalmatian);
    const auto isMarked = [&play] {
        play.Run(2s);
        return play.Find("/Interface/Places/Map/Sale").IsActiveInHierarchy();
    };
    PlayerController::The().PerformMoneyAddition(99);
    EXPECT_FALSE(isMarked());
    PlayerController::The().PerformMoneyAddition(1);
    EXPECT_TRUE(isMarked()) << "the slide";
    play.Tap("/Interface/Places/Map");
    play.Run(3s);
    ScenesManagement::The().LoadScene(Scenes::DogRoom, false);
    EXPECT_FALSE(isMarked()) << "the player has seen it";
    GivePet(Breed::pomeranian);
    PlayerController::The().PerformMoneyAddition(60);
    EXPECT_TRUE(isMarked()) << "the cats' house";
}

TEST(NavigationBadges, TellOfPetsThatCanBePaidForInOtherRooms) {
    Game play("DogRoom");
    PressPlay(play);
    SavedStats::SetStat("tutorial_progress", 9);
    PlayerController::The().PerformMoneyAddition(300);
    const auto areMarked = [&play](Scenes room) {
        ScenesManagement::The().LoadScene(room, false);
        play.Run(2s);
        const auto isMarked = [&play](const char* button) {
            return play.Find(std::string("/Interface/Places/") + button + "/Sale").IsActiveInHierarchy();
        };
        return std::pair(isMarked("Dogs"), isMarked("Cats"));
    };
    EXPECT_EQ(areMarked(Scenes::DogRoom), std::pair(false, false)) << "the cats have no house yet";
    GiveBuilding(MapObjectEnum::CatsRoom);
    EXPECT_EQ(areMarked(Scenes::DogRoom), std::pair(false, true));
    EXPECT_EQ(areMarked(Scenes::CatRoom), std::pair(true, false));
    CloseDailyBonus();
    play.Tap("/Interface/Left/Pets");
    EXPECT_EQ(areMarked(Scenes::DogRoom), std::pair(false, false)) << "the player has seen them";
}

TEST(NavigationBadges, CallToAPlaceUntilThePlayerHasSeenIt) {
    Game play("DogRoom");
    PressPlay(play);
    const auto pulsates = [&play] {
        play.Run(4s);
        const engine::Vec3 size = play.Find("/Interface/Left/Market").LocalScale();
        play.Run(200ms);
        return play.Find("/Interface/Left/Market").LocalScale() != size;
    };
    EXPECT_TRUE(pulsates());
    for (const bool shown : {false, true}) play.Find("/Interface/Left").SetActive(shown);  // as for the wardrobe
    EXPECT_TRUE(pulsates());
}
