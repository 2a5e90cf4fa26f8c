// The widest picture of the hidden bunnies, searched from end to end.

#include <benchmark/benchmark.h>

#include "engine/core/input.h"
#include "engine/render/render.h"
#include "game/minigames/findbunnies/cameramovementcontroller.h"
#include "game/minigames/findbunnies/findbunniesgame.h"
#include "tests/bench/game.h"

using namespace game::findbunnies;

namespace {

void FrameOfTheWidePicture(benchmark::State& state) {
    const bool drawn = state.range(0) != 0;
    Game play("FindBunnies", drawn);
    play.Run(1s);
    kGame.PlaySpecificLevel(8);
    play.Run(8s);
    CameraMovementController& camera = CameraMovementController::The();
    int frame = 0, calls = 0;
    for (auto _ : state) {
        // Right for 450 frames, then left for 450: frame 449 still goes right, 450 goes left, 900
        // starts over. Only the second call advances the counter, so both judge the same frame.
        camera.ScrollToTheRight(frame % 900 < 450);
        camera.ScrollToTheLeft(frame++ % 900 >= 450);
        play.Frame();
        // Without drawing no draw calls are gathered, and their counter stays 0.
        if (!drawn) continue;
        engine::RenderFrame();
        calls = std::max(calls, static_cast<int>(engine::LastFrame().drawCalls));
    }
    state.counters["most draw calls"] = calls;
    state.counters["textures MB"] = static_cast<double>(engine::LastFrame().textureBytes) / 1e6;
}
// The 1500 frames hold one whole way there and back, 900 frames, and 600 of the next.
BENCHMARK(FrameOfTheWidePicture)->ArgName("drawn")->Arg(0)->Arg(1)->Iterations(1500)->Unit(benchmark::kMillisecond);

}  // namespace
