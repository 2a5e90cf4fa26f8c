/*
 * Registers the toy classes with the engine, one call for each class, pairing the C++ type with a
 * text name. AddToyTypes keeps no state and passes nothing from one call to the next. The types
 * are template arguments, which is why the toy headers are included here; a new toy needs its
 * include as well as its line in the function.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/activities/toys/ballcontroller.h"
#include "game/activities/toys/ballsmachine.h"
#include "game/activities/toys/box.h"
#include "game/activities/toys/bubblemachine.h"
#include "game/activities/toys/dancemat.h"
#include "game/activities/toys/frisbee.h"
#include "game/activities/toys/frisbeewindow.h"
#include "game/activities/toys/grassbag.h"
#include "game/activities/toys/howlmeter.h"
#include "game/activities/toys/jackinthebox.h"
#include "game/activities/toys/lasermovement.h"
#include "game/activities/toys/laserwindow.h"
#include "game/activities/toys/lavalamp.h"
#include "game/activities/toys/massager.h"
#include "game/activities/toys/miniball.h"
#include "game/activities/toys/minitree.h"
#include "game/activities/toys/obstaclecourse.h"
#include "game/activities/toys/piano.h"
#include "game/activities/toys/portalcontroller.h"
#include "game/activities/toys/scratchers.h"
#include "game/activities/toys/springtoy.h"
#include "game/activities/toys/swings.h"
#include "game/activities/toys/tablet.h"
#include "game/activities/toys/trampoline.h"
#include "game/activities/toys/tugrope.h"
#include "game/activities/toys/watertoy.h"
#include "game/activities/toys/xylophone.h"

// The qualified name defines a function that an included header must already declare, so a change
// of signature has to be made there too. It also lets the class names below be found in namespace
// game without a prefix.
void game::AddToyTypes() {
    // The string repeats the class name exactly, but the compiler does not compare the two:
    // renaming a class leaves its string as it was.
    engine::Add<BallController>("BallController");
    engine::Add<BallsMachineController>("BallsMachineController");
    engine::Add<BoxController>("BoxController");
    engine::Add<BubbleMachineController>("BubbleMachineController");
    engine::Add<DDRController>("DDRController");
    engine::Add<FrisbeeController>("FrisbeeController");
    engine::Add<FrisbeeWindowController>("FrisbeeWindowController");
    engine::Add<GrassBagController>("GrassBagController");
    engine::Add<HowlMeterController>("HowlMeterController");
    engine::Add<JackInTheBoxController>("JackInTheBoxController");
    engine::Add<LaserMovementController>("LaserMovementController");
    engine::Add<LaserWindowController>("LaserWindowController");
    engine::Add<LavaLampController>("LavaLampController");
    engine::Add<MapPortalController>("MapPortalController");
    engine::Add<MassagerController>("MassagerController");
    // Class and string both lack the Controller ending that the other entries have, so a name
    // built by adding it would not match.
    engine::Add<MiniBall>("MiniBall");
    engine::Add<MiniTreeController>("MiniTreeController");
    engine::Add<ObstacleCourseController>("ObstacleCourseController");
    engine::Add<PianoController>("PianoController");
    engine::Add<PortalController>("PortalController");
    engine::Add<ScratcherJumpController>("ScratcherJumpController");
    engine::Add<ScratcherToyController>("ScratcherToyController");
    engine::Add<SpringToyController>("SpringToyController");
    engine::Add<SwingSausageController>("SwingSausageController");
    engine::Add<SwingTireController>("SwingTireController");
    engine::Add<TabletController>("TabletController");
    engine::Add<TrampolineController>("TrampolineController");
    engine::Add<TugRopeController>("TugRopeController");
    engine::Add<WaterToyController>("WaterToyController");
    engine::Add<XylophoneController>("XylophoneController");
}
