#pragma once
// Text laid out into one quad per character.
//
//     Text label;
//     label.Set("<b>12</b> <color=#FF8370>hearts</color>", style, {200, 0});   // only works when something has changed
//     label.Draw(list, {.tint = tint}, transform);
//
// Tags: <b>, <color=#RRGGBB>, <color=#RRGGBBAA>, <color=red> (and the other plain names), <link="id">, each closed by
// its </...>. Anything else with a "<" is shown as it stands.
// Text is UTF-8.
//
// Letters are stored as distances from their outline, so they stay sharp at any size and may have an outline of their
// own. Setting a text of the same length allocates nothing.

#include <array>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/asset.h"
#include "engine/core/enum.h"
#include "engine/core/math.h"
#include "engine/render/drawlist.h"

namespace engine {

class FieldList;

// Assets::Load<Font>("round") is the game's font, "plain" one for debug screens. Each is described by fonts/NAME.json:
// the font file beside it, and by how much it is made bolder and its letters are spread, both in em.
class Font final : public Asset {
public:
    static constexpr const char* kKind = "font";
    ~Font() override;

    struct Glyph {
        Rect area;          // of the quad in em, from the pen's place on the baseline, y up
        Rect uv;            // on the glyph texture
        float advance = 0;  // in em
    };
    const Glyph& Get(char32_t character);  // drawn into the glyph texture on first use
    float Kerning(char32_t left, char32_t right) const;

    float ascent = 0.8f, descent = 0.2f;  // above and below the baseline, in em, both positive
    float lineHeight = 1.2f;
    float bolder = 0, spacing = 0;
    void Fields(FieldList& f);
    static const Texture& GlyphTexture();
    static float EdgeValue(float wider);  // on that texture, so many em outside of a letter's outline

private:
    friend class GlyphSheet;
    struct State;
    Font();
    std::string file;
    std::unique_ptr<State> state;
};

ENGINE_ENUM(TextAlign, Left, Center, Right)
ENGINE_ENUM(TextVerticalAlign, Top, Middle, Bottom)

struct TextStyle {
    Ref<Font> font;   // none: the game's font
    float size = 32;  // of one em, in the units of the plane it is drawn in
    Color color;
    bool bold = false;
    TextAlign align = TextAlign::Left;
    TextVerticalAlign verticalAlign = TextVerticalAlign::Top;
    float lineSpacing = 1;    // times the font's line height
    float letterSpacing = 0;  // in em
    bool wrap = true;         // at the width of the box, when that is above 0
    Color outlineColor{1, 1, 1, 1};
    float outlineWidth = 0;  // in em, at most 0.15

    bool operator==(const TextStyle&) const = default;
    void Fields(FieldList& f);
};

class Text {
public:
    struct Character {
        std::array<Vec2, 4> corners;  // lower left, lower right, upper right, upper left; may be moved before drawing
        float baseline = 0;           // y of its line
        float left = 0, right = 0;    // pen positions before and behind it
        const Font::Glyph* glyph = nullptr;
        bool visible = false;  // spaces and line ends are not
        bool bold = false;
        int line = 0;
        int byte = 0;  // where it stands in the string that was set
        Rgba8 color;
        int link = -1;  // index into Links()
    };

    // Lays the text out in a box from (0, 0) at its lower left corner. A size of 0 means "as large as the text".
    // Returns false, without doing anything, when nothing differs from the last call.
    bool Set(std::string_view text, const TextStyle& style, Vec2 box = {0, 0});

    Vec2 Size() const { return size; }      // of the laid out lines
    Rect Bounds() const { return bounds; }  // where they are in the box
    int LineCount() const { return lineCount; }
    std::span<Character> Characters() { return characters; }
    std::span<const std::string> Links() const { return links; }
    const std::string* LinkAt(Vec2 point) const;  // null where there is none
    const std::string& Source() const { return source; }

    // The size that a text would take; the width is only a limit for wrapping.
    static Vec2 Measure(std::string_view text, const TextStyle& style, float wrapWidth = 0);

    void Draw(DrawList& list, const DrawState& state, const Mat4& transform) const;

private:
    struct Pen;
    void Read(Font& font);    // characters and links from the source
    void Break(float width);  // into lines
    void Place(const Font& font);

    std::string source;
    TextStyle style;
    Vec2 box{0}, size{0};
    Rect bounds;
    int lineCount = 0;
    std::vector<Character> characters;
    std::vector<std::string> links;
};

}  // namespace engine
