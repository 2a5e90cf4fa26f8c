// What a player sees who has no graphics card: run it in a window, on as many cores as he has. Goals on two: 60
// pictures a second in every scene, 50 behind the start panel.

#include <benchmark/benchmark.h>
#include <sys/resource.h>

#include "bench/places.h"
#include "engine/core/input.h"

using namespace game;

namespace {

double ProcessorMilliseconds() {  // with the threads that draw
    rusage used{};
    getrusage(RUSAGE_SELF, &used);
    return static_cast<double>(used.ru_utime.tv_sec + used.ru_stime.tv_sec) * 1e3 +
           static_cast<double>(used.ru_utime.tv_usec + used.ru_stime.tv_usec) / 1e3;
}

// The saved game of a player who has everything.
std::filesystem::path SavedGame() {
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "game-in-a-window";
    Game play("DogRoom");
    GiveAll(play);
    play.Pause(1s);
    std::filesystem::remove_all(folder);
    std::filesystem::copy(play.DataFolder(), folder, std::filesystem::copy_options::recursive);
    return folder;
}

void EnterAndClosePanels(engine::App& app) {
    const auto play = [&](int frames) {
        for (int i = 0; i < frames; ++i) app.Frame(1 / 60.0);
    };
    play(240);
    engine::Input::QueueTouch(0, {640, 410}, engine::TouchPhase::Began);  // the start button
    play(10);
    engine::Input::QueueTouch(0, {640, 410}, engine::TouchPhase::Ended);
    play(60);
    // Others follow, each day's own.
    if (engine::GameObject* panels = engine::World::Find("/Interface/Panels")) panels->SetActive(false);
}

void Measure(benchmark::State& state, Scenes scene, bool panel) {
    engine::AppOptions options;
    options.dataDir = SavedGame();
    options.scene = ToString(scene);
    options.seconds = 4;
    engine::App app(options);
    StartUp();
    if (!panel) EnterAndClosePanels(app);
    app.Run();  // finds its picture size
    for (auto _ : state) {
        const std::int64_t first = engine::Time::Frame();
        const double start = engine::Time::UnscaledNow(), used = ProcessorMilliseconds();
        app.Run();
        const auto frames = static_cast<double>(engine::Time::Frame() - first);
        state.counters["a second"] = frames / (engine::Time::UnscaledNow() - start);
        state.counters["processor ms each"] = (ProcessorMilliseconds() - used) / frames;
    }
    state.SetLabel(ToString(scene));
    if (const char* shots = std::getenv("SHOTS"))
        app.SaveScreenshot(std::string(shots) + "/" + ToString(scene) + ".png");
}

void PicturesInAWindow(benchmark::State& state) {
    Measure(state, kPlaces[state.range(0)], false);
}
BENCHMARK(PicturesInAWindow)->DenseRange(0, std::size(kPlaces) - 1)->Iterations(1)->Unit(benchmark::kSecond);

void PicturesBehindTheStartPanel(benchmark::State& state) {
    Measure(state, Scenes::DogRoom, true);
}
BENCHMARK(PicturesBehindTheStartPanel)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
