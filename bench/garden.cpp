// The garden in full bloom: all tubs and baskets taken, a companion of every kind about.

#include <benchmark/benchmark.h>

#include "game/companions/sanctuarydatacontroller.h"
#include "tests/bench/game.h"

using namespace game;

namespace {

void FrameOfTheGarden(benchmark::State& state) {
    Game play("Sanctuary", state.range(0) != 0);
    SanctuaryDataController& record = *SanctuaryDataController::Instance();
    record.UnlockAllCompanions();
    for (int spot = 1; spot <= 6; ++spot) {
        record.Planted(spot, PlantEnum::Artichoke, 1e6f);
        record.UpdatePlantingSequence(spot, PlantingSequence::Growing1);
    }
    // Baskets are numbered from 1, and the number also picks the recipe: basket 2 gets
    // garden/recipes/Mog2.
    for (int basket = 1; basket <= 3; ++basket)
        record.Incubated(basket, *engine::Assets::Load<RecipeInfoSO>("garden/recipes/Mog" + std::to_string(basket)));
    play.Restart();
    play.Run(1s);
    play.Tap("Play");
    play.Run(5s);
    // Timing starts only here, so the restart and the opening seconds do not count. The library
    // may call the function several times to find its number of iterations, and each call plants
    // the garden anew.
    for (auto _ : state) play.Frame();
}
BENCHMARK(FrameOfTheGarden)->ArgName("drawn")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

}  // namespace
