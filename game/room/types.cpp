/*
 * Hands the room's component types to the engine, each together with a string equal to its class
 * name. A header with several components needs an entry for each of them, as with ZDepthLimit and
 * ZDepthLimitController.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/room/cameramovementcontroller.h"
#include "game/room/camerapositionhints.h"
#include "game/room/giftpositionhints.h"
#include "game/room/navmeshcontroller.h"
#include "game/room/perspectiveraycaster.h"
#include "game/room/walkboundsmanager.h"
#include "game/room/zdepthlimit.h"

void game::AddRoomTypes() {
    engine::Add<CameraMovementController>("CameraMovementController");
    engine::Add<CameraPositionHints>("CameraPositionHints");
    engine::Add<GiftPositionHints>("GiftPositionHints");
    engine::Add<NavMeshAutoRebake>("NavMeshAutoRebake");
    engine::Add<NavMeshController>("NavMeshController");
    engine::Add<PerspectiveRaycaster>("PerspectiveRaycaster");
    engine::Add<WalkBoundsManager>("WalkBoundsManager");
    engine::Add<ZDepthLimit>("ZDepthLimit");
    engine::Add<ZDepthLimitController>("ZDepthLimitController");
}
