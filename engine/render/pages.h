#pragma once
// The compiled pictures of the game: which sprite is where, and the texture of each page.

#include <filesystem>
#include <string_view>

#include "engine/render/spritefile.h"

namespace engine {

class Asset;

class Pages {
public:
    static void Open(const std::filesystem::path& contentFolder);
    static const std::filesystem::path& Folder();
    static Pixels Read(int page);                   // without pixels, and logged once, when it cannot be read
    static Asset* LoadSprite(std::string_view name);
};

}  // namespace engine
