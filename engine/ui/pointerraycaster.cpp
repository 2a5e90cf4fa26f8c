/*
 * Finds what a pointer touches among the colliders that cameras see. Find asks each enabled
 * raycaster, from a list that they share, and keeps the hit of the camera with the highest order.
 * Cast first settles on one 3D collider, then lets the 2D ones compete with it by a common sort
 * key.
 */
#include "engine/ui/pointerraycaster.h"

#include <optional>
#include <tuple>
#include <vector>

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/physics/collider.h"
#include "engine/physics/collider2d.h"
#include "engine/physics/physics.h"
#include "engine/physics/physics2d.h"
#include "engine/render/camera.h"
#include "engine/render/renderer.h"
#include "engine/render/sortinggroup.h"

namespace engine {

namespace {

AppStatic<std::vector<PointerRaycaster*>> raycasters;

// Nearer things first, then those that are drawn later.
struct Front {
    float distance;
    int layer = 0, order = 0;
    std::int64_t age;
    // The smallest key is in front. Negating turns later drawn into smaller: at equal distance,
    // layer 2 gives -2 and beats layer 0.
    auto Key() const { return std::tuple(distance, -layer, -order, -age); }
};

// The nearest one; but of things that stand in the room the one that is drawn in front, however far the touch areas of
// the others reach, and whatever is seen through an open one.
std::optional<RaycastHit> FirstSolid(const Ray& ray, std::uint32_t layers, std::uint32_t open, const Camera& camera) {
    const auto isOpen = [open](const RaycastHit& hit) { return open >> hit.collider->object().layer & 1; };
    std::optional<RaycastHit> first;
    std::vector<const SortingGroup*> firstGroups;
    for (const RaycastHit& hit : Physics::RaycastAll(ray, layers, camera.farPlane)) {
        std::vector<const SortingGroup*> groups = SortingGroup::Above(hit.collider->object());
        // Stopping here relies on hits that come from near to far: once something is found, a
        // collider without a group ends the search, and so does a found one without a group.
        if (first && (groups.empty() || firstGroups.empty())) break;  // a wall
        // With groups on both sides, an open hit never replaces an earlier one, a solid hit
        // replaces an open one, and between two solid ones the drawing order decides.
        if (first && (isOpen(hit) || (!isOpen(*first) && !IsDrawnOver(groups, firstGroups, camera)))) continue;
        first = hit;
        firstGroups = std::move(groups);
    }
    return first;
}

Front FrontOf(const Collider2D& collider, const Ray& ray) {
    const GameObject& object = collider.object();
    // Steps along the ray to the depth of the object: from z -10 with direction.z 0.5 to z 0 it is
    // 20.
    Front front{.distance = (object.Position().z - ray.origin.z) / ray.direction.z, .age = collider.StepKey()};
    if (const Renderer* picture = object.Get<Renderer>())
        front.layer = picture->sortingLayer.Index(), front.order = picture->sortingOrder;
    return front;
}

}  // namespace

void PointerRaycaster::Fields(FieldList& f) {
    Component::Fields(f);
    ListLayers(f, "layers", layerMask);
    ListLayers(f, "openLayers", openLayers);
}

void PointerRaycaster::Enabled() {
    raycasters->push_back(this);
}
void PointerRaycaster::Disabled() {
    std::erase(*raycasters, this);
}

PointerHit PointerRaycaster::Cast(Vec2 pixels) const {
    Camera* camera = Get<Camera>();
    if (!camera || !camera->IsActiveAndEnabled() || !camera->PixelRect().Contains(pixels)) return {};
    const std::uint32_t layers = layerMask & camera->cullingMask;
    const Ray ray = camera->ScreenToRay(pixels);

    PointerHit hit;
    float nearest = camera->farPlane;
    if (const auto solid = FirstSolid(ray, layers, openLayers, *camera)) {
        hit = {Ref<GameObject>(&solid->collider->object()), Ref<Camera>(camera), solid->point};
        nearest = solid->distance;
    }
    // The 3D hit, or else the far plane, is the mark to beat. It stands on layer 0 with order 0,
    // so at the same distance a 2D collider with a higher sorting layer wins.
    Front front{.distance = nearest, .age = 0};
    for (const Ref<Collider2D>& collider : Physics2D::OverlapPoint(ray.origin, layers)) {
        const Front candidate = FrontOf(*collider, ray);
        if (candidate.distance < 0 || candidate.Key() >= front.Key()) continue;
        front = candidate;
        hit = {Ref<GameObject>(&collider->object()), Ref<Camera>(camera), ray.At(candidate.distance)};
    }
    return hit;
}

PointerHit PointerRaycaster::Find(Vec2 pixels) {
    PointerHit found;
    int order = 0;
    for (const PointerRaycaster* raycaster : *raycasters) {
        const PointerHit hit = raycaster->Cast(pixels);
        // Cast fills in the camera with every object that it returns, so its order can be read
        // here. Of equal orders the raycaster enabled last wins.
        if (!hit || (found && hit.camera->order < order)) continue;
        found = hit;
        order = hit.camera->order;
    }
    return found;
}

}  // namespace engine
