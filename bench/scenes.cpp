// Every scene of a player who has everything. Goals: a frame below 1 ms of the processor without drawing, below 2 where
// most goes on; 100 ms for a change of scene, a second from the start to the first room; 300 MB of memory after all
// scenes were drawn in software at 1920 x 1080.

#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include <fstream>

#include "bench/places.h"
#include "engine/render/camera.h"
#include "engine/render/render.h"

using namespace game;

namespace {

void Enter(Bench& play, Scenes scene) {
    ScenesManagement::The().LoadScene(ToString(scene));
    play.Frame();
    play.Frame();
}

// The app itself draws few frames without a screen.
void Draw(Bench& play, int frames) {
    for (int i = 0; i < frames; ++i) {
        play.Frame();
        engine::RenderFrame();
        glFinish();
    }
}

void StartToTheFirstRoom(benchmark::State& state) {
    for (auto _ : state) Game play("DogRoom");
}
BENCHMARK(StartToTheFirstRoom)->Unit(benchmark::kMillisecond);

void FrameOfAScene(benchmark::State& state) {
    const Scenes scene = kPlaces[state.range(0)];
    Game play("DogRoom");
    GiveAll(play);
    Enter(play, scene);
    play.Run(5s);
    for (auto _ : state) play.Frame();
    state.SetLabel(ToString(scene));
}
BENCHMARK(FrameOfAScene)->DenseRange(0, std::size(kPlaces) - 1)->Iterations(1500)->Unit(benchmark::kMillisecond);

// With its first picture, if it is drawn.
void ChangeToAScene(benchmark::State& state) {
    const Scenes scene = kPlaces[state.range(0)];
    const bool drawn = state.range(1) != 0;
    Game play("DogRoom", drawn);
    GiveAll(play);
    for (auto _ : state) {
        Enter(play, scene);
        if (drawn) engine::RenderFrame();
        state.PauseTiming();
        Enter(play, scene == Scenes::DogRoom ? Scenes::CatRoom : Scenes::DogRoom);
        if (drawn) Draw(play, 1);
        state.ResumeTiming();
    }
    state.SetLabel(ToString(scene));
}
BENCHMARK(ChangeToAScene)
    ->ArgNames({"scene", "drawn"})
    ->ArgsProduct({benchmark::CreateDenseRange(0, std::size(kPlaces) - 1, 1), {0, 1}})
    ->Iterations(5)
    ->Unit(benchmark::kMillisecond);

// Of the whole program so far: run this one alone.
double Megabytes(const char* row) {
    std::ifstream status("/proc/self/status");
    std::string word;
    while (status >> word && word != row) status.ignore(1000, '\n');
    double kilobytes = 0;
    status >> kilobytes;
    return kilobytes / 1000;
}

void MemoryOfAllScenes(benchmark::State& state) {
    Game play("DogRoom", true, {1920, 1080});
    GiveAll(play);
    double most = 0;
    for (auto _ : state)
        for (const Scenes scene : kPlaces) {
            Enter(play, scene);
            Draw(play, 20);
            const double now = Megabytes("VmRSS:");
            state.counters[ToString(scene)] = now;
            most = std::max(most, now);
        }
    state.counters["most"] = most;
    state.counters["peak"] = Megabytes("VmHWM:");  // for moments, while a scene is being read
}
BENCHMARK(MemoryOfAllScenes)->Iterations(1)->Unit(benchmark::kSecond);

void ChangeOfRooms(benchmark::State& state) {
    Game play("DogRoom", true);
    play.Run(1s);
    for (auto _ : state) {
        engine::World::LoadScene("DogRoom");
        play.Frame();
        play.Frame();
    }
    state.counters["MB"] = Megabytes("VmRSS:");
}
BENCHMARK(ChangeOfRooms)->Iterations(10)->Unit(benchmark::kMillisecond);

// All 26 pets on the map, seen from its one end to the other.
void MapOfAllPets(benchmark::State& state) {
    Game play("DogRoom", true, {1920, 1080});
    GiveAll(play);
    GoToMap(play);
    engine::GameObject& camera = engine::Camera::Main()->object();
    const engine::Vec3 middle = camera.Position();
    int frame = 0;
    for (auto _ : state) {
        camera.SetPosition(middle + engine::Vec3(static_cast<float>(frame++ % 30 - 15), 0, 0));
        Draw(play, 1);
    }
    state.counters["MB"] = Megabytes("VmRSS:");
    state.counters["textures MB"] = static_cast<double>(engine::LastFrame().textureBytes) / 1e6;
    state.counters["draw calls"] = engine::LastFrame().drawCalls;
}
BENCHMARK(MapOfAllPets)->Iterations(300)->Unit(benchmark::kMillisecond);

}  // namespace
