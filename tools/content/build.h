#pragma once
// Compiles all content, in units: a folder of pictures, a puppet, a sound. A unit whose sources did not change since
// the last time is left as it is. Several build folders may share one output: they take turns.

#include <filesystem>

namespace content {

struct Folders {
    std::filesystem::path source = "content";
    std::filesystem::path out = "build/content";
};

void Build(const Folders& folders);  // throws std::runtime_error with the file that is at fault

}  // namespace content
