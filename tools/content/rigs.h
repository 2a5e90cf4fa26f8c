#pragma once
// Compiles the puppets below content/rigs: the skeleton with its animations (engine/skeleton/rig.h), and the pictures
// of its parts in the colours of every skin. Equal pictures are stored once.

#include <filesystem>
#include <string>

namespace content {

void CompileRig(const std::filesystem::path& rigs, const std::string& name, const std::filesystem::path& out);

// Clothes (FOLDER/items.json) become pictures of their own, which all who can wear them share.
void CompileClothes(const std::filesystem::path& rigs, const std::string& folder, const std::filesystem::path& out);

}  // namespace content
