#pragma once
// A cloud on the map's sky: drifts to the right, over all that the camera can show, and begins anew on the left.

#include "engine/core/component.h"

namespace game {

class Cloud : public engine::Component {
public:
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    float GetRangePoint(float viewportX) const;  // where its way begins (0) or ends (1)

    float speed = 1;               // units per second
    float placementOffset = 2.3f;  // units beyond the view
};

}  // namespace game
