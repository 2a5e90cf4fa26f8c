#pragma once
// A text. Tags: <b>, <color=#RRGGBB>, <color=#RRGGBBAA>, <color=red>; anything else in angle brackets is shown as it is.
//
// Every character has its own four corners, which code may move (arched titles): change Characters(), then call
// PushCharacters(). They hold until the text, its settings or the rectangle change; PropertiesChanged() tells it.

#include <array>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/enum.h"
#include "engine/ui/graphic.h"

namespace engine {

ENGINE_ENUM(TextAlign, Left, Center, Right);
ENGINE_ENUM(TextPlace, Top, Middle, Bottom);

class Label final : public Graphic {
public:
    struct Character {
        std::array<Vec2, 4> corners;  // lower left, upper left, upper right, lower right; in the object's coordinates
        float baseline;
        bool visible;                 // not a space
    };

    const std::string& Text() const { return text; }
    void SetText(std::string_view value);   // allocates nothing when it is not longer than any before
    void SetNumber(std::int64_t value);

    void SetFontSize(float value);
    float FontSize() const { return fontSize; }

    Vec2 PreferredSize() const override;    // with the lines broken at the rectangle's width
    Rect TextBounds() const;                // around the visible characters, in the object's coordinates
    std::span<Character> Characters();      // up to date
    void PushCharacters();
    void RebuildNow();
    bool PropertiesChanged() const { return propertiesChanged; }
    void SetPropertiesChanged(bool value) { propertiesChanged = value; }

    void Fields(FieldList& f) override;
    static void Operations(OperationList& o);  // SetText
    void Draw(DrawList& list, const DrawState& state) override;

private:
    std::string text;
    std::string font;                       // empty: the house font
    float fontSize = 40;                    // height of digits is about 0.7 of it
    TextAlign align = TextAlign::Center;
    TextPlace place = TextPlace::Middle;
    bool bold = false;
    bool wrap = true;
    bool shrinkToFit = false;               // smaller letters rather than text outside of the rectangle
    bool propertiesChanged = true;
    std::vector<Character> characters;
};

}  // namespace engine
