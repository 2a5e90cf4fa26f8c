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
    distToCamera = moduleXSize * static_cast<float>(count - 2);
    moduleMoveDist = moduleXSize * static_cast<float>(count);
}

void RoomModules::Update() {
    if (!CameraMovementController::CanMove()) return;
    TryMoveModule(cam->object().Position().x);  // also below a panel: the camera goes where the panel belongs
    if (!GameManager::InputShouldBeBlocked()) CheckCurrentModule();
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

void RoomModules::Shift(Module& module, float distance) {
    module.StopCompanions();
    module.object().SetPosition(module.object().Position() + engine::Vec3(distance, 0, 0));
    if (NavMeshController* mesh = NavMeshController::Instance()) mesh->RebakeSurfaces();
    module.ResumeCompanions();
    module.ResetCompanionsMovement();
}

void RoomModules::CheckCurrentModule() {
    const float x = cam->object().Position().x;
    const auto nearest = std::ranges::min_element(
        modules, {}, [x](const auto& module) { return std::abs(module->object().Position().x - x); });
    const int index = static_cast<int>(nearest - modules.begin());
    if (index != currentModuleIndex) ChangeModule(index, false);
}

// --- going to a room -------------------------------------------------------------------------------------------------

void RoomModules::ChangeModule(int index, bool adjustCamera) {
    modules.at(static_cast<std::size_t>(currentModuleIndex))->ChangeFromModule();
    currentModuleIndex = index;
    Module& target = *modules.at(static_cast<std::size_t>(index));
    target.ChangeToModule();
    onModuleChanged.Raise();
    if (!adjustCamera) return;

    const float x = target.object().Position().x;
    CameraMovementController::The().UpdateHorizontalPosition(x, roomChangeDuration, engine::Ease::Linear, true);
    rearrangement.Cancel();  // before the camera arrives all is in place there
    rearrangement = engine::tween::Call(this, 0.75f * roomChangeDuration, [this, x] { TryMoveModule(x); });
}

void RoomModules::ChangeToRelativeModule(int steps) {
    const int count = static_cast<int>(modules.size());
    if (count && CameraMovementController::CanMove()) ChangeModule((currentModuleIndex + steps + count) % count, true);
}

int RoomModules::IndexOf(engine::Ref<Module> module) const {
    return static_cast<int>(std::ranges::find(modules, module) - modules.begin());
}

int RoomModules::StepsTo(engine::Ref<Module> module) const {
    const int count = static_cast<int>(modules.size());
    const int right = (IndexOf(module) - currentModuleIndex + count) % count;
    return 2 * right <= count ? right : right - count;
}

void RoomModules::MoveToModule(engine::Ref<Module> module) {
    if (!CameraMovementController::CanMove() && SanctuaryManager::IsTutorialFinished()) return;
    const int index = IndexOf(module);
    if (index != currentModuleIndex) ChangeModule(index, true);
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
    o("MoveToModule", &RoomModules::MoveToModule);
    o("ChangeToRelativeModule", &RoomModules::ChangeToRelativeModule);
}

}  // namespace game
