/*
 * Works out which rectangle of floor a thing takes in x and z, whether two of them overlap, and
 * the shortest shift to a free place. The static search gathers the floors of the other detectors
 * that count at the moment and tries shifts that end at their edges. The trigger callback does its
 * work on detectors without a drag controller and makes a movable toy lying there place itself
 * again. Height plays no part in the overlap test.
 */
#include "game/touch/triggercollisiondetector.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <vector>

#include "engine/core/fields.h"
#include "engine/core/world.h"
#include "engine/physics/collider.h"
#include "game/touch/objectdragcontroller.h"

namespace game {

using engine::Bounds;
using engine::Vec3;

namespace {

bool Overlap(const Bounds& a, const Bounds& b) {
    constexpr float kTouch = 0.001f;  // beside each other
    // Both axes must overlap by more than kTouch. Spans 0 to 1 and 1 to 2 only meet, since 1 +
    // 0.001 < 1 fails, so neighbours may stand flush.
    return a.min.x + kTouch < b.max.x && b.min.x + kTouch < a.max.x && a.min.z + kTouch < b.max.z &&
           b.min.z + kTouch < a.max.z;
}

}  // namespace

void TriggerCollisionDetector::Created() {
    col = Get<engine::BoxCollider>();
}

// A toy counts in its full size, also while it grows out of its box.
Bounds TriggerCollisionDetector::Floor() const {
    if (!objectDragController) return col->WorldBounds();
    const Vec3 middle = objectDragController->object().Position();
    const Vec3 half = col->Size() * objectDragController->FullScale() * 0.5f;
    return {middle - half, middle + half};
}

bool TriggerCollisionDetector::IsOn(const TriggerCollisionDetector& other) const {
    return Overlap(Floor(), other.Floor());
}

bool TriggerCollisionDetector::TakesFloor() const {
    return !objectDragController || objectDragController->IsPutDown();
}

// Free floor next to something begins where that ends, so only such places need to be looked at.
Vec3 TriggerCollisionDetector::WayToFreeFloor(Bounds floor, const TriggerCollisionDetector* own,
                                              const MayStand& mayStand) {
    std::vector<Bounds> taken;
    // The 0 in both lists keeps the starting place, and shifts along a single axis, among the
    // candidates.
    std::vector<float> sideways{0}, inDepth{0};
    for (const TriggerCollisionDetector* other : engine::World::FindAll<TriggerCollisionDetector>()) {
        if (other == own || !other->TakesFloor()) continue;
        const Bounds& theirs = taken.emplace_back(other->Floor());
        // A floor from 0 to 2 and another from 1 to 4 give -1 and 4, which move the first to -1..1
        // or 4..6.
        sideways.insert(sideways.end(), {theirs.min.x - floor.max.x, theirs.max.x - floor.min.x});
        inDepth.insert(inDepth.end(), {theirs.min.z - floor.max.z, theirs.max.z - floor.min.z});
    }
    Vec3 shortest(0);
    float length = std::numeric_limits<float>::infinity();
    for (const float x : sideways) {
        for (const float z : inDepth) {
            const Vec3 way(x, 0, z);
            // The length is tested first, so mayStand is asked only about free places nearer than
            // the best so far. A start that is free and allowed gives length 0, which nothing can
            // beat.
            if (std::hypot(x, z) >= length) continue;
            const Bounds there{floor.min + way, floor.max + way};
            const bool isTaken = std::ranges::any_of(taken, [&](const Bounds& area) { return Overlap(there, area); });
            if (isTaken || !mayStand(way)) continue;
            shortest = way;
            length = std::hypot(x, z);
        }
    }
    return shortest;
}

void TriggerCollisionDetector::TriggerStay(engine::Collider& other) {
    if (objectDragController) return;
    const auto* area = other.Get<TriggerCollisionDetector>();
    ObjectDragController* toy = area ? area->objectDragController.Get() : nullptr;
    // Contact of the triggers is not enough: the toy's full-size floor must overlap this one too.
    if (toy && toy->CanOffset() && area->IsOn(*this)) toy->PlaceObject();
}

void TriggerCollisionDetector::Fields(engine::FieldList& f) {
    f("objectDragController", objectDragController);
}

}  // namespace game
