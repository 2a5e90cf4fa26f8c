/*
 * Packs pictures into page files and describes them in an index, and reads both back. Writer
 * collects a whole file in memory before saving it; Reader loads a whole file and hands out its
 * bytes in order, throwing when they run out. The writing and reading functions must therefore
 * name the same values in the same order and types. WritePage premultiplies, halves and compresses
 * the levels, and PageReader unpacks them in blocks of rows for a callback. FindSolidAreas and
 * FindUsedSquares derive from the pixels what the index says about a page.
 */
#include "engine/render/spritefile.h"

#include <zstd.h>

#include <algorithm>
#include <cstring>
#include <fstream>
#include <memory>
#include <stdexcept>

namespace engine {

namespace {

constexpr std::uint32_t kVersion = 3;
constexpr int kWindow = 17;           // bits: so far back a packed page refers, which is kept while it is unpacked
constexpr int kRowBytes = 256 << 10;  // unpacked at a time

class Writer {
public:
    std::string bytes;
    template <class T>
    void Number(T value) {
        // The bytes go out as they lie in memory, so the type of the argument decides how many the
        // file holds: cast to a fixed width before the call.
        bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
    }
    void Text(const std::string& text) {
        Number(static_cast<std::uint16_t>(text.size()));
        bytes += text;
    }
    void Save(const std::filesystem::path& file) const {
        std::filesystem::create_directories(file.parent_path());
        std::ofstream out(file, std::ios::binary);
        out.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
        // Closing writes out what is still buffered, so a full disk shows in the test below.
        out.close();
        if (!out) throw std::runtime_error("cannot write " + file.string());
    }
};

class Reader {
public:
    explicit Reader(const std::filesystem::path& file) : name(file.string()) {
        std::ifstream in(file, std::ios::binary | std::ios::ate);
        if (!in) throw std::runtime_error("cannot read " + name);
        bytes.resize(static_cast<std::size_t>(in.tellg()));
        in.seekg(0);
        in.read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
        if (!in) throw std::runtime_error("cannot read " + name);
    }
    void Expect(const char* mark) {
        // The version stands for the layout of both kinds of file: raise kVersion when either
        // changes, or old files are read as nonsense.
        if (std::memcmp(Take(4), mark, 4) != 0 || Number<std::uint32_t>() != kVersion)
            throw std::runtime_error(name + " is no file of this version: compile the content again");
    }
    const char* Take(std::size_t count) {
        // Compared with what is left, as at + count could overflow for a damaged length.
        if (count > bytes.size() - at) throw std::runtime_error(name + " is cut short");
        at += count;
        return bytes.data() + at - count;
    }
    template <class T>
    T Number() {
        T value;
        std::memcpy(&value, Take(sizeof value), sizeof value);
        return value;
    }
    // Of a list whose items take so many bytes at least.
    std::size_t Size(std::size_t itemBytes) {
        const std::size_t size = Number<std::uint32_t>();
        // Checked before the caller reserves memory: with 500 bytes left and items of 10, a size
        // above 50 throws.
        if (size > (bytes.size() - at) / itemBytes) throw std::runtime_error(name + " is cut short");
        return size;
    }
    std::string Text() {
        const std::size_t size = Number<std::uint16_t>();
        return std::string(Take(size), size);
    }

private:
    std::string name, bytes;
    std::size_t at = 0;
};

template <class File, class Entry>
void Numbers(File&& each, Entry& s) {
    // Shared by writing and reading so that the order can't differ. Each field's own type sets its
    // length, 41 bytes in all.
    each(s.page), each(s.x), each(s.y), each(s.width), each(s.height);
    each(s.trimLeft), each(s.trimTop), each(s.fullWidth), each(s.fullHeight);
    each(s.pivot.x), each(s.pivot.y), each(s.pixelsPerUnit);
    for (auto& side : s.border) each(side);
    for (auto& channel : s.average) each(channel);
}

std::vector<std::uint8_t> Premultiply(std::span<const std::uint8_t> rgba) {
    std::vector<std::uint8_t> result(rgba.begin(), rgba.end());
    // Adding 127 rounds to the nearest: 3 at alpha 128 gives (384 + 127) / 255 = 2, where plain
    // division gives 1. No color exceeds its alpha.
    for (std::size_t i = 0; i + 3 < result.size(); i += 4)
        for (std::size_t c = 0; c < 3; ++c)
            result[i + c] = static_cast<std::uint8_t>((result[i + c] * result[i + 3] + 127) / 255);
    return result;
}

}  // namespace

std::array<std::uint8_t, 3> MeanColor(const std::uint8_t* straightRgba, int width, int height, int stride) {
    std::array<std::uint64_t, 4> sum{};
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const std::uint8_t* pixel = straightRgba + (static_cast<std::ptrdiff_t>(y) * stride + x) * 4;
            for (std::size_t c = 0; c < 3; ++c) sum[c] += static_cast<std::uint64_t>(pixel[c]) * pixel[3];
            sum[3] += pixel[3];
        }
    // Nothing visible gives black rather than a division by zero. Otherwise 255 at alpha 255 and 0
    // at alpha 85 give 65025 / 340 = 191.
    if (!sum[3]) return {};
    return {static_cast<std::uint8_t>(sum[0] / sum[3]), static_cast<std::uint8_t>(sum[1] / sum[3]),
            static_cast<std::uint8_t>(sum[2] / sum[3])};
}

