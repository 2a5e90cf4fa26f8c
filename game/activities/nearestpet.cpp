/*
 * Makes one pass over the room's pets and keeps the closest candidate found so far.
 */
#include "game/activities/nearestpet.h"

#include <limits>
#include <vector>

#include "game/pets/roompetbehaviour.h"
#include "game/shell/gamemanager.h"

namespace game {

RoomPetBehaviour* FindNearestPet(engine::Vec3 place, const std::function<bool(RoomPetBehaviour&)>& hasTime) {
    if (GameManager::The().IsGamePaused()) return nullptr;
    RoomPetBehaviour* nearest = nullptr;
    float shortest = std::numeric_limits<float>::infinity();
    // The loop walks a vector of its own, so `hasTime` may change the room's list.
    for (const auto& pet : std::vector(RoomPetBehaviour::PetsInRoom())) {
        if (!pet || pet->GetStage() == Stage::Baby || !hasTime(*pet)) continue;
        const float distance = engine::Distance(pet->object().Position(), place);
        // On a tie the earlier pet stays; infinity lets the first candidate in.
        if (distance >= shortest) continue;
        shortest = distance;
        nearest = pet.Get();
    }
    return nearest;
}

}  // namespace game
