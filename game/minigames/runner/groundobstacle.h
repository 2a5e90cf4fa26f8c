#pragma once
// A pond in place of a tile, or in town a pit full of balls.

#include <string>

#include "engine/core/component.h"

namespace game::runner {

class GroundObstacle : public engine::Component {
public:
    float HalfWidth() const;
    bool Splashes() const { return splashes; }

    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    std::string pond, pit;                   // pictures in the theme's folder
    engine::Ref<engine::GameObject> glints;  // on water
    bool splashes = true;
};

}  // namespace game::runner
