#pragma once
// One texture with the letters of all fonts, drawn when they are first needed.

#include <cstddef>
#include <string_view>

#include "engine/render/distances.h"
#include "engine/render/text.h"
#include "engine/render/texture.h"

namespace engine {

class GlyphSheet {
public:
    GlyphSheet();
    static GlyphSheet& Get();
    static Asset* LoadFont(std::string_view name);

    // `pen` is the pen's place on the baseline in the picture, `em` the font's size in pixels.
    Font::Glyph Add(const DistancePicture& picture, Vec2 pen, float em);

    Texture texture;

private:
    int x = 2, y = 2, rowHeight = 0;
    bool full = false;
};

}  // namespace engine
