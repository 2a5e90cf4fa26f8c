// The fullest room: nine dogs, all hatched, living by themselves.

#include <benchmark/benchmark.h>

#include "engine/render/render.h"
#include "game/console/pettests.h"
#include "game/pets/pethatching.h"
#include "game/pets/roompetbehaviour.h"
#include "tests/bench/game.h"

using namespace game;

namespace {

void FillRoom(Bench& play) {
    play.Run(1s);
    play.Tap("Play");
    for (engine::GameObject* holder : play.Find("/Pets").Children())
        for (engine::GameObject* pet : holder->Children()) pet->SetActive(true);
    play.Run(1s);
    for (auto& pet : RoomPetBehaviour::PetsInRoom()) pet->Hatching().SetHatchConfirmed();
    TestForceHatch();
    play.Run(5s);
}

void FrameOfAFullRoom(benchmark::State& state) {
    const bool drawn = state.range(0) != 0;
    Game play("DogRoom", drawn);
    FillRoom(play);
    double fill = 0, submit = 0;
    for (auto _ : state) {
        play.Frame();
        if (!drawn) continue;
        engine::RenderFrame();  // the app itself draws few frames without a screen
        fill += engine::LastFrame().fillMilliseconds;
        submit += engine::LastFrame().submitMilliseconds;
    }
    // Of the thread of the game, without a software renderer's own.
    state.counters["fill ms"] = benchmark::Counter(fill, benchmark::Counter::kAvgIterations);
    state.counters["submit ms"] = benchmark::Counter(submit, benchmark::Counter::kAvgIterations);
    state.counters["pets"] = static_cast<double>(RoomPetBehaviour::PetsInRoom().size());
}
BENCHMARK(FrameOfAFullRoom)->ArgName("drawn")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

}  // namespace
