/*
 * Lays out and draws a text, if wanted in smaller letters that fit its rectangle. Draw calls
 * Layout, which passes text, style and room to the engine's Text; the search for a fitting size is
 * repeated only when one of these has changed. propertiesChanged gathers changes until a caller
 * resets it or RebuildNow does.
 */
#include "engine/ui/label.h"

#include <algorithm>
#include <charconv>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/ui/recttransform.h"

namespace engine {

Label::Label() {
    color = {0.478f, 0.29f, 0.18f, 1};  // the brown of the house's digits
    style.size = 40;
    style.align = TextAlign::Center;
    style.verticalAlign = TextVerticalAlign::Middle;
}

void Label::Fields(FieldList& f) {
    Graphic::Fields(f);
    f("text", text);
    f("style", style);
    f("shrinkToFit", shrinkToFit);
}

void Label::Operations(OperationList& o) {
    Graphic::Operations(o);
    o("SetText", &Label::SetText);
    o("SetNumber", &Label::SetNumber);
}

void Label::SetText(std::string_view value) {
    // An equal text leaves the layout alone, and with it any characters that were moved.
    if (value == text) return;
    text = value;
    propertiesChanged = true;
    LayoutChanged();
}

void Label::SetNumber(std::int64_t value) {
    // The longest value, the lowest 64-bit number, takes 20 characters with its sign. No
    // terminator is written; the end pointer gives the length.
    char digits[24];
    const auto end = std::to_chars(digits, digits + sizeof digits, value).ptr;
    SetText({digits, end});
}

// Few words are larger on one line than on several.
float Label::FittingSize(Vec2 room) const {
    const float onOneLine = FittingSize(room, 0);
    return style.wrap ? std::max(onOneLine, FittingSize(room, room.x)) : onOneLine;
}

float Label::FittingSize(Vec2 room, float wrapAt) const {
    TextStyle smaller = style;
    // Measures, shrinks by the ratio and measures again, since wrapped lines break elsewhere at
    // another size. Letters of 40 that are twice too wide go to 20. The upper limit of 0.97 makes
    // each step count; the lower one stops a single step from shrinking too far.
    for (int tries = 0; tries < 6; ++tries) {
        const Vec2 size = engine::Text::Measure(text, smaller, wrapAt);
        const float fit = std::min(room.x / size.x, room.y / size.y);
        if (!(fit < 1)) break;  // also for an empty text
        smaller.size *= std::clamp(fit, 0.5f, 0.97f);
    }
    return smaller.size;
}

engine::Text& Label::Layout() {
    // Alpha stays out of the style and comes with the tint in Draw, so fading does not alter the
    // layout.
    style.color = color.WithAlpha(1);
    const Rect rect = Rectangle().LocalRect();
    const Vec2 room{rect.width, rect.height};
    if (!shrinkToFit) {
        // Or-ed in, so that a change nobody has looked at yet survives a later call without one.
        propertiesChanged |= layout.Set(text, style, room);
        return layout;
    }
    if (text != fittedText || room != fittedRoom || !(style == fittedStyle)) {
        fittedText = text;
        fittedRoom = room;
        fittedStyle = style;
        fittedSize = FittingSize(room);
    }
    // The found size goes into a copy: `style` keeps the wanted size, from which the next search
    // starts.
    TextStyle fitted = style;
    fitted.size = fittedSize;
    propertiesChanged |= layout.Set(text, fitted, room);
    return layout;
}

void Label::RebuildNow() {
    // With the old layout thrown away, Set has to place all characters again, even for the same
    // text.
    layout = {};
    Layout();
    propertiesChanged = false;
}

void Label::Draw(DrawList& list, const DrawState& state) {
    if (text.empty()) return;
    const Rect rect = Rectangle().LocalRect();
    DrawState own = state;
    own.tint = {1, 1, 1, state.tint.a};  // the letters have their colours already, and must not colour their outline
    Layout().Draw(list, own, glm::translate(object().LocalToWorld(), {rect.x, rect.y, 0}));
}

Vec2 Label::PreferredSize() const {
    // The width is measured without wrapping and at the full style size, whatever shrinkToFit
    // makes of it.
    const float width = engine::Text::Measure(text, style).x;
    const float wrapAt = style.wrap ? Rectangle().Size().x : 0;
    return {width, engine::Text::Measure(text, style, wrapAt).y};
}

}  // namespace engine
