/*
 * Answers questions about what lies where in the flat world and hands steps and gravity on to
 * World2D(). The questions share ForEachOn, which filters by layer only, so triggers are found as
 * well. Shapes are tested at the place their object has now, not where the last step left it.
 */
#include "engine/physics/physics2d.h"

#include <glm/geometric.hpp>

#include "engine/physics/physicsworld2d.h"

namespace engine {

namespace {

template <class Found>
void ForEachOn(std::uint32_t layers, Found found) {
    for (const auto& state : World2D().Colliders())
        if (layers >> state->collider->object().layer & 1) found(*state);
}

}  // namespace

std::optional<RaycastHit2D> Physics2D::Raycast(Vec2 origin, Vec2 direction, float maxDistance, std::uint32_t layers) {
    std::optional<RaycastHit2D> nearest;
    const Vec2 along = glm::normalize(direction);
    const Vec2 end = origin + along * maxDistance;
    // Box2D reports a hit as a fraction of the way between the two points: with maxDistance 10, a
    // fraction of 0.25 is a distance of 2.5.
    const b2RayCastInput ray{{origin.x, origin.y}, {end.x, end.y}, 1};
    auto take = [&](ColliderState2D& state, float distance, Vec2 normal) {
        // Also compares the shapes of one collider with each other, so a collider of several
        // pieces is hit at its nearest one.
        if (!nearest || distance < nearest->distance)
            nearest = RaycastHit2D{state.collider, origin + along * distance, normal, distance};
    };
    ForEachOn(layers, [&](ColliderState2D& state) {
        const b2Transform place = PhysicsWorld2D::PlaceOf(*state.collider);
        for (const auto& shape : PhysicsWorld2D::ShapesOf(state)) {
            // The start is tested first because Box2D's ray cast finds nothing from inside a
            // polygon or circle. Such a hit has distance 0 and a normal against the ray.
            b2RayCastOutput hit;
            if (shape->TestPoint(place, ray.p1))
                take(state, 0, -along);
            else if (shape->RayCast(&hit, ray, place, 0))
                take(state, hit.fraction * maxDistance, {hit.normal.x, hit.normal.y});
        }
    });
    return nearest;
}

std::vector<Ref<Collider2D>> Physics2D::OverlapPoint(Vec2 point, std::uint32_t layers) {
    std::vector<Ref<Collider2D>> found;
    ForEachOn(layers, [&](ColliderState2D& state) {
        if (state.collider->Contains(point)) found.push_back(state.collider);
    });
    return found;
}

std::vector<Ref<Collider2D>> Physics2D::Touching(const Collider2D& collider, std::uint32_t layers) {
    std::vector<Ref<Collider2D>> found;
    ForEachOn(layers, [&](ColliderState2D& state) {
        // The collider itself is left out. If it is not in the world, IsTouching is false for the
        // others and the list is empty.
        if (state.collider != &collider && collider.IsTouching(*state.collider)) found.push_back(state.collider);
    });
    return found;
}

Vec2 Physics2D::Gravity() {
    return {World2D().gravity.x, World2D().gravity.y};
}
void Physics2D::SetGravity(Vec2 value) {
    World2D().gravity = {value.x, value.y};
}

void Physics2D::Step() {
    World2D().Step();
}
void Physics2D::Show(float share) {
    World2D().Show(share);
}

}  // namespace engine
