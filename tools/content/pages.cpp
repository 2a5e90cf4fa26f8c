/*
 * Packs pictures into pages and writes an index that tells where each one lies. Add collects
 * pictures under the key `apart`, and only those with the same key share pages. Write arranges
 * each such set with Arrange, which fills sheets row by row, and stores the pages and the index of
 * the group. JoinIndex then merges the indexes of several groups, so it has to run after Write has
 * stored each of them. Page numbers are counted within a set at first and shifted twice: in Write
 * to the group, in JoinIndex to the whole.
 */
#include "tools/content/pages.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <stdexcept>

#include "tools/content/files.h"

namespace content {
namespace {

// Pages are also used in reduced copies, whose pixels cover up to 4 by 4 of these: each must belong to one picture.
constexpr int kSizeStep = 4;
constexpr int kEdge = 4;
// Room for the repeated edges of two neighbours. A picture 10 wide at x = 8 has its edge up to 22,
// and the next starts at 8 + 12 + 8 = 28 with its edge from 24, so no block of 4 holds both.
constexpr int kGap = 2 * kEdge;
constexpr int kLargestPage = 512;  // small ones, since a page is in memory as a whole when one of its pictures is seen

int ToStep(int size) {
    return (size + kSizeStep - 1) / kSizeStep * kSizeStep;
}

struct Sheet {
    int width = 0, height = 0;
    int right = 0;  // of the last picture in the longest row
    std::vector<std::uint8_t> rgba;

