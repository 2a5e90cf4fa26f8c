#pragma once
// A line of text that the player types. A tap starts the editing; Enter, Escape, a tap elsewhere or the end of the
// object ends it and raises onEndEdit with the current text.

#include <string>

#include "engine/core/enum.h"
#include "engine/core/event.h"
#include "engine/ui/selectable.h"

namespace engine {

class Label;
class RectTransform;

ENGINE_ENUM(TextContent, Any, Integer, Decimal, Password);

class TextField final : public Selectable, public PointerClickHandler {
public:
    const std::string& Text() const { return text; }
    void SetText(std::string value);          // raises onValueChanged when it changes
    void SetTextSilently(std::string value);
    void StartEditing();
    void EndEditing();
    bool IsEditing() const { return editing; }

    Ref<Label> label;
    Ref<Graphic> placeholder;                 // shown while there is no text
    Ref<RectTransform> caret;                 // a bar that stands at the place where text is typed
    TextContent content = TextContent::Any;
    int characterLimit = 0;                   // 0: none
    Event<std::string> onValueChanged, onEndEdit;

    void Fields(FieldList& f) override;
    static void Operations(OperationList& o);
    void Created() override;
    void Update() override;
    void Disabled() override;
    void OnPointerClick(PointerEvent& event) override;

private:
    std::string text;
    int cursor = 0;  // in bytes
    bool editing = false;
};

}  // namespace engine
