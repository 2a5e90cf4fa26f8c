/*
 * Moves a content rectangle behind a window, by finger, by bar or by code. While a finger drags,
 * OnDrag places the content and LateUpdate measures its speed; afterwards LateUpdate lets Glide
 * use up that speed or pull the content to where it belongs. Both ask WayBack about the ends.
 * LateUpdate finishes with ShowPosition, which tells bars and listeners, whatever moved the
 * content. When goesBack is set, contentAtGrab is the target that Glide steers for.
 */
#include "engine/ui/scrollrect.h"

#include <cmath>
#include <utility>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"
#include "engine/ui/canvas.h"
#include "engine/ui/pointers.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/scrollbar.h"

namespace engine {

namespace {

constexpr float kRestingSpeed = 1;  // canvas units per second

// The further beyond the end, the heavier: never more than the window's own length.
float Rubber(float beyond, float window) {
    if (window <= 0) return 0;
    // Grows ever more slowly towards the window's length: in a window of 100, a pull of 100 beyond
    // the end shows as 100 * (1 - 1 / 1.55), about 35.
    const float share = 1 - 1 / (std::abs(beyond) * 0.55f / window + 1);
    return std::copysign(share * window, beyond);
}

// A critically damped spring towards 0. Moves `distance` and changes `speed`; answers the step.
float Spring(float distance, float& speed, float smoothTime, float seconds) {
    // The step is the spring's exact solution and not a sum of small pushes, so it stays stable in
    // a long frame. The lower bound keeps a smooth time of 0 from dividing by zero.
    const float stiffness = 2 / std::max(smoothTime, 0.0001f);
    const float decay = std::exp(-stiffness * seconds);
    const float push = (speed + stiffness * -distance) * seconds;
    const float left = (-distance + push) * decay;
    speed = (speed - stiffness * push) * decay;
    return left + distance;
}

}  // namespace

void ScrollRect::Fields(FieldList& f) {
    Component::Fields(f);
    f("content", content);
    f("viewport", viewport);
    f("horizontal", horizontal);
    f("vertical", vertical);
    f("ends", ends);
    f("elasticity", elasticity);
    f("inertia", inertia);
    f("decelerationRate", decelerationRate);
    f("horizontalBar", horizontalBar);
    f("verticalBar", verticalBar);
    f("onValueChanged", onValueChanged);
}

void ScrollRect::Operations(OperationList& o) {
    Component::Operations(o);
    o("StopMovement", &ScrollRect::StopMovement);
    o("SetHorizontalNormalizedPosition", &ScrollRect::SetHorizontalNormalizedPosition);
    o("SetVerticalNormalizedPosition", &ScrollRect::SetVerticalNormalizedPosition);
}

void ScrollRect::Created() {
    if (horizontalBar) horizontalBar->onValueChanged.Add(this, &ScrollRect::SetHorizontalNormalizedPosition);
    if (verticalBar) verticalBar->onValueChanged.Add(this, &ScrollRect::SetVerticalNormalizedPosition);
}

void ScrollRect::Started() {
    ShowPosition();
}

void ScrollRect::Disabled() {
    dragging = false;
    outer = nullptr;
    velocity = {0, 0};
}

RectTransform& ScrollRect::View() const {
    return viewport ? *viewport : MakeRect(object());
}

Rect ScrollRect::ContentInView() const {
    Rect rect = content->LocalRect();
    const GameObject* view = &View().object();
    // Climbs from the content to the view, applying scale and then position at each object.
    // Rotation is not applied, so the result holds only where nothing on the way is rotated.
    for (const GameObject* o = &content->object(); o && o != view; o = o->Parent()) {
        const Vec3 position = o->LocalPosition(), scale = o->LocalScale();
        rect = {rect.x * scale.x + position.x, rect.y * scale.y + position.y, rect.width * scale.x,
                rect.height * scale.y};
    }
    return rect;
}

Vec2 ScrollRect::NormalizedPosition() const {
    if (!content) return {0, 1};
    const Rect all = ContentInView(), view = View().LocalRect();
    const auto share = [](float start, float length, float viewStart, float viewLength, float whenItFits) {
        const float hidden = length - viewLength;
        return hidden > 0 ? (viewStart - start) / hidden : whenItFits;
    };
    return {share(all.x, all.width, view.x, view.width, 0), share(all.y, all.height, view.y, view.height, 1)};
}

void ScrollRect::SetNormalizedPosition(Vec2 value) {
    SetNormalized(0, value.x);
    SetNormalized(1, value.y);
}
void ScrollRect::SetHorizontalNormalizedPosition(float value) {
    SetNormalized(0, value);
}
void ScrollRect::SetVerticalNormalizedPosition(float value) {
    SetNormalized(1, value);
}

void ScrollRect::ShowAtLeft(const GameObject& item) {
    UpdateCanvases();  // a list that has just been opened is not laid out yet
    const Rect all = ContentInView();
    const float hidden = all.width - View().LocalRect().width;
    const float way = View().object().ToLocal(item.Need<RectTransform>().WorldCorners()[0]).x - all.x;
    if (hidden > 0) SetHorizontalNormalizedPosition(std::clamp(way / hidden, 0.f, 1.f));
}

void ScrollRect::Show(const GameObject& item) {
    if (dragging || !object().IsActiveInHierarchy()) return;
    UpdateCanvases();
    const auto corners = item.Need<RectTransform>().WorldCorners();
    const Vec2 low(View().object().ToLocal(corners[0])), high(View().object().ToLocal(corners[2]));
    const Rect view = View().LocalRect();
    const Vec2 start(view.x, view.y), end = start + Vec2(view.width, view.height);
    // Each term is zero unless the item sticks out on its side. In a window from 0 to 100 an item
    // from 120 to 150 gives -50, just enough to show it whole.
    contentAtGrab = content->AnchoredPosition() + glm::max(start - low, 0.f) + glm::min(end - high, 0.f);
    goesBack = true;
}

void ScrollRect::SetNormalized(int axis, float value) {
    if (!content) return;
    const Rect all = ContentInView(), view = View().LocalRect();
    const float hidden = axis ? all.height - view.height : all.width - view.width;
    if (hidden <= 0) return;
    // The reverse of NormalizedPosition: content of 300 in a window of 100 hides 200, so a value
    // of 0.25 puts the content's start 50 before the window's.
    Vec2 by{0};
    by[axis] = axis ? view.y - value * hidden - all.y : view.x - value * hidden - all.x;
    MoveContent(by);
    contentBefore = content->AnchoredPosition();  // a jump is no speed,
    contentAtGrab += by;                          // the finger on the list goes on from there,
    goesBack = false;                             // and no tap undoes it
}

void ScrollRect::MoveContent(Vec2 by) {
    if (by != Vec2(0)) content->SetAnchoredPosition(content->AnchoredPosition() + by);
}

// Content that fits lies at the left and at the top.
Vec2 ScrollRect::WayBack(Vec2 moved) const {
    const Rect all = ContentInView(), view = View().LocalRect();
    // These are the moves that would bring the edges of content and window together. Take content
    // of 300 and a window from 0 to 100: content starting at 20 leaves a gap, and left = -20
    // closes it; starting at -230 it ends too early, and right = 30 closes that. In between the
    // answer is 0.
    const float left = view.x - all.x - moved.x, right = left + view.width - all.width;
    const float bottom = view.y - all.y - moved.y, top = bottom + view.height - all.height;
    const bool fitsX = all.width <= view.width, fitsY = all.height <= view.height;
    Vec2 way{0};
    if (fitsX || left < 0)
        way.x = left;
    else if (right > 0)
        way.x = right;
    if (fitsY || top > 0)
        way.y = top;
    else if (bottom < 0)
        way.y = bottom;
    return way;
}

// --- dragging --------------------------------------------------------------------------------------------------------

void ScrollRect::OnPotentialDrag(PointerEvent& event) {
    velocity = {0, 0};
    if (ScrollRect* around = OuterFor({1, 0}))
        around->OnPotentialDrag(event);
    else if (ScrollRect* above = OuterFor({0, 1}))
        above->OnPotentialDrag(event);
}

// The scroll view around this one that scrolls where this one does not.
ScrollRect* ScrollRect::OuterFor(Vec2 movement) const {
    const bool sideways = std::abs(movement.x) > std::abs(movement.y);
    if (sideways ? horizontal : vertical) return nullptr;
    const GameObject* parent = object().Parent();
    for (ScrollRect* around = parent ? parent->GetInParents<ScrollRect>() : nullptr; around;) {
        if (around->IsEnabled() && (sideways ? around->horizontal : around->vertical)) return around;
        parent = around->object().Parent();
        around = parent ? parent->GetInParents<ScrollRect>() : nullptr;
    }
    return nullptr;
}

void ScrollRect::OnBeginDrag(PointerEvent& event) {
    // Decided once, by the movement since the press, and kept until OnEndDrag, so a drag that
    // bends later does not change views.
    outer = OuterFor(event.position - event.pressPosition);
    if (outer) return outer->OnBeginDrag(event);
    if (!content) return;
    dragging = true;
    finger = event.id;
    contentBefore = content->AnchoredPosition();
    if (!std::exchange(goesBack, false)) contentAtGrab = contentBefore;  // else it is still to get there
    // The added difference cancels out in OnDrag, so the content follows the finger from where it
    // stands, without a jump, while contentAtGrab may still name an earlier target. If this drag
    // too ends as a tap, the content resumes its way there.
    grabbedAt = PointerIn(View(), event) + contentAtGrab - contentBefore;
}

void ScrollRect::OnDrag(PointerEvent& event) {
    if (outer) return outer->OnDrag(event);
    if (!dragging || !content || event.id != finger) return;
    Vec2 by = contentAtGrab + PointerIn(View(), event) - grabbedAt - content->AnchoredPosition();
    if (ends != ScrollEnds::Unrestricted) {
        // The way from the place under the finger back to the end that was passed. Adding it stops
        // at the end; Elastic then gives back a shortened part of the pull.
        const Vec2 back = WayBack(by);
        const Rect view = View().LocalRect();
        by += back;
        if (ends == ScrollEnds::Elastic) by -= Vec2(Rubber(back.x, view.width), Rubber(back.y, view.height));
    }
    if (!horizontal) by.x = 0;
    if (!vertical) by.y = 0;
    MoveContent(by);
}

void ScrollRect::OnEndDrag(PointerEvent& event) {
    if (outer) {
        outer->OnEndDrag(event);
        outer = nullptr;
        return;
    }
    if (event.id != finger) return;
    dragging = false;
    // When the press still belongs to another object than the dragged one, the drag counts as a
    // tap, and the list returns to contentAtGrab.
    goesBack = event.pressed && event.pressed != event.dragged;
    if (goesBack) velocity = {0, 0};
}

// --- gliding ---------------------------------------------------------------------------------------------------------

void ScrollRect::LateUpdate() {
    const float seconds = Time::UnscaledDelta();
    if (!content || seconds <= 0) return;
    if (dragging) {
        const Vec2 speed = (content->AnchoredPosition() - contentBefore) / seconds;
        // Blending evens out single jerky frames: at 60 frames a second a sixth of the new speed
        // comes in each time, and from a tenth of a second on all of it.
        velocity = inertia ? Lerp(velocity, speed, std::min(1.0f, seconds * 10)) : Vec2(0);
    } else {
        Glide(seconds);
    }
    contentBefore = content->AnchoredPosition();
    ShowPosition();
}

void ScrollRect::Glide(float seconds) {
    Vec2 back = goesBack ? contentAtGrab - content->AnchoredPosition() : Vec2(0);
    // The target itself may lie beyond an end; adding the way back from there leads to the nearest
    // allowed place.
    if (ends != ScrollEnds::Unrestricted) back += WayBack(back);
    const bool springs = goesBack || ends == ScrollEnds::Elastic;
    Vec2 by{0};
    for (int axis : {0, 1}) {
        float& speed = velocity[axis];
        if (!(axis ? vertical : horizontal)) {
            speed = 0;
        } else if (std::abs(back[axis]) > 0.01f) {
            by[axis] = springs ? Spring(back[axis], speed, elasticity, seconds) : back[axis];
            if (!springs) speed = 0;
        } else if (inertia && speed != 0) {
            // The power makes the loss independent of the frame rate: at 0.135, half a second
            // leaves about 0.37 of the speed, in however many frames.
            speed *= std::pow(decelerationRate, seconds);
            if (std::abs(speed) < kRestingSpeed) speed = 0;
            by[axis] = speed * seconds;
        } else {
            speed = 0;
        }
    }
    // A step may run past the end; this cuts it off there within the same frame.
    if (ends == ScrollEnds::Clamped) by += WayBack(by);
    goesBack = goesBack && by != Vec2(0);
    MoveContent(by);
}

void ScrollRect::ShowPosition() {
    if (!content) return;
    const Rect all = ContentInView(), view = View().LocalRect();
    // Compares whole rectangles and not only the position, so the bars also follow when the
    // content grows or the window is resized.
    if (all == shownContent && view == shownView) return;
    shownContent = all;
    shownView = view;
    const Vec2 position = NormalizedPosition();
    if (horizontalBar) {
        horizontalBar->SetSize(all.width > view.width ? view.width / all.width : 1);
        // Silently, because SetValue would come back through SetNormalized, which ends goesBack
        // and would undo a pull beyond the end.
        horizontalBar->SetValueSilently(position.x);
    }
    if (verticalBar) {
        verticalBar->SetSize(all.height > view.height ? view.height / all.height : 1);
        verticalBar->SetValueSilently(position.y);
    }
    onValueChanged.Raise(position);
}

}  // namespace engine
