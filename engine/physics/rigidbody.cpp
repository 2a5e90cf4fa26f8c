/*
 * Holds the motion of a body in the solid world between steps, for PhysicsWorld to use. Only a
 * dynamic, enabled body is in that world, so switching either adds or removes it. Setters for
 * motion ignore kinematic bodies, and those that set something in motion also wake it.
 */
#include "engine/physics/rigidbody.h"

#include "engine/core/fields.h"
#include "engine/physics/physicsworld.h"

namespace engine {

void Rigidbody::SetKinematic(bool value) {
    if (kinematic == value) return;
    kinematic = value;
    velocity = angularVelocity = force = Vec3(0);
    // While disabled only the flag changes; Enabled reads it later.
    if (!IsActiveAndEnabled()) return;
    if (kinematic)
        World3D().Remove(*this);
    else
        World3D().Add(*this);
}

void Rigidbody::SetUseGravity(bool value) {
    useGravity = value;
    Wake();
}

void Rigidbody::SetVelocity(Vec3 value) {
    if (kinematic) return;
    velocity = value;
    // Setting 0 again and again lets a sleeping body sleep.
    if (value != Vec3(0)) Wake();
}

void Rigidbody::SetAngularVelocity(Vec3 value) {
    if (kinematic) return;
    angularVelocity = value;
    if (value != Vec3(0)) Wake();
}

void Rigidbody::AddForce(Vec3 value) {
    if (kinematic) return;
    force += value;
    Wake();
}

void Rigidbody::AddImpulse(Vec3 impulse) {
    // With mass 2, an impulse of 6 adds 3 units per second.
    SetVelocity(velocity + impulse / mass);
}

void Rigidbody::Sleep() {
    velocity = angularVelocity = force = Vec3(0);
    sleeping = true;
}

void Rigidbody::Wake() {
    sleeping = false;
}

void Rigidbody::Enabled() {
    sleeping = false;
    if (!kinematic) World3D().Add(*this);
}

void Rigidbody::Disabled() {
    velocity = angularVelocity = force = Vec3(0);
    // A kinematic body has no state here.
    if (state) World3D().Remove(*this);
}

void Rigidbody::Fields(FieldList& f) {
    Component::Fields(f);
    f("mass", mass);
    f("drag", drag);
    f("angularDrag", angularDrag);
    f("bounce", bounce);
    f("friction", friction);
    f("rollingFriction", rollingFriction);
    f("useGravity", useGravity);
    f("kinematic", kinematic);
    f("freezeRotation", freezeRotation);
}

}  // namespace engine
