// One pet must cost less than 10 microseconds a frame: 40 bones, 8 tracks, all of them mixing, without allocations.

#include <benchmark/benchmark.h>

#include <memory>
#include <string>
#include <vector>

#include "engine/skeleton/animationstate.h"
#include "engine/skeleton/rig.h"
#include "engine/skeleton/skeleton.h"
#include "tests/engine/render/allocations.h"

namespace engine {
namespace {

// As dense as the pets' own motions: the body moves all bones on three channels, overlays a dozen of the face.
RigAnimation MakeMotion(int bones) {
    RigAnimation animation{.duration = 4};
    std::vector<MotionKey> keys(30);
    // Spreads the keys over the whole duration, the last at 29 * 4 / 29 = 4 seconds, with values
    // going round from 0 to 0.4: key 7 has the value 0.2.
    for (int i = 0; i < 30; ++i) keys[i] = {i * 4 / 29.0f, i % 5 * 0.1f};
    for (RigIndex bone = 0; bone < bones; ++bone)
        for (MotionChannel channel : {MotionChannel::Rotation, MotionChannel::X, MotionChannel::ScaleY})
            animation.motion.Add(channel, bone, keys);
    return animation;
}

// Built at the first call and never deleted, so the pointers that pets keep to it stay good. All
// pets share this one rig.
Rig& Puppet() {
    static Rig& rig = []() -> Rig& {
        Rig& r = *new Rig;
        // A tree in which bone i hangs from (i - 1) / 2: bones 1 and 2 from bone 0, bone 39 from
        // bone 19. Parents thus come before their children.
        for (RigIndex i = 0; i < 40; ++i)
            r.bones.push_back({"bone" + std::to_string(i),
                               i ? static_cast<RigIndex>((i - 1) / 2) : kNoIndex,
                               {.position = {0.1f, 0.2f}}});
        for (RigIndex i = 0; i < 30; ++i) r.slots.push_back({"slot" + std::to_string(i), i, "picture", {}});
        r.animations = {MakeMotion(40), MakeMotion(12)};
        // The numbers are positions in the animations above: body moves all 40 bones, face the
        // first 12.
        r.clips = {{"body", 0}, {"face", 1}};
        return r;
    }();
    return rig;
}

struct Pet {
    Skeleton skeleton{&Puppet()};
    AnimationState state{&Puppet()};
    Pet() {
        // The second pass sets each track again while the first motion plays there, which starts a
        // mix. At 1e9 seconds it does not end during the benchmark, so every measured frame pays
        // for mixing.
        for (int pass = 0; pass < 2; ++pass) {
            for (int track = 0; track < 8; ++track)
                state.Set(track, track ? "face" : "body", true)->SetMixDuration(1e9f);
            Frame();
        }
    }
    void Frame() {
        state.Step(1 / 60.0f);
        state.Apply(skeleton);
    }
};

void Skeletons(benchmark::State& state) {
    const auto count = static_cast<std::size_t>(state.range(0));
    std::vector<std::unique_ptr<Pet>> pets(count);
    for (auto& pet : pets) pet = std::make_unique<Pet>();
    // Taken after the pets are made, whose building and first two frames may allocate.
    const std::size_t before = Allocations();
    for (auto _ : state)
        for (auto& pet : pets) pet->Frame();
    // The sum over all iterations, not an average, so that even a single allocation shows.
    state.counters["allocations"] = static_cast<double>(Allocations() - before);
    // Inverting the rate gives the time of one pet in one frame: 300 pets in 100 iterations taking
    // 0.3 seconds make 0.3 / 30000, or 10 microseconds.
    state.counters["one pet"] = benchmark::Counter(
        static_cast<double>(count), benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
}
BENCHMARK(Skeletons)->Arg(1)->Arg(9)->Arg(300);

}  // namespace
}  // namespace engine
