#pragma once
// The compiled pictures of the game: which sprite is where, and the texture of each page.

#include <filesystem>
#include <span>
#include <string_view>

#include "engine/render/spritefile.h"

namespace engine {

class Asset;

class Pages {
public:
    static void Open(const std::filesystem::path& contentFolder);
    static const std::filesystem::path& Folder();
    // The page and its reduced copies; empty ones, and one log line, when it cannot be read.
    static void Read(int page, int firstLevel, const PageReader::Take& take);
    static std::span<const SolidArea> SolidAreas(int page);
    static bool IsUsed(int page, int column, int row);  // whether something can be seen in this square of it
    static bool IsDetailed(int page);                   // at least 200 pixels a unit
    static Asset* LoadSprite(std::string_view name);
};

}  // namespace engine
