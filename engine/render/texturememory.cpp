/*
 * Decides which textures are in graphics memory and where. Shared ones get a rectangle of cells in
 * large layers, others an array of their own, and Texture::place is the index into `residents`.
 * PlaceOf is asked while drawing: it adds and sends written textures at once, but only puts absent
 * pages on `missing`. BringMissing then reads those, making room where needed; when it returns
 * true, places may have changed and must be asked for again.
 */
#include "engine/render/texturememory.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <bit>
#include <utility>

#include "engine/core/input.h"
#include "engine/render/pages.h"
#include "engine/render/texture.h"

namespace engine {

namespace {

// 2048 / 32 makes 64 cells across, so one row of cells fits a 64-bit mask. A cell's corner also
// falls on a whole pixel in each reduced copy: 32, 16, 8.
constexpr int kSide = 2048, kCell = 32;         // pixels
constexpr int kLevels = 3;                      // with the reduced copies
constexpr int kUsualLayers = 4;                 // when they are full, unused pages go first
constexpr int kUnused = 60, kLongUnused = 600;  // frames
constexpr int kSmallScreen = 800;               // pixels in height

// Leaves the new array bound, which Add relies on when it changes the filters.
unsigned MakeArray(int width, int height, int layers, int levels) {
    unsigned array = 0;
    glGenTextures(1, &array);
    glBindTexture(GL_TEXTURE_2D_ARRAY, array);
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, levels, GL_RGBA8, width, height, layers);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return array;
}

}  // namespace

TextureMemory::TextureMemory() {
    AddLayers(kUsualLayers, kCells);
}

TextureMemory::~TextureMemory() {
    // Resets `place` in each texture, so those that live longer do not ask to be forgotten again.
    for (const Resident& resident : residents)
        if (resident.texture) Forget(*resident.texture);
    // Layers made together share one array; glDeleteTextures ignores names that are already gone.
    for (const Layer& layer : layers) glDeleteTextures(1, &layer.array);
}

// --- what is there ---------------------------------------------------------------------------------------------------

TexturePlace TextureMemory::PlaceOf(const Texture& texture) {
    if (texture.place < 0) {
        if (texture.page >= 0) {
            missing.push_back(&texture);
            return {};
        }
        Add(texture);
        // A new place holds nothing of the picture yet, so all rows are sent, not just those
        // changed last.
        if (!texture.pixels.empty()) texture.dirtyTop = 0, texture.dirtyBottom = texture.Height();
    }
    Resident& resident = residents[static_cast<std::size_t>(texture.place)];
    resident.usedInFrame = frame;
    if (texture.dirtyTop < texture.dirtyBottom) SendWritten(resident);
    // A page in the wrong size can still be shown, so its place is returned, but it is also queued
    // to be read anew.
    if (resident.reduction != ReductionOf(texture)) missing.push_back(&texture);
    return resident.place;
}

bool TextureMemory::BringMissing() {
    if (missing.empty()) {
        // The frame only advances once nothing is missing. Until then, all that was asked for
        // counts as used in this frame and keeps its protection in TakeCells.
        ++frame;
        return false;
    }
    // Large pages go first, as they are the hardest to place. The page number then brings repeated
    // entries together, which std::unique needs.
    std::ranges::sort(missing, {}, [this](const Texture* page) {
        return std::pair(-(std::max(page->Width(), page->Height()) >> ReductionOf(*page)), page->page);
    });
    missing.erase(std::unique(missing.begin(), missing.end()), missing.end());
    // All are forgotten before the first is added, so the cells of pages that change their size
    // are free for any of them.
    for (const Texture* page : missing) Forget(*page);
    // Add may append to `missing` through TakeCells, so this goes by index: iterators could become
    // invalid.
    for (std::size_t i = 0; i < missing.size(); ++i) {  // those that are moved follow
        const Resident& added = Add(*missing[i]);
        Pages::Read(missing[i]->page, added.reduction,
                    [&](int level, int top, const Pixels& rows) { Send(added, level, top, rows); });
    }
    missing.clear();
    DropEmptyLayers();
    return true;
}

bool TextureMemory::MayDoWithHalf(const Texture& texture) const {
    const auto page = static_cast<std::size_t>(texture.page);
    return texture.page >= 0 && (page >= sharp.size() || !sharp[page]);
}

// The texture must have a page. If it is resident at half size, the next PlaceOf notices the
// difference and queues it.
void TextureMemory::KeepSharp(const Texture& texture) {
    const auto page = static_cast<std::size_t>(texture.page);
    if (page >= sharp.size()) sharp.resize(page + 1);
    sharp[page] = true;
}

// The result is a shift: 1 halves both sides. Written textures are never reduced.
int TextureMemory::ReductionOf(const Texture& texture) const {
    if (texture.page < 0) return 0;
    return MayDoWithHalf(texture) || (Screen::Height() <= kSmallScreen && Pages::IsDetailed(texture.page)) ? 1 : 0;
}

