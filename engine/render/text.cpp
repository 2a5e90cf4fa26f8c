/*
 * Turns a tagged UTF-8 string into quads, one per character, and sends them to a DrawList.
 * Text::Set runs three passes over one list of characters: Read takes out the tags and sets the
 * glyphs on one endless line, Break gives each a line number, and Place moves them into the box
 * and works out their corners. The passes must run in that order, as each reads what the one
 * before has written. Draw, LinkAt and the getters only use the finished layout.
 */
#include "engine/render/text.h"

#include <algorithm>
#include <charconv>
#include <limits>
#include <optional>

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/render/texture.h"

namespace engine {

namespace {

constexpr float kBolder = 0.025f;  // em on each side

// Shared by all calls of Measure, so its buffers are reused and a repeated question is answered by
// the early return of Set.
AppStatic<Text> measured;

Font* FontOf(const TextStyle& style) {
    if (Font* font = style.font.Get()) return font;
    return Assets::Load<Font>("round").Get();
}

// The character at `at`, which moves behind it. Bytes that are no UTF-8 count as characters of their own.
char32_t NextCharacter(std::string_view text, std::size_t& at) {
    const auto first = static_cast<unsigned char>(text[at++]);
    // The first byte tells how many follow: 0xC3 gives 1, 0xE2 gives 2, 0xF0 gives 3. ASCII and
    // stray continuation bytes give 0 and are returned as they are.
    const int more = first >= 0xf0 ? 3 : first >= 0xe0 ? 2 : first >= 0xc0 ? 1 : 0;
    if (!more || at + static_cast<std::size_t>(more) > text.size()) return first;
    // Keeps the payload bits of the first byte, to which each further byte adds six. For C3 A9:
    // 0xC3 & 0x1F = 3, then 3 << 6 | 0x29 = 0xE9.
    char32_t character = first & (0x3f >> more);
    for (int i = 0; i < more; ++i) {
        const auto next = static_cast<unsigned char>(text[at + static_cast<std::size_t>(i)]);
        // `at` still stands just behind the first byte here, so the bytes after it are read again
        // as characters of their own.
        if ((next & 0xc0) != 0x80) return first;
        character = character << 6 | (next & 0x3f);
    }
    at += static_cast<std::size_t>(more);
    return character;
}

std::optional<Rgba8> ParseColor(std::string_view text) {
    struct Named {
        std::string_view name;
        Rgba8 color;
    };
    static constexpr Named kNames[] = {
        {"red", {255, 0, 0}},    {"green", {0, 128, 0}},     {"blue", {0, 0, 255}},     {"white", {255, 255, 255}},
        {"black", {0, 0, 0}},    {"yellow", {255, 235, 4}},  {"orange", {255, 165, 0}}, {"purple", {128, 0, 128}},
        {"cyan", {0, 255, 255}}, {"magenta", {255, 0, 255}}, {"grey", {128, 128, 128}}, {"gray", {128, 128, 128}},
    };
    for (const Named& named : kNames)
        if (named.name == text) return named.color;
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return std::nullopt;
    std::uint32_t value = 0;
    const auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), value, 16);
    // from_chars stops at the first character that is no hex digit, so "#12345G" is only refused
    // because `end` falls short of the text's end.
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    // Six digits get full alpha: FF8370 becomes FF8370FF, and both forms can be split in the same
    // way.
    if (text.size() == 7) value = value << 8 | 0xff;
    return Rgba8{static_cast<std::uint8_t>(value >> 24), static_cast<std::uint8_t>(value >> 16),
                 static_cast<std::uint8_t>(value >> 8), static_cast<std::uint8_t>(value)};
}

}  // namespace

// What the tags so far say about the next character. Colours nest.
struct Text::Pen {
    // colors[0] is the style's own colour and `depth` the index of the current one, which leaves
    // room for seven nested tags. Bold is counted, so an inner </b> does not end an outer <b>.
    // Links do not nest: a new one replaces the one before.
    std::array<Rgba8, 8> colors;
    std::size_t depth = 0;
    int bold = 0, link = -1;

