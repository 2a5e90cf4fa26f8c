#pragma once
// A small puppet for tests: root, arm and hand in a row, 1 unit each to the right; slots "arm" and "face".

#include "engine/skeleton/rig.h"

namespace engine {

// Slides the root up, 1 unit a second, so that its height tells what is seen of it.
inline RigAnimation Rise(float duration) {
    RigAnimation rise{.duration = duration};
    rise.motion.Add(MotionChannel::Y, 0, {{0, 0}, {duration, duration}});
    return rise;
}

inline Ref<Rig> MakeRig() {
    Rig& rig = *new Rig;  // lives until the end of the test program, as assets do until the end of the app
    rig.name = "test";
    rig.bones = {{"root", kNoIndex, {}}, {"arm", 0, {.position = {1, 0}}}, {"hand", 1, {.position = {1, 0}}}};
    rig.slots = {{"arm", 1, "arm", {}}, {"face", 0, "face", {}}};
    rig.animations = {Rise(1), Rise(2), Rise(1)};
    rig.animations[0].events = {{0, "start"}, {0.5f, "middle"}, {1, "end"}};
    rig.clips = {{"one", 0}, {"two", 1}, {"slow", 2, 4}, {"back", 0, 1, true}};
    rig.mixTime = 0.4f;
    return &rig;
}

}  // namespace engine