TextureMemory::Resident& TextureMemory::Add(const Texture& texture) {
    Resident added{.texture = &texture, .reduction = ReductionOf(texture), .usedInFrame = frame};
    const int width = texture.Width() >> added.reduction, height = texture.Height() >> added.reduction;
    if (texture.shared && width <= kSide && height <= kSide) {
        Area& area = added.area;
        // Rounded up to whole cells: 100 pixels take (100 + 31) / 32 = 4.
        area.columns = (width + kCell - 1) / kCell;
        area.rows = (height + kCell - 1) / kCell;
        TakeCells(area);
        const Layer& layer = layers[static_cast<std::size_t>(area.layer)];
        // Layers may have fewer rows than columns, so the height comes from the layer. Column 4
        // starts at 128 / 2048 = 0.0625.
        const Vec2 texels(kSide, layer.rows * kCell);
        added.place = {layer.array, layer.index, Vec2(area.column * kCell, area.row * kCell) / texels,
                       Vec2(width, height) / texels, texels};
    } else {
        added.place.array = MakeArray(width, height, 1, texture.shared ? kLevels : 1);
        added.place.texels = {width, height};
        for (const unsigned filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
            if (!texture.smooth) glTexParameteri(GL_TEXTURE_2D_ARRAY, filter, GL_NEAREST);
    }
    // Emptied slots are reused and none is erased, because the other textures hold their index.
    // Growing the list may move it, so a Resident reference does not outlast the next Add.
    auto free = std::ranges::find(residents, nullptr, &Resident::texture);
    if (free == residents.end()) free = residents.insert(free, Resident{});
    *free = added;
    texture.place = static_cast<int>(free - residents.begin());
    return *free;
}

// Cells need no freeing of their own: TakenCells works them out from the residents, so an emptied
// slot is enough. Only an array that belongs to this texture alone is deleted.
void TextureMemory::Forget(const Texture& texture) {
    if (texture.place < 0) return;
    Resident& resident = residents[static_cast<std::size_t>(texture.place)];
    if (resident.area.layer < 0) glDeleteTextures(1, &resident.place.array);
    resident = {};
    texture.place = -1;
}

void TextureMemory::ForgetPages() {
    for (const Resident& resident : residents)
        if (resident.texture && resident.texture->page >= 0) Forget(*resident.texture);
    sharp.clear();
}

std::size_t TextureMemory::Bytes() const {
    constexpr double kBytes = 4 + 1 + 0.25;  // a pixel with its share of the reduced copies
    double pixels = 0;
    for (const Layer& layer : layers) pixels += kSide * kCell * layer.rows;
    for (const Resident& resident : residents)
        if (resident.area.layer < 0) pixels += resident.place.texels.x * resident.place.texels.y;
    return static_cast<std::size_t>(pixels * kBytes);
}

// --- sending ---------------------------------------------------------------------------------------------------------

void TextureMemory::Send(const Resident& resident, int level, int top, const Pixels& rows) {
    if (level >= kLevels || rows.width < 1 || rows.height < 1) return;
    glBindTexture(GL_TEXTURE_2D_ARRAY, resident.place.array);
    // The corner shrinks with the level, 96 becoming 48 at level 1, while `top` is already in rows
    // of that level.
    glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, (resident.area.column * kCell) >> level,
                    ((resident.area.row * kCell) >> level) + top, resident.place.layer, rows.width, rows.height, 1,
                    GL_RGBA, GL_UNSIGNED_BYTE, rows.rgba.data());
}

void TextureMemory::SendWritten(const Resident& resident) {
    const Texture& texture = *resident.texture;
    // One row of the smallest copy covers four rows here, so a change in row 5 alone sends rows 4
    // to 7.
    const int top = texture.dirtyTop & ~3;  // whole pixels of the reduced copies
    const int bottom = std::min((texture.dirtyBottom + 3) & ~3, texture.Height());
    texture.dirtyTop = texture.dirtyBottom = 0;
    const std::size_t row = static_cast<std::size_t>(texture.Width()) * 4;
    constexpr int kStrip = 64;  // rows: so few need no fresh memory
    // Each strip starts at a multiple of 4, so `from >> level` is exact.
    for (int from = top; from < bottom; from += kStrip) {
        const int count = std::min(kStrip, bottom - from);
        const auto* first =
            reinterpret_cast<const std::uint8_t*>(texture.pixels.data()) + row * static_cast<std::size_t>(from);
        Pixels rows{texture.Width(), count, {first, first + row * static_cast<std::size_t>(count)}};
        Send(resident, 0, from, rows);
        // Each copy is halved from the one before. Textures that are not shared have only the
        // first level.
        for (int level = 1; texture.shared && level < kLevels; ++level) {
            rows = Halve(rows);
            Send(resident, level, from >> level, rows);
        }
    }
}

// --- shared layers ---------------------------------------------------------------------------------------------------

void TextureMemory::AddLayers(int count, int rows) {
    const unsigned array = MakeArray(kSide, rows * kCell, count, kLevels);
    for (int index = 0; index < count; ++index) layers.push_back({array, static_cast<std::uint8_t>(index), rows});
}

