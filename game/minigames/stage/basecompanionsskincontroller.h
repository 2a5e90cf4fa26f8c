#pragma once
// Brings along the companion of the player's pet, at the places that a small game has for it.

#include <string>
#include <vector>

#include "game/companions/minigamecompanioncontroller.h"

namespace engine {
class Prefab;
}

namespace game {

class BaseCompanionsSkinController : public engine::Component {
public:
    struct CompanionPrefabRef {
        std::vector<CompanionBreed> breed;
        engine::Ref<engine::Prefab> prefab;
        void Fields(engine::FieldList& f);
    };

    void Started() override;
    void Fields(engine::FieldList& f) override;

protected:
    virtual void SetActiveCompanion(MinigameCompanionController& companion) = 0;  // the one that the game steers
    virtual void SetMinigameHat(MinigameCompanionController& companion) = 0;      // dresses every one for the game

    std::string defaultPetSkin, petSkin;
    std::vector<SpawnCompanionInfo> spawnCompanionsInfo;
    std::vector<CompanionPrefabRef> companionsPrefabs;
};

}  // namespace game
