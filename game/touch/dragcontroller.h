#pragma once
// What lets the player pick something up, carry it over the floor and drop it: pets, companions and room objects.
//
// A finger that rests is a tap when it leaves within TAP_TIME, and lifts nothing. In the hand, the thing keeps its
// place under the finger; the finger's height on the screen stands for the depth in the room, and the camera scrolls at
// the screen's edges. Nothing hides what is in the hand, and other fingers do nothing to it.

#include <utility>

#include "engine/core/math.h"
#include "engine/tween/tween.h"
#include "engine/ui/pointerevent.h"
#include "game/touch/pickupobject.h"

namespace engine {
class Camera;
class SortingGroup;
}  // namespace engine

namespace game {

class SceneDragInfoSO;

class DragController : public PickupObject,
                       public engine::PointerDownHandler,
                       public engine::DragHandler,
                       public engine::PointerUpHandler {
public:
    static constexpr float TAP_TIME = 0.3f;  // seconds: small hands are slow

    bool IsDragging() const { return isDragging; }
    bool IsPressedBy(const engine::PointerEvent& event) const { return clicked && event.id == finger; }
    const engine::PointerEvent& Finger() const;                     // that pressed it last
    bool DraggedLongEnough() const { return prevHoldTime > 0.2f; }  // the last time

    void OnPointerDown(engine::PointerEvent& event) override;
    void OnPotentialDrag(engine::PointerEvent& event) override;
    void OnDrag(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;
    void Started() override;  // overrides call these
    void Update() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;

protected:
    struct Edges {
        float left = 0.1f, right = 0.9f;    // of the screen, where the camera starts to move
        float slowest = 1, fastest = 1.5f;  // by how far the thing is beyond them
        bool alsoAtLimits = false;          // where the thing itself can go no farther
    };

    virtual bool CanPickUp(const engine::PointerEvent& press) = 0;
    virtual void PickedUp() = 0;
    virtual void Tapped(engine::PointerEvent&) {}
    virtual void LetGo() = 0;                            // by the finger
    virtual void Lifted() {}                             // it begins to follow the finger
    virtual bool FollowsFinger() const { return true; }  // unless something else places it meanwhile
    // x from and to, at the place where the thing is.
    virtual std::pair<float, float> SideLimits(engine::Vec3 position) const;
    virtual std::pair<float, float> DepthLimits(engine::Vec3 position) const;  // beside those of the drag info
    virtual float Eagerness() const { return 1; }                   // share of the way to the finger in 1/60 s
    virtual float Height() const { return object().Position().y; }  // to which it comes in the hand
    virtual Edges CameraEdges() const { return {}; }

    engine::Vec3 Inside(engine::Vec3 place) const;  // the nearest place within the limits
    void EndDrag();                                 // it is nobody's any more, also if the finger is still down
    bool IsLifted() const { return lifted; }

    engine::Ref<SceneDragInfoSO> dragInfoSO;
    engine::Ref<engine::Camera> cam;
    float timeSinceHold = 0, prevHoldTime = 0;  // of this drag, of the last one
    bool clicked = false;                       // by a finger that still holds it

private:
    void PickUp();
    void Lift();
    void PutBackInOrder();
    void FollowFinger();
    void ScrollCamera();
    float DepthUnder(engine::Vec2 place) const;  // on the screen; not clamped

    float holdThreshold = 0;  // seconds before it follows the finger
    bool hasPickupThreshold = false;
    bool isDragging = false, lifted = false;
    float zOffset = 0;
    engine::Vec3 clickOffset{0};
    engine::Ref<engine::SortingGroup> drawnInFront;
    int sortingOrder = 0;  // of the group, before it was lifted
    int finger = 0;        // its number
    double dragStartTime = 0;
    engine::Tween pickUpCall;
};

}  // namespace game
