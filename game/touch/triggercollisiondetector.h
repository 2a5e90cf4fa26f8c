#pragma once
// The floor that a thing in the room needs for itself. A toy that is put down on another one's floor moves to the
// nearest free place; what cannot be moved takes its floor from the toys that lie there.

#include <functional>

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {
class BoxCollider;
}

namespace game {

class ObjectDragController;

class TriggerCollisionDetector : public engine::Component {
public:
    using MayStand = std::function<bool(engine::Vec3 way)>;

    engine::Bounds Floor() const;
    bool IsOn(const TriggerCollisionDetector& other) const;
    // The shortest way from `floor` to a free one of its size; 0 where there is none. `own` takes up no floor.
    static engine::Vec3 WayToFreeFloor(engine::Bounds floor, const TriggerCollisionDetector* own,
                                       const MayStand& mayStand);

    void Created() override;
    void TriggerStay(engine::Collider& other) override;
    void Fields(engine::FieldList& f) override;

private:
    bool TakesFloor() const;

    engine::Ref<ObjectDragController> objectDragController;  // missing on what cannot be moved
    engine::Ref<engine::BoxCollider> col;
};

}  // namespace game