// Takes the largest rectangle of solid cells, clears it and searches again until none has 64
// cells, which is 1024 pixels. A fully opaque page of 64 by 64 pixels has 16 by 16 cells; the
// outer ring is never solid, so the one area starts at 4, 4 and measures 56 by 56.
std::vector<SolidArea> FindSolidAreas(std::span<const std::uint8_t> straightRgba, int width, int height) {
    constexpr int kCell = 4;       // a pixel of a reduced copy
    constexpr int kSmallest = 64;  // cells
    const int columns = width / kCell, rows = height / kCell;
    const auto at = [&](int column, int row) { return static_cast<std::size_t>(row * columns + column); };
    std::vector<bool> opaque(static_cast<std::size_t>(columns * rows), true), solid(opaque.size());
    for (int y = 0; y < rows * kCell; ++y)
        for (int x = 0; x < columns * kCell; ++x)
            if (straightRgba[static_cast<std::size_t>(y * width + x) * 4 + 3] < 255)
                opaque[at(x / kCell, y / kCell)] = false;
    // Smooth pictures mix neighbours.
    for (int row = 1; row + 1 < rows; ++row)
        for (int column = 1; column + 1 < columns; ++column) {
            // i % 3 and i / 3 walk the 3 by 3 cells around this one, itself included; the cells at
            // the page's edge lack neighbours and stay false.
            bool all = true;
            for (int i = 0; i < 9; ++i) all = all && opaque[at(column + i % 3 - 1, row + i / 3 - 1)];
            solid[at(column, row)] = all;
        }

    std::vector<SolidArea> areas;
    while (true) {
        // The largest rectangle that ends in each row, from the solid cells above one another in its columns.
        struct Rise {
            int height, from;
        };
        int largest = kSmallest - 1, left = 0, right = 0, top = 0, bottom = 0;
        // One column more than the page has: its height is 0 in each row, which closes the
        // rectangles still open and leaves rises empty for the next row.
        std::vector<int> heights(static_cast<std::size_t>(columns) + 1);
        std::vector<Rise> rises;
        for (int row = 0; row < rows; ++row)
            for (int column = 0; column <= columns; ++column) {
                int& height = heights[static_cast<std::size_t>(column)];
                height = column < columns && solid[at(column, row)] ? height + 1 : 0;
                int from = column;
                // Heights in rises grow from the bottom to the top of the stack. A lower column
                // ends the taller ones and inherits their start: heights 2, 3, 1 measure 3 * 1,
                // then 2 * 2, and push 1 from column 0.
                for (; !rises.empty() && rises.back().height >= height; rises.pop_back()) {
                    from = rises.back().from;
                    const int size = rises.back().height * (column - from);
                    if (size <= largest) continue;
                    largest = size;
                    left = from, right = column, top = row + 1 - rises.back().height, bottom = row + 1;
                }
                if (height) rises.push_back({height, from});
            }
        if (!right) return areas;
        for (int row = top; row < bottom; ++row)
            for (int column = left; column < right; ++column) solid[at(column, row)] = false;
        const auto pixels = [](int cells) { return static_cast<std::uint16_t>(cells * kCell); };
        areas.push_back({pixels(left), pixels(top), pixels(right - left), pixels(bottom - top)});
    }
}

std::vector<std::uint8_t> FindUsedSquares(std::span<const std::uint8_t> straightRgba, int width, int height) {
    constexpr int kMixed = 8;  // pixels around a place that smooth and reduced pictures show there
    const int columns = SquaresAlong(width), rows = SquaresAlong(height);
    std::vector<std::uint8_t> used(static_cast<std::size_t>(columns * rows));
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            // Any alpha above 0 counts. A pixel at x = 60 marks columns (60 - 8) / 64 = 0 to (60 +
            // 8) / 64 = 1, so a square next to it isn't taken for empty.
            if (!straightRgba[static_cast<std::size_t>(y * width + x) * 4 + 3]) continue;
            for (int row = std::max(y - kMixed, 0) / kPageSquare; row <= std::min((y + kMixed) / kPageSquare, rows - 1);
                 ++row)
                for (int column = std::max(x - kMixed, 0) / kPageSquare;
                     column <= std::min((x + kMixed) / kPageSquare, columns - 1); ++column)
                    used[static_cast<std::size_t>(row * columns + column)] = 1;
        }
    return used;
}

