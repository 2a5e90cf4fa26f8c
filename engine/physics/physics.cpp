#include "engine/physics/physics.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/physics/physicsworld.h"

namespace engine {

namespace {

template <class Found>
void CastRay(const Ray& ray, std::uint32_t layers, float maxDistance, Found found) {
    const Ray unit{ray.origin, glm::normalize(ray.direction)};
    for (const auto& state : World3D().Colliders()) {
        Collider& collider = *state->collider;
        if (!(layers >> collider.object().layer & 1)) continue;
        const auto hit = collider.Cast(unit);
        if (hit && hit->distance <= maxDistance)
            found(RaycastHit{&collider, unit.origin + unit.direction * hit->distance, hit->normal, hit->distance});
    }
}

}  // namespace

std::optional<RaycastHit> Physics::Raycast(const Ray& ray, std::uint32_t layers, float maxDistance) {
    std::optional<RaycastHit> nearest;
    CastRay(ray, layers, maxDistance, [&](const RaycastHit& hit) {
        if (!nearest || hit.distance < nearest->distance) nearest = hit;
    });
    return nearest;
}

std::vector<RaycastHit> Physics::RaycastAll(const Ray& ray, std::uint32_t layers, float maxDistance) {
    std::vector<RaycastHit> hits;
    CastRay(ray, layers, maxDistance, [&](const RaycastHit& hit) { hits.push_back(hit); });
    std::stable_sort(hits.begin(), hits.end(),
                     [](const RaycastHit& a, const RaycastHit& b) { return a.distance < b.distance; });
    return hits;
}

void Physics::IgnoreCollision(Collider& a, Collider& b, bool ignore) { World3D().Ignore(a, b, ignore); }

Vec3 Physics::Gravity() { return World3D().gravity; }
void Physics::SetGravity(Vec3 value) { World3D().gravity = value; }

void Physics::Step() { World3D().Step(); }
void Physics::Show(float share) { World3D().Show(share); }

}  // namespace engine
