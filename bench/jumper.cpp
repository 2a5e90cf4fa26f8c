// The jumper's last level, with a companion, while the bunny climbs.

#include <benchmark/benchmark.h>

#include "game/records/petdata.h"
#include "game/shell/datahandler.h"
#include "tests/game/minigames/jumper/jumper.h"

using namespace game;

namespace {

void FrameOfAClimb(benchmark::State& state) {
    Game play("Jumper", state.range(0) != 0);
    play.Run(100ms);
    PetData bunny;
    bunny.attachedCompanion = CompanionBreed::Duck3;
    DataHandler::SavePetData(Breed::greyBunny, bunny);
    jumper::LevelManager::SpawnSpecificLevel(23);
    // Level 23 is spawned only after the companion is saved, and three seconds pass untimed before
    // the climb is measured.
    play.Run(3s);
    JumperPlayer player(play, 0);
    for (auto _ : state) player.Frame();
}
// A fixed 600 frames make the measured stretch of the climb equally long for both cases.
BENCHMARK(FrameOfAClimb)->ArgName("drawn")->Arg(0)->Arg(1)->Iterations(600)->Unit(benchmark::kMillisecond);

}  // namespace
