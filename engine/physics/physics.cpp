/*
 * Answers rays against the solid colliders of World3D() and hands the other calls on to it.
 * Raycast and RaycastAll share ForEachHit, which asks the colliders one by one, and differ only in
 * what they keep.
 */
#include "engine/physics/physics.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/physics/physicsworld.h"

namespace engine {

namespace {

template <class Take>
void ForEachHit(const Ray& ray, std::uint32_t layers, Take take) {
    // With a direction of length 1, the distances from Cast are in world units and can be compared
    // with maxDistance.
    const Ray unit{ray.origin, glm::normalize(ray.direction)};
    for (const auto& state : World3D().Colliders()) {
        Collider& collider = *state->collider;
        // The shift is done before the `&`: a mask of 8 lets through layer 3 alone.
        if (collider.IsTrigger() || !(layers >> collider.object().layer & 1)) continue;
        if (const auto hit = collider.Cast(unit))
            take(RaycastHit{&collider, unit.At(hit->distance), hit->normal, hit->distance});
    }
}

}  // namespace

std::optional<RaycastHit> Physics::Raycast(const Ray& ray, std::uint32_t layers, float maxDistance) {
    std::optional<RaycastHit> nearest;
    ForEachHit(ray, layers, [&](const RaycastHit& hit) {
        // A hit at exactly maxDistance still counts.
        if (hit.distance <= (nearest ? nearest->distance : maxDistance)) nearest = hit;
    });
    return nearest;
}

std::vector<RaycastHit> Physics::RaycastAll(const Ray& ray, std::uint32_t layers, float maxDistance) {
    std::vector<RaycastHit> hits;
    ForEachHit(ray, layers, [&](const RaycastHit& hit) {
        if (hit.distance <= maxDistance) hits.push_back(hit);
    });
    // Hits at the same distance keep the order in which the colliders were visited.
    std::ranges::stable_sort(hits, {}, &RaycastHit::distance);
    return hits;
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
