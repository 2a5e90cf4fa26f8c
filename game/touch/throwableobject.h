#pragma once
// A movable thing that can be thrown: by a flick, by letting go of it in full swing, and a quick tap makes it hop. It
// stays within a box, bounces off furniture, and its place counts when it has come to rest on the floor. In the hand it
// is no physical body.

#include <deque>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/tween/tween.h"
#include "engine/ui/pointerevent.h"

namespace engine {
class Rigidbody;
}

namespace game {

class ObjectDragController;

void BounceOffSides(engine::Rigidbody& body, engine::Vec3 from, engine::Vec3 to);  // of a box that it may not leave

class ThrowableObject : public engine::Component,
                        public engine::PointerDownHandler,
                        public engine::DragHandler,
                        public engine::PointerUpHandler {
public:
    bool IsNotAvailable() const { return clicked || !IsEnabled(); }
    bool IsPlaced() const { return isPlaced; }  // neither held nor on its way
    void SetOnShelf(bool value);                // there it cannot be thrown
    void StopMovement();
    void Kick(engine::Vec3 force);  // from rest; it is placed again where it ends
    engine::Vec2 GetDepthClamp() const { return {zClampMin, zClampMax}; }

    void OnPointerDown(engine::PointerEvent& event) override;
    void OnDrag(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;
    void Created() override;
    void Update() override;
    void CollisionStay(const engine::Collision& contact) override;
    void Fields(engine::FieldList& f) override;

private:
    bool IsIgnored() const;
    void Throw(engine::Vec2 movement);  // of the finger, pixels per 1/60 s
    void Push(engine::Vec3 force);
    void BounceAgain();

    float xClampMin = -13, xClampMax = 13, yClampMin = 0, yClampMax = 6, zClampMin = 0.7f, zClampMax = 3.4f;
    float minDirForce = 4;  // pixels: what is slower than this is no throw
    float throwForce = 9, yForceMultiplier = 0.8f, bumpForce = 230;
    engine::Vec2 directionClamp{-45, 45};  // pixels
    engine::Ref<ObjectDragController> pickupObject;
    engine::Ref<engine::Rigidbody> rb;
    std::vector<engine::Ref<engine::Collider>> letsThrough;  // what it would have hung on

    struct FingerPlace {
        engine::Vec2 at;
        double time;
    };
    FingerPlace FingerNow() const;
    engine::Vec2 MovementSince(const FingerPlace& place) const;  // pixels per 1/60 s
    std::deque<FingerPlace> finger;                              // its latest places, the newest last
    bool clicked = false, isPlaced = true;
    engine::Tween rollsAside;
    float timeSinceHold = 0;
};

}  // namespace game
