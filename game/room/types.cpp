#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/room/balloncontroller.h"
#include "game/room/blink.h"
#include "game/room/boombox.h"
#include "game/room/cameramovementcontroller.h"
#include "game/room/curtainscontroller.h"
#include "game/room/ledscontroller.h"
#include "game/room/navmeshcontroller.h"
#include "game/room/perspectiveraycaster.h"
#include "game/room/shelf.h"
#include "game/room/trash.h"
#include "game/room/trashcontroller.h"
#include "game/room/walkboundsmanager.h"
#include "game/room/zdepthlimit.h"

void game::AddRoomTypes() {
    engine::Add<BallonController>("BallonController");
    engine::Add<Blink>("Blink");
    engine::Add<Boombox>("Boombox");
    engine::Add<CameraMovementController>("CameraMovementController");
    engine::Add<CurtainsController>("CurtainsController");
    engine::Add<LedsController>("LedsController");
    engine::Add<NavMeshController>("NavMeshController");
    engine::Add<PerspectiveRaycaster>("PerspectiveRaycaster");
    engine::Add<Shelf>("Shelf");
    engine::Add<Trash>("Trash");
    engine::Add<TrashController>("TrashController");
    engine::Add<WalkBoundsManager>("WalkBoundsManager");
    engine::Add<ZDepthLimit>("ZDepthLimit");
    engine::Add<ZDepthLimitController>("ZDepthLimitController");
}
