/*
 * Turns the pointer's position into a depth in the room and into a world point at a given depth.
 */
#include "game/activities/dragging.h"

#include <cmath>

#include "engine/core/input.h"
#include "game/pets/scenedraginfo.h"
#include "game/presentation/perspectiveraycaster.h"

namespace game::dragging {

float DepthUnderFinger(const SceneDragInfoSO& info, float minScreenY, float maxScreenY) {
    // In a band of 200 to 600, a pointer at 300 gives 0.25, a quarter of the way from minZ to
    // maxZ.
    float share = (engine::Input::PointerPosition().y - minScreenY) / (maxScreenY - minScreenY);
    return info.minZ + share * (info.maxZ - info.minZ);
}

engine::Vec3 WorldUnderFinger(float z) {
    PerspectiveRaycaster* raycaster = PerspectiveRaycaster::Instance();
    if (!raycaster) return engine::Vec3(0, 0, z);
    // The raycaster is given a distance from itself, not a world z.
    return raycaster->ScreenToWorldPosition(engine::Input::PointerPosition(),
                                            std::abs(z - raycaster->object().Position().z));
}

}  // namespace game::dragging
