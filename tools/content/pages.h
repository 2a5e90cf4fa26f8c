#pragma once
// Packs pictures onto pages (engine/render/spritefile.h). Pictures of one group lie on pages of their own.

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "engine/render/spritefile.h"
#include "tools/content/drawing.h"

namespace content {

struct PagePicture {
    engine::SpriteEntry entry;
    Raster raster;
};

class Pages {
public:
    explicit Pages(std::string group) : group(std::move(group)) {}

    // Place, size and trim of the entry are filled in. Pictures that are seldom seen with the others go apart, onto
    // pages of their own.
    void Add(engine::SpriteEntry entry, Raster raster, std::string apart = "");

    // Writes pages/GROUP-1.page, GROUP-APART-1.page ... and the list of their sprites, GROUP.sprites, for JoinIndex.
    void Write(const std::filesystem::path& folder);

private:
    std::string group;
    std::map<std::string, std::vector<PagePicture>> pictures;  // by where they lie apart
};

// One index over the pages of all these groups.
void JoinIndex(const std::filesystem::path& folder, const std::vector<std::string>& groups);

}  // namespace content
