// What it costs that a coin is safe at once, in the fullest room: the game's thread only turns the records into texts.
// Goal: one or two flushes, and less than 2 ms of a frame.

#include <benchmark/benchmark.h>

#include <thread>

#include "bench/diskwrites.h"
#include "game/pets/roompetbehaviour.h"
#include "game/shell/datahandler.h"
#include "game/wallet/playercontroller.h"
#include "tests/game/map/map.h"

using namespace game;

namespace {

void SaveOfACoin(benchmark::State& state) {
    Game play("DogRoom");
    play.Run(1s);
    GiveAllPets();
    ScenesManagement::The().LoadScene(Scenes::DogRoom, false);
    play.Run(25s);
    std::this_thread::sleep_for(1s);
    const DiskWrites before = CountDiskWrites();
    for (auto _ : state) {
        PlayerController::GetPlayer()->IncreaseMoneyBy(1);
        DataHandler::SaveAllData();
        state.PauseTiming();
        play.Run(1s);
        std::this_thread::sleep_for(500ms);  // for the thread that writes
        state.ResumeTiming();
    }
    const DiskWrites after = CountDiskWrites();
    const auto each = [](std::size_t sum) {
        return benchmark::Counter(static_cast<double>(sum), benchmark::Counter::kAvgIterations);
    };
    state.counters["flushes"] = each(after.flushes - before.flushes);
    state.counters["bytes"] = each(after.bytes - before.bytes);
    state.counters["pets"] = static_cast<double>(RoomPetBehaviour::PetsInRoom().size());
}
BENCHMARK(SaveOfACoin)->Iterations(40)->Unit(benchmark::kMillisecond);

}  // namespace
