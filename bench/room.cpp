// The fullest room: nine dogs, all hatched, living by themselves.

#include <benchmark/benchmark.h>

#include <fstream>

#include "game/pets/roompetbehaviour.h"
#include "tests/bench/game.h"

using namespace game;

namespace {

double MegabytesInUse() {
    long pages = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> pages >> resident;
    return static_cast<double>(resident) * 4096 / 1e6;
}

void FillRoom(Bench& play) {
    play.Run(1s);
    play.Tap("Play");
    for (engine::GameObject* holder : play.Find("/Pets").Children())
        for (engine::GameObject* pet : holder->Children()) pet->SetActive(true);
    play.Run(1s);
    for (auto& pet : RoomPetBehaviour::PetsInRoom()) pet->SetHatchConfirmed();
    RoomPetBehaviour::TestForceHatch();
    play.Run(5s);
}

void FrameOfAFullRoom(benchmark::State& state) {
    Game play("DogRoom", state.range(0) != 0);
    FillRoom(play);
    for (auto _ : state) play.Frame();
    state.counters["pets"] = static_cast<double>(RoomPetBehaviour::PetsInRoom().size());
}
BENCHMARK(FrameOfAFullRoom)->ArgName("drawn")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

void ChangeOfRooms(benchmark::State& state) {
    Game play("DogRoom", true);
    play.Run(1s);
    for (auto _ : state) {
        engine::World::LoadScene("DogRoom");
        play.Frame();
        play.Frame();
    }
    state.counters["MB"] = MegabytesInUse();
}
BENCHMARK(ChangeOfRooms)->Iterations(10)->Unit(benchmark::kMillisecond);

}  // namespace
