// A canvas of 80 graphics costs next to nothing while nothing changes, and never an allocation then.

#include <benchmark/benchmark.h>

#include "engine/core/appstatic.h"
#include "engine/core/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/layoutgroup.h"
#include "engine/ui/pointers.h"
#include "engine/ui/recttransform.h"
#include "tests/engine/render/allocations.h"

namespace engine {
namespace {

// Builds the same canvas anew for each benchmark, 8 rows of 10 cards, and keeps the last card for
// the case that switches it. TearDown clears the world, so that pointer is good only until then.
class Interface : public benchmark::Fixture {
public:
    void SetUp(benchmark::State&) override {
        GameObject& canvas = GameObject::Create("Canvas");
        canvas.Add<Canvas>();
        for (int i = 0; i < 8; ++i) {
            GameObject& row = GameObject::Create("Row", &canvas);
            row.Add<HorizontalLayoutGroup>();
            for (int k = 0; k < 10; ++k) {
                last = &GameObject::Create("Card", &row);
                last->Add<Image>();
            }
        }
        for (int i = 0; i < 3; ++i) UpdateCanvases();
    }
    void TearDown(benchmark::State&) override {
        World::Clear();
        AppStaticBase::ResetAll();
    }

    template <class Call>
    void Run(benchmark::State& state, Call call) {
        // One call ahead of the count, so that what only a first call allocates does not appear as
        // a cost of each.
        call();
        const std::size_t before = Allocations();
        for (auto _ : state) call();
        // An average: 300 allocations in 100 iterations show as 3.
        state.counters["allocations"] =
            benchmark::Counter(static_cast<double>(Allocations() - before), benchmark::Counter::kAvgIterations);
    }

    GameObject* last = nullptr;
};

BENCHMARK_F(Interface, Unchanged)(benchmark::State& state) {
    Run(state, [] { UpdateCanvases(); });
}
BENCHMARK_F(Interface, OneSwitched)(benchmark::State& state) {
    Run(state, [&] {
        // Off and on by turns, so that every iteration meets a change.
        last->SetActive(!last->IsActive());
        UpdateCanvases();
    });
}
BENCHMARK_F(Interface, Touched)(benchmark::State& state) {
    // Nothing uses the result, and without this the compiler could drop the test.
    Run(state, [] { benchmark::DoNotOptimize(HitTest({1, 1})); });
}

}  // namespace
}  // namespace engine
