#pragma once
// Lets an object move by forces, or carry its colliders about as one body while it is kinematic.
//
// A dynamic body moves its object. Writing the object's position moves the body and wakes it; it keeps its velocity.
// A force acts once, over the next physics step, and is not lost when the velocity is set to 0 after it.
// A body that comes to rest falls asleep: its velocity is exactly 0 then.

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {

class Rigidbody : public Component {
public:
    bool IsKinematic() const { return kinematic; }
    void SetKinematic(bool value);  // a body set to dynamic starts at rest
    void SetUseGravity(bool value);
    float Mass() const { return mass; }

    Vec3 Velocity() const { return velocity; }                // units per second
    void SetVelocity(Vec3 value);                             // nothing for a kinematic body
    Vec3 AngularVelocity() const { return angularVelocity; }  // degrees per second
    void SetAngularVelocity(Vec3 value);
    void AddForce(Vec3 force);      // velocity changes by force * 0.02 s / mass in the next step
    void AddImpulse(Vec3 impulse);  // velocity changes by impulse / mass at once

    void Sleep();  // stands still until something touches it or wakes it
    void Wake();
    bool IsSleeping() const { return sleeping; }

    void Enabled() override;
    void Disabled() override;
    void Fields(FieldList& f) override;

private:
    friend struct PhysicsWorld;

    float mass = 1;
    float drag = 0;
    float angularDrag = 0.05f;
    float bounce = 0;  // 0..1, of all its colliders
    float friction = 0.6f;
    float rollingFriction = 0.01f;  // lets balls come to rest
    bool useGravity = true;
    bool kinematic = false;
    bool freezeRotation = false;

    Vec3 velocity{0};
    Vec3 angularVelocity{0};  // degrees per second
    Vec3 force{0};            // for the next step
    bool sleeping = false;
    struct BodyState* state = nullptr;  // while it is dynamic and in the world
};

}  // namespace engine
