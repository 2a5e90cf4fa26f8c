#pragma once
// Turns the picture of a ball as the ball rolls sideways; not in the player's hand, nor on the shelf.

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace game {

class ObjectDragController;

class RotateAccordingToMovement : public engine::Component {
public:
    void Started() override;
    void LateUpdate() override;
    void Fields(engine::FieldList& f) override;

private:
    float speed = 120;                                 // degrees per unit
    engine::Ref<ObjectDragController> dragController;  // may be missing
    engine::Vec3 prevPos{0};
};

}  // namespace game
