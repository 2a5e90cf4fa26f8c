#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/room/cameramovementcontroller.h"
#include "game/room/navmeshcontroller.h"
#include "game/room/perspectiveraycaster.h"
#include "game/room/trash.h"
#include "game/room/trashcontroller.h"
#include "game/room/walkboundsmanager.h"
#include "game/room/zdepthlimit.h"

void game::AddRoomTypes() {
    engine::Add<CameraMovementController>("CameraMovementController");
    engine::Add<NavMeshAutoRebake>("NavMeshAutoRebake");
    engine::Add<NavMeshController>("NavMeshController");
    engine::Add<PerspectiveRaycaster>("PerspectiveRaycaster");
    engine::Add<Trash>("Trash");
    engine::Add<TrashController>("TrashController");
    engine::Add<WalkBoundsManager>("WalkBoundsManager");
    engine::Add<ZDepthLimit>("ZDepthLimit");
    engine::Add<ZDepthLimitController>("ZDepthLimitController");
}
