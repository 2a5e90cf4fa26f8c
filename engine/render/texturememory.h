#pragma once
// Where textures are in graphics memory.
//
// They live in layers of texture arrays, because then triangles with different pictures can be drawn by one call.
// Compiled pages and the letters share layers that are 2048 pixels wide and high: a page takes as many cells of a layer
// as it needs. A new scene begins without pages; in it, those that are not drawn make room for new ones. Where that is
// not enough, a further layer, half as high if that will do, is an array by itself: one larger array would need the
// memory of both for a moment, and a copy. Other written textures, camera targets and oversized pages have an array of
// their own.
//
// A page comes in half its size while it is drawn so small that the full one would not be looked at, and on small
// screens if it is detailed. Both are known only when a frame's list is filled: pages that it misses come then, the
// largest first, and the list is filled again.

#include <array>
#include <cstddef>
#include <cstdint>
#include <vector>

#include "engine/core/math.h"

namespace engine {

class Texture;
struct Pixels;

struct TexturePlace {
    unsigned array = 0;  // the graphics library's name for it; 0: none
    std::uint8_t layer = 0;
    Vec2 uvOffset{0}, uvScale{1};
    Vec2 texels{0};  // of the whole layer
};

class TextureMemory {
public:
    TextureMemory();  // a context must be current, also for all other calls
    ~TextureMemory();
    TextureMemory(const TextureMemory&) = delete;

    TexturePlace PlaceOf(const Texture& texture);  // which the frame needs whose list is being filled
    // Brings the pages that had no place yet. True: places have changed, ask again; false: the frame has all it needs.
    bool BringMissing();

    // Until the next scene.
    bool MayDoWithHalf(const Texture& texture) const;
    void KeepSharp(const Texture& texture);

    void Forget(const Texture& texture);
    void ForgetPages();  // a new scene brings its own

    std::size_t Bytes() const;

private:
    static constexpr int kCells = 64;                 // along each side of a layer
    using Cells = std::array<std::uint64_t, kCells>;  // rows with a bit for each column
    struct Layer {
        unsigned array = 0;
        std::uint8_t index = 0;
        int rows = kCells;
    };
    // Where a texture is.
    struct Area {
        int layer = -1;  // -1: in an array of its own
        int column = 0, row = 0, columns = 0, rows = 0;
        std::uint64_t Columns() const { return ~std::uint64_t{0} >> (kCells - columns) << column; }
    };
    struct Resident {
        const Texture* texture = nullptr;
        TexturePlace place;
        Area area;
        int reduction = 0;  // 1: half size
        std::int64_t usedInFrame = 0;
    };

    void AddLayers(int count, int rows);
    void DropEmptyLayers();
    Cells TakenCells(int layer, std::int64_t since, int size = 0) const;
    bool FindCells(Area& area, std::int64_t since) const;
    bool FindCellsToClear(Area& area) const;
    void TakeCells(Area& area);
    int ReductionOf(const Texture& texture) const;
    Resident& Add(const Texture& texture);
    static void Send(const Resident& resident, int level, int top, const Pixels& rows);
    static void SendWritten(const Resident& resident);

    std::vector<Layer> layers;
    std::vector<Resident> residents;
    std::vector<const Texture*> missing;
    std::vector<bool> sharp;  // by page
    std::int64_t frame = 1;
};

}  // namespace engine
