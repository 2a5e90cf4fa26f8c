/*
 * Builds the console's widgets out of game objects, each function adding one finished piece to a
 * parent and returning the part its caller goes on with. Nearly all start from a child of a given
 * size, to which images, labels and controls are added. Screens hold areas, areas hold lists or
 * columns, and columns hold rows and paragraphs, whose missing widths the column fills in. ListEnd
 * stands apart: it holds a few frames of state to keep a growing list at its end. The last
 * functions turn numbers into text and back, and reach into finished buttons.
 */
#include "services/debug/pagelayout.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "engine/core/asset.h"
#include "engine/core/format.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/layoutgroup.h"
#include "engine/ui/rectmask.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/scrollrect.h"
#include "engine/ui/slider.h"
#include "engine/ui/textfield.h"
#include "engine/ui/toggle.h"
#include "services/analytics/numbertext.h"

namespace services::layout {

using engine::Color;
using engine::GameObject;
using engine::RectTransform;
using engine::Vec2;

namespace {

constexpr float kGap = 6, kMargin = 8, kPickerLines = 6;
constexpr Color kButtonColor{0.85f, 0.88f, 0.94f, 1}, kInk{0.08f, 0.1f, 0.14f, 1};

GameObject& Sized(GameObject& parent, const std::string& name, Vec2 size) {
    GameObject& object = GameObject::Create(name, &parent);
    // The child takes its parent's layer, so a whole page stays on the layer of its root.
    object.layer = parent.layer;
    object.Add<RectTransform>().SetSizeDelta(size);
    return object;
}

engine::Label& LabelIn(GameObject& object, const std::string& text, Color color, float size) {
    auto& label = object.Add<engine::Label>();
    label.style.font = engine::Assets::Load<engine::Font>("plain");
    label.style.size = size;
    label.style.align = engine::TextAlign::Left;
    label.color = color;
    // Labels lie over buttons and fields, and must let touches through to them.
    label.takesTouches = false;
    label.SetText(text);
    return label;
}

void MakeColumn(GameObject& object) {
    auto& group = object.Add<engine::VerticalLayoutGroup>();
    group.spacing = kGap;
    group.controlWidth = group.expandWidth = true;
    object.Add<engine::ContentSizeFitter>().fitHeight = true;
    auto& rect = engine::MakeRect(object);
    // The pivot and both anchors are at the top, so the column grows downwards as rows come. The
    // anchors span the parent's width, and a size of zero adds nothing to it.
    rect.SetPivot({0.5f, 1});
    rect.SetAnchors({0, 1}, {1, 1});
    rect.SetAnchoredPosition({0, 0});
    rect.SetSizeDelta({0, 0});
}

}  // namespace

GameObject& Screen(const std::string& name, int sortingOrder, GameObject* parent) {
    GameObject& screen = GameObject::Create(name, parent);
    auto& canvas = screen.Add<engine::Canvas>();
    canvas.mode = engine::CanvasMode::Overlay;
    canvas.sortingLayer = "Interface";
    canvas.sortingOrder = sortingOrder;
    return screen;
}

GameObject& Area(GameObject& parent, const std::string& name, Vec2 lowerLeft, Vec2 upperRight) {
    GameObject& area = Sized(parent, name, {0, 0});
    auto& rect = engine::MakeRect(area);
    rect.SetAnchors({0, 0}, {1, 1});
    // The upper right border is negated so that callers give both as distances inwards: {8, 0}
    // twice leaves 8 units free at the left and at the right.
    rect.SetOffsets(lowerLeft, -upperRight);
    return area;
}

void Paint(GameObject& area, Color color) {
    area.Add<engine::Image>().color = color;
}

GameObject& Column(GameObject& parent, const std::string& name) {
    GameObject& column = Sized(parent, name, {0, 0});
    MakeColumn(column);
    return column;
}

GameObject& Row(GameObject& parent, float height) {
    // The width may be zero because the column around the row sets it.
    GameObject& row = Sized(parent, "Row", {0, height});
    auto& group = row.Add<engine::HorizontalLayoutGroup>();
    group.spacing = kGap;
    group.alignment = {0, 0.5f};
    return row;
}

engine::ScrollRect& List(GameObject& area) {
    area.Add<engine::RectMask>();
    area.Add<engine::HitArea>();
    auto& scroll = area.Add<engine::ScrollRect>();
    scroll.horizontal = false;
    // The content is a child of the masked area, so rows beyond the area's edges are cut off.
    scroll.content = &engine::MakeRect(Column(area, "Content"));
    return scroll;
}

// Decides from the list as it stands, which is why it is called before the row is added:
// afterwards the old end would already lie further up. Position 0 is the end, and the limit
// shrinks as the content grows: 40 / 800 = 0.05 for a height of 800. A list that fits counts as
// being at its end, and testing this first also keeps a height of zero out of the division.
void ListEnd::RowComes(const engine::ScrollRect& list) {
    constexpr float kNear = 40;
    const float height = list.content->Size().y;
    const bool fits = height <= engine::MakeRect(list.object()).Size().y;
    if (fits || list.VerticalNormalizedPosition() <= kNear / height) Show();
}
void ListEnd::Show() {
    frames = 3;
}
void ListEnd::Update(engine::ScrollRect& list) {
    // Once the frames are used up the position is left to whoever scrolls.
    if (frames <= 0) return;
    --frames;
    // The layout is brought up to date first, so that the end is that of the list with its new
    // rows.
    engine::UpdateCanvases();
    list.SetVerticalNormalizedPosition(0);
}

engine::Label& Text(GameObject& parent, const std::string& text, float width, float size) {
    engine::Label& label = LabelIn(Sized(parent, "Text", {width, kLine}), text, kWhite, size);
    // A width of zero asks for one measured from this first text, plus a margin. It is not
    // measured again here, so a longer text set later has to shrink into it.
    if (width == 0) engine::MakeRect(label.object()).SetWidth(label.PreferredSize().x + kMargin);
    label.shrinkToFit = true;
    return label;
}

engine::Label& Paragraph(GameObject& column, const std::string& text) {
    // The column gives the width, and the height follows from the lines that the text then needs.
    GameObject& object = Sized(column, "Paragraph", {0, 0});
    object.Add<engine::ContentSizeFitter>().fitHeight = true;
    return LabelIn(object, text, kWhite, 17);
}

engine::Button& Button(GameObject& parent, const std::string& text, float width, std::function<void()> pressed) {
    GameObject& object = Sized(parent, text, {width, kLine});
    // The image sits on the button's own object, where SetBackground looks for it, while the label
    // goes into a child, where LabelOf finds it.
    Paint(object, kButtonColor);
    auto& button = object.Add<engine::Button>();
    button.pressedColor = {0.7f, 0.7f, 0.7f, 1};
    // Without a function nothing is added, and the caller can still add to onClick later.
    if (pressed) button.onClick.Add(std::move(pressed));
    engine::Label& label = LabelIn(Area(object, "Label", {4, 0}, {4, 0}), text, kInk, 17);
    label.style.align = engine::TextAlign::Center;
    label.shrinkToFit = true;
    return button;
}

engine::TextField& Field(GameObject& parent, const std::string& hint, float width) {
    GameObject& object = Sized(parent, hint, {width, kLine});
    Paint(object, kWhite);
    // The mask is on an inner area, so a long text is cut off at the margins while the white box
    // keeps its full width.
    GameObject& inside = Area(object, "Inside", {kMargin, 0}, {kMargin, 0});
    inside.Add<engine::RectMask>();
    auto& field = object.Add<engine::TextField>();
    field.label = &LabelIn(Area(inside, "Text"), "", kInk, 18);
    field.label->style.wrap = false;
    field.placeholder = &LabelIn(Area(inside, "Hint"), hint, kGray, 18);
    // As a child of the label the caret shares the text's coordinates and mask. It starts hidden.
    GameObject& caret = Sized(field.label->object(), "Caret", {2, 24});
    Paint(caret, kInk);
    caret.SetActive(false);
    field.caret = &engine::MakeRect(caret);
    return field;
}

engine::Slider& Slider(GameObject& parent, float width) {
    GameObject& object = Sized(parent, "Slider", {width, kLine});
    Paint(object, kRowColor);
    // The way is shorter by half a handle at both ends, so a handle centred on either end stays
    // inside the box. With a width of 200 the way runs from 22 to 178.
    GameObject& way = Area(object, "Way", {kLine / 2, 0}, {kLine / 2, 0});
    GameObject& handle = Sized(way, "Handle", {kLine, 0});
    Paint(handle, kButtonColor);
    auto& slider = object.Add<engine::Slider>();
    slider.handle = &engine::MakeRect(handle);
    return slider;
}

engine::Dropdown& Picker(GameObject& parent, std::vector<std::string> options, float width, bool opensUpwards) {
    GameObject& object = Sized(parent, "Picker", {width, kLine});
    Paint(object, kButtonColor);
    auto& picker = object.Add<engine::Dropdown>();
    picker.caption = &LabelIn(Area(object, "Label", {kMargin, 0}, {kMargin, 0}), "", kInk, 17);

    // The list is as high as its options, up to six lines: three make 3 * 50 = 150 units, twenty
    // make 300. Without options it gets the full six.
    const float lines = options.empty() ? kPickerLines : std::min(kPickerLines, static_cast<float>(options.size()));
    GameObject& list = Sized(object, "Options", {0, 0});
    list.SetActive(false);
    auto& rect = engine::MakeRect(list);
    // Opening upwards, the list's lower edge sits on the picker's upper edge. Otherwise its upper
    // edge hangs from the picker's lower edge.
    const float edge = opensUpwards ? 1 : 0;
    rect.SetPivot({0.5f, 1 - edge});
    rect.SetAnchors({0, edge}, {1, edge});
    rect.SetSizeDelta({0, lines * (kLine + kGap)});
    rect.SetAnchoredPosition({0, 0});
    GameObject& option = Sized(List(list).content->object(), "Option", {width, kLine});
    Paint(option, kWhite);
    option.Add<engine::Toggle>();
    LabelIn(Area(option, "Label", {kMargin, 0}, {kMargin, 0}), "", kInk, 17);
    picker.list = &list;
    picker.SetOptions(std::move(options));
    return picker;
}

std::optional<float> NumberIn(std::string_view text) {
    const std::optional<float> number = engine::ReadNumber<float>(text);
    // Infinity and values that are not numbers are turned away here, so callers only have to check
    // for none.
    return number && std::isfinite(*number) ? number : std::nullopt;
}

std::string ToShortText(double number) {
    // 3.14159 becomes 314.159, then 314, then 3.14.
    return NumberText(std::round(number * 100) / 100);
}

std::string ToText(const char* pattern, float number) {
    // The pattern must take exactly one floating-point value. A text of more than 31 characters is
    // cut off.
    char text[32];
    std::snprintf(text, sizeof text, pattern, number);
    return text;
}

engine::Label& LabelOf(const engine::Button& button) {
    return engine::Existing(button.GetInChildren<engine::Label>(true));
}

void SetBackground(const engine::Button& button, Color color) {
    button.Need<engine::Image>().color = color;
}

}  // namespace services::layout
