// A child's first hour: from the egg to a puppy that is cared for, and what is left of it the next day.

#include <gtest/gtest.h>

#include <cstdlib>

#include "game/economy/playercontroller.h"
#include "game/pets/roompetbehaviour.h"
#include "tests/bench/game.h"

using namespace game;

namespace {

RoomPetBehaviour& Puppy() {
    return *RoomPetBehaviour::PetsInRoom().at(0);
}

// Stations of the play as pictures, for who wants to look: SHOTS=folder.
void Shoot(Bench& play, const std::string& name) {
    if (const char* folder = std::getenv("SHOTS")) play.SaveScreenshot(std::string(folder) + "/" + name + ".png");
}

}  // namespace

TEST(FirstHour, FromTheEggToACaredForPuppy) {
    Game play("DogRoom", std::getenv("SHOTS") != nullptr);
    play.Run(1s);
    Shoot(play, "01-start");
    play.Tap("Play");
    play.Run(3s);
    Shoot(play, "02-egg");
    play.RunUntil([&] { return play.Shows("Hatch"); }, 120s);
    Shoot(play, "03-hatch");
    play.Tap("Hatch");
    play.Run(1s);
    Shoot(play, "04-hatched");
    play.Run(5s);
    Shoot(play, "05-puppy");
    EXPECT_EQ(Puppy().GetStage(), Stage::Child);
    for (int i = 0; i < 8; ++i) {
        play.RunUntil([&] { return play.Shows("Need"); }, 300s);
        std::string need = ToString(Puppy().GetCurrentNeed()->GetNeedType());
        Shoot(play, "1" + std::to_string(i) + "-" + need + "-0asks");
        int before = PlayerController::GetPlayer()->GetMoney();
        play.Tap("Need");
        for (int j = 1; j < 9; ++j) {
            play.Run(2s);
            Shoot(play, "1" + std::to_string(i) + "-" + need + "-" + std::to_string(j));
        }
        play.Run(20s);
        std::printf("%s: state %s money %d -> %d\n", need.c_str(), ToString(Puppy().GetCurrentState()).c_str(), before,
                    PlayerController::GetPlayer()->GetMoney());
        if (play.Shows("WakeUp")) {
            play.Tap("WakeUp");
            play.Run(10s);
        }
    }
}
