/*
 * Keeps the index of compiled sprites and one texture for each page, and builds Sprite objects
 * from them by name. Open must come first, since the other functions look into the library it
 * fills; page numbers are used as indices without a check. When the index cannot be read, the
 * library stays empty and LoadSprite finds nothing. Page contents are not read by Open but by
 * Read, which delivers them level by level through a callback.
 */
#include "engine/render/pages.h"

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/core/appstatic.h"
#include "engine/core/asset.h"
#include "engine/core/log.h"
#include "engine/render/sprite.h"
#include "engine/render/texture.h"

namespace engine {

namespace {

struct Library {
    std::filesystem::path folder;
    SpriteIndex index;
    // The pointers lead into `index`, so this map has to be emptied before the index is replaced
    // and filled only after it is complete.
    std::unordered_map<std::string_view, const SpriteEntry*> byName;
    std::vector<std::unique_ptr<Texture>> textures;  // by page
    std::vector<bool> detailed;
    PageReader reader;
};
AppStatic<Library> library;

}  // namespace

void Pages::Open(const std::filesystem::path& contentFolder) {
    library->folder = contentFolder;
    library->byName.clear();
    library->textures.clear();
    library->index = {};
    try {
        library->index = ReadSpriteIndex(contentFolder / "sprites.index");
    } catch (const std::exception& error) {
        LogError(Format("Pictures: {}. Nothing but text and plain colours can be shown", error.what()));
    }
    library->byName.reserve(library->index.sprites.size());
    // One coarse sprite is enough to make its page not detailed; a page without sprites stays
    // detailed.
    library->detailed.assign(library->index.pages.size(), true);
    for (const SpriteEntry& sprite : library->index.sprites) {
        // Of several sprites with the same name the first one stays.
        library->byName.emplace(sprite.name, &sprite);
        if (sprite.pixelsPerUnit < 200) library->detailed[sprite.page] = false;
    }
    for (std::size_t i = 0; i < library->index.pages.size(); ++i) {
        const PageEntry& page = library->index.pages[i];
        library->textures.emplace_back(
            new Texture(page.width, page.height, static_cast<int>(i), Texture::InSharedMemory{}));
    }
}

const std::filesystem::path& Pages::Folder() {
    return library->folder;
}

void Pages::Read(int page, int firstLevel, const PageReader::Take& take) {
    const PageEntry& entry = library->index.pages[static_cast<std::size_t>(page)];
    try {
        library->reader.Read(library->folder, entry, firstLevel, take);
    } catch (const std::exception& error) {
        LogOnce(LogLevel::Error, Format("Pictures: {}. Those of this page stay invisible", error.what()));
        // The caller still gets each level it asked for, all zero and so transparent, four bytes a
        // pixel. Levels are counted from firstLevel: with firstLevel 2, level 3 of a page 1024
        // wide is 128 wide and is delivered as number 1.
        for (int level = firstLevel; level < kPageLevels; ++level) {
            const int width = entry.width >> level, height = entry.height >> level;
            take(level - firstLevel, 0, {width, height, std::vector<std::uint8_t>(4u * width * height)});
        }
    }
}

std::span<const SolidArea> Pages::SolidAreas(int page) {
    return library->index.pages[static_cast<std::size_t>(page)].solidAreas;
}

bool Pages::IsUsed(int page, int column, int row) {
    const PageEntry& entry = library->index.pages[static_cast<std::size_t>(page)];
    return entry.usedSquares[static_cast<std::size_t>(row * SquaresAlong(entry.width) + column)] != 0;
}

bool Pages::IsDetailed(int page) {
    return library->detailed[static_cast<std::size_t>(page)];
}

Asset* Pages::LoadSprite(std::string_view name) {
    const auto found = library->byName.find(name);
    if (found == library->byName.end()) return nullptr;
    const SpriteEntry& entry = *found->second;
    const Texture& texture = *library->textures[entry.page];
    const float unit = 1 / entry.pixelsPerUnit;

    auto sprite = std::make_unique<Sprite>();
    sprite->texture = &texture;
    sprite->pixelsPerUnit = entry.pixelsPerUnit;
    // The part of the page taken by the trimmed picture, as fractions of the page's size.
    sprite->uv = {static_cast<float>(entry.x) / static_cast<float>(texture.Width()),
                  static_cast<float>(entry.y) / static_cast<float>(texture.Height()),
                  static_cast<float>(entry.width) / static_cast<float>(texture.Width()),
                  static_cast<float>(entry.height) / static_cast<float>(texture.Height())};
    const Vec2 full = Vec2(entry.fullWidth, entry.fullHeight) * unit;
    // Puts the pivot at the origin: with pivot 0.5 and a width of 2 units the left edge is at -1.
    sprite->full = {-entry.pivot.x * full.x, -entry.pivot.y * full.y, full.x, full.y};
    // Trims are counted from the top, but units go up. Of 100 rows, with 10 trimmed above and 60
    // kept, 30 lie below.
    const float below = static_cast<float>(entry.fullHeight - entry.trimTop - entry.height);
    sprite->area = {sprite->full.x + static_cast<float>(entry.trimLeft) * unit, sprite->full.y + below * unit,
                    static_cast<float>(entry.width) * unit, static_cast<float>(entry.height) * unit};
    for (std::size_t i = 0; i < 4; ++i) sprite->border[i] = static_cast<float>(entry.border[i]) * unit;
    for (Vec2 point : entry.outline) sprite->outline.push_back(point * unit);
    sprite->average = {static_cast<float>(entry.average[0]) / 255, static_cast<float>(entry.average[1]) / 255,
                       static_cast<float>(entry.average[2]) / 255, 1};
    // The caller owns the sprite from here on; its texture still belongs to the library and lasts
    // until the next Open.
    return sprite.release();
}

}  // namespace engine
