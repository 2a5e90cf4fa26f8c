#pragma once
// Toys that call a pet by themselves.

#include <functional>

#include "engine/core/math.h"

namespace game {

class RoomPetBehaviour;

// The nearest one of the room that has time, as `hasTime` says; eggs are not asked, and nobody is during a pause. Null
// when there is none.
RoomPetBehaviour* FindNearestPet(engine::Vec3 place, const std::function<bool(RoomPetBehaviour&)>& hasTime);

}  // namespace game
