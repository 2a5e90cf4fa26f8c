#pragma once
// Groups that place their active children by themselves: in a row, a column or a grid. The work is done when the
// canvases are updated, and only if something below has changed. Children may carry a LayoutElement. They keep their
// places when they are scaled: one may pulse without moving its neighbours.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {

class RectTransform;

class LayoutGroup : public Component {
public:
    Vec4 padding{0};       // left, bottom, right, top
    Vec2 alignment{0, 1};  // where all children lie when there is room: 0, 1 upper left; 0.5, 0.5 in the middle

    virtual Vec2 PreferredSize() const = 0;
    void Changed();  // call it after a field was changed by code
    void RebuildNow();

    void Fields(FieldList& f) override;

protected:
    std::vector<RectTransform*> Children() const;
    Rect Inside() const;  // the own rectangle without the padding

private:
    friend class CanvasTree;
    virtual void PlaceChildren() = 0;
};

// A row or a column.
class LineLayout : public LayoutGroup {
public:
    float spacing = 0;
    // Per direction: children get the size that they prefer instead of keeping their own ...
    bool controlWidth = false, controlHeight = false;
    // ... and share what room is left; when they keep their sizes, the gaps between them grow instead.
    bool expandWidth = false, expandHeight = false;
    bool reverse = false;  // from the right, from below

    Vec2 PreferredSize() const override;
    void Fields(FieldList& f) override;

protected:
    explicit LineLayout(int mainAxis) : axis(mainAxis) {}

private:
    void PlaceChildren() override;
    Vec2 SizeOf(const RectTransform& child) const;
    int axis;  // 0: x, 1: y
};

class HorizontalLayoutGroup final : public LineLayout {
public:
    HorizontalLayoutGroup() : LineLayout(0) {}
};

class VerticalLayoutGroup final : public LineLayout {
public:
    VerticalLayoutGroup() : LineLayout(1) {}
};

// Cells of one size, line by line from the upper left. A last line that is not full is aligned by itself.
class GridLayoutGroup final : public LayoutGroup {
public:
    Vec2 cellSize{100, 100};
    Vec2 spacing{0};
    int columns = 0;  // 0: as many as fit
    int rows = 0;     // above 0: so many lines, filled column by column

    Vec2 PreferredSize() const override;
    void Fields(FieldList& f) override;

private:
    void PlaceChildren() override;
    glm::ivec2 Cells(int children) const;
};

// What a child asks of the group; a negative size leaves the question to its own group or graphic.
class LayoutElement final : public Component {
public:
    bool ignoreLayout = false;
    Vec2 preferredSize{-1};
    Vec2 share{0};  // of the room that is left; with `expand` everybody has at least 1

    void Fields(FieldList& f) override;
};

// Gives its rectangle the size that its layout group or graphic prefers.
class ContentSizeFitter final : public Component {
public:
    bool fitWidth = false, fitHeight = false;

    void Fields(FieldList& f) override;

private:
    friend class CanvasTree;
    void Fit();
};

}  // namespace engine
