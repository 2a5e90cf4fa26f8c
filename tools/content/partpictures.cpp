/*
 * Collects the drawings a puppet's parts need, so that parts which look the same share one sprite.
 * Add paints a file's text in the given colours and uses the result as the key; Write rasterises
 * the gathered texts in parallel, then hands them to Pages one by one in the order of their first
 * request. What is added after Write is not on the pages it wrote.
 */
#include "tools/content/partpictures.h"

#include <algorithm>
#include <stdexcept>

#include "tools/content/files.h"
#include "tools/content/pages.h"

namespace content {
namespace {

engine::SpriteEntry EntryOf(const std::string& name, const Raster& raster, double sharpness) {
    engine::SpriteEntry entry;
    entry.name = name;
    // The origin is measured from the top, the pivot from the bottom: an origin 30 down in a
    // height of 120 gives 0.75.
    entry.pivot = {static_cast<float>(raster.originX / raster.fullWidth),
                   static_cast<float>(1 - raster.originY / raster.fullHeight)};
    entry.pixelsPerUnit = static_cast<float>(kPixelsPerUnit * sharpness);
    return entry;
}

}  // namespace

std::string PartPictures::Add(const std::string& name, const fs::path& file, const Colours& colours,
                              const std::string& skin) {
    // An existing key keeps its entry, so a later request gets the first one's sprite name back
    // instead of its own.
    auto [found, isNew] = drawings.try_emplace(Painted(TextOf(file), colours), Drawing{name, skin});
    // Iterators of a std::map stay valid while it grows, so they can be kept here.
    if (isNew) order.push_back(found);
    if (found->second.skin != skin) found->second.skin = "";
    return found->second.sprite;
}

void PartPictures::Write(const std::string& group, const fs::path& out) {
    std::vector<Raster> rasters(order.size());
    // The vector has its full size beforehand and a task writes just its own element, so no lock
    // is needed.
    InParallel(order.size(), [&](std::size_t i) {
        try {
            rasters[i] = Rasterise(order[i]->first, sharpness, true);
        } catch (const std::exception& fault) {
            throw std::runtime_error(order[i]->second.sprite + ": " + fault.what());
        }
    });
    std::size_t area = 0;
    for (const Raster& raster : rasters) area += raster.rgba.size() / 4;
    // Counted in pixels, four bytes to one; the limit is about 707 by 707.
    const bool isLarge = area > 500'000;  // skins that nobody wears need not be loaded
    Pages pages(group);
    for (std::size_t i = 0; i < order.size(); ++i) {
        const Drawing& drawing = order[i]->second;
        // The entry reads the raster's sizes, so it has to be made before the raster is moved
        // away.
        engine::SpriteEntry entry = EntryOf(drawing.sprite, rasters[i], sharpness);
        pages.Add(std::move(entry), std::move(rasters[i]), isLarge ? drawing.skin : "");
    }
    pages.Write(out);
}

const std::string& PartPictures::TextOf(const fs::path& file) {
    auto [found, isNew] = texts.try_emplace(file);
    if (isNew) found->second = ReadText(file);
    return found->second;
}

}  // namespace content
