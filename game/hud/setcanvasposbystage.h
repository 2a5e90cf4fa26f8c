#pragma once
// Puts the picture of a pet on a canvas to another place when it is a child.

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace game {

class SetCanvasPosByStage : public engine::Component {
public:
    void Enabled() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Vec3 childPos{0}, adultPos{0};  // local
};

}  // namespace game
