#pragma once
// Lets an object move by forces in the flat world, or carry its colliders about while it is kinematic.
//
// A dynamic body writes x, y and the angle about z of its object. Writing the object's position moves the body and
// wakes it; an axis that was not written goes on as it was, and the velocity stays, also through sleep.
// A force acts once, over the next physics step of 0.02 s.

#include <optional>

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {

class Rigidbody2D : public Component {
public:
    bool IsKinematic() const { return kinematic; }
    void SetKinematic(bool value);  // it stands still then, and starts from rest when it is dynamic again
    float GravityScale() const { return gravityScale; }
    void SetGravityScale(float value);
    float Mass() const { return mass; }

    Vec2 Velocity() const { return velocity; }  // units per second; 0 for a kinematic body
    void SetVelocity(Vec2 value);
    float AngularVelocity() const { return angularVelocity; }  // degrees per second, counter-clockwise
    void SetAngularVelocity(float value);
    void AddForce(Vec2 force);
    void AddImpulse(Vec2 impulse);
    // Moves a kinematic body there in the next step, so that it carries what stands on it.
    void MovePosition(Vec2 position);

    void Sleep();  // stands still until something touches it, wakes it or writes its position; keeps its velocity
    void Wake();
    bool IsSleeping() const { return sleeping; }

    void Enabled() override;
    void Disabled() override;
    void Fields(FieldList& f) override;

private:
    friend struct PhysicsWorld2D;

    float mass = 1;
    float gravityScale = 1;
    float drag = 0;
    float angularDrag = 0.05f;
    bool kinematic = false;
    bool freezeRotation = false;

    Vec2 velocity{0};
    float angularVelocity = 0;
    Vec2 force{0};               // for the next step
    std::optional<Vec2> target;  // of MovePosition
    bool sleeping = false;
    struct BodyState2D* state = nullptr;  // while it is in the world
};

}  // namespace engine
