// A child's first hour: from the egg to a puppy that is cared for, and what is left of it later.
// SHOTS=folder saves the stations of the play as pictures, for who wants to look.

#include <gtest/gtest.h>

#include <cstdlib>
#include <set>

#include "game/pets/petgrowth.h"
#include "game/pets/petneeds.h"
#include "game/room/cameramovementcontroller.h"
#include "game/wallet/playercontroller.h"
#include "tests/bench/room.h"

using namespace game;

namespace {

int CoinsEarned() {
    return PlayerController::GetPlayer()->GetMoney();
}

class FirstHour : public testing::TestWithParam<const char*> {
protected:
    void Shoot(const std::string& name) {
        if (const char* folder = std::getenv("SHOTS"))
            play.SaveScreenshot(std::string(folder) + "/" + std::to_string(100 + shots++) + "-" + name + ".png");
    }

    // A pet that has come to the front waits there until it is petted.
    void Pet() {
        play.Run(3s);
        if (!IsClose()) return;
        Shoot("wants-petting");
        play.Press(play.PlaceOf("CloseUp"));
        play.RunUntil([&] { return !IsClose(); }, 30s);
        play.Release();
    }
    static bool IsClose() { return Puppy().GetCurrentState() == PetState::Closeup; }

    void FollowPetWithCamera() {
        auto& camera = *CameraMovementController::Instance();
        const engine::Vec3 place = camera.GetCurrentPosition();
        camera.UpdatePosition({Puppy().object().Position().x, place.y, place.z});
    }

    void WaitForNeed() {
        for (int halfSeconds = 0; halfSeconds < 600; ++halfSeconds) {
            play.Run(500ms);
            if (IsClose()) Pet();
            FollowPetWithCamera();
            if (Puppy().Needs().GetCurrentNeed() && !Puppy().IsBusy() && play.Shows("Need")) return;
        }
        FAIL() << "It asked for nothing in five minutes.";
    }

    // Taps the bubble and waits until the pet has done what it asked for. Answers the need.
    PetState AnswerNextNeed() {
        WaitForNeed();
        const PetState need = Puppy().Needs().GetCurrentNeed()->GetNeedType();
        const int before = CoinsEarned();
        Shoot(ToString(need) + "-asks");
        play.Tap("Need");
        play.RunUntil([&] { return Puppy().GetCurrentState() == need; }, 30s);
        for (int i = 0; i < 4; ++i) {
            play.Run(1500ms);
            Shoot(ToString(need));
        }
        if (need == PetState::Sleeping) {
            FollowPetWithCamera();
            play.RunUntil([&] { return play.Shows("WakeUp"); });
            play.Tap("WakeUp");
        }
        play.RunUntil([&] { return !Puppy().IsBusy(); }, 60s);
        play.Run(12s);  // coins that nobody taps come by themselves
        EXPECT_GE(CoinsEarned(), before + 4) << ToString(need);
        return need;
    }

    Game play{GetParam(), std::getenv("SHOTS") != nullptr};
    int shots = 0;
};

}  // namespace

TEST_P(FirstHour, FromTheEggToACaredForPet) {
    PressPlay(play);
    Shoot("egg");
    play.RunUntil([&] { return play.Shows("Hatch"); }, 70s);
    Shoot("ready");
    play.Tap("Hatch");
    play.RunUntil([] { return Puppy().GetStage() == Stage::Child; }, 10s);
    Shoot("hatched");

    std::set<PetState> answered;
    for (int i = 0; i < 12 && answered.size() < 5; ++i) {
        answered.insert(AnswerNextNeed());
        Puppy().Growth().SetAge(0, 0);  // no party yet: its childhood is what is tried here
    }
    EXPECT_EQ(answered.size(), 5u) << "a child's needs take turns";

    const int coins = CoinsEarned();
    const float growth = Puppy().Growth().GetAgeAlpha(true);
    play.Restart();
    PressPlay(play);
    EXPECT_GE(CoinsEarned(), coins) << "with those that still lay on the floor";
    EXPECT_EQ(Puppy().GetStage(), Stage::Child);
    EXPECT_GE(Puppy().Growth().GetAgeAlpha(true), growth);

    play.Pause(3600s);  // the need that was open has become urgent meanwhile
    if (play.Shows("Play")) PressPlay(play);
    WaitForNeed();
    Shoot("an-hour-later");
}

INSTANTIATE_TEST_SUITE_P(Rooms, FirstHour, testing::Values("DogRoom", "CatRoom", "BunnyRoom"),
                         [](const auto& info) { return info.param; });
