#pragma once
// Compiled pictures: what the content tool writes and the game reads. No graphics library is needed here.
//
//   build/content/sprites.index    all sprites of the game with their places: read whole at start-up
//   build/content/pages/NAME.page  one texture each: read when one of its sprites is seen, dropped with its scene or
//                                  when others need the room
//
// Put sprites that are seen together on the same pages (a page for each room, each breed, the interface ...). Each
// stands at multiples of 4 with its outermost pixels repeated 4 times around it, so that nothing of a neighbour shines
// in when it is drawn smaller. Pages are at most 2048 pixels wide and high; a larger picture may stand alone on a page
// of up to 4096, if it is seen as soon as its scene opens: it needs memory of its own, which can take as long to get as
// several pictures. Their sides are multiples of 4; those of 128 waste no memory. Small screens skip the full size of
// pages on which every sprite has 200 pixels a unit or more, so do not mix those with coarser ones. Transparent margins
// of a picture are best cut off: `trim` says what is left. 100 pixels are one unit; for other resolutions set
// pixelsPerUnit.
//
//     SpriteIndex index;
//     index.pages.push_back({"dogroom", 2048, 1024, FindSolidAreas(pixels, 2048, 1024),
//                            FindUsedSquares(pixels, 2048, 1024)});
//     index.sprites.push_back({.name = "rooms/dog/window", .page = 0, .x = 2, .y = 2, .width = 220, ...});
//     WritePage(folder / "pages/dogroom.page", 2048, 1024, pixels);   // straight RGBA, top row first
//     WriteSpriteIndex(folder / "sprites.index", index);
//
// Both files are little-endian. The index: "SPRX", version, then the lists below, texts with a 16-bit length. A page:
// "PAGE", version, width, height, then premultiplied RGBA at full, half, quarter and eighth size, each as a 32-bit
// length and a zstd frame.

#include <array>
#include <cstdint>
#include <filesystem>
#include <functional>
#include <span>
#include <string>
#include <vector>

#include "engine/core/math.h"

struct ZSTD_DCtx_s;

namespace engine {

struct SpriteEntry {
    std::string name;                             // path below content/art without extension: "ui/button"
    std::uint16_t page = 0;                       // index into the pages
    std::uint16_t x = 0, y = 0;                   // upper left corner on the page
    std::uint16_t width = 0, height = 0;          // on the page, after trimming
    std::uint16_t trimLeft = 0, trimTop = 0;      // what was cut off there
    std::uint16_t fullWidth = 0, fullHeight = 0;  // of the whole picture
    Vec2 pivot{0.5f, 0.5f};  // in the whole picture, 0..1 from its lower left corner; may lie outside
    float pixelsPerUnit = 100;
    // Kept unstretched when the picture is drawn larger, in pixels of the whole picture: left, bottom, right, top.
    std::array<std::uint16_t, 4> border{};
    std::array<std::uint8_t, 3> average{};  // see MeanColor
    // Outline for colliders made from the picture, in pixels from the pivot, y up, counter-clockwise. May be empty.
    std::vector<Vec2> outline;
};

// A part of a page through which nothing can be seen, however small it is drawn.
struct SolidArea {
    std::uint16_t x = 0, y = 0, width = 0, height = 0;
};

inline constexpr int kPageSquare = 64;  // pixels
inline int SquaresAlong(int pixels) {
    return (pixels + kPageSquare - 1) / kPageSquare;
}

struct PageEntry {
    std::string name;
    std::uint16_t width = 0, height = 0;
    std::vector<SolidArea> solidAreas;      // see FindSolidAreas; they save drawing what lies behind
    std::vector<std::uint8_t> usedSquares;  // see FindUsedSquares
};

struct SpriteIndex {
    std::vector<PageEntry> pages;
    std::vector<SpriteEntry> sprites;
};

struct Pixels {
    int width = 0, height = 0;
    std::vector<std::uint8_t> rgba;  // top row first
};

// Red, green and blue of a picture (or of a part of a page: rows of `width` pixels, `stride` apart), weighted by alpha.
std::array<std::uint8_t, 3> MeanColor(const std::uint8_t* straightRgba, int width, int height, int stride);

// The largest rectangles of a page, without overlap.
std::vector<SolidArea> FindSolidAreas(std::span<const std::uint8_t> straightRgba, int width, int height);

// 1 for each square of a page in which something can be seen, 0 for the others, row by row.
std::vector<std::uint8_t> FindUsedSquares(std::span<const std::uint8_t> straightRgba, int width, int height);

void WriteSpriteIndex(const std::filesystem::path& file, const SpriteIndex& index);  // these throw std::runtime_error
void WritePage(const std::filesystem::path& file, int width, int height, std::span<const std::uint8_t> straightRgba);
SpriteIndex ReadSpriteIndex(const std::filesystem::path& file);

inline constexpr int kPageLevels = 4;  // see PageReader
Pixels ReadPage(const std::filesystem::path& folder, const PageEntry& page, int level = 0);

// Reads pages a few rows at a time, always through the same memory: on some machines fresh memory takes 50 times as
// long to get as to fill.
class PageReader {
public:
    PageReader();
    ~PageReader();
    PageReader(const PageReader&) = delete;

    // The page, premultiplied, then its reduced copies: each level has half the width and height of the one before.
    // Leaving out the first ones saves reading them; `level` counts from there.
    using Take = std::function<void(int level, int top, const Pixels& rows)>;
    void Read(const std::filesystem::path& folder, const PageEntry& page, int firstLevel, const Take& take);

private:
    ZSTD_DCtx_s* unpacker;
    Pixels rows;
};
Pixels Halve(const Pixels& pixels);

}  // namespace engine
