// Goal: 10,000 objects with three components each load from their file in under 50 ms, and cost nothing per frame when
// they have no frame calls.

#include <benchmark/benchmark.h>
#include <unistd.h>

#include "engine/core/appstatic.h"
#include "engine/core/time.h"
#include "engine/core/world.h"
#include "engine/data/authored.h"
#include "engine/data/files.h"

using namespace engine;

namespace {

constexpr int kObjects = 10000;

class Plain : public Component {
public:
    float size = 1;
    std::string title;
    void Fields(FieldList& f) override {
        f("size", size);
        f("title", title);
    }
};

// Its reference is written in the scene file as a name, so loading has to find objects too, not
// only read values.
class Linked : public Component {
public:
    Ref<Plain> other;
    void Fields(FieldList& f) override { f("other", other); }
};

// Overrides no frame call, so a crowd of these shows what objects cost a frame by merely being
// there.
class Idle : public Component {};

class Busy : public Component {
public:
    void Update() override { benchmark::DoNotOptimize(++frames); }
    int frames = 0;
};

// One whole frame without drawing, in steps of 1/60 second. Scenes are exchanged last, so a change
// asked for during the frame waits until its updates and destructions are done.
void RunFrame() {
    Time::BeginFrame(1 / 60.0);
    World::RunStarted();
    World::RunFixedUpdates();
    World::RunUpdates();
    World::RunRoutines();
    World::RunLateUpdates();
    World::RunEndOfFrame();
    World::RunDestructions();
    World::ExchangeScenes();
}

// A scene file of 100 shelves with 100 things each.
class Crowd {
public:
    // The type given becomes the third component of every thing, the only difference between the
    // crowds. The process number in the folder's name keeps two runs at the same time from sharing
    // files.
    explicit Crowd(const std::string& lastType)
        : folder(std::filesystem::temp_directory_path() / ("crowd-" + std::to_string(getpid()))) {
        SetFolders({folder, folder, folder});
        Add<Plain>("Plain");
        Add<Linked>("Linked");
        Add<Idle>("Idle");
        Add<Busy>("Busy");
        RegisterAuthoredContent();
        std::string text = "{\"objects\": [";
        for (int shelf = 0; shelf < kObjects / 100; ++shelf) {
            // JSON allows no comma after the last entry, so each one but the first brings its own
            // in front: shelf 0 starts with a brace, shelf 1 with a comma.
            text +=
                (shelf ? ",{\"name\": \"Shelf" : "{\"name\": \"Shelf") + std::to_string(shelf) + "\", \"children\": [";
            for (int i = 0; i < 100; ++i)
                text +=
                    (i ? ",{\"name\": \"Thing" : "{\"name\": \"Thing") + std::to_string(i) +
                    R"(", "position": [1, 2.5, 3], "components": [{"type": "Plain", "size": 2.5, "title": "a thing"},)"
                    R"({"type": "Linked", "other": "Thing1"}, {"type": ")" +
                    lastType + "\"}]}";
            text += "]}";
        }
        WriteFile(folder / "scenes/Crowd/all.json", text + "]}");
    }
    ~Crowd() {
        World::Clear();
        AppStaticBase::ResetAll();
        std::filesystem::remove_all(folder);
    }
    // LoadScene comes first and ExchangeScenes puts the change into effect, as at the end of a
    // frame; the start calls belong to the measured time as well.
    void Load() {
        World::LoadScene("Crowd");
        World::ExchangeScenes();
        World::RunStarted();
    }

private:
    std::filesystem::path folder;
};

void LoadTenThousandObjects(benchmark::State& state) {
    Crowd crowd("Idle");
    for (auto _ : state) {
        crowd.Load();
        state.PauseTiming();
        // Walks a copy of the list, since destroying a root may change the list itself. All this
        // is untimed, so that the next load does not pay for removing the last crowd.
        for (GameObject* root : std::vector<GameObject*>(World::Roots())) root->DestroyNow();
        World::RunDestructions();
        state.ResumeTiming();
    }
}
BENCHMARK(LoadTenThousandObjects)->Unit(benchmark::kMillisecond);

void FrameOfTenThousandObjects(benchmark::State& state, const char* lastType) {
    Crowd crowd(lastType);
    crowd.Load();
    for (auto _ : state) RunFrame();
}
BENCHMARK_CAPTURE(FrameOfTenThousandObjects, WithoutFrameCalls, "Idle")->Unit(benchmark::kMicrosecond);
// Differs from the case above only by 10,000 calls of Update a frame.
BENCHMARK_CAPTURE(FrameOfTenThousandObjects, WithUpdate, "Busy")->Unit(benchmark::kMicrosecond);

}  // namespace
