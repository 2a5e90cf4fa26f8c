#pragma once
// Compiled rigs: build/content/rigs/NAME.rig, written by the content tool, read as a whole when a rig is first needed.
// Pictures are only named in them, so durations, events and skins are known without loading a picture.
//
//     Rig rig;
//     rig.bones.push_back({.name = "root"});
//     ...
//     WriteRig(folder / "rigs/dog.rig", rig);
//
// Little-endian: "RIGX", version, then the lists of rig.h in their order; lists and texts with a 32-bit length.

#include <filesystem>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Rig;

// What is wrong with a rig: an index out of range, keys out of order, an animation without a duration, an unknown bone.
// Empty for a sound rig.
std::vector<std::string> CheckRig(const Rig& rig);

void WriteRig(const std::filesystem::path& file, const Rig& rig);  // throws std::runtime_error, also for a faulty rig
std::unique_ptr<Rig> ReadRig(const std::filesystem::path& file);   // throws std::runtime_error

}  // namespace engine
