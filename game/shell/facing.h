#pragma once
// How the pictures of pets and their like stand in the world: they lean back towards the camera, whichever side is
// seen.

#include "engine/core/math.h"
#include "game/records/identities.h"

namespace game {

inline engine::Vec3 PictureEuler(Facing facing) {
    return facing == Facing::Left ? engine::Vec3(25, 0, 0) : engine::Vec3(-25, 180, 0);
}

}  // namespace game
