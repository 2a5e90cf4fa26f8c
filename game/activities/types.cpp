/*
 * Registers the activity classes that are not single toys with the engine, pairing the C++ type
 * with a string of the same name, which must be kept equal by hand.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/activities/actionmeetupcontroller.h"
#include "game/activities/arcade.h"
#include "game/activities/closeupcontroller.h"
#include "game/activities/closeupwrapper.h"
#include "game/activities/objectclickhandler.h"

void game::AddActivityTypes() {
    engine::Add<ActionMeetupController>("ActionMeetupController");
    engine::Add<ArcadeController>("ArcadeController");
    engine::Add<CloseUpController>("CloseUpController");
    engine::Add<CloseUpWrapper>("CloseUpWrapper");
    engine::Add<ObjectClickHandler>("ObjectClickHandler");
}
