#pragma once
// A line of text that the player types. A tap starts the editing and selects what stands there, a second one doesn't;
// typing or erasing replaces what is selected. Return, Escape, a tap elsewhere, another field or the
// end of the object end it and raise onEndEdit with the current text.

#include <string>

#include "engine/core/enum.h"
#include "engine/core/wiredevent.h"
#include "engine/ui/selectable.h"

namespace engine {

class Label;
class RectTransform;

ENGINE_ENUM(TextContent, Any, Integer, Decimal, Password)

class TextField final : public Selectable, public PointerClickHandler {
public:
    const std::string& Text() const { return text; }
    void SetText(std::string value);  // raises onValueChanged when it changes
    void SetTextSilently(std::string value);
    void StartEditing();
    void EndEditing();
    bool IsEditing() const;

    Ref<Label> label;          // aligned to the left
    Ref<Graphic> placeholder;  // shown while there is no text
    Ref<RectTransform> caret;  // a bar below the label: where text is typed, or over what is selected
    TextContent content = TextContent::Any;
    int characterLimit = 0;  // 0: none
    WiredEventOf<std::string> onValueChanged, onEndEdit;

    void Fields(FieldList& f) override;
    static void Operations(OperationList& o);
    void Created() override;
    void Update() override;
    void Disabled() override;
    void OnPointerClick(PointerEvent& event) override;

private:
    void Type(std::string_view typed);
    void Erase(std::size_t from, std::size_t to);
    void MoveCursor();
    bool Accepts(char32_t character) const;
    bool TouchedElsewhere() const;
    void ShowText();
    void ShowCaret();

    std::string text;        // UTF-8
    std::size_t cursor = 0;  // in bytes; at the end while all is selected
    bool selected = false;   // the whole text
};

}  // namespace engine
