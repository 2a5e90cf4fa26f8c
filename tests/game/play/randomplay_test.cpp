// A child that taps and drags wherever it likes, in a full room or on a full map. Nothing that it does may cause an
// error. With --gtest_shuffle it plays differently every time; --gtest_random_seed=N repeats one of them.

#include <gmock/gmock.h>

#include <random>
#include <set>

#include "engine/core/input.h"
#include "engine/core/time.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/pets/pethatching.h"
#include "tests/bench/room.h"
#include "tests/game/map/map.h"

using namespace game;

namespace {

class RandomPlay : public testing::TestWithParam<const char*> {
protected:
    // All pets of the room, hatched: nine at once touch on more than a player ever meets.
    void FillRoom() {
        PressPlay(play);
        for (engine::GameObject* holder : play.Find("/Pets").Children())
            for (engine::GameObject* pet : holder->Children()) pet->SetActive(true);
        play.Run(1s);
        HatchAll(play);
        play.Run(5s);
    }

    // All pets, some rides, and the coins for the others.
    void FillMap() {
        PressPlay(play);
        GiveAllPets();
        for (MapObjectEnum built : {MapObjectEnum::CatsRoom, MapObjectEnum::TreeSlide, MapObjectEnum::Seesaw})
            GiveBuilding(built);
        PlayerController::GetPlayer()->IncreaseMoneyBy(1000);
        ScenesManagement::The().LoadScene(Scenes::DogRoom, false);
        play.Frame();
        GoToMap(play);
    }

    engine::Vec2 AnyPlace() { return {Below(engine::Screen::Width()), Below(engine::Screen::Height())}; }
    float Below(int limit) { return std::uniform_real_distribution<float>(0, static_cast<float>(limit))(random); }

    void Touch() {
        const engine::Vec2 place = AnyPlace();
        if (Below(4) < 1)
            play.Drag(place, AnyPlace(), Bench::Seconds(0.2 + Below(2)));
        else
            play.Tap(place);
    }

    // Whom an activity keeps though it has gone elsewhere, so that nobody else can use it.
    static std::set<std::string> ForgottenPets() {
        std::set<std::string> forgotten;
        for (ActionControllerBase* activity : engine::World::FindAll<ActionControllerBase>()) {
            const PetBehaviour* pet = activity->GetAssignedPet();
            if (pet && pet->GetCurrentActionController() != activity)
                forgotten.insert(activity->object().name + " keeps " + pet->object().name);
        }
        return forgotten;
    }

    Game play{GetParam()};
    std::mt19937 random{static_cast<unsigned>(testing::UnitTest::GetInstance()->random_seed())};
};

}  // namespace

TEST_P(RandomPlay, CausesNoErrors) {
    GetParam() == std::string("MainMap") ? FillMap() : FillRoom();
    for (double end = engine::Time::Now() + 60; engine::Time::Now() < end; play.Run(Bench::Seconds(Below(1)))) {
        if (play.App().Covering()) play.EndAd(Below(2) < 1);
        Touch();
    }
    const std::set<std::string> before = ForgottenPets();
    play.Run(5s);
    for (const std::string& pet : ForgottenPets()) EXPECT_FALSE(before.contains(pet)) << pet;
    EXPECT_THAT(play.TakeErrors(), testing::IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(Rooms, RandomPlay, testing::Values("DogRoom", "CatRoom", "BunnyRoom", "MainMap"),
                         [](const auto& info) { return info.param; });
