/*
 * Registers the map's component classes with the engine, each under a name given as text. It is a
 * single function without state or conditions.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/map/activityobjecthandler.h"
#include "game/map/cloud.h"
#include "game/map/ferriswheelcontroller.h"
#include "game/map/hiddencontent.h"
#include "game/map/holidayplane.h"
#include "game/map/mapmanager.h"
#include "game/map/mapobjecthandler.h"
#include "game/map/mappetbehaviour.h"
#include "game/map/mappetclickcontroller.h"
#include "game/map/racoonbehaviour.h"
#include "game/map/roomhandler.h"
#include "game/map/roomlockcontroller.h"
#include "game/map/roomlockgridelement.h"
#include "game/map/sanctuarybuildinghandler.h"
#include "game/map/seesawcontroller.h"
#include "game/map/sun.h"
#include "game/map/trashcancontroller.h"
#include "game/map/treeslidecontroller.h"

// A new map component needs its header above, since the template takes the class itself, and a
// line here. The compiler does not compare the text with the class: after a renaming the old
// string stays and still builds, so both have to be kept in step by hand. ActionWithObject, the
// base of SeesawController and TreeSlideController, has no line of its own here; only the concrete
// classes are listed.
void game::AddMapTypes() {
    engine::Add<ActivityObjectHandler>("ActivityObjectHandler");
    engine::Add<Cloud>("Cloud");
    engine::Add<FerrisWheelController>("FerrisWheelController");
    engine::Add<HiddenContentByMultipleRooms>("HiddenContentByMultipleRooms");
    engine::Add<HiddenContentByRoom>("HiddenContentByRoom");
    engine::Add<HolidayPlane>("HolidayPlane");
    engine::Add<MapManager>("MapManager");
    engine::Add<MapObjectHandler>("MapObjectHandler");
    engine::Add<MapPetBehaviour>("MapPetBehaviour");
    engine::Add<MapPetClickController>("MapPetClickController");
    engine::Add<RacoonBehaviour>("RacoonBehaviour");
    engine::Add<RoomHandler>("RoomHandler");
    engine::Add<RoomLockController>("RoomLockController");
    engine::Add<RoomLockGridElement>("RoomLockGridElement");
    engine::Add<SanctuaryBuildingHandler>("SanctuaryBuildingHandler");
    engine::Add<SeesawController>("SeesawController");
    engine::Add<Sun>("Sun");
    engine::Add<TrashcanController>("TrashcanController");
    engine::Add<TreeSlideController>("TreeSlideController");
}
