/*
 * Shows a chosen option in a caption and opens a list to choose another. Open clones the inactive
 * template and turns its first Toggle into one row per option, with a blocker behind it that
 * catches taps elsewhere. A tap on a row goes through SetValue, which clamps, updates the caption
 * and raises the event, and then through Close. `opened` and `blocker` exist only while the list
 * is shown, and IsOpen reads the first of them.
 */
#include "engine/ui/dropdown.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"
#include "engine/ui/label.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/toggle.h"

namespace engine {

namespace {

constexpr int kListOrder = 30000;  // over everything else on the screen

void PutInFront(GameObject& object, int order) {
    auto& canvas = object.Add<Canvas>();
    canvas.overrideSorting = true;
    canvas.sortingOrder = order;
}

}  // namespace

void Dropdown::Fields(FieldList& f) {
    Selectable::Fields(f);
    f("options", options);
    f("value", value);
    f("caption", caption);
    f("list", list);
    f("onValueChanged", onValueChanged);
}

void Dropdown::Operations(OperationList& o) {
    Selectable::Operations(o);
    o("SetValue", &Dropdown::SetValue);
}

void Dropdown::Created() {
    SetValueSilently(value);
}

// An open list and its blocker stand outside this object, so they would stay on the screen without
// this Close.
void Dropdown::Disabled() {
    Selectable::Disabled();
    Close();
}

void Dropdown::SetValue(int index) {
    const int before = value;
    SetValueSilently(index);
    // Compares the clamped value: with 3 options and value 2, SetValue(9) ends at 2 again and
    // raises nothing.
    if (value != before) onValueChanged.Raise(value);
}

void Dropdown::SetValueSilently(int index) {
    // The inner max keeps the upper bound at 0 or above when there are no options, as clamp needs;
    // value is then 0.
    value = std::clamp(index, 0, std::max(0, static_cast<int>(options.size()) - 1));
    if (caption) caption->SetText(SelectedText());
}

void Dropdown::SetOptions(std::vector<std::string> texts) {
    options = std::move(texts);
    SetValueSilently(value);
}

const std::string& Dropdown::SelectedText() const {
    static const std::string none;
    return options.empty() ? none : options[static_cast<std::size_t>(value)];
}

void Dropdown::OnPointerClick(PointerEvent&) {
    if (!CanBeUsed()) return;
    if (IsOpen())
        Close();
    else
        Open();
}

void Dropdown::Open() {
    if (IsOpen() || !list) return;
    MakeBlocker();
    GameObject& shown = list->Clone(list->Parent());
    opened = &shown;
    // The copy is filled while it is still inactive and shown only when its rows are complete.
    MakeRows(shown);
    shown.SetActive(true);
}

void Dropdown::Close() {
    if (opened) opened->Destroy();
    if (blocker) blocker->Destroy();
    opened = blocker = nullptr;
}

void Dropdown::MakeRows(GameObject& shown) {
    PutInFront(shown, kListOrder + 1);
    Toggle* row = shown.GetInChildren<Toggle>(true);
    if (!row) return;
    GameObject& first = row->object();
    for (int i = 0; i < static_cast<int>(options.size()); ++i) {
        // The template row itself serves option 0 and the others are cloned from it after it was
        // filled, so label, state and listener must be set anew on every copy.
        GameObject& copy = i == 0 ? first : first.Clone(first.Parent());
        if (Label* label = copy.GetInChildren<Label>(true)) label->SetText(options[static_cast<std::size_t>(i)]);
        Toggle& toggle = *copy.Get<Toggle>();
        toggle.SetOnSilently(i == value);
        toggle.onValueChanged.RemoveAll();
        // The bool is ignored: a tap that turns the chosen row off also closes the list, and the
        // value stays.
        toggle.onValueChanged.Add(this, [this, i](bool) {
            SetValue(i);
            Close();
        });
    }
    first.SetActive(!options.empty());
}

// Covers the whole screen behind the list.
void Dropdown::MakeBlocker() {
    Canvas* canvas = GetInParents<Canvas>();
    // Without a canvas above it the list still opens, but no tap outside closes it.
    if (!canvas) return;
    Canvas& root = canvas->Root();
    GameObject& cover = GameObject::Create("Dropdown blocker", &root.object());
    auto& rect = cover.Add<RectTransform>();
    rect.SetAnchors({0, 0}, {1, 1});
    rect.SetOffsets({0, 0}, {0, 0});
    cover.layer = root.object().layer;
    cover.Add<HitArea>();
    cover.Add<Button>().onClick.Add(this, &Dropdown::Close);
    PutInFront(cover, kListOrder);
    blocker = &cover;
}

}  // namespace engine
