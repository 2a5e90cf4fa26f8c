#pragma once
// A text. Tags and characters: engine/render/text.h.
//
// Every character has its own four corners, which code may move (arched titles): they stay moved until the text, its
// style or the rectangle change, which sets PropertiesChanged().

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/render/text.h"
#include "engine/ui/graphic.h"

namespace engine {

class Label final : public Graphic {
public:
    Label();

    const std::string& Text() const { return text; }
    void SetText(std::string_view value);  // allocates nothing for a text that is not longer than any before
    void SetNumber(std::int64_t value);

    // May be changed at any time, but for its colour, which is the graphic's.
    TextStyle style;
    bool shrinkToFit = false;  // smaller letters rather than a text that leaves the rectangle

    // The laid out text, up to date, in coordinates from the lower left corner of the rectangle.
    engine::Text& Layout();
    bool PropertiesChanged() const { return propertiesChanged; }
    void SetPropertiesChanged(bool value) { propertiesChanged = value; }
    void RebuildNow();  // lays out anew, moved characters included; clears the flag

    void Fields(FieldList& f) override;
    static void Operations(OperationList& o);  // SetText, SetNumber
    void Draw(DrawList& list, const DrawState& state) override;
    Vec2 PreferredSize() const override;  // the width of its longest line, the height at its present width

private:
    float FittingSize(Vec2 room) const;  // of the letters
    float FittingSize(Vec2 room, float wrapAt) const;

    std::string text;
    engine::Text layout;
    bool propertiesChanged = true;

    std::string fittedText;  // what fittedSize was found for
    TextStyle fittedStyle;
    Vec2 fittedRoom{0};
    float fittedSize = 0;
};

}  // namespace engine
