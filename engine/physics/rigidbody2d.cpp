/*
 * Holds the motion of a body in the flat world between steps. Unlike its solid counterpart it
 * stays in that world while kinematic, so that a target can move it. Setters just change fields;
 * the next step of PhysicsWorld2D carries them to the library.
 */
#include "engine/physics/rigidbody2d.h"

#include "engine/core/fields.h"
#include "engine/physics/physicsworld2d.h"

namespace engine {

void Rigidbody2D::SetKinematic(bool value) {
    if (kinematic == value) return;
    kinematic = value;
    velocity = force = Vec2(0);
    angularVelocity = 0;
    target.reset();
    sleeping = false;
    // The next step then drops the dynamic body or gathers a new one.
    if (state) state->changed = true;
}

void Rigidbody2D::SetGravityScale(float value) {
    gravityScale = value;
    Wake();
}

void Rigidbody2D::SetVelocity(Vec2 value) {
    if (kinematic) return;
    velocity = value;
    if (value != Vec2(0)) Wake();
}

void Rigidbody2D::SetAngularVelocity(float value) {
    if (kinematic) return;
    angularVelocity = value;
    if (value != 0) Wake();
}

void Rigidbody2D::AddForce(Vec2 value) {
    if (kinematic) return;
    force += value;
    Wake();
}

void Rigidbody2D::AddImpulse(Vec2 impulse) {
    SetVelocity(velocity + impulse / mass);
}

void Rigidbody2D::MovePosition(Vec2 position) {
    // Just kept: a later call before the step replaces it.
    target = position;
}

void Rigidbody2D::Sleep() {
    // Velocity stays, to go on with after waking.
    sleeping = true;
}
void Rigidbody2D::Wake() {
    sleeping = false;
}

void Rigidbody2D::Enabled() {
    sleeping = false;
    World2D().Add(*this);
}

void Rigidbody2D::Disabled() {
    velocity = force = Vec2(0);
    angularVelocity = 0;
    World2D().Remove(*this);
}

void Rigidbody2D::Fields(FieldList& f) {
    Component::Fields(f);
    f("mass", mass);
    f("gravityScale", gravityScale);
    f("drag", drag);
    f("angularDrag", angularDrag);
    f("kinematic", kinematic);
    f("freezeRotation", freezeRotation);
}

}  // namespace engine