// Further layers stay for the pages of a new scene: the library gives their memory back late.
void TextureMemory::DropEmptyLayers() {
    // The first array always stays, so `layers` never runs empty. Only the end is cut off, since
    // areas hold layer indices: an empty layer in between waits for those behind it.
    while (layers.back().array != layers.front().array &&
           TakenCells(static_cast<int>(layers.size()) - 1, 0) == Cells{}) {
        glDeleteTextures(1, &layers.back().array);
        layers.pop_back();
    }
}

// A bit for each cell of a layer with a page of so many cells at least that was drawn since then, or with a written
// texture, which stays where it is.
TextureMemory::Cells TextureMemory::TakenCells(int layer, std::int64_t since, int size) const {
    Cells taken{};
    for (const Resident& resident : residents) {
        const Area& area = resident.area;
        if (area.layer != layer) continue;
        const bool isLeftOut = resident.usedInFrame < since || area.columns * area.rows < size;
        if (isLeftOut && resident.texture->page >= 0) continue;
        for (int row = 0; row < area.rows; ++row) taken[static_cast<std::size_t>(area.row + row)] |= area.Columns();
    }
    return taken;
}

// Leaves the place found in `area`. The later `since` is, the more pages count as free; clearing
// them away is left to TakeCells.
bool TextureMemory::FindCells(Area& area, std::int64_t since) const {
    for (area.layer = 0; area.layer < static_cast<int>(layers.size()); ++area.layer) {
        const Cells taken = TakenCells(area.layer, since);
        for (area.row = 0; area.row + area.rows <= layers[static_cast<std::size_t>(area.layer)].rows; ++area.row) {
            std::uint64_t below = 0;
            // All rows that the area would cover are merged, so one test per column checks its
            // full height.
            for (int row = 0; row < area.rows; ++row) below |= taken[static_cast<std::size_t>(area.row + row)];
            for (area.column = 0; area.column + area.columns <= kCells;) {
                const std::uint64_t inTheWay = below & area.Columns();
                if (!inTheWay) return true;
                // Goes on right behind the last column in the way: with cells 0 to 2 wanted and 1
                // taken, the next try is column 2.
                area.column = std::bit_width(inTheWay);
            }
        }
    }
    return false;
}

// Where fewest cells are needed in this frame, all of them by smaller pages, if the layers would not be nearly full.
bool TextureMemory::FindCellsToClear(Area& area) const {
    constexpr int kNearlyFull = 85;  // percent
    const int own = area.columns * area.rows;
    int needed = own, all = 0, fewest = own;
    Area at = area;
    for (at.layer = 0; at.layer < static_cast<int>(layers.size()); ++at.layer) {
        const Cells used = TakenCells(at.layer, frame), fixed = TakenCells(at.layer, frame, own);
        const int rows = layers[static_cast<std::size_t>(at.layer)].rows;
        for (const std::uint64_t row : used) needed += std::popcount(row);
        all += rows * kCells;
        for (at.row = 0; at.row + at.rows <= rows; ++at.row)
            for (at.column = 0; at.column + at.columns <= kCells; ++at.column) {
                int here = 0;
                for (auto row = static_cast<std::size_t>(at.row); row < static_cast<std::size_t>(at.row + at.rows);
                     ++row)
                    here += fixed[row] & at.Columns() ? own : std::popcount(used[row] & at.Columns());
                if (here < fewest) fewest = here, area = at;
            }
    }
    // With 16384 cells in all, up to 13926 may be needed in this frame; beyond that a new layer is
    // added.
    return fewest < own && 100 * needed < kNearlyFull * all;
}

// Fresh memory takes too long in the middle of play: pages that were not drawn for a while make room, then all that are
// not needed in this frame, and at last those that find room elsewhere.
void TextureMemory::TakeCells(Area& area) {
    // In frame 1000 these are 0, 400, 940 and 1000: first only empty cells are taken, and each
    // further try gives up more recently used pages. any_of stops at the first that succeeds, with
    // `area` set.
    const std::int64_t since[] = {0, frame - kLongUnused, frame - kUnused, frame};
    const bool isFound = std::ranges::any_of(since, [&](std::int64_t time) { return FindCells(area, time); });
    if (!isFound && !FindCellsToClear(area)) {
        // A new layer has half the height unless the area needs more. The search after it cannot
        // fail, since Add only lets in what fits a layer.
        AddLayers(1, area.rows > kCells / 2 ? kCells : kCells / 2);
        FindCells(area, 0);
    }
    // The new texture is not among the residents yet, so it cannot push itself out.
    for (const Resident& other : residents) {
        if (other.area.layer != area.layer || !(other.area.Columns() & area.Columns()) ||
            other.area.row >= area.row + area.rows || area.row >= other.area.row + other.area.rows)
            continue;
        // Queued before Forget, which clears the slot and its pointer. Pages not used in this
        // frame are not queued; PlaceOf asks for them when they are drawn again.
        if (other.usedInFrame == frame) missing.push_back(other.texture);
        Forget(*other.texture);
    }
}

}  // namespace engine
