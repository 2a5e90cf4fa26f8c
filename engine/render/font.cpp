#include <SDL_ttf.h>

#include <algorithm>
#include <filesystem>
#include <memory>
#include <unordered_map>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/render/glyphsheet.h"
#include "engine/render/pages.h"

namespace engine {

namespace {

constexpr int kEm = 48;      // pixels of one em on the sheet
constexpr int kMargin = 8;   // pixels over which the distances around a letter run out

AppStatic<GlyphSheet> sheet;

std::uint8_t AlphaAt(const SDL_Surface& surface, int x, int y) {
    return static_cast<const std::uint8_t*>(surface.pixels)[y * surface.pitch + x * 4 + 3];
}

SDL_Rect UsedArea(const SDL_Surface& surface) {
    int left = surface.w, top = surface.h, right = 0, bottom = 0;
    for (int y = 0; y < surface.h; ++y)
        for (int x = 0; x < surface.w; ++x) {
            if (!AlphaAt(surface, x, y)) continue;
            left = std::min(left, x), right = std::max(right, x + 1);
            top = std::min(top, y), bottom = std::max(bottom, y + 1);
        }
    return {left, top, std::max(right - left, 0), std::max(bottom - top, 0)};
}

}  // namespace

struct Font::State {
    TTF_Font* handle = nullptr;
    std::unordered_map<char32_t, Glyph> glyphs;
    ~State() {
        TTF_CloseFont(handle);
        TTF_Quit();
    }
};

Font::Font(std::unique_ptr<State> state) : state(std::move(state)) {}
Font::~Font() = default;

const Font::Glyph& Font::Get(char32_t character) {
    const auto known = state->glyphs.find(character);
    if (known != state->glyphs.end()) return known->second;
    if (!TTF_GlyphIsProvided32(state->handle, character) && character != U'?') return Get(U'?');

    int left = 0, advance = 0;
    TTF_GlyphMetrics32(state->handle, character, &left, nullptr, nullptr, nullptr, &advance);
    Glyph glyph;
    if (SDL_Surface* surface = TTF_RenderGlyph32_Blended(state->handle, character, {255, 255, 255, 255})) {
        const Vec2 pen(kMargin + std::max(0, -left), kMargin + TTF_FontAscent(state->handle));
        glyph = sheet->Add(*surface, pen, kEm);
        SDL_FreeSurface(surface);
    }
    glyph.advance = static_cast<float>(advance) / kEm;
    return state->glyphs.emplace(character, glyph).first->second;
}

float Font::Kerning(char32_t left, char32_t right) const {
    return static_cast<float>(TTF_GetFontKerningSizeGlyphs32(state->handle, left, right)) / kEm;
}

const Texture& Font::GlyphTexture() { return sheet->texture; }

// --- the sheet --------------------------------------------------------------------------------------------------------

GlyphSheet::GlyphSheet() : texture(2048, 512, -1, Texture::InSharedMemory{}) {}
GlyphSheet& GlyphSheet::Get() { return *sheet; }

Asset* GlyphSheet::LoadFont(std::string_view name) {
    const std::filesystem::path base = Pages::Folder() / "fonts" / name;
    for (const char* extension : {".otf", ".ttf"}) {
        const std::filesystem::path file = base.string() + extension;
        if (!std::filesystem::exists(file) || TTF_Init() != 0) continue;
        TTF_Font* handle = TTF_OpenFont(file.c_str(), kEm);
        if (!handle) {
            LogError(Format("{} is no font: {}", file.string(), TTF_GetError()));
            TTF_Quit();
            return nullptr;
        }
        TTF_SetFontSDF(handle, SDL_TRUE);
        auto state = std::make_unique<Font::State>();
        state->handle = handle;
        auto* font = new Font(std::move(state));
        font->ascent = static_cast<float>(TTF_FontAscent(handle)) / kEm;
        font->descent = static_cast<float>(-TTF_FontDescent(handle)) / kEm;
        font->lineHeight = static_cast<float>(TTF_FontLineSkip(handle)) / kEm;
        return font;
    }
    return nullptr;
}

Font::Glyph GlyphSheet::Add(const SDL_Surface& surface, Vec2 pen, float em) {
    const SDL_Rect used = UsedArea(surface);
    if (!used.w) return {};
    constexpr int kGap = 4;
    if (x + used.w + 2 > texture.Width()) x = 2, y += rowHeight + kGap, rowHeight = 0;
    if (y + used.h + 2 > texture.Height()) {
        if (!full) LogError("The sheet of letters is full: further ones stay invisible");
        full = true;
        return {};
    }
    for (int row = 0; row < used.h; ++row)
        for (int column = 0; column < used.w; ++column) {
            const std::uint8_t distance = AlphaAt(surface, used.x + column, used.y + row);
            texture.Write(x + column, y + row, {distance, distance, distance, distance});
        }
    const Vec2 sheetSize(texture.Width(), texture.Height());
    const Vec2 place = Vec2(x, y) / sheetSize, size(used.w, used.h);
    Font::Glyph glyph;
    glyph.uv = {place.x, place.y, size.x / sheetSize.x, size.y / sheetSize.y};
    glyph.area = {(static_cast<float>(used.x) - pen.x) / em, (pen.y - static_cast<float>(used.y + used.h)) / em, size.x / em, size.y / em};
    x += used.w + kGap;
    rowHeight = std::max(rowHeight, used.h);
    return glyph;
}

}  // namespace engine
