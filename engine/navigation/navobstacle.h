#pragma once
// A circle on the floor that agents steer round. It does not change the mesh: its own place can still be walked to.

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace engine {

class NavObstacle : public Component {
public:
    float radius = 0.5f;
    Vec2 offset{0};  // along x and z, in the object's space

    Vec3 Center() const;  // in the world

    void Enabled() override;
    void Disabled() override;
    void Fields(FieldList& f) override;
};

}  // namespace engine
