#include "game/decor/decorcontroller.h"

#include "engine/core/fields.h"
#include "game/pets/roompetbehaviour.h"

namespace game {

void DecorController::MovePetFromScene(RoomPetBehaviour& pet) { pet.MovePetFromScene(petsHidePosition->Position()); }

void DecorController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("petsHidePosition", petsHidePosition);
}

}  // namespace game
