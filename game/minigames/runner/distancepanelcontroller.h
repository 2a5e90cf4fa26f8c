#pragma once
// Moves a mark or a filling along the bar that shows how near the finish is.

#include "engine/core/component.h"

namespace game::runner {

class DistancePanelController : public engine::Component {
public:
    void LateUpdate() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::GameObject> distancePanelsParent;
    float length = 452;  // of the bar, to the left
};

}  // namespace game::runner
