#pragma once
// Pixels that can be drawn: a compiled page, a picture written by code, or what a camera sees
// (set it as the camera's target; the camera's order decides whether it is drawn before it is shown).

#include <cstdint>
#include <span>
#include <vector>

#include "engine/core/asset.h"
#include "engine/core/math.h"
#include "engine/render/drawlist.h"

namespace engine {

class Texture final : public Asset {
public:
    static constexpr const char* kKind = "texture";

    // Transparent at first. Smooth: neighbouring pixels are mixed where it is not drawn at its own size.
    Texture(int width, int height, bool smooth = true);
    ~Texture() override;

    int Width() const { return width; }
    int Height() const { return height; }

    // Writing. The next drawing of the texture sends the changed rows. y = 0 is the top row.
    void SetPixel(int x, int y, Rgba8 color);
    void SetColumn(int x, std::span<const Rgba8> topToBottom);
    void Fill(Rgba8 color);

    // Mean red, green and blue of the pixels in a part of it (0..1, y down), each weighted by its alpha; alpha is 1.
    Color AverageColor(const Rect& part = {0, 0, 1, 1}) const;

private:
    friend class Gpu;
    friend class Pages;
    explicit Texture(int page);         // a compiled page, read when it is needed

    int width = 0, height = 0;
    bool smooth = true;
    int page = -1;
    std::vector<Rgba8> pixels;          // of written ones, premultiplied
    mutable int dirtyTop = 0, dirtyBottom = 0;
    mutable int place = -1;             // in the memory of the graphics library, -1 while it is not there
};

}  // namespace engine
