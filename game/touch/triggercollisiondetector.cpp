#include "game/touch/triggercollisiondetector.h"

#include <cmath>
#include <initializer_list>
#include <optional>

#include "engine/core/fields.h"
#include "engine/physics/collider.h"
#include "game/room/navmeshcontroller.h"
#include "game/touch/objectdragcontroller.h"

namespace game {

using engine::Vec3;

void TriggerCollisionDetector::Created() {
    col = Get<engine::BoxCollider>();
}

void TriggerCollisionDetector::Disabled() {
    lastCollision = nullptr;
}

void TriggerCollisionDetector::TriggerStay(engine::Collider& other) {
    if (other.object().tag != "Area Collider") return;
    lastCollision = other.Get<TriggerCollisionDetector>();
    if (lastCollision) PushAway(*lastCollision);
}

// Something new takes this floor: a toy that lay here gives way.
void TriggerCollisionDetector::PushAway(TriggerCollisionDetector& other) {
    ObjectDragController* toy = other.objectDragController.Get();
    if (objectDragController || !toy || !toy->CanOffset() || !IsWithinAreaCollider()) return;
    toy->SetOffset(GetOffset(other));
}

bool TriggerCollisionDetector::IsWithinAreaCollider() const {
    if (!lastCollision) return false;  // that one may have moved since
    const engine::Bounds own = col->WorldBounds(), theirs = lastCollision->col->WorldBounds();
    return own.min.x < theirs.max.x && theirs.min.x < own.max.x && own.min.z < theirs.max.z && theirs.min.z < own.max.z;
}

void TriggerCollisionDetector::TriggerExit(engine::Collider& other) {
    if (lastCollision && &lastCollision->object() == &other.object()) lastCollision = nullptr;
}

void TriggerCollisionDetector::OffsetOnPlace() {
    objectDragController->SetOffset(lastCollision ? lastCollision->GetOffset(*this) : Vec3(0));
}

Vec3 TriggerCollisionDetector::GetOffset(const TriggerCollisionDetector& other) const {
    const engine::Bounds own = col->WorldBounds(), theirs = other.col->WorldBounds();
    const Vec3 needed = (own.max - own.min + theirs.max - theirs.min) * 0.5f;
    const Vec3 between = (own.min + own.max - theirs.min - theirs.max) * 0.5f;
    const Vec3 place = other.objectDragController->object().Position();

    // The nearer side first; the other one when there is no floor.
    struct Side {
        bool allowed;
        Vec3 offset;
    };
    const auto choose = [&](Side near, Side far) -> std::optional<Vec3> {
        for (const Side& side : {near, far})
            if (side.allowed && other.IsPosWithinNavMesh(place + side.offset)) return side.offset;
        return std::nullopt;
    };
    const Side left{canPlaceToTheLeft, {between.x - needed.x, 0, 0}},
        right{canPlaceToTheRight, {between.x + needed.x, 0, 0}};
    const Side front{canPlaceInFront, {0, 0, between.z - needed.z}},
        behind{canPlaceBehind, {0, 0, between.z + needed.z}};
    const auto x = between.x > 0 ? choose(left, right) : choose(right, left);
    const auto z = between.z > 0 ? choose(front, behind) : choose(behind, front);
    if (z && (!x || std::abs(x->x) > std::abs(z->z))) return *z;
    return x.value_or(Vec3(0));
}

bool TriggerCollisionDetector::IsPosWithinNavMesh(Vec3 point) const {
    const auto [found, nearest] = NavMeshController::The().FindPositionWithinNavmesh(point, 1);
    return found && std::abs(nearest.x - point.x) <= offsetNavmeshMargin &&
           std::abs(nearest.z - point.z) <= offsetNavmeshMargin;
}

void TriggerCollisionDetector::Fields(engine::FieldList& f) {
    f("objectDragController", objectDragController);
    f("canPlaceToTheRight", canPlaceToTheRight);
    f("canPlaceToTheLeft", canPlaceToTheLeft);
    f("canPlaceBehind", canPlaceBehind);
    f("canPlaceInFront", canPlaceInFront);
    f("offsetNavmeshMargin", offsetNavmeshMargin);
}

}  // namespace game
