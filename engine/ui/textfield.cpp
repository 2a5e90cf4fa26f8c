/*
 * Edits one line of UTF-8 text from the keyboard and mirrors it into a label, a placeholder and a
 * caret bar. The static edited names the one field that has the keyboard, so starting one field
 * ends the other. Update feeds that field alone: typed text first, then erasing, then cursor keys,
 * then the caret, and last the check for the end. The cursor counts bytes and has to stand at the
 * start of a character or at the end of the text, which is why it moves through Before and Behind.
 */
#include "engine/ui/textfield.h"

#include <algorithm>

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/input.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/ui/label.h"
#include "engine/ui/pointers.h"
#include "engine/ui/recttransform.h"

namespace engine {

namespace {

constexpr float kCaretWidth = 2;  // canvas units
constexpr float kSelectionAlpha = 0.3f;

AppStatic<Ref<TextField>> edited;

// In UTF-8 the bytes after the first one of a character have the form 10xxxxxx, which this mask
// picks out.
bool ContinuesCharacter(char byte) {
    return (static_cast<unsigned char>(byte) & 0xc0) == 0x80;
}

// Steps back over continuation bytes to the start of the previous character. In "aé", bytes 61 c3
// a9, 3 goes past a9 and stops at 1. At 0 it stays at 0.
std::size_t Before(const std::string& text, std::size_t at) {
    while (at > 0 && ContinuesCharacter(text[--at])) {
    }
    return at;
}

// Steps forward to the start of the next character. Reading at text.size() is allowed and yields a
// zero byte, which ends the loop at the end of the text.
std::size_t Behind(const std::string& text, std::size_t at) {
    while (at < text.size() && ContinuesCharacter(text[++at])) {
    }
    return std::min(at, text.size());
}

// Each character has exactly one byte that doesn't continue another, so counting those counts
// characters: "aé" gives 2 from 3 bytes.
int CountCharacters(const std::string& text) {
    return static_cast<int>(std::ranges::count_if(text, [](char byte) { return !ContinuesCharacter(byte); }));
}

}  // namespace

void TextField::Fields(FieldList& f) {
    Selectable::Fields(f);
    f("text", text);
    f("label", label);
    f("placeholder", placeholder);
    f("caret", caret);
    f("content", content);
    f("characterLimit", characterLimit);
    f("onValueChanged", onValueChanged);
    f("onEndEdit", onEndEdit);
}

void TextField::Operations(OperationList& o) {
    Selectable::Operations(o);
    o("SetText", &TextField::SetText);
}

void TextField::Created() {
    ShowText();
    ShowCaret();
}

void TextField::Disabled() {
    Selectable::Disabled();
    EndEditing();
}

void TextField::SetText(std::string value) {
    if (value == text) return;
    SetTextSilently(std::move(value));
    onValueChanged.Raise(text);
}

// Puts the cursor behind the new text and drops the selection, since the old byte position may lie
// outside it or inside a character. The character limit and Accepts aren't asked here; they filter
// only what Type inserts.
void TextField::SetTextSilently(std::string value) {
    text = std::move(value);
    cursor = text.size();
    selected = false;
    ShowText();
}

void TextField::ShowText() {
    // One star per character, not per byte, so that ShowCaret can index the label's characters the
    // same way for a password.
    if (label) label->SetText(content == TextContent::Password ? std::string(CountCharacters(text), '*') : text);
    if (placeholder) placeholder->object().SetActive(text.empty());
}

void TextField::ShowCaret() {
    if (!caret) return;
    // The bar is hidden in the second half of each second of unscaled time; a selection stays
    // visible without blinking.
    const bool blinks = Time::UnscaledNow() - static_cast<int>(Time::UnscaledNow()) >= 0.5;
    const bool shown = IsEditing() && (selected || !blinks);
    caret->object().SetActive(shown);
    if (!shown || !label) return;
    const auto& characters = label->Layout().Characters();
    // The label is laid out in characters and the cursor counts bytes, so the text before the
    // cursor is counted anew. The bar then goes to the right edge of the last character before it,
    // or to 0 when there is none.
    const std::size_t index = CountCharacters(text.substr(0, cursor));
    float x = 0;
    if (index > 0 && index <= characters.size()) x = characters[index - 1].right;
    caret->SetAnchors({0, 0.5f}, {0, 0.5f});
    // For a selection the cursor is at the end, so x is the width of the whole text: a bar x wide
    // placed at x / 2 instead of a thin one at x.
    caret->SetAnchoredPosition({selected ? x / 2 : x, 0});
    caret->SetWidth(selected ? x : kCaretWidth);
    if (Graphic* bar = caret->Get<Graphic>()) bar->SetAlpha(selected ? kSelectionAlpha : 1);
}

// --- editing ---------------------------------------------------------------------------------------------------------

bool TextField::IsEditing() const {
    return edited->Get() == this;
}

void TextField::OnPointerClick(PointerEvent&) {
    if (!CanBeUsed()) return;
    // Has to be read before StartEditing, which makes IsEditing true and clears the selection.
    const bool selects = !IsEditing() && !text.empty();
    StartEditing();
    selected = selects;
}

void TextField::StartEditing() {
    if (IsEditing()) return;
    // The other field ends first, because its EndEditing switches text input off; afterwards it
    // would undo the switching on below.
    if (TextField* other = edited->Get()) other->EndEditing();
    *edited = this;
    cursor = text.size();
    selected = false;
    Input::SetTextInput(true);
}

// The field gives up edited before anything else, so ShowCaret hides the bar, a listener of
// onEndEdit may start another field, and a second call returns without raising the event again.
void TextField::EndEditing() {
    if (!IsEditing()) return;
    *edited = nullptr;
    Input::SetTextInput(false);
    ShowCaret();
    onEndEdit.Raise(text);
}

bool TextField::TouchedElsewhere() const {
    const GameObject* touched = PrimaryPointer().pressHit.object.Get();
    // A press that hits no object counts as elsewhere too; one on this object or its children
    // doesn't.
    return PrimaryPointer().isDown && !(touched && touched->IsChildOf(object()));
}

void TextField::Update() {
    if (!IsEditing()) return;
    Type(Input::TypedText());
    // While all is selected the cursor is at the end, so both keys erase from 0 to the end.
    // Otherwise the range is one whole character, or empty at the edge of the text, which Erase
    // ignores.
    if (Input::KeyTyped("Backspace")) Erase(selected ? 0 : Before(text, cursor), cursor);
    if (Input::KeyTyped("Delete")) Erase(selected ? 0 : cursor, Behind(text, cursor));
    MoveCursor();
    ShowCaret();
    const bool isFinished = Input::KeyDown("Return") || Input::KeyDown("Keypad Enter") || Input::KeyDown("Escape");
    if (isFinished || TouchedElsewhere()) EndEditing();
}

void TextField::MoveCursor() {
    for (const char* key : {"Left", "Right", "Home", "End"})
        if (Input::KeyDown(key)) selected = false;
    if (Input::KeyTyped("Left")) cursor = Before(text, cursor);
    if (Input::KeyTyped("Right")) cursor = Behind(text, cursor);
    if (Input::KeyDown("Home")) cursor = 0;
    if (Input::KeyDown("End")) cursor = text.size();
}

// Judges a character by its first byte. That byte is at least 0x80 for anything beyond ASCII, so
// number fields refuse it and the others take it, while control characters below the space are
// dropped.
bool TextField::Accepts(char32_t character) const {
    const bool digit = character >= '0' && character <= '9';
    const bool sign = character == '-' && cursor == 0;
    switch (content) {
        case TextContent::Integer:
            return digit || sign;
        case TextContent::Decimal:
            return digit || sign || (character == '.' && text.find('.') == text.npos);
        default:
            return character >= ' ';
    }
}

void TextField::Type(std::string_view typed) {
    if (typed.empty()) return;
    const std::string before = text;
    // Cleared before the loop so that the limit, the minus sign and the decimal point are judged
    // as if the old text were gone.
    if (selected) text.clear(), cursor = 0;
    while (!typed.empty()) {
        const std::size_t length = Behind(std::string(typed), 0);
        const std::string character(typed.substr(0, length));
        typed.remove_prefix(length);
        const auto first = static_cast<unsigned char>(character[0]);
        // Checked anew for each character: with a limit of 3 and "ab", typing "cde" inserts only
        // the c.
        const bool full = characterLimit > 0 && CountCharacters(text) >= characterLimit;
        if (full || !Accepts(first)) continue;
        text.insert(cursor, character);
        cursor += length;
    }
    if (selected && text.empty()) {  // nothing of it may stand here
        text = before;
        cursor = text.size();
        return;
    }
    selected = false;
    // Replacing a selection with the same text is no change, so no event is raised.
    if (text == before) return;
    ShowText();
    onValueChanged.Raise(text);
}

void TextField::Erase(std::size_t from, std::size_t to) {
    if (from == to) return;
    text.erase(from, to - from);
    cursor = from;
    selected = false;
    ShowText();
    onValueChanged.Raise(text);
}

}  // namespace engine
