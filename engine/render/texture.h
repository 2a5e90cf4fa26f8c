#pragma once
// Pixels that can be drawn: a compiled page, a picture written by code, or what a camera saw.

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/core/asset.h"
#include "engine/core/math.h"
#include "engine/render/drawlist.h"

namespace engine {

class Texture final : public Asset {
public:
    static constexpr const char* kKind = "texture";

    // Writable: plain pixels, transparent at first. Smooth: neighbouring pixels are mixed when it is drawn larger.
    Texture(int width, int height, bool smooth = true);
    ~Texture() override;

    int Width() const { return width; }
    int Height() const { return height; }

    // Writing changes the copy in memory; the next drawing of the texture sends the changed rows.
    void SetPixel(int x, int y, Rgba8 color);                           // y = 0 is the top row
    void SetColumn(int x, std::span<const Rgba8> topToBottom);
    void Fill(Rgba8 color);

private:
    friend class Gpu;
    friend class TextureStore;
    int width, height;
    bool smooth;
    std::vector<Rgba8> pixels;  // of writable ones
    int dirtyTop = 0, dirtyBottom = 0;
    unsigned handle = 0;        // of the graphics library, 0 while not resident
};

}  // namespace engine
