// The room's world beside its pictures: bodies, triggers and walkers must leave the frame to others, and ask for no
// memory.

#include <benchmark/benchmark.h>

#include <vector>

#include "engine/core/appstatic.h"
#include "engine/core/gameobject.h"
#include "engine/core/random.h"
#include "engine/core/world.h"
#include "engine/navigation/navagent.h"
#include "engine/navigation/navigation.h"
#include "engine/navigation/navobstacle.h"
#include "engine/navigation/navsurface.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "tests/engine/render/allocations.h"

namespace engine {
namespace {

GameObject& Place(Vec3 position) {
    GameObject& object = GameObject::Create("thing");
    object.SetPosition(position);
    return object;
}

// The ranges span 28 by 4, the size that Walkers and FloorBuild give their NavArea.
Vec3 Anywhere() {
    return {Random::Range(-14.f, 14.f), 0, Random::Range(-2.f, 2.f)};
}

// Reads the counter before it clears the world, so that clearing adds nothing. The number is the
// total of the whole measured loop, not that of one step.
void Finish(benchmark::State& state, std::size_t allocationsBefore) {
    state.counters["allocations"] = static_cast<double>(Allocations() - allocationsBefore);
    World::Clear();
    AppStaticBase::ResetAll();
}

void PhysicsStep(benchmark::State& state) {
    for (int i = 0; i < 25; ++i) {  // toys, each to be touched, to be used and not to be stood upon
        // The row runs from -14 to -14 + 1.15 * 24 = 13.6. Each toy has three colliders: part 0 is
        // solid, parts 1 and 2 are triggers.
        const Vec3 place(-14 + 1.15f * i, 0, 0);
        for (int part = 0; part < 3; ++part) Place(place).Add<BoxCollider>().SetTrigger(part > 0);
    }
    std::vector<GameObject*> pets;
    for (int i = 0; i < 18; ++i) {
        pets.push_back(&Place(Anywhere()));
        // Pets with an odd index are triggers, the others solid: nine of each.
        pets.back()->Add<BoxCollider>().SetTrigger(i % 2);
    }
    auto step = [&] {
        for (GameObject* pet : pets) {
            const Vec3 at = pet->Position();
            pet->SetPosition({at.x > 14 ? -14 : at.x + 0.05f, at.y, at.z});
        }
        Physics::Step();
    };
    World::RunStarted();
    // 600 steps of 0.05 are 30 units, more than the width of 28, so that each pet has jumped back
    // to the left edge once before anything is counted.
    for (int i = 0; i < 600; ++i) step();
    const std::size_t before = Allocations();
    for (auto _ : state) step();
    Finish(state, before);
}
BENCHMARK(PhysicsStep)->Unit(benchmark::kMicrosecond);

void Walkers(benchmark::State& state) {
    NavSurface& surface = Place({}).Add<NavSurface>();
    surface.object().Add<NavArea>().size = {28, 4};
    for (int i = 0; i < 10; ++i) Place(Anywhere()).Add<NavObstacle>();
    std::vector<NavAgent*> agents;
    for (int i = 0; i < 18; ++i) agents.push_back(&Place(Anywhere()).Add<NavAgent>());
    auto step = [&] {
        // Whoever has no path gets a new destination, so the search for paths is part of the
        // measured step.
        for (NavAgent* agent : agents)
            if (!agent->HasPath()) agent->SetDestination(Anywhere());
        Navigation::Step(1 / 60.0f);
    };
    // Ten seconds of walking, so that memory taken at the beginning is not counted.
    for (int i = 0; i < 600; ++i) step();
    const std::size_t before = Allocations();
    for (auto _ : state) step();
    Finish(state, before);
}
BENCHMARK(Walkers)->Unit(benchmark::kMicrosecond);

void FloorBuild(benchmark::State& state) {
    NavSurface& surface = Place({}).Add<NavSurface>();
    Place({}).Add<NavArea>().size = {28, 4};
    for (int i = 0; i < 6; ++i) {
        NavArea& hole = Place(Anywhere()).Add<NavArea>();
        hole.size = {2, 1};
        hole.cut = true;
    }
    for (auto _ : state) {
        surface.Build();
        benchmark::DoNotOptimize(Navigation::Sample({}, 20));
    }
    // The count of this very moment makes the counter 0: memory is not measured here.
    Finish(state, Allocations());
}
BENCHMARK(FloorBuild)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
