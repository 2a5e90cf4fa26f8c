#pragma once
// The world map's controller; there is none in other scenes.

#include <vector>

#include "game/shell/monosingleton.h"

namespace game {

class PetBehaviour;

class MapManager : public MonoSingleton<MapManager> {
public:
    void ReduceBuildTimesBy(float seconds);  // of every house and ride under construction
    std::vector<PetBehaviour*> GetActivePetsList() const;
};

}  // namespace game
