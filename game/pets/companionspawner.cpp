/*
 * Looks up the prefab for a breed, makes it under the given parent and sets its controller up for
 * the pet before handing it back.
 */
#include "game/pets/companionspawner.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/data/prefab.h"
#include "game/pets/petbehaviour.h"
#include "game/pets/petcompanioncontroller.h"

namespace game {

PetCompanionController* CompanionSpawner::SpawnCompanion(CompanionBreed breed, engine::GameObject& parent,
                                                         PetBehaviour* pet) {
    for (const CompanionPrefabRef& kind : companionsPrefab) {
        // An entry without a prefab is passed over, so a later one that lists the same breed can
        // still serve. Of two usable entries the first wins.
        if (std::find(kind.breed.begin(), kind.breed.end(), breed) == kind.breed.end() || !kind.prefab) continue;
        engine::GameObject& object = kind.prefab->Instantiate(engine::Vec3(0), engine::Vec3(0), &parent);
        auto& companion = engine::Existing(object.GetInChildren<PetCompanionController>(true));
        companion.SetUp(pet, breed);
        return &companion;
    }
    return nullptr;
}

void CompanionSpawner::CompanionPrefabRef::Fields(engine::FieldList& f) {
    f("breed", breed);
    f("prefab", prefab);
}

void CompanionSpawner::Fields(engine::FieldList& f) {
    f("companionsPrefab", companionsPrefab);
}

}  // namespace game