    // Length of the tag at the start of the text, 0 when there is none.
    std::size_t Take(std::string_view text, std::vector<std::string>& links) {
        const std::size_t end = text.find('>');
        if (end == std::string_view::npos) return 0;
        const std::string_view tag = text.substr(1, end - 1);
        // A closing tag with nothing open fails its condition and ends in the last branch, so it
        // is shown as text.
        if (tag == "b")
            ++bold;
        else if (tag == "/b" && bold)
            --bold;
        else if (tag == "/color" && depth)
            --depth;
        else if (tag == "/link" && link >= 0)
            link = -1;
        else if (tag.starts_with("link=")) {
            std::string_view id = tag.substr(5);
            if (id.size() >= 2 && id.front() == '"' && id.back() == '"') id = id.substr(1, id.size() - 2);
            // Taken before the id is appended, so it is the index of the new entry. Each opening
            // tag gets its own entry, even for an id that was there before.
            link = static_cast<int>(links.size());
            links.emplace_back(id);
        } else if (tag.starts_with("color=") && depth + 1 < colors.size()) {
            const std::optional<Rgba8> color = ParseColor(tag.substr(6));
            if (!color) return 0;
            colors[++depth] = *color;
        } else {
            return 0;
        }
        return end + 1;
    }
};

void TextStyle::Fields(FieldList& f) {
    f("font", font);
    f("size", size);
    f("color", color);
    f("bold", bold);
    f("align", align);
    f("verticalAlign", verticalAlign);
    f("lineSpacing", lineSpacing);
    f("letterSpacing", letterSpacing);
    f("wrap", wrap);
    f("outlineColor", outlineColor);
    f("outlineWidth", outlineWidth);
}

bool Text::Set(std::string_view text, const TextStyle& newStyle, Vec2 newBox) {
    // lineCount is 0 until a layout has been finished, so a first call does its work even if text,
    // style and box equal the initial values.
    if (text == source && newStyle == style && newBox == box && lineCount) return false;
    source.assign(text);
    style = newStyle;
    box = newBox;
    characters.clear();
    links.clear();
    Font* font = FontOf(style);
    if (!font) return true;
    Read(*font);
    Break(style.wrap && box.x > 0 ? box.x : std::numeric_limits<float>::max());
    Place(*font);
    return true;
}

void Text::Read(Font& font) {
    Pen pen;
    pen.colors[0] = ToRgba8(style.color);
    char32_t previous = 0;
    float x = 0;
    for (std::size_t at = 0; at < source.size();) {
        if (source[at] == '<')
            if (const std::size_t tag = pen.Take(std::string_view(source).substr(at), links)) {
                at += tag;
                continue;
            }
        Character c;
        // Must be noted before NextCharacter moves `at`; Break looks up spaces in the source
        // through it.
        c.byte = static_cast<int>(at);
        const char32_t character = NextCharacter(source, at);
        c.color = pen.colors[pen.depth];
        c.bold = style.bold || pen.bold;
        c.link = pen.link;
        const bool lineEnd = character == U'\n';
        // A line end keeps a null glyph, by which Break and Place recognise it, and takes no
        // width.
        if (!lineEnd) {
            c.glyph = &font.Get(character);
            c.visible = c.glyph->area.width > 0;
            // Kerning is added before `left` is set, so it moves this character and not the width
            // of the one before. `previous` is 0 after a line end, as letters on different lines
            // are no pair.
            if (previous) x += font.Kerning(previous, character) * style.size;
        }
        c.left = x;
        // With size 32 and an advance of 0.5, a letter takes 16 units, or (0.5 + 0.025) * 32 =
        // 16.8 when bold.
        if (c.glyph) x += (c.glyph->advance + style.letterSpacing + (c.bold ? kBolder : 0)) * style.size;
        c.right = x;
        previous = lineEnd ? 0 : character;
        characters.push_back(c);
    }
}

