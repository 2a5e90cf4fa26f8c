// A finger touches all that it sees, in every scene. Goals for a frame, in processor time of the thread that runs the
// game, drawn without a graphics card: never above 25 ms, and no more than one in a thousand above 16. LATE_FRAMES=1
// lists these.

#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include <algorithm>
#include <cmath>
#include <ctime>
#include <iostream>
#include <map>

#include "bench/places.h"
#include "engine/core/format.h"
#include "engine/net/tasks.h"
#include "engine/render/render.h"
#include "engine/ui/canvas.h"
#include "tests/game/play/sight.h"

using namespace game;

namespace {

constexpr double kLateFrame = 16;  // milliseconds
constexpr int kTouchesInAScene = 28, kTouchesInAList = 3, kTouchesToAWipe = 8;

double MainThreadMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

// Draws every frame, as in a window, and notes how long each took.
class WatchedGame : public Game {
public:
    WatchedGame() : Game("DogRoom", true) {
        engine::World::OnSceneLoaded().Add([this](const std::string&) { framesInScene = 0; });
    }

    void Frame(Seconds step) override {
        engine::Tasks::Deliver();  // in simulated time the background's work is done here
        const double start = MainThreadMilliseconds();
        Game::Frame(step);
        const double played = MainThreadMilliseconds();
        engine::UpdateCanvases();
        engine::RenderFrame();
        glFinish();  // as a screen would, keeps the threads that draw from falling behind
        if (++framesInScene > kClosedFrames) Note(MainThreadMilliseconds() - start, played - start);
    }

    std::string touched;
    int frames = 0, late = 0;
    double longest = 0;

private:
    static constexpr int kClosedFrames = 2;  // nothing is seen yet of a new scene

    void Note(double all, double playing) {
        ++frames;
        longest = std::max(longest, all);
        if (all <= kLateFrame) return;
        ++late;
        if (!std::getenv("LATE_FRAMES")) return;
        std::cerr << engine::Format(
            "{} ms: play {}, list and pages {}, submit {}; {} frame {} after {}\n", std::round(all),
            std::round(playing), std::round(engine::LastFrame().fillMilliseconds),
            std::round(engine::LastFrame().submitMilliseconds), engine::World::ActiveScene(), framesInScene, touched);
    }

    int framesInScene = 0;
};

void Open(WatchedGame& play, Scenes scene) {
    if (play.App().Covering()) play.EndAd(true);
    ScenesManagement::The().LoadScene(ToString(scene));
    play.Run(1s);
}

// What it has touched least, buttons first and what leads back last, so that all comes to light.
void TouchAll(WatchedGame& play, Scenes scene) {
    std::map<std::string, int> touches;
    const auto familiar = [&](const Thing& thing) {
        const int ofItsList = thing.list ? touches[thing.list->object().Path()] / kTouchesInAList : 0;
        return std::tuple(std::max(ofItsList, touches[thing.name]) + LeadsBack(thing), !thing.isButton,
                          touches[thing.name]);
    };
    for (int count = 1; count <= kTouchesInAScene; ++count) {
        if (!ScenesManagement::IsActiveScene(scene) || play.App().Covering()) Open(play, scene);
        const std::vector<Thing> things = LookAround();
        const auto next = std::ranges::min_element(things, {}, familiar);
        if (next == things.end() || count % kTouchesToAWipe == 0) {
            play.touched = "a wipe";
            play.Drag(engine::Vec2(1100, 300), engine::Vec2(200, 300));
        } else {
            ++touches[next->name];
            if (next->list) ++touches[next->list->object().Path()];
            play.touched = next->name;
            play.Tap(next->place);
        }
        play.Run(1200ms);
    }
}

void FirstTimes(benchmark::State& state) {
    const Scenes scene = kPlaces[state.range(0)];
    WatchedGame play;
    GiveAll(play);
    for (auto _ : state) {
        Open(play, scene);
        TouchAll(play, scene);
    }
    state.counters["longest ms"] = play.longest;
    state.counters["late of 1000"] = 1000.0 * play.late / play.frames;
    state.SetLabel(ToString(scene));
}
BENCHMARK(FirstTimes)->DenseRange(0, std::size(kPlaces) - 1)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
