#include <gtest/gtest.h>

#include "game/shell/scenesmanagement.h"
#include "tests/bench/room.h"
#include "tests/game/map/map.h"

using namespace game;

TEST(Places, LeadToEachOtherAndTellWhereThePlayerIs) {
    struct Way {
        const char* from;
        std::string here, next;
        Scenes to;
    };
    for (const Way& way : {Way{"DogRoom", "Dogs", "Map", Scenes::MainMap},
                           {"BunnyRoom", "Bunnies", "Dogs", Scenes::DogRoom},
                           {"MainMap", "Map", "Dogs", Scenes::DogRoom},
                           {"Sanctuary", "Sanctuary", "Dogs", Scenes::DogRoom}}) {
        Game play(way.from);
        GiveBuilding(MapObjectEnum::BunniesRoom);
        play.Restart();
        PressPlay(play);
        for (const std::string place : {"Map", "Dogs", "Cats", "Bunnies", "Sanctuary"})
            EXPECT_EQ(play.Find("/Interface/Places/" + place + "/Here").IsActiveInHierarchy(), place == way.here)
                << way.from << ": " << place;
        EXPECT_FALSE(play.Shows("/Interface/Places/Cats")) << way.from << ": the cats have no house yet";
        play.Tap("/Interface/Places/" + way.next);
        play.RunUntil([&way] { return ScenesManagement::IsActiveScene(way.to); });
    }
}
