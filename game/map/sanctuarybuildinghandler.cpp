/*
 * Hides the building and its button until the saved garden stat is set, and turns a tap into a
 * door animation and a flight to the sanctuary scene.
 */
#include "game/map/sanctuarybuildinghandler.h"

#include "engine/core/fields.h"
#include "game/animation/animationscontroller.h"
#include "game/map/mapmanager.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/records/scenes.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/hapticfeedbackcontroller.h"

namespace game {

void SanctuaryBuildingHandler::Started() {
    if (SavedStats::GetStat(saved::kGardenShown) != 0) return;
    sanctuaryHandler->SetActive(false);
    object().SetActive(false);
}

void SanctuaryBuildingHandler::OnPointerClick(engine::PointerEvent&) {
    // A tap is ignored while CameraListening() holds.
    if (CameraMovementController::CameraListening()) return;
    Vibrate(HapticDuration::Light);
    animController->SetAnimation("doorOpen", 0);
    // An empty curve with intensity 0 is given, where the pet houses pass authored values.
    MapManager::The().EnterRoom(camZoomPos, {}, 0, Scenes::Sanctuary, object());
}

void SanctuaryBuildingHandler::Fields(engine::FieldList& f) {
    f("sanctuaryHandler", sanctuaryHandler);
    f("animController", animController);
    f("camZoomPos", camZoomPos);
}

}  // namespace game
