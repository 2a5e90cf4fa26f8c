#pragma once
// A window onto content that a finger pushes around. It glides on after a flick and springs back at its ends.
//
// A drag along a direction that the view does not scroll goes to the scroll view around it, if that one scrolls there.
// Derived views override the drag handlers and call the base's.

#include "engine/core/component.h"
#include "engine/core/enum.h"
#include "engine/core/math.h"
#include "engine/core/wiredevent.h"
#include "engine/ui/pointerevent.h"

namespace engine {

class RectTransform;
class Scrollbar;

ENGINE_ENUM(ScrollEnds, Elastic, Clamped, Unrestricted)

class ScrollRect : public Component, public DragHandler {
public:
    Ref<RectTransform> content;
    Ref<RectTransform> viewport;  // the own rectangle when none is set
    bool horizontal = true, vertical = true;
    ScrollEnds ends = ScrollEnds::Elastic;
    float elasticity = 0.1f;  // seconds in which the content springs back
    bool inertia = true;
    float decelerationRate = 0.135f;  // part of the speed that is left after a second
    Ref<Scrollbar> horizontalBar, verticalBar;
    WiredEventOf<Vec2> onValueChanged;  // the normalised position, whenever it changes

    // 0..1 from the left and from below (vertical 1 = top); beyond that while the content springs back.
    Vec2 NormalizedPosition() const;
    float HorizontalNormalizedPosition() const { return NormalizedPosition().x; }
    float VerticalNormalizedPosition() const { return NormalizedPosition().y; }
    void SetNormalizedPosition(Vec2 value);
    void SetHorizontalNormalizedPosition(float value);
    void SetVerticalNormalizedPosition(float value);
    void ShowAtLeft(const GameObject& item);  // of the content, as far as the list goes
    void Show(const GameObject& item);        // glides until all of it is in view

    Vec2 velocity{0};  // of the content, canvas units per second
    void StopMovement() { velocity = {0, 0}; }
    bool IsDragging() const { return dragging; }

    void Fields(FieldList& f) override;
    static void Operations(OperationList& o);
    void Created() override;
    void Started() override;
    void LateUpdate() override;
    void Disabled() override;
    void OnPotentialDrag(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;

private:
    RectTransform& View() const;
    Rect ContentInView() const;      // in the view's coordinates
    Vec2 WayBack(Vec2 moved) const;  // from beyond an end, if the content were moved so far
    void MoveContent(Vec2 by);
    void SetNormalized(int axis, float value);
    void Glide(float seconds);
    void ShowPosition();
    ScrollRect* OuterFor(Vec2 movement) const;

    bool dragging = false;
    int finger = 0;                       // that drags it: the latest one
    bool goesBack = false;                // to contentAtGrab: a finger has only tapped there, or an item is to be seen
    Ref<ScrollRect> outer;                // takes the running drag instead
    Vec2 grabbedAt{0}, contentAtGrab{0};  // in the view's coordinates; anchored
    Vec2 contentBefore{0};                // in the last frame
    Rect shownContent, shownView;
};

}  // namespace engine
