#pragma once
// Reads every scene, prefab and data file and reports what they name but nobody has: fields, types, operations,
// objects, pictures, sounds, animations, skins. Names that are still to be made stand in a list, a line "kind name"
// each.

#include <filesystem>
#include <string>
#include <vector>

namespace inspect {

int Check(const std::filesystem::path& openNames);  // the number of faults; each is a line on the screen

// The names of all files below a folder of the compiled content, as they are loaded, and of the folders in it.
std::vector<std::string> NamesIn(const std::filesystem::path& folder);
std::vector<std::string> FoldersIn(const std::filesystem::path& folder);

}  // namespace inspect
