#pragma once
// Gives an object a rectangle that is placed by its parent's: the place of everything on a canvas.
//
//   anchorMin, anchorMax  a rectangle in fractions of the parent's (0, 0 = lower left)
//   pivot                 the point of the own rectangle that lies on the object's position, in fractions of it
//   sizeDelta             own size minus that of the anchor rectangle: the size itself when both anchors are one point
//   anchoredPosition      from the pivot's place in the anchor rectangle to the pivot, in canvas units
//
// The object's local position always agrees with these: writing either moves the other, and a parent that changes its
// size takes its children along in the same call. An object that gets another parent keeps its local position; the
// anchored position follows. Without a rectangle above it the parent counts as a point.

#include <array>

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {

class RectTransform final : public Component {
public:
    Vec2 AnchorMin() const { return anchorMin; }
    Vec2 AnchorMax() const { return anchorMax; }
    Vec2 Pivot() const { return pivot; }
    Vec2 AnchoredPosition() const;
    Vec2 SizeDelta() const { return sizeDelta; }
    void SetAnchors(Vec2 min, Vec2 max);  // keeps anchoredPosition and sizeDelta
    void SetPivot(Vec2 value);            // keeps anchoredPosition
    void SetAnchoredPosition(Vec2 value);
    void SetSizeDelta(Vec2 value);

    // From the corners of the anchor rectangle, lower left and upper right, to the own ones.
    void SetOffsets(Vec2 min, Vec2 max);

    Vec2 Size() const;
    void SetSize(Vec2 value);  // whatever the anchors
    void SetWidth(float value);
    void SetHeight(float value);
    Rect LocalRect() const;  // around the pivot, in the object's own coordinates
    // Lower left, upper left, upper right, lower right.
    std::array<Vec3, 4> WorldCorners() const;
    RectTransform* ParentRect() const;  // null without one

    void Fields(FieldList& f) override;
    void Loaded() override { Follow(); }
    void Created() override { Follow(); }

private:
    friend class CanvasTree;
    void Follow() const;       // brings the local position and the values above into agreement
    Vec2 AnchorPoint() const;  // where anchoredPosition 0 lies, in the parent's coordinates
    template <class Change>
    void Reshape(Change change);
    void TakeChildrenAlong();

    Vec2 anchorMin{0.5f}, anchorMax{0.5f}, pivot{0.5f}, sizeDelta{100};
    mutable Vec2 anchoredPosition{0};
    // The last agreement:
    mutable Vec2 placedAt{0}, placedFrom{0};  // local position, anchor point
    mutable std::int64_t placedIn = 0;        // the StepKey of the parent's rectangle; 0: none
    bool hasAnchoredPosition = false;         // was authored
    bool affectsLayout = false;               // a layout group or fitter cares for its size
};

// The rectangle on an object, or null. Faster than Get.
RectTransform* RectOf(const GameObject& object);
RectTransform& MakeRect(GameObject& object);  // the one that it has, or a new one

}  // namespace engine