void WriteSpriteIndex(const std::filesystem::path& file, const SpriteIndex& index) {
    Writer out;
    out.bytes = "SPRX";
    out.Number(kVersion);
    out.Number(static_cast<std::uint32_t>(index.pages.size()));
    for (const PageEntry& page : index.pages) {
        out.Text(page.name);
        out.Number(page.width);
        out.Number(page.height);
        out.Number(static_cast<std::uint32_t>(page.solidAreas.size()));
        for (const SolidArea& area : page.solidAreas)
            for (std::uint16_t value : {area.x, area.y, area.width, area.height}) out.Number(value);
        // The squares are written without a count, as the reader derives it from the width and
        // height; another number would shift all that follows.
        if (page.usedSquares.size() != static_cast<std::size_t>(SquaresAlong(page.width) * SquaresAlong(page.height)))
            throw std::runtime_error("page " + page.name + " does not say where it is empty");
        for (std::uint8_t square : page.usedSquares) out.Number(square);
    }
    out.Number(static_cast<std::uint32_t>(index.sprites.size()));
    for (const SpriteEntry& sprite : index.sprites) {
        if (sprite.page >= index.pages.size()) throw std::runtime_error("sprite " + sprite.name + " has no page");
        out.Text(sprite.name);
        Numbers([&](auto value) { out.Number(value); }, sprite);
        out.Number(static_cast<std::uint16_t>(sprite.outline.size()));
        for (Vec2 point : sprite.outline) out.Number(point.x), out.Number(point.y);
    }
    out.Save(file);
}

SpriteIndex ReadSpriteIndex(const std::filesystem::path& file) {
    Reader in(file);
    in.Expect("SPRX");
    SpriteIndex index;
    index.pages.resize(in.Size(10));
    for (PageEntry& page : index.pages) {
        page.name = in.Text();
        page.width = in.Number<std::uint16_t>();
        page.height = in.Number<std::uint16_t>();
        page.solidAreas.resize(in.Size(8));
        for (SolidArea& area : page.solidAreas)
            for (std::uint16_t* value : {&area.x, &area.y, &area.width, &area.height})
                *value = in.Number<std::uint16_t>();
        page.usedSquares.resize(static_cast<std::size_t>(SquaresAlong(page.width) * SquaresAlong(page.height)));
        std::memcpy(page.usedSquares.data(), in.Take(page.usedSquares.size()), page.usedSquares.size());
    }
    // A sprite takes at least 45 bytes, two lengths of 2 and the 41 of Numbers, so 40 rejects no
    // complete file.
    index.sprites.resize(in.Size(40));
    for (SpriteEntry& sprite : index.sprites) {
        sprite.name = in.Text();
        Numbers([&]<class T>(T& value) { value = in.Number<T>(); }, sprite);
        sprite.outline.resize(in.Number<std::uint16_t>());
        for (Vec2& point : sprite.outline) point.x = in.Number<float>(), point.y = in.Number<float>();
        if (sprite.page >= index.pages.size()) throw std::runtime_error(file.string() + " is damaged");
    }
    return index;
}

Pixels Halve(const Pixels& pixels) {
    constexpr std::uint32_t kEven = 0x00ff00ff;
    Pixels half{pixels.width / 2, pixels.height / 2, {}};
    half.rgba.resize(static_cast<std::size_t>(half.width) * static_cast<std::size_t>(half.height) * 4);
    std::uint8_t* to = half.rgba.data();
    const std::ptrdiff_t row = static_cast<std::ptrdiff_t>(pixels.width) * 4;
    for (int y = 0; y < half.height; ++y) {
        const std::uint8_t* from = pixels.rgba.data() + 2 * y * row;
        for (int x = 0; x < half.width; ++x, from += 8, to += 4) {
            std::uint32_t four[4];
            std::memcpy(four, from, 8);
            std::memcpy(four + 2, from + row, 8);
            std::uint32_t even = 0x00020002, odd = 0x00020002;  // two channels at a time, rounded
            // Each 16-bit half holds one channel, and four bytes plus 2 are at most 1022, so
            // nothing spills over. 1, 2, 2 and 2 give (7 + 2) >> 2 = 2. The mask then drops the
            // bits that the shift moves in from the upper half.
            for (std::uint32_t pixel : four) even += pixel & kEven, odd += (pixel >> 8) & kEven;
            const std::uint32_t mean = ((even >> 2) & kEven) | (((odd >> 2) & kEven) << 8);
            std::memcpy(to, &mean, 4);
        }
    }
    return half;
}

