/*
 * Turns the letters of font files into distance pictures, packs them into one shared texture and
 * hands out their places and measures in em. LoadFont() reads a description and opens the font it
 * names. Get() draws a letter on its first use at twice the sheet's size, has its distances
 * measured and lets GlyphSheet::Add() crop and place it. Nothing here takes a letter off the sheet
 * again, so the uv of a glyph stays valid.
 */
#include <SDL_ttf.h>

#include <algorithm>
#include <filesystem>
#include <memory>
#include <optional>
#include <unordered_map>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/data/record.h"
#include "engine/render/glyphsheet.h"
#include "engine/render/pages.h"

namespace engine {

namespace {

constexpr int kEm = 48;            // pixels of one em on the sheet
constexpr int kDrawnEm = 2 * kEm;  // of the letters that the distances are measured on

AppStatic<GlyphSheet> sheet;

// Keeps only the fourth byte of each pixel, its alpha, because blended letters have one colour
// throughout. Rows are found by pitch, which may be larger than four times the width.
std::vector<std::uint8_t> CoverageOf(const SDL_Surface& surface) {
    std::vector<std::uint8_t> coverage;
    coverage.reserve(static_cast<std::size_t>(surface.w * surface.h));
    for (int y = 0; y < surface.h; ++y)
        for (int x = 0; x < surface.w; ++x)
            coverage.push_back(static_cast<const std::uint8_t*>(surface.pixels)[y * surface.pitch + x * 4 + 3]);
    return coverage;
}

}  // namespace

// SDL_ttf counts its Init and Quit calls, so each font can hold its own pair. The handle must be
// closed before TTF_Quit().
struct Font::State {
    TTF_Font* handle = nullptr;
    std::unordered_map<char32_t, Glyph> glyphs;
    State() { TTF_Init(); }
    ~State() {
        if (handle) TTF_CloseFont(handle);
        TTF_Quit();
    }
};

Font::Font() = default;
Font::~Font() = default;

void Font::Fields(FieldList& f) {
    f("file", file);
    f("bolder", bolder);
    f("spacing", spacing);
}

const Font::Glyph& Font::Get(char32_t character) {
    const auto known = state->glyphs.find(character);
    if (known != state->glyphs.end()) return known->second;
    // A letter that the font lacks is shown as a question mark. The second condition ends the
    // recursion when the font has no question mark either.
    if (!TTF_GlyphIsProvided32(state->handle, character) && character != U'?') return Get(U'?');

    int left = 0, advance = 0;
    TTF_GlyphMetrics32(state->handle, character, &left, nullptr, nullptr, nullptr, &advance);
    Glyph glyph;
    if (SDL_Surface* surface = TTF_RenderGlyph32_Blended(state->handle, character, {255, 255, 255, 255})) {
        // A letter reaching left of the pen starts its picture there, which puts the pen at -left.
        // With left = -6 the pen is 6 drawn pixels in, so 3 on the sheet plus the margin.
        const Vec2 pen =
            Vec2(std::max(0, -left), TTF_FontAscent(state->handle)) / 2.0f + static_cast<float>(kDistanceMargin);
        glyph = sheet->Add(DistancesOf(CoverageOf(*surface), surface->w, surface->h), pen, kEm);
        SDL_FreeSurface(surface);
    }
    // Set even when nothing was drawn, so that a space still moves the pen.
    glyph.advance = static_cast<float>(advance) / kDrawnEm + spacing;
    return state->glyphs.emplace(character, glyph).first->second;
}

float Font::Kerning(char32_t left, char32_t right) const {
    return static_cast<float>(TTF_GetFontKerningSizeGlyphs32(state->handle, left, right)) / kDrawnEm;
}

const Texture& Font::GlyphTexture() {
    return sheet->texture;
}
float Font::EdgeValue(float wider) {
    // A lower edge makes letters wider. 0.02 em are 0.96 pixels of the sheet, which lowers the
    // value by 0.09.
    return kOutlineValue - wider * kEm * kValuePerPixel;
}

// --- the sheet -------------------------------------------------------------------------------------------------------

GlyphSheet::GlyphSheet() : texture(2048, 512, -1, Texture::InSharedMemory{}) {
    texture.Fill({0, 0, 0, 0});
}
GlyphSheet& GlyphSheet::Get() {
    return *sheet;
}

Asset* GlyphSheet::LoadFont(std::string_view name) {
    const std::filesystem::path folder = Pages::Folder() / "fonts";
    const std::optional<std::string> description = ReadFile(folder / (std::string(name) + ".json"));
    if (!description) return nullptr;
    auto font = std::unique_ptr<Font>(new Font());
    std::string problem;
    // A problem in the description does not stop loading; it is only told if the font file then
    // fails to open.
    FromJson(*description, *font, &problem);
    const std::string path = (folder / font->file).string();
    auto state = std::make_unique<Font::State>();
    state->handle = TTF_OpenFont(path.c_str(), kDrawnEm);
    if (!state->handle) {
        LogError(Format("The font {} cannot be used: {} {}", name, problem, TTF_GetError()));
        return nullptr;
    }
    const auto inEm = [](int pixels) { return static_cast<float>(pixels) / kDrawnEm; };
    font->ascent = inEm(TTF_FontAscent(state->handle));
    // SDL_ttf gives the descent as a negative number below the baseline; here it is kept positive.
    font->descent = inEm(-TTF_FontDescent(state->handle));
    font->lineHeight = inEm(TTF_FontLineSkip(state->handle));
    font->state = std::move(state);
    return font.release();
}

Font::Glyph GlyphSheet::Add(const DistancePicture& picture, Vec2 pen, float em) {
    const auto at = [&](int column, int row) {
        return picture.values[static_cast<std::size_t>(row * picture.width + column)];
    };
    int left = picture.width, top = picture.height, right = 0, bottom = 0;  // of the part that is not empty
    for (int row = 0; row < picture.height; ++row)
        for (int column = 0; column < picture.width; ++column) {
            if (!at(column, row)) continue;
            left = std::min(left, column), right = std::max(right, column + 1);
            top = std::min(top, row), bottom = std::max(bottom, row + 1);
        }
    const int width = right - left, height = bottom - top;
    // A blank picture leaves right at 0 and left at the full width. It takes no room and gets an
    // empty glyph.
    if (width <= 0) return {};

    constexpr int kGap = 4;
    // Letters fill rows from left to right, and a new row starts below the highest letter of the
    // last one. The gap keeps filtering from mixing in neighbours: a letter 30 wide at x = 2 puts
    // the next one at 36.
    if (x + width + 2 > texture.Width()) x = 2, y += rowHeight + kGap, rowHeight = 0;
    if (y + height + 2 > texture.Height()) {
        // The flag only keeps the message from repeating; later letters are still tried.
        if (!full) LogError("The sheet of letters is full: further ones stay invisible");
        full = true;
        return {};
    }
    for (int row = 0; row < height; ++row)
        for (int column = 0; column < width; ++column) {
            const std::uint8_t value = at(left + column, top + row);
            texture.Write(x + column, y + row, {value, value, value, value});
        }
    const Vec2 sheetSize(texture.Width(), texture.Height()), place = Vec2(x, y) / sheetSize, size(width, height);
    x += width + kGap;
    rowHeight = std::max(rowHeight, height);
    Font::Glyph glyph;
    glyph.uv = {place.x, place.y, size.x / sheetSize.x, size.y / sheetSize.y};
    // The area is relative to the pen with y up, while rows count downwards. With the pen at row
    // 50 and the bottom at 52, it starts 2 / 48 em below the baseline.
    glyph.area = {(static_cast<float>(left) - pen.x) / em, (pen.y - static_cast<float>(bottom)) / em, size.x / em,
                  size.y / em};
    return glyph;
}

}  // namespace engine
