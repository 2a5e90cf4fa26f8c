/*
 * Measures children and places them in rows, columns and grids, and fits objects to their
 * contents. PreferredSizeOf asks a nested group or a graphic, and a group may ask its own children
 * in turn, so sizes come from below. Placing goes downwards: a group takes its own rectangle less
 * the padding and sets size and position of each child through Place. LineLayout serves rows and
 * columns with one axis index. Changed asks for a new layout, and RebuildNow also has the canvases
 * updated at once.
 */
#include "engine/ui/layoutgroup.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvastree.h"
#include "engine/ui/graphic.h"
#include "engine/ui/recttransform.h"

namespace engine {

namespace {

// A group goes before a graphic on the same object, and a LayoutElement overrides either, each
// direction by itself. A text of 120 x 40 with a preferredSize of -1, 50 counts as 120 x 50.
Vec2 PreferredSizeOf(const GameObject& object) {
    Vec2 size{0};
    if (const LayoutGroup* group = object.Get<LayoutGroup>())
        size = group->PreferredSize();
    else if (const Graphic* graphic = object.Get<Graphic>())
        size = graphic->PreferredSize();
    if (const LayoutElement* element = object.Get<LayoutElement>()) {
        if (element->preferredSize.x >= 0) size.x = element->preferredSize.x;
        if (element->preferredSize.y >= 0) size.y = element->preferredSize.y;
    }
    return size;
}

// Expanding is a minimum of 1, not an addition: a share of 3 stays 3, and 0.5 becomes 1.
Vec2 ShareOf(const RectTransform& child, bool expandWidth, bool expandHeight) {
    const LayoutElement* element = child.Get<LayoutElement>();
    const Vec2 share = element ? element->share : Vec2(0);
    return glm::max(share, Vec2(expandWidth ? 1 : 0, expandHeight ? 1 : 0));
}

// Into a cell of the parent, given by its lower left corner in the parent's coordinates.
void Place(RectTransform& child, Vec2 corner, Vec2 size) {
    if (child.Size() != size) child.SetSize(size);
    // The position is that of the pivot: a corner at 10, 20 with size 100 x 50 and the pivot in
    // the middle gives 60, 45. Scale is left out, and z is kept.
    const Vec2 position = corner + size * child.Pivot();
    const Vec3 local = child.object().LocalPosition();
    if (Vec2(local) != position) child.object().SetLocalPosition({position, local.z});
}

}  // namespace

void LayoutGroup::Fields(FieldList& f) {
    Component::Fields(f);
    f("padding", padding);
    f("alignment", alignment);
}

void LayoutGroup::Changed() {
    CanvasTree::LayoutChanged();
}

void LayoutGroup::RebuildNow() {
    Changed();
    UpdateCanvases();
}

std::vector<RectTransform*> LayoutGroup::Children() const {
    std::vector<RectTransform*> children;
    for (const GameObject* child : object().Children()) {
        // Destroyed objects may still be among the children and must not take up a place.
        RectTransform* rect = child->IsActive() && !child->IsDestroyed() ? RectOf(*child) : nullptr;
        const LayoutElement* element = rect ? rect->Get<LayoutElement>() : nullptr;
        if (rect && !(element && element->ignoreLayout)) children.push_back(rect);
    }
    return children;
}

Rect LayoutGroup::Inside() const {
    const Rect rect = MakeRect(object()).LocalRect();
    // Padding of 10, 20, 30, 40 in a rectangle of 300 x 200 leaves 260 x 140.
    return {rect.x + padding.x, rect.y + padding.y, rect.width - padding.x - padding.z,
            rect.height - padding.y - padding.w};
}

// --- rows and columns ------------------------------------------------------------------------------------------------

void LineLayout::Fields(FieldList& f) {
    LayoutGroup::Fields(f);
    f("spacing", spacing);
    f("controlWidth", controlWidth);
    f("controlHeight", controlHeight);
    f("expandWidth", expandWidth);
    f("expandHeight", expandHeight);
    f("reverse", reverse);
}

Vec2 LineLayout::SizeOf(const RectTransform& child) const {
    const Vec2 own = child.Size();
    if (!controlWidth && !controlHeight) return own;
    const Vec2 preferred = PreferredSizeOf(child.object());
    return {controlWidth ? preferred.x : own.x, controlHeight ? preferred.y : own.y};
}

// Adds up along the axis and takes the largest across it: three children of 100 x 50 in a row with
// spacing 10 need 320 x 50, plus padding.
Vec2 LineLayout::PreferredSize() const {
    Vec2 size{0};
    const std::vector<RectTransform*> children = Children();
    for (const RectTransform* child : children) {
        const Vec2 one = SizeOf(*child);
        size[axis] += one[axis];
        size[1 - axis] = std::max(size[1 - axis], one[1 - axis]);
    }
    // The check matters: size() is unsigned, and 0 - 1 would become a huge number.
    if (!children.empty()) size[axis] += spacing * static_cast<float>(children.size() - 1);
    return size + Vec2(padding.x + padding.z, padding.y + padding.w);
}

void LineLayout::PlaceChildren() {
    std::vector<RectTransform*> children = Children();
    if (children.empty()) return;
    if (reverse) std::ranges::reverse(children);
    const Rect inside = Inside();
    const Vec2 room{inside.width, inside.height};
    const int cross = 1 - axis;
    const bool control[] = {controlWidth, controlHeight}, expand[] = {expandWidth, expandHeight};

    // The first pass finds what the children and the spacing use. In a row of 500, two children of
    // 100 with spacing 10 use 210 and leave 290. With controlled widths and a share of 1 each,
    // both grow by 145; with expand alone, the 145 goes into the gap of each child.
    float used = spacing * static_cast<float>(children.size() - 1), shares = 0;
    for (const RectTransform* child : children) {
        used += SizeOf(*child)[axis];
        shares += ShareOf(*child, expandWidth, expandHeight)[axis];
    }
    const float left = std::max(0.0f, room[axis] - used);
    const float perShare = control[axis] && shares > 0 ? left / shares : 0;
    const float gap = !control[axis] && expand[axis] ? left / static_cast<float>(children.size()) : 0;

    // Rows run from the left, columns from the top.
    const float fromStart = axis == 0 ? alignment.x : 1 - alignment.y;
    // Once shares or gaps have taken the room, only a part of the first gap lies before the first
    // child, half of it when centred. Otherwise the whole block is aligned. If it is too long the
    // offset is negative: 300 centred in 200 starts at -50 and sticks out equally on both sides.
    float at = (perShare > 0 || gap > 0 ? 0 : (room[axis] - used) * fromStart) + gap * fromStart;
    for (RectTransform* child : children) {
        const Vec2 share = ShareOf(*child, expandWidth, expandHeight);
        Vec2 size = SizeOf(*child);
        size[axis] += share[axis] * perShare;
        // Across the axis there is nothing to divide: any share fills the room, and without one
        // the child is only kept from exceeding it.
        if (control[cross]) size[cross] = share[cross] > 0 ? room[cross] : std::min(size[cross], room[cross]);
        Vec2 corner;
        corner[cross] = (room[cross] - size[cross]) * alignment[cross];
        // `at` grows downwards in a column while y grows upwards: in a room of 300, a first child
        // 50 high has its lower edge at 250.
        corner[axis] = axis == 0 ? at : room.y - at - size.y;
        Place(*child, Vec2(inside.x, inside.y) + corner, size);
        at += size[axis] + spacing + gap;
    }
}

// --- grids -----------------------------------------------------------------------------------------------------------

void GridLayoutGroup::Fields(FieldList& f) {
    LayoutGroup::Fields(f);
    f("cellSize", cellSize);
    f("spacing", spacing);
    f("columns", columns);
    f("rows", rows);
}

// Returns columns and lines. `rows` goes before `columns`, and divisions round up: 5 children in 2
// rows need (5 + 1) / 2 = 3 columns.
glm::ivec2 GridLayoutGroup::Cells(int children) const {
    if (rows > 0) return {(children + rows - 1) / rows, std::min(rows, children)};
    int inLine = columns;
    // The last cell has no spacing after it, so one spacing is added to the width: 320 with cells
    // of 100 and spacing 10 gives 330 / 110 = 3. The 0.01 saves an exact fit from rounding down.
    if (inLine <= 0) inLine = static_cast<int>((Inside().width + spacing.x + 0.01f) / (cellSize.x + spacing.x));
    // A group narrower than one cell still gets one per line, which also keeps the division below
    // from dividing by 0.
    inLine = std::max(1, inLine);
    return {std::min(inLine, children), (children + inLine - 1) / inLine};
}

Vec2 GridLayoutGroup::PreferredSize() const {
    const Vec2 cells = Cells(static_cast<int>(Children().size()));
    // Without children the block would be minus one spacing; the max makes it 0.
    return glm::max(Vec2(0), cells * (cellSize + spacing) - spacing) +
           Vec2(padding.x + padding.z, padding.y + padding.w);
}

void GridLayoutGroup::PlaceChildren() {
    const std::vector<RectTransform*> children = Children();
    if (children.empty()) return;
    const glm::ivec2 cells = Cells(static_cast<int>(children.size()));
    const Rect inside = Inside();
    const Vec2 block = Vec2(cells) * (cellSize + spacing) - spacing;
    const Vec2 corner = Vec2(inside.x, inside.y) + (Vec2(inside.width, inside.height) - block) * alignment;
    const int count = static_cast<int>(children.size());
    // 5 children in 3 columns leave 1 cell missing, so a centred last line moves right by half a
    // cell. When filling by columns the free cells are at the end of the last column, and nothing
    // is shifted.
    const int missing = rows > 0 ? 0 : cells.x * cells.y - count;  // in the last line, which is aligned by itself
    for (int i = 0; i < count; ++i) {
        const int column = rows > 0 ? i / cells.y : i % cells.x;
        const int row = rows > 0 ? i % cells.y : i / cells.x;
        // Lines are counted from the top but the corner is the lower left one, so the first line
        // gets the highest y.
        Vec2 cell{static_cast<float>(column), static_cast<float>(cells.y - 1 - row)};
        if (row == cells.y - 1) cell.x += static_cast<float>(missing) * alignment.x;
        Place(*children[i], corner + cell * (cellSize + spacing), cellSize);
    }
}

// --- children and fitters --------------------------------------------------------------------------------------------

void LayoutElement::Fields(FieldList& f) {
    Component::Fields(f);
    f("ignoreLayout", ignoreLayout);
    f("preferredSize", preferredSize);
    f("share", share);
}

void ContentSizeFitter::Fields(FieldList& f) {
    Component::Fields(f);
    f("fitWidth", fitWidth);
    f("fitHeight", fitHeight);
}

// The height of a text depends on the width.
void ContentSizeFitter::Fit() {
    RectTransform& rect = MakeRect(object());
    if (fitWidth) rect.SetWidth(PreferredSizeOf(object()).x);
    // Asks again instead of reusing the first answer: a wrapping label measures its height at the
    // width that was just set.
    if (fitHeight) rect.SetHeight(PreferredSizeOf(object()).y);
}

}  // namespace engine