// So far all characters stand in one long line. Each gets its line here, and its place from that line's start.
void Text::Break(float width) {
    int line = 0;
    std::size_t lineStart = 0, wordStart = 0;
    const auto isLineEnd = [this](std::size_t i) { return !characters[i].glyph; };
    const auto isSpace = [this](std::size_t i) { return source[static_cast<std::size_t>(characters[i].byte)] == ' '; };
    const auto beginLine = [&](std::size_t first) {
        ++line;
        lineStart = wordStart = first;
    };
    for (std::size_t i = 0; i < characters.size(); ++i) {
        // The line end itself belongs to the line that it closes; the character behind it starts
        // the next.
        if (i && isLineEnd(i - 1))
            beginLine(i);
        else if (i && isSpace(i - 1) && !isSpace(i))
            wordStart = i;
        // Spaces may hang over the edge without causing a break, and a line's first character
        // stays even if it is too wide, so every line gets at least one. The small margin keeps
        // rounding from breaking a text that just fits.
        if (!isSpace(i) && i > lineStart && characters[i].right - characters[lineStart].left > width + 0.001f) {
            // Letters 20 wide in a width of 100: in "aaa bbb" the second b ends at 120, so the
            // line breaks at the word's start, index 4. A word that began the line itself is split
            // at i instead.
            const std::size_t first = wordStart > lineStart ? wordStart : i;
            beginLine(first);
            // The part of the word before i was already given the old line.
            for (std::size_t moved = first; moved < i; ++moved) characters[moved].line = line;
        }
        characters[i].line = line;
    }
    // No character stands on the empty line behind a final line end, so it is counted here: "a\n"
    // has two lines. An empty text has one.
    if (!characters.empty() && isLineEnd(characters.size() - 1)) ++line;
    lineCount = line + 1;
}

void Text::Place(const Font& font) {
    const float lineHeight = font.lineHeight * style.lineSpacing * style.size;
    size = {0, lineHeight * static_cast<float>(lineCount)};
    // Calls `use` with a line's first character, the one behind its last, its start on the long
    // line and its visible width. It runs twice, because the widest line must be known before the
    // lines can be aligned.
    const auto eachLine = [this](auto use) {
        for (std::size_t first = 0, end; first < characters.size(); first = end) {
            for (end = first; end < characters.size() && characters[end].line == characters[first].line;) ++end;
            std::size_t last = end;  // spaces at the end do not count
            while (last > first && !characters[last - 1].visible) --last;
            const float start = characters[first].left;
            use(first, end, start, last > first ? characters[last - 1].right - start : 0);
        }
    };
    eachLine([&](std::size_t, std::size_t, float, float width) { size.x = std::max(size.x, width); });

    const Vec2 space{box.x > 0 ? box.x : size.x, box.y > 0 ? box.y : size.y};
    // A room of 100 gives 0, 50 or 100 for an align of 0, 1 or 2. Text larger than its box has
    // negative room and sticks out accordingly.
    const auto shift = [](float room, int align) { return room * 0.5f * static_cast<float>(align); };
    // y points up, so the order is turned round: Top puts all the room below the text.
    const float below = shift(space.y - size.y, 2 - static_cast<int>(style.verticalAlign));
    bounds = {shift(space.x - size.x, static_cast<int>(style.align)), below, size.x, size.y};
    // What the line height has beyond the letters is split evenly above and below. Size 32 with a
    // line height of 1.2, ascent 0.8 and descent 0.2 gives (38.4 - 32) / 2 = 3.2, so the first
    // baseline is 28.8 below the top.
    const float leading = (lineHeight - (font.ascent + font.descent) * style.size) / 2;
    const float firstBaseline = below + size.y - leading - font.ascent * style.size;

    eachLine([&](std::size_t first, std::size_t end, float start, float width) {
        const float offset = shift(space.x - width, static_cast<int>(style.align)) - start;
        for (std::size_t i = first; i < end; ++i) {
            Character& c = characters[i];
            c.left += offset;
            c.right += offset;
            c.baseline = firstBaseline - lineHeight * static_cast<float>(c.line);
            const Rect area = c.glyph ? c.glyph->area : Rect{};
            const Vec2 low = Vec2(c.left, c.baseline) + Vec2(area.x, area.y) * style.size;
            const Vec2 high = low + Vec2(area.width, area.height) * style.size;
            c.corners = {low, {high.x, low.y}, high, {low.x, high.y}};
        }
    });
}

