/*
 * Adds the prop components to the engine's types, each under a text name.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/props/balloncontroller.h"
#include "game/props/blink.h"
#include "game/props/collisionsoundscontroller.h"
#include "game/props/curtainscontroller.h"
#include "game/props/ledscontroller.h"
#include "game/props/racoonroomcontroller.h"
#include "game/props/trash.h"
#include "game/props/trashcontroller.h"

// Each name repeats its class name letter by letter, odd spellings such as BallonController and
// RacoonRoomController included. A change to one string alone would break that match.
void game::AddPropsTypes() {
    engine::Add<BallonController>("BallonController");
    engine::Add<Blink>("Blink");
    engine::Add<CollisionSoundsController>("CollisionSoundsController");
    engine::Add<CurtainsController>("CurtainsController");
    engine::Add<LedsController>("LedsController");
    engine::Add<RacoonRoomController>("RacoonRoomController");
    engine::Add<Trash>("Trash");
    engine::Add<TrashController>("TrashController");
}
