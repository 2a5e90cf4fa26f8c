#include "game/minigames/stage/basecompanionsskincontroller.h"

#include "engine/core/fields.h"
#include "engine/data/prefab.h"

namespace game {

void BaseCompanionsSkinController::Started() {}

void BaseCompanionsSkinController::CompanionPrefabRef::Fields(engine::FieldList& f) {
    f("breed", breed);
    f("prefab", prefab);
}

void BaseCompanionsSkinController::Fields(engine::FieldList& f) {
    f("defaultPetSkin", defaultPetSkin);
    f("spawnCompanionsInfo", spawnCompanionsInfo);
    f("companionsPrefabs", companionsPrefabs);
}

}  // namespace game
