#pragma once
// What dragging pets, companions and objects have in common: the finger's height on the screen stands for the depth in
// the room.

#include "engine/core/math.h"

namespace game {
class SceneDragInfoSO;
}

namespace game::dragging {

// The pointer's height, mapped from the band [minScreenY, maxScreenY] in pixels to the scene's depth band; not clamped.
float DepthUnderFinger(const SceneDragInfoSO& info, float minScreenY, float maxScreenY);
engine::Vec3 WorldUnderFinger(float z);  // the pointer's point on the plane of this depth

}  // namespace game::dragging
