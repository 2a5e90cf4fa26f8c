// The runner's hardest level, with a companion in tow.

#include <benchmark/benchmark.h>

#include "game/minigames/runner/collisionshandler.h"
#include "game/minigames/runner/movementcontroller.h"
#include "game/records/petdata.h"
#include "game/records/savedstats.h"
#include "game/shell/datahandler.h"
#include "game/shell/scenesmanagement.h"
#include "tests/bench/game.h"

using namespace game;

namespace {

// Measures a run already under way, with companion and level taken from saved data.
void FrameOfARun(benchmark::State& state) {
    Game play("Runner", state.range(0) != 0);
    play.Run(100ms);
    PetData dog;
    dog.attachedCompanion = CompanionBreed::Duck3;
    DataHandler::SavePetData(Breed::retriever, dog);
    SavedStats::SetStat("current_runner_level", 19);
    // Comes after the saving, so that the scene starts again with the companion and level 19 in
    // the records.
    ScenesManagement::Instance()->ReloadCurrentScene();
    play.Run(100ms);
    // Paused frames would make the average look cheaper than a run is.
    play.RunUntil([] { return !runner::MovementController::The().GetPause(); });
    runner::CollisionsHandler::The().DisableObstacles(1000);
    for (auto _ : state) play.Frame();
}
// Both cases measure 1500 frames from the end of the pause on.
BENCHMARK(FrameOfARun)->ArgName("drawn")->Arg(0)->Arg(1)->Iterations(1500)->Unit(benchmark::kMillisecond);

}  // namespace