    // Rows lie one after another, so new ones at the bottom leave the pixels above in place.
    // resize fills them with zeros, which is fully transparent.
    void Grow(int bottom) {
        if (bottom <= height) return;
        height = bottom;
        rgba.resize(static_cast<std::size_t>(width) * height * 4);
    }
    void CropTo(int narrower) {
        // Shortens the rows within the same buffer, from the top down, so that none is overwritten
        // before it has moved. Source and target can overlap, hence memmove. `narrower` must not
        // exceed the width.
        for (int row = 1; row < height; ++row)
            std::memmove(&rgba[static_cast<std::size_t>(row) * narrower * 4],
                         &rgba[static_cast<std::size_t>(row) * width * 4], static_cast<std::size_t>(narrower) * 4);
        width = narrower;
        rgba.resize(static_cast<std::size_t>(width) * height * 4);
    }
    // The outermost pixels are repeated around the picture, so that tiles which lie side by side show no seam.
    void Put(const Raster& raster, int x, int y, int edge) {
        // Has to come before the copying, as it makes room for the lower edge too. x and y must be
        // at least `edge`, since the loops begin that far to the left and above. An empty picture
        // still keeps its place but has no pixels to repeat.
        Grow(y + ToStep(raster.height) + kGap);
        if (raster.rgba.empty()) return;
        for (int row = -edge; row < raster.height + edge; ++row) {
            for (int column = -edge; column < raster.width + edge; ++column) {
                const int fromRow = std::clamp(row, 0, raster.height - 1),
                          fromColumn = std::clamp(column, 0, raster.width - 1);
                std::memcpy(&rgba[(static_cast<std::size_t>(y + row) * width + x + column) * 4],
                            &raster.rgba[(static_cast<std::size_t>(fromRow) * raster.width + fromColumn) * 4], 4);
            }
        }
    }
};

// In rows of falling height: the gaps above the lower ones of a row stay small.
std::vector<Sheet> Arrange(std::vector<PagePicture>& pictures) {
    // Equal heights go by name, so that the same pictures give the same pages at each run;
    // std::sort alone does not promise an order for equals.
    std::sort(pictures.begin(), pictures.end(), [](const PagePicture& a, const PagePicture& b) {
        return a.raster.height != b.raster.height ? a.raster.height > b.raster.height : a.entry.name < b.entry.name;
    });
    double area = 0;
    int widest = 0;
    for (const PagePicture& picture : pictures) {
        area += (picture.raster.width + kGap) * (picture.raster.height + kGap);
        widest = std::max(widest, picture.raster.width + 2 * kGap);
    }
    // Aims at a square page with a tenth to spare. Ten pictures of 56 by 56 cover 10 * 64 * 64 =
    // 40960, and the root of 45056 gives a width of 212. Three fit in a row, up to x = 200, and
    // CropTo cuts the rest.
    const int width = ToStep(std::max(widest, std::min(kLargestPage, static_cast<int>(std::sqrt(area * 1.1)))));

    // Walls and floors lie alone: they are also seen so small that a pixel stands for 8 by 8 of theirs.
    const int edge = pictures.size() == 1 ? kGap : kEdge;

    std::vector<Sheet> sheets;
    int x = 0, y = 0, below = 0;
    for (PagePicture& picture : pictures) {
        const Raster& raster = picture.raster;
        if (x + raster.width + kGap > width) x = kGap, y = below;
        // The first row of a page takes its pictures whatever their height; without y > kGap, one
        // that is too high would leave an empty page behind. Heights fall, so where the first
        // picture of a row fits, the others do too.
        if (sheets.empty() || (y > kGap && y + raster.height + kGap > kLargestPage)) {
            sheets.push_back({.width = width, .rgba = {}});
            x = y = below = kGap;
        }
        sheets.back().Put(raster, x, y, edge);
        picture.entry.page = static_cast<std::uint16_t>(sheets.size() - 1);
        picture.entry.x = static_cast<std::uint16_t>(x);
        picture.entry.y = static_cast<std::uint16_t>(y);
        x += ToStep(raster.width) + kGap;
        sheets.back().right = std::max(sheets.back().right, x);
        below = std::max(below, y + ToStep(raster.height) + kGap);
    }
    for (Sheet& sheet : sheets) sheet.CropTo(std::min(sheet.right, width));
    return sheets;
}

}  // namespace

void Pages::Add(engine::SpriteEntry entry, Raster raster, std::string apart) {
    // Large pictures lie alone: whoever shows one does not need its neighbours, and they would widen all other pages.
    if (std::max(raster.width, raster.height) + 2 * kGap > kLargestPage) apart = Flat(entry.name);
    // Must be worked out before the raster is moved away below. The sizes are stored in 16 bits,
    // so none may exceed 65535.
    entry.average = engine::MeanColor(raster.rgba.data(), raster.width, raster.height, raster.width);
    entry.width = static_cast<std::uint16_t>(raster.width);
    entry.height = static_cast<std::uint16_t>(raster.height);
    entry.trimLeft = static_cast<std::uint16_t>(raster.left);
    entry.trimTop = static_cast<std::uint16_t>(raster.top);
    entry.fullWidth = static_cast<std::uint16_t>(raster.fullWidth);
    entry.fullHeight = static_cast<std::uint16_t>(raster.fullHeight);
    pictures[std::move(apart)].push_back({std::move(entry), std::move(raster)});
}

void Pages::Write(const std::filesystem::path& folder) {
    std::filesystem::create_directories(folder / "pages");
    engine::SpriteIndex index;
    for (auto& [apart, together] : pictures) {
        const std::string name = apart.empty() ? group : group + "-" + apart;
        std::vector<Sheet> sheets = Arrange(together);
        for (std::size_t i = 0; i < sheets.size(); ++i) {
            const Sheet& sheet = sheets[i];
            const std::string page = name + "-" + std::to_string(i + 1);
            engine::WritePage(folder / "pages" / (page + ".page"), sheet.width, sheet.height, sheet.rgba);
            index.pages.push_back({page, static_cast<std::uint16_t>(sheet.width),
                                   static_cast<std::uint16_t>(sheet.height),
                                   engine::FindSolidAreas(sheet.rgba, sheet.width, sheet.height),
                                   engine::FindUsedSquares(sheet.rgba, sheet.width, sheet.height)});
        }
        for (PagePicture& picture : together) {
            // Pages of this set are already in the index: with 3 before and 2 new ones, 5 - 2 = 3
            // is added, and page 1 of the set becomes 4. The entries are moved out afterwards, so
            // Write can run only once for the same pictures.
            picture.entry.page = static_cast<std::uint16_t>(picture.entry.page + index.pages.size() - sheets.size());
            index.sprites.push_back(std::move(picture.entry));
        }
    }
    engine::WriteSpriteIndex(folder / "pages" / (group + ".sprites"), index);
}

void JoinIndex(const std::filesystem::path& folder, const std::vector<std::string>& groups) {
    engine::SpriteIndex all;
    for (const std::string& group : groups) {
        engine::SpriteIndex index = engine::ReadSpriteIndex(folder / "pages" / (group + ".sprites"));
        // Taken before the pages of this group are added, so it is the number of the first of
        // them.
        const auto first = static_cast<std::uint16_t>(all.pages.size());
        for (engine::SpriteEntry& sprite : index.sprites) sprite.page = static_cast<std::uint16_t>(sprite.page + first);
        all.pages.insert(all.pages.end(), index.pages.begin(), index.pages.end());
        all.sprites.insert(all.sprites.end(), index.sprites.begin(), index.sprites.end());
    }
    // Sorting puts equal names side by side, so comparing neighbours finds every repeat, also
    // between groups. It throws before anything is written, which leaves an earlier sprites.index
    // as it was.
    std::sort(all.sprites.begin(), all.sprites.end(), [](const auto& a, const auto& b) { return a.name < b.name; });
    for (std::size_t i = 1; i < all.sprites.size(); ++i) {
        if (all.sprites[i].name == all.sprites[i - 1].name)
            throw std::runtime_error("two pictures are named " + all.sprites[i].name);
    }
    engine::WriteSpriteIndex(folder / "sprites.index", all);
}

}  // namespace content
