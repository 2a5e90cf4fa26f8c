#pragma once
// Makes a sign tremble with excitement: it jumps about its place, further and further.

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/tween/tween.h"

namespace game {

class ObjectShake : public engine::Component {
public:
    void Enabled() override;
    void Disabled() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    float frequency = 1;           // seconds between two jumps
    engine::Vec2 amount{0};        // their size at the start and at the end
    float transitionDuration = 0;  // seconds from the one to the other

    engine::Vec3 startingPos{0};
    float timeSinceMoved = 0, currentAmount = 0;
    engine::Tween growth;
};

}  // namespace game
