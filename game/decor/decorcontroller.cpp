#include "game/decor/decorcontroller.h"

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "game/decor/decoritem.h"
#include "game/pets/roompetbehaviour.h"

namespace game {

namespace {
engine::AppStatic<engine::Event<>> onEnterAction, onExitAction;
}

engine::Event<>& DecorController::OnEnterAction() { return *onEnterAction; }
engine::Event<>& DecorController::OnExitAction() { return *onExitAction; }
void DecorController::EnterDecor() {}
void DecorController::ExitDecor() {}
bool DecorController::HasNewNotifications() const { return false; }

void DecorController::MovePetFromScene(RoomPetBehaviour& pet) { pet.MovePetFromScene(petsHidePosition->Position()); }

void DecorController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("petsHidePosition", petsHidePosition);
    f("decorItems", decorItems);
}

void DecorController::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("EnterDecor", &DecorController::EnterDecor);
    o("ExitDecor", &DecorController::ExitDecor);
}

}  // namespace game
