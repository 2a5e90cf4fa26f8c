// The fullest map: all 26 pets, all houses and rides.

#include <benchmark/benchmark.h>

#include "tests/game/map/map.h"

using namespace game;

namespace {

void FrameOfAFullMap(benchmark::State& state) {
    Game play("DogRoom", state.range(0) != 0);
    play.Run(1s);
    play.Tap("Play");
    play.Run(1s);
    GiveAllPets();
    GiveAllBuildings();
    GoToMap(play);
    // Twenty seconds go by untimed, with pets and buildings given before the map is entered.
    play.Run(20s);
    for (auto _ : state) play.Frame();
    // Shown beside the times, so that a map with fewer than 26 pets gives itself away.
    state.counters["pets"] = static_cast<double>(MapManager::The().GetActivePetsList().size());
}
BENCHMARK(FrameOfAFullMap)->ArgName("drawn")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

}  // namespace
