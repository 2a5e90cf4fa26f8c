#pragma once
// The floor that a room object needs. What is put down within it is moved out beside it, whichever side is nearer.

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {
class BoxCollider;
}

namespace game {

class ObjectDragController;

class TriggerCollisionDetector : public engine::Component {
public:
    bool IsWithinAreaCollider() const;
    void OffsetOnPlace();  // moves the own object out of the other one, and accepts its place
    // By how much something with that other area must move to stand beside this one; 0 where there is no room.
    engine::Vec3 GetOffset(const TriggerCollisionDetector& other) const;

    void Created() override;
    void Disabled() override;
    void TriggerStay(engine::Collider& other) override;
    void TriggerExit(engine::Collider& other) override;
    void Fields(engine::FieldList& f) override;

private:
    void PushAway(TriggerCollisionDetector& other);
    bool IsPosWithinNavMesh(engine::Vec3 point) const;

    engine::Ref<ObjectDragController> objectDragController;  // missing on what cannot be moved
    bool canPlaceToTheRight = true, canPlaceToTheLeft = true, canPlaceBehind = true, canPlaceInFront = true;
    float offsetNavmeshMargin = 0.1f;  // how far beside the walkable floor a thing may stand

    engine::Ref<engine::BoxCollider> col;
    engine::Ref<TriggerCollisionDetector> lastCollision;  // the one that it overlaps
};

}  // namespace game
