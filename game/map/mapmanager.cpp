#include "game/map/mapmanager.h"

#include <algorithm>

#include "engine/core/world.h"
#include "game/economy/playercontroller.h"
#include "game/pets/petbehaviour.h"

namespace game {

void MapManager::ReduceBuildTimesBy(float seconds) {
    Player* player = PlayerController::GetPlayer();
    if (!player) return;
    for (int value = 0; value < engine::Count<MapObjectEnum>(); ++value) {
        const auto object = static_cast<MapObjectEnum>(value);
        if (!player->IsMapObjectBuilt(object))
            player->SetBuildTime(object, std::max(0.f, player->GetBuildTime(object) - seconds));
    }
}

std::vector<PetBehaviour*> MapManager::GetActivePetsList() const {
    return engine::World::FindAll<PetBehaviour>();
}

}  // namespace game
