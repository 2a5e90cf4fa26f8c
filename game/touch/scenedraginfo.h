#pragma once
// How far things can be dragged in a scene.

#include "engine/core/math.h"
#include "engine/data/dataasset.h"

namespace game {

class SceneDragInfoSO : public engine::DataAsset {
public:
    engine::Vec2 yRemap{0.05f,
                        0.25f};  // pointer height between which the depth runs, in fractions of the screen's width
    float minZ = 0, maxZ = 0;    // the depth band
    float minX = 0, maxX = 0;    // at depth 0
    float maxXModByZ = 0, minXModByZ = 0;  // by how much the sides widen with each unit of depth
    float camAdjustmentSpeed = 6;          // of the camera while something is held at the screen's edge
    float dragMovementInterpolationFactor = 12;

    void Fields(engine::FieldList& f) override;
};

}  // namespace game
