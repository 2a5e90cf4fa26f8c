#pragma once
// Pixels that can be drawn: a compiled page, a picture written by code, or what a camera sees (set it as the camera's
// target; the cameras' order decides whether it is drawn before it is shown).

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

    // Mean red, green and blue of what was written, each pixel weighted by its alpha; opaque.
    Color AverageColor() const;

private:
    friend class DrawList;
    friend class TextureMemory;
    friend class Pages;
    friend class GlyphSheet;
    struct InSharedMemory {};
    Texture(int width, int height, int page, InSharedMemory);
    void Write(int x, int y, Rgba8 premultiplied);

    int width, height;
    bool smooth = true;
    bool shared = false;        // drawn together with all other shared ones
    int page = -1;              // read from there when it is needed
    std::vector<Rgba8> pixels;  // premultiplied; empty until something is written
    mutable int dirtyTop = 0, dirtyBottom = 0;
    mutable int place = -1;  // among the residents of graphics memory, -1 while it is none
};

}  // namespace engine