void WritePage(const std::filesystem::path& file, int width, int height, std::span<const std::uint8_t> straightRgba) {
    if (straightRgba.size() != static_cast<std::size_t>(width) * static_cast<std::size_t>(height) * 4)
        throw std::runtime_error(file.string() + ": pixels do not fit the size");
    Writer out;
    out.bytes = "PAGE";
    out.Number(kVersion);
    out.Number(static_cast<std::uint32_t>(width));
    out.Number(static_cast<std::uint32_t>(height));
    const std::unique_ptr<ZSTD_CCtx, decltype(&ZSTD_freeCCtx)> packer(ZSTD_createCCtx(), ZSTD_freeCCtx);
    ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_compressionLevel, 6);
    ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_windowLog, kWindow);
    // Premultiplied before halving, so that the colors of transparent pixels don't bleed into the
    // reduced copies.
    Pixels pixels{width, height, Premultiply(straightRgba)};
    for (int level = 0; level < kPageLevels; ++level) {
        if (level) pixels = Halve(pixels);
        std::string packed(ZSTD_compressBound(pixels.rgba.size()), '\0');
        const std::size_t size =
            ZSTD_compress2(packer.get(), packed.data(), packed.size(), pixels.rgba.data(), pixels.rgba.size());
        if (ZSTD_isError(size)) throw std::runtime_error(ZSTD_getErrorName(size));
        // The length lets a reader step over a level without unpacking it.
        out.Number(static_cast<std::uint32_t>(size));
        out.bytes.append(packed, 0, size);
    }
    out.Save(file);
}

PageReader::PageReader() : unpacker(ZSTD_createDCtx()) {}
PageReader::~PageReader() {
    ZSTD_freeDCtx(unpacker);
}

void PageReader::Read(const std::filesystem::path& folder, const PageEntry& page, int firstLevel, const Take& take) {
    const std::filesystem::path file = folder / "pages" / (page.name + ".page");
    Reader in(file);
    in.Expect("PAGE");
    if (in.Number<std::uint32_t>() != page.width || in.Number<std::uint32_t>() != page.height)
        throw std::runtime_error(file.string() + " has another size than the index says");
    for (int level = 0; level < kPageLevels; ++level) {
        const std::size_t packedSize = in.Number<std::uint32_t>();
        ZSTD_inBuffer packed{in.Take(packedSize), packedSize, 0};
        if (level < firstLevel) continue;
        // An error may have left the last frame unfinished; the reset starts afresh and keeps the
        // memory.
        ZSTD_DCtx_reset(unpacker, ZSTD_reset_session_only);
        rows.width = page.width >> level;
        // A level 2048 wide has rows of 8192 bytes, so 32 are unpacked at a time. The inner max
        // guards the division when a narrow page shifts to 0, the outer one gives at least one
        // row.
        const int bottom = page.height >> level, most = std::max(1, kRowBytes / std::max(1, 4 * rows.width));
        for (int top = 0; top < bottom; top += rows.height) {
            rows.height = std::min(most, bottom - top);
            rows.rgba.resize(static_cast<std::size_t>(rows.width) * static_cast<std::size_t>(rows.height) * 4);
            ZSTD_outBuffer unpacked{rows.rgba.data(), rows.rgba.size(), 0};
            while (unpacked.pos < unpacked.size) {
                // A call may stop before the rows are full. One that neither reads nor writes has
                // run out of data, and without this test the loop would never end.
                const std::size_t before = packed.pos + unpacked.pos;
                if (ZSTD_isError(ZSTD_decompressStream(unpacker, &unpacked, &packed)) ||
                    packed.pos + unpacked.pos == before)
                    throw std::runtime_error(file.string() + " is damaged");
            }
            // The same buffer is filled again for the next block, so take must copy what it keeps.
            take(level - firstLevel, top, rows);
        }
    }
}

Pixels ReadPage(const std::filesystem::path& folder, const PageEntry& page, int level) {
    Pixels whole;
    PageReader().Read(folder, page, level, [&whole](int further, int, const Pixels& rows) {
        // Read goes on through the smaller levels; just the first one asked for, numbered 0 here,
        // is kept, and its blocks of rows arrive from top to bottom.
        if (further) return;
        whole.width = rows.width, whole.height += rows.height;
        whole.rgba.insert(whole.rgba.end(), rows.rgba.begin(), rows.rgba.end());
    });
    return whole;
}

}  // namespace engine
