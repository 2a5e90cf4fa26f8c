#pragma once
// What a finger tells the objects that it touches. The mouse is one touch.
//
// A component takes part by deriving from the handlers below. What is hit first: canvases, the front one first, then
// the nearest collider that the PointerRaycaster of a camera sees. The event goes to the nearest ancestor with an
// enabled handler for it, and there to all of its handlers, in the order of the components.
//
//   a tap    Enter, Down, [PotentialDrag], Up, Click, Exit
//   a drag   Enter, Down, PotentialDrag, BeginDrag (the finger has left its place), Drag..., Up, EndDrag, Exit
//
// Down decides who gets the rest: Up goes to the object that took Down (or would take Click), the drag events to the
// nearest ancestor with a DragHandler, wherever the finger is by then. Enter and Exit follow the finger, also during a
// drag, and reach all ancestors. Click comes after Up when press and release hit the same click handler, or the finger
// has only slipped off it. When another object than the pressed one is dragged (a list behind its buttons), the pressed
// one gets its Up as soon as the finger has gone too far for a slip, and no Click. A handler that was switched off
// meanwhile gets nothing. Of two quick taps the second one gives neither Down nor Click to what a canvas has brought
// under the finger since the first.

#include "engine/core/math.h"
#include "engine/core/object.h"

namespace engine {

class Camera;
class GameObject;

struct PointerHit {
    Ref<GameObject> object;  // with the collider or graphic itself, not its ancestor that handles the event
    Ref<Camera> camera;      // that saw it; none for canvases that lie directly on the screen
    Vec3 position{0};        // in the world
    bool onCanvas = false;
    explicit operator bool() const { return bool(object); }
};

struct PointerEvent {
    // A small finger that means to tap slips so far, in multiples of the usual threshold.
    static constexpr float kSlip = 2.25f;

    int id = 0;        // of the touch; the mouse is 0
    Vec2 position{0};  // pixels from the lower left corner
    Vec2 delta{0};     // since the last frame
    Vec2 pressPosition{0};
    PointerHit hit;           // under the finger now; after the release: where it was lifted
    PointerHit pressHit;      // under the finger when it went down
    Ref<GameObject> pressed;  // will get Up
    Ref<GameObject> dragged;  // gets the drag events
    bool isDown = false;
    bool isDragging = false;
    bool hasLeft = false;     // its place, too far for a slip, even if it has come back
    float dragThreshold = 0;  // pixels that the finger may slip before it drags; OnPotentialDrag may change them
};

class PointerEnterHandler {
public:
    virtual void OnPointerEnter(PointerEvent& event) = 0;

protected:
    ~PointerEnterHandler() = default;
};

class PointerExitHandler {
public:
    virtual void OnPointerExit(PointerEvent& event) = 0;

protected:
    ~PointerExitHandler() = default;
};

class PointerDownHandler {
public:
    virtual void OnPointerDown(PointerEvent& event) = 0;

protected:
    ~PointerDownHandler() = default;
};

class PointerUpHandler {
public:
    virtual void OnPointerUp(PointerEvent& event) = 0;

protected:
    ~PointerUpHandler() = default;
};

class PointerClickHandler {
public:
    virtual void OnPointerClick(PointerEvent& event) = 0;

protected:
    ~PointerClickHandler() = default;
};

class DragHandler {
public:
    virtual void OnPotentialDrag(PointerEvent&) {}
    virtual void OnBeginDrag(PointerEvent&) {}
    virtual void OnDrag(PointerEvent& event) = 0;  // in every frame in which the finger moved
    virtual void OnEndDrag(PointerEvent&) {}

protected:
    ~DragHandler() = default;
};

}  // namespace engine
