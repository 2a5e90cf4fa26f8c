/*
 * Keeps a row of rooms closed round the camera and sends the camera from one to another. In each
 * frame a room too far to one side is moved to the other, and while the player may pan, the room
 * nearest to the camera becomes the current one. A directed move works the other way round: it
 * makes the target's room current first, then starts a tween that holds panning back until it
 * ends. After ZoomIn, panning stays held until the way of ZoomOut is done.
 */
#include "game/sanctuary/roommodules.h"

#include <algorithm>
#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/operations.h"
#include "engine/render/camera.h"
#include "game/room/cameramovementcontroller.h"
#include "game/room/navmeshcontroller.h"
#include "game/sanctuary/module.h"
#include "game/sanctuary/sanctuarymanager.h"
#include "game/shell/gamemanager.h"

namespace game {

namespace {
constexpr int kFewestModules = 4;  // three would jump to and fro in every frame
}

void RoomModules::Created() {
    MonoSingleton::Created();
    const int count = static_cast<int>(modules.size());
    if (count < kFewestModules) engine::LogError(object().Path() + ": a ring needs at least four modules");
    // With four rooms of 16 the limit is 32 and the jump 64. A room at -32 with the camera at 0
    // goes to 32, where its distance of -32 is not below -32, so it stays there.
    distToCamera = moduleXSize * static_cast<float>(count - 2);
    moduleMoveDist = moduleXSize * static_cast<float>(count);
    placeInRoom = cam->object().Position();
}

void RoomModules::Update() {
    TryMoveModule(cam->object().Position().x);  // whoever moved it: there is a room on both sides
    // Skipped while a directed move holds panning back, or the rooms passed on the way would
    // become current one after the other.
    if (CameraMovementController::CanMove() && !GameManager::InputShouldBeBlocked()) CheckCurrentModule();
}

// --- the ring --------------------------------------------------------------------------------------------------------

void RoomModules::TryMoveModule(float cameraX) {
    for (const auto& module : modules) {
        const float distance = cameraX - module->object().Position().x;
        if (distance >= distToCamera)
            Shift(*module, moduleMoveDist);
        else if (distance < -distToCamera)
            Shift(*module, -moduleMoveDist);
    }
}

// The mesh is baked again only once the room is in its new place, and the companions are stopped
// until that is done.
void RoomModules::Shift(Module& module, float distance) {
    module.StopCompanions();
    module.object().SetPosition(module.object().Position() + engine::Vec3(distance, 0, 0));
    NavMeshController::The().RebakeSurfaces();
    module.ResumeCompanions();
    module.ResetCompanionsMovement();
}

void RoomModules::CheckCurrentModule() {
    const float x = cam->object().Position().x;
    const auto nearest = std::ranges::min_element(
        modules, {}, [x](const auto& module) { return std::abs(module->object().Position().x - x); });
    ChangeModule(static_cast<int>(nearest - modules.begin()));
}

void RoomModules::ChangeModule(int index) {
    // The old room is left before the index changes and the event comes last, so a listener that
    // asks StepsTo already counts from the new room.
    if (index == currentModuleIndex) return;
    modules.at(static_cast<std::size_t>(currentModuleIndex))->ChangeFromModule();
    currentModuleIndex = index;
    modules.at(static_cast<std::size_t>(index))->ChangeToModule();
    onModuleChanged.Raise();
}

int RoomModules::IndexOf(engine::Ref<Module> module) const {
    return static_cast<int>(std::ranges::find(modules, module) - modules.begin());
}

int RoomModules::RoomOf(const engine::GameObject& thing) const {
    return IndexOf(thing.GetInParents<Module>(true));
}

// In a ring of five, from room 4 to room 1 it is (1 - 4 + 5) % 5 = 2 to the right; to room 2 it
// would be 3, so the answer is 3 - 5 = -2. Exactly half a ring counts as right.
int RoomModules::StepsTo(engine::Ref<Module> module) const {
    const int count = static_cast<int>(modules.size());
    const int right = (IndexOf(module) - currentModuleIndex + count) % count;
    return 2 * right <= count ? right : right - count;
}

// --- the camera ------------------------------------------------------------------------------------------------------

void RoomModules::ChangeToRelativeModule(int steps) {
    const int count = static_cast<int>(modules.size());
    if (!count || !CameraMovementController::CanMove()) return;
    Show(modules.at(static_cast<std::size_t>((currentModuleIndex + steps + count) % count))->object(),
         roomChangeDuration);
}

void RoomModules::MoveToModule(engine::Ref<Module> module) {
    // Panning that is off without a way of our own means that someone else holds the camera. The
    // tutorial keeps it off throughout, so until it is finished this does not count.
    const bool held = !CameraMovementController::CanMove() && !cameraWay && SanctuaryManager::IsTutorialFinished();
    if (!held && IndexOf(module) != currentModuleIndex) Show(module->object(), roomChangeDuration);
}

void RoomModules::Show(const engine::GameObject& thing, float seconds) {
    if (zoomedIn) return;
    ChangeModule(RoomOf(thing));
    SendCamera({thing.Position().x, placeInRoom.y, placeInRoom.z}, {.seconds = seconds});
}

void RoomModules::ZoomIn(const engine::GameObject& place, const Way& way) {
    GameManager::PlaceAllObjects();  // what is carried takes the view along
    const int room = RoomOf(place);
    const bool isThere = room == currentModuleIndex && !cameraWay;
    // A camera at rest in this room comes back to the same x, one from elsewhere or still on its
    // way to the room's own. A further zoom keeps the place of the first.
    if (!zoomedIn)
        placeInRoom.x = (isThere ? cam->object() : modules.at(static_cast<std::size_t>(room))->object()).Position().x;
    zoomedIn = true;
    ChangeModule(room);
    SendCamera(place.Position(), way);
}

void RoomModules::ZoomOut(const Way& way) {
    zoomedIn = false;
    SendCamera(placeInRoom, way);
}

void RoomModules::SendCamera(engine::Vec3 to, const Way& way) {
    CameraMovementController::The().StopCameraScroll();
    CameraMovementController::ChangeCanMoveState(false);
    cameraWay.Cancel();
    const engine::Vec3 from = cam->object().Position();
    cameraWay = engine::tween::Value(this, 0, 1, way.seconds, [=, this](float share) {
        const engine::Vec3 sway(way.sway.At(share) * way.swayIntensity, 0, 0);
        cam->object().SetPosition(engine::Lerp(from, to, share) + sway);
    });
    cameraWay.Ease(way.ease).OnComplete([this] {
        if (!zoomedIn) CameraMovementController::ChangeCanMoveState(true);
    });
}

void RoomModules::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("modules", modules);
    f("cam", cam);
    f("moduleXSize", moduleXSize);
    f("roomChangeDuration", roomChangeDuration);
}

void RoomModules::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("ChangeToRelativeModule", &RoomModules::ChangeToRelativeModule);
}

}  // namespace game