// The point is in the coordinates of the layout. Spaces inside a link count as well, but not the
// gap between lines beyond ascent and descent. The result points into `links`, so it is good only
// until the next Set that changes something.
const std::string* Text::LinkAt(Vec2 point) const {
    const Font* font = FontOf(style);
    for (const Character& c : characters) {
        if (c.link < 0 || point.x < c.left || point.x >= c.right || !font) continue;
        if (point.y >= c.baseline - font->descent * style.size && point.y < c.baseline + font->ascent * style.size)
            return &links[static_cast<std::size_t>(c.link)];
    }
    return nullptr;
}

Vec2 Text::Measure(std::string_view text, const TextStyle& style, float wrapWidth) {
    measured->Set(text, style, {wrapWidth, 0});
    return measured->Size();
}

void Text::Draw(DrawList& list, const DrawState& given, const Mat4& transform) const {
    constexpr std::size_t kAtOnce = 64;
    // Indices for 64 quads, made at compile time: the second quad uses vertices 4 to 7, and so on.
    static constexpr std::array<std::uint16_t, kAtOnce* 6> kIndices = [] {
        std::array<std::uint16_t, kAtOnce * 6> all{};
        for (std::size_t i = 0; i < all.size(); ++i)
            all[i] = static_cast<std::uint16_t>(i / 6 * 4 + kQuadIndices[i % 6]);
        return all;
    }();
    std::array<Vertex, kAtOnce * 4> mesh;
    const Font* font = FontOf(style);
    if (!font) return;

    // The edge value applies to a whole batch, so regular and bold characters need passes of their
    // own.
    const auto drawPass = [&](const Color& color, bool bold, float wider, bool ownColors) {
        DrawState state = given;
        state.texture = &Font::GlyphTexture();
        state.tint = color * given.tint;
        const float gray = 0.3f * state.tint.r + 0.59f * state.tint.g + 0.11f * state.tint.b;
        state.tint = Lerp(state.tint, Color{gray, gray, gray, state.tint.a}, given.gray);
        state.edge = Font::EdgeValue(font->bolder + (bold ? kBolder : 0) + wider);
        std::size_t count = 0;
        const auto flush = [&] {
            if (count)
                list.Add(state, transform, std::span(mesh).first(count * 4), std::span(kIndices).first(count * 6));
            count = 0;
        };
        for (const Character& c : characters) {
            if (!c.visible || c.bold != bold) continue;
            const Rect& uv = c.glyph->uv;
            const float right = uv.x + uv.width, bottom = uv.y + uv.height;
            // An outline takes its colour from the style but keeps the character's alpha, so it
            // fades along with the letter.
            const Rgba8 own = ownColors ? c.color : Rgba8{255, 255, 255, c.color.a};
            Vertex* v = &mesh[count * 4];
            // v grows downwards on the glyph texture, so the lower corners take `bottom`.
            v[0] = {c.corners[0], {uv.x, bottom}, own};
            v[1] = {c.corners[1], {right, bottom}, own};
            v[2] = {c.corners[2], {right, uv.y}, own};
            v[3] = {c.corners[3], {uv.x, uv.y}, own};
            if (++count == kAtOnce) flush();
        }
        flush();
    };
    // All outlines are drawn before any letter, otherwise one could cover the letter beside it.
    if (style.outlineWidth > 0)
        for (bool bold : {false, true}) drawPass(style.outlineColor, bold, style.outlineWidth, false);
    for (bool bold : {false, true}) drawPass({}, bold, 0, true);
}

}  // namespace engine
