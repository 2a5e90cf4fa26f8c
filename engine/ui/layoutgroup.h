#pragma once
// Groups that place their active children by themselves: in a row, a column or a grid. The work is done when the
// canvases are updated, and only if something below has changed. Children may carry a LayoutElement.

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {

class RectTransform;

// Where the free space goes, in fractions of it: 0, 1 = upper left, 0.5, 0.5 = centre.
class LayoutGroup : public Component {
public:
    Vec4 padding{0};                // left, bottom, right, top
    Vec2 alignment{0, 1};

    virtual Vec2 PreferredSize() const = 0;
    void RebuildNow();
    void Changed();                 // after a field was changed by code

    void Fields(FieldList& f) override;
    void Enabled() override;

private:
    friend class Canvases;
    virtual void PlaceChildren() = 0;
};

class LineLayout : public LayoutGroup {
public:
    float spacing = 0;
    // Per direction: give children their preferred size; then share out what is left (to those with a flexible size, or
    // to all of them when `expand` is set).
    bool controlWidth = false, controlHeight = false;
    bool expandWidth = false, expandHeight = false;
    bool reverse = false;

    Vec2 PreferredSize() const override;
    void Fields(FieldList& f) override;

protected:
    explicit LineLayout(int mainAxis) : axis(mainAxis) {}

private:
    void PlaceChildren() override;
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

class GridLayoutGroup final : public LayoutGroup {
public:
    Vec2 cellSize{100, 100};
    Vec2 spacing{0};
    int columns = 0;                // 0: as many as fit
    int rows = 0;                   // fills columns first when set

    Vec2 PreferredSize() const override;
    void Fields(FieldList& f) override;

private:
    void PlaceChildren() override;
};

// Sizes that a child asks for; a negative value leaves the question to its graphic or its own layout group.
class LayoutElement final : public Component {
public:
    bool ignoreLayout = false;
    Vec2 preferredSize{-1};
    Vec2 flexibleSize{-1};          // share of the space that is left over

    void Fields(FieldList& f) override;
};

// Gives its rectangle the size that its text, picture or layout group prefers.
class ContentSizeFitter final : public Component {
public:
    bool fitWidth = false, fitHeight = false;

    void Fields(FieldList& f) override;
    void Enabled() override;
};

}  // namespace engine
