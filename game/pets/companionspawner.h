#pragma once
// Makes the companions of a scene's pets.

#include <vector>

#include "engine/core/math.h"
#include "game/records/companionbreed.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Prefab;
}

namespace game {

class PetBehaviour;
class PetCompanionController;

class CompanionSpawner : public MonoSingleton<CompanionSpawner> {
public:
    struct CompanionPrefabRef {
        std::vector<CompanionBreed> breed;
        engine::Ref<engine::Prefab> prefab;
        void Fields(engine::FieldList& f);
    };

    // Null when there is no such companion.
    PetCompanionController* SpawnCompanion(CompanionBreed breed, engine::GameObject& parent, PetBehaviour* pet);
    void Fields(engine::FieldList& f) override;

private:
    std::vector<CompanionPrefabRef> companionsPrefab;
};

}  // namespace game
