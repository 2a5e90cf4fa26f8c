/*
 * Adds a collider and a controller to the steps of a map object: the collider is off from the
 * setting of the timer until the object is shown, when both are switched on.
 */
#include "game/map/activityobjecthandler.h"

#include "engine/core/fields.h"
#include "game/pets/actioncontrollerbase.h"
#include "game/shell/gamemanager.h"
#include "game/shell/gamesettings.h"

namespace game {

void ActivityObjectHandler::Started() {
    // Before the base starts, so that its start already finds the build time.
    SetBuildTime(GameManager::The().GetCurrentGameSettings().activityObjects);
    MapObjectHandler::Started();
}

void ActivityObjectHandler::TrySettingTimer() {
    actionCollider->SetActive(false);
    MapObjectHandler::TrySettingTimer();
}

void ActivityObjectHandler::ShowMapObject(bool useTransition) {
    MapObjectHandler::ShowMapObject(useTransition);
    actionCollider->SetActive(true);
    actionController->SetEnabled(true);
}

void ActivityObjectHandler::Fields(engine::FieldList& f) {
    MapObjectHandler::Fields(f);
    f("actionController", actionController);
    f("actionCollider", actionCollider);
}

}  // namespace game
