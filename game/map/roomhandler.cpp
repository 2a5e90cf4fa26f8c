/*
 * Adds a house that can be entered to the building steps of MapObjectHandler. The base class
 * decides when the timer and the finished house are due, and the overrides here hide or show
 * roomGO and play its animations. A tap, or the operation "HouseClicked", ends in EnterRoom, which
 * opens the door the first time and hands the flight to MapManager.
 */
#include "game/map/roomhandler.h"

#include <utility>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/tween/tween.h"
#include "game/animation/animationscontroller.h"
#include "game/map/mapmanager.h"
#include "game/room/cameramovementcontroller.h"
#include "game/shell/gamemanager.h"
#include "game/shell/gamesettings.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/ui/secondtap.h"

namespace game {

namespace {
constexpr int kHouse = 0, kDoor = 1;  // tracks
constexpr float kClickDelay = 0.2f;   // seconds after it was finished
}  // namespace

void RoomHandler::Started() {
    // Set before the base class starts, so that its start already finds the build time of the
    // rooms.
    SetBuildTime(GameManager::The().GetCurrentGameSettings().rooms);
    MapObjectHandler::Started();
}

void RoomHandler::TrySettingTimer() {
    // While the timer is being set up, the finished house and its tap target stay hidden.
    roomGO->SetActive(false);
    MapObjectHandler::TrySettingTimer();
}

void RoomHandler::ShowMapObject(bool useTransition) {
    MapObjectHandler::ShowMapObject(useTransition);
    roomGO->SetActive(true);
    // Just after building, the click animation follows 0.2 seconds later and leads into idling;
    // otherwise the house idles at once.
    if (useTransition)
        engine::tween::Call(this, kClickDelay, [this] { PlayClickThenIdle(); });
    else
        objectAnimController->SetAnimation(idleAnimName, kHouse).SetLoop(true);
}

void RoomHandler::PlayClickThenIdle() {
    objectAnimController->SetAnimation("click", kHouse).SetOnComplete(this, [this] {
        objectAnimController->SetAnimation(idleAnimName, kHouse).SetLoop(true);
    });
}

// --- going in --------------------------------------------------------------------------------------------------------

void RoomHandler::OnPointerClick(engine::PointerEvent&) {
    // These checks and the vibration belong to taps; "HouseClicked" goes to EnterRoom without
    // them.
    if (CameraMovementController::CameraListening() || IsSecondTap()) return;
    Vibrate(HapticDuration::Light);
    EnterRoom();
}

void RoomHandler::EnterRoom() {
    DisableSparkleParticles();
    // The old value decides: the first entry finds false and opens the door, later ones find true
    // and just fly.
    if (!std::exchange(isSelected, true)) OpenHouse();
    MapManager::The().EnterRoom(camZoomPos, curve, curveIntensity, sceneToEnter, object());
}

void RoomHandler::OpenHouse() {
    // The door has its own track, so it can open while the house plays its click; the track is
    // emptied afterwards.
    objectAnimController->SetAnimation("doorOpen", kDoor).SetOnComplete(this, [this] {
        objectAnimController->SetEmptyAnimation(kDoor);
    });
    PlayClickThenIdle();
}

void RoomHandler::DisableSparkleParticles() {
    if (!IsBuiltByDefault() && sparkleParticles) sparkleParticles->SetActive(false);
}

void RoomHandler::Fields(engine::FieldList& f) {
    MapObjectHandler::Fields(f);
    f("roomGO", roomGO);
    f("sceneToEnter", sceneToEnter);
    f("idleAnimName", idleAnimName);
    f("camZoomPos", camZoomPos);
    f("curve", curve);
    f("curveIntensity", curveIntensity);
}

void RoomHandler::Operations(engine::OperationList& o) {
    MapObjectHandler::Operations(o);
    o("HouseClicked", &RoomHandler::EnterRoom);
}

}  // namespace game
