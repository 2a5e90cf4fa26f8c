// What watching the play for the makers costs a frame: far below 0.02 ms. The first case is an app without trackers.

#include <benchmark/benchmark.h>

#include "engine/core/gameobject.h"
#include "services/analytics/analytics.h"
#include "services/analytics/defaulteventstracker.h"
#include "services/performance/fpstrackercontroller.h"
#include "services/performance/scenefpstracker.h"
#include "services/types.h"
#include "tests/bench/bench.h"
#include "tests/engine/render/allocations.h"

using namespace services;

namespace {

struct ProcessTracker : engine::Component {
    void Update() override { FPSTrackerController::Update(); }
};

void StartWithout() {}
void StartWithTrackers() {
    AddServiceTypes();
    ConnectAnalytics();
    engine::GameObject& object = engine::GameObject::Create("Trackers");
    object.Add<ProcessTracker>();
    object.Add<DefaultEventsTracker>();
    object.Add<SceneFPSTracker>();
}

void FrameWithTrackers(benchmark::State& state) {
    Bench game(state.range(0) ? StartWithTrackers : StartWithout);
    game.Run(6s);  // the scene's frame rate is being measured now
    const std::size_t before = Allocations();
    for (auto _ : state) game.Frame(1us);
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(Allocations() - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(FrameWithTrackers)->ArgName("tracked")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

}  // namespace
