/*
 * Places a rectangle by its parent's and keeps the object's local position and the anchored
 * position in agreement. Follow compares the present state with the one stored at the last
 * agreement, decides which side was written since, and computes the other. Setters that change
 * something run it before and after, and a new size or pivot then goes down the tree through
 * TakeChildrenAlong. Sizes are not stored but computed from the parents at each call.
 */
#include "engine/ui/recttransform.h"

#include <cmath>
#include <limits>

#include "engine/core/fields.h"
#include "engine/ui/canvastree.h"

namespace engine {

RectTransform* RectOf(const GameObject& object) {
    static const ComponentType& type = TypeOf<RectTransform>();
    for (Component* component : object.Components())
        if (&component->Type() == &type) return static_cast<RectTransform*>(component);
    return nullptr;
}

RectTransform& MakeRect(GameObject& object) {
    RectTransform* rect = RectOf(object);
    return rect ? *rect : object.Add<RectTransform>();
}

RectTransform* RectTransform::ParentRect() const {
    const GameObject* parent = object().Parent();
    return parent ? RectOf(*parent) : nullptr;
}

Vec2 RectTransform::Size() const {
    if (anchorMin == anchorMax) return sizeDelta;
    const RectTransform* parent = ParentRect();
    // Anchors 0 to 1 in a parent 200 wide with sizeDelta -20 give 180.
    return parent ? sizeDelta + (anchorMax - anchorMin) * parent->Size() : sizeDelta;
}

Rect RectTransform::LocalRect() const {
    const Vec2 size = Size();
    return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y};
}

std::array<Vec3, 4> RectTransform::WorldCorners() const {
    Follow();
    const Rect r = LocalRect();
    const GameObject& o = object();
    return {o.ToWorld({r.x, r.y, 0}), o.ToWorld({r.x, r.y + r.height, 0}),
            o.ToWorld({r.x + r.width, r.y + r.height, 0}), o.ToWorld({r.x + r.width, r.y, 0})};
}

Vec2 RectTransform::AnchorPoint() const {
    const RectTransform* parent = ParentRect();
    if (!parent) return {0, 0};
    // Measured from the parent's pivot: both anchors at 1 and a parent pivot of 0.5 in a width of
    // 200 give 100.
    return (anchorMin + (anchorMax - anchorMin) * pivot - parent->pivot) * parent->Size();
}

void RectTransform::Follow() const {
    const RectTransform* above = ParentRect();
    const std::int64_t parent = above ? above->StepKey() : 0;
    const Vec2 anchorPoint = AnchorPoint();
    const Vec3 local = object().LocalPosition();
    const bool moved = Vec2(local) != placedAt;
    // After a change of parent the local position stands and the anchored one is derived from it.
    // Under the same parent a moved object is measured from the old anchor point, so that a resize
    // of the parent still counts: anchor point 50 before and 100 now, local 70, gives 20 and a new
    // place at 120.
    if (parent != placedIn && placedIn)
        anchoredPosition = Vec2(local) - anchorPoint;
    else if (moved)
        anchoredPosition = Vec2(local) - (parent == placedIn ? placedFrom : anchorPoint);
    placedIn = parent;
    placedFrom = anchorPoint;
    placedAt = anchorPoint + anchoredPosition;
    if (placedAt != Vec2(local)) object().SetLocalPosition({placedAt, local.z});
}

// Changes a value that size or place depend on.
template <class Change>
void RectTransform::Reshape(Change change) {
    // Takes in a local position written earlier while the old values still hold; after the change
    // it would be measured against the wrong anchors.
    Follow();
    const Vec2 sizeBefore = Size(), pivotBefore = pivot;
    change();
    Follow();
    if (Size() == sizeBefore && pivot == pivotBefore) return;
    if (affectsLayout) CanvasTree::LayoutChanged();
    TakeChildrenAlong();
}

void RectTransform::TakeChildrenAlong() {
    for (GameObject* child : object().Children()) {
        RectTransform* rect = RectOf(*child);
        if (!rect) continue;
        rect->Follow();
        // With both anchors on one point the size does not depend on the parent, so nothing below
        // this child changes.
        if (rect->anchorMin == rect->anchorMax) continue;
        if (rect->affectsLayout) CanvasTree::LayoutChanged();
        rect->TakeChildrenAlong();
    }
}

Vec2 RectTransform::AnchoredPosition() const {
    Follow();
    return anchoredPosition;
}

void RectTransform::SetAnchoredPosition(Vec2 value) {
    Follow();
    if (value == anchoredPosition) return;
    anchoredPosition = value;
    Follow();
}

void RectTransform::SetAnchors(Vec2 min, Vec2 max) {
    Reshape([&] { anchorMin = min, anchorMax = max; });
}

void RectTransform::SetPivot(Vec2 value) {
    Reshape([&] { pivot = value; });
}

void RectTransform::SetSizeDelta(Vec2 value) {
    if (value != sizeDelta) Reshape([&] { sizeDelta = value; });
}

void RectTransform::SetOffsets(Vec2 min, Vec2 max) {
    SetSizeDelta(max - min);
    // Needs the new sizeDelta, hence the size first: offsets 10 and -10 give -20, and with pivot
    // 0.5 an anchored position of 0.
    SetAnchoredPosition(min + sizeDelta * pivot);
}

void RectTransform::SetSize(Vec2 value) {
    // Leaves the share of the anchors alone: sizeDelta -20 at size 180 becomes -100 for a size of
    // 100.
    SetSizeDelta(sizeDelta + value - Size());
}
void RectTransform::SetWidth(float value) {
    SetSize({value, Size().y});
}
void RectTransform::SetHeight(float value) {
    SetSize({Size().x, value});
}

void RectTransform::Fields(FieldList& f) {
    Component::Fields(f);
    if (!f.IsReading()) Follow();
    f("anchorMin", anchorMin);
    f("anchorMax", anchorMax);
    f("pivot", pivot);
    f("sizeDelta", sizeDelta);

    constexpr float kUnset = std::numeric_limits<float>::quiet_NaN();
    Vec2 read = f.IsReading() ? Vec2(kUnset) : anchoredPosition;
    f("anchoredPosition", read);
    if (!f.IsReading()) return;
    // A copy brings its model's position along; only what is written there later moves it. Without an anchored position
    // the object's own one counts (canvases in the world).
    const Vec2 local = object().LocalPosition();
    // Still not a number means that the field was absent from what was read.
    if (!std::isnan(read.x)) anchoredPosition = read, hasAnchoredPosition = true;
    // Not a number differs from any local position, so the next Follow sees a move and derives the
    // anchored position from the object's own.
    placedAt = hasAnchoredPosition || local == Vec2(0) ? local : Vec2(kUnset);
}

}  // namespace engine
