#pragma once
// Reads every scene, prefab and data file and reports what they name but nobody has: fields, types, operations, objects,
// pictures, sounds, animations, skins. Names that are still to be made stand in a list, a line "kind name" each.

#include <filesystem>

namespace inspect {

int Check(const std::filesystem::path& openNames);  // the number of faults; each is a line on the screen

}  // namespace inspect
