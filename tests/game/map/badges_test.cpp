// What happened elsewhere meanwhile is told on the buttons that lead there.

#include <gtest/gtest.h>

#include "tests/game/map/map.h"

using namespace game;

TEST(NavigationBadges, TellOfEggsAndFinishedBuildings) {
    Game play("DogRoom");
    play.Run(1s);
    play.Tap("Play");
    play.Run(1s);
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

    GiveBuilding(MapObjectEnum::CatsRoom);
    EXPECT_TRUE(marked("Cats")) << "an egg waits";
    GivePet(Breed::orangeCat);
    EXPECT_FALSE(marked("Cats"));
}
