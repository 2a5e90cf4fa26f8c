#include "engine/physics/physics.h"

#include <glm/geometric.hpp>

#include "engine/physics/physicsworld.h"

namespace engine {

std::optional<RaycastHit> Physics::Raycast(const Ray& ray, std::uint32_t layers, float maxDistance) {
    const Ray unit{ray.origin, glm::normalize(ray.direction)};
    std::optional<RaycastHit> nearest;
    for (const auto& state : World3D().Colliders()) {
        Collider& collider = *state->collider;
        if (collider.IsTrigger() || !(layers >> collider.object().layer & 1)) continue;
        const auto hit = collider.Cast(unit);
        if (!hit || hit->distance > (nearest ? nearest->distance : maxDistance)) continue;
        nearest = RaycastHit{&collider, unit.At(hit->distance), hit->normal, hit->distance};
    }
    return nearest;
}

void Physics::IgnoreCollision(Collider& a, Collider& b, bool ignore) {
    World3D().Ignore(a, b, ignore);
}

Vec3 Physics::Gravity() {
    return World3D().gravity;
}
void Physics::SetGravity(Vec3 value) {
    World3D().gravity = value;
}

void Physics::Step() {
    World3D().Step();
}
void Physics::Show(float share) {
    World3D().Show(share);
}

}  // namespace engine
