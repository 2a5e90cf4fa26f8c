/*
 * Registers the touch components and one data asset type with the engine, pairing a C++ type with
 * a string name in each call. The class headers are included because the registration templates
 * are instantiated with these types.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "engine/data/dataasset.h"
#include "game/touch/actionobjectshighlighter.h"
#include "game/touch/actiononclick.h"
#include "game/touch/customshadow.h"
#include "game/touch/mapitemdatacontroller.h"
#include "game/touch/objectbounce.h"
#include "game/touch/objectdragcontroller.h"
#include "game/touch/objecthighlightcontroller.h"
#include "game/touch/objectshake.h"
#include "game/touch/rotateaccordingtomovement.h"
#include "game/touch/scenedraginfo.h"
#include "game/touch/shelf.h"
#include "game/touch/throwableobject.h"
#include "game/touch/triggercollisiondetector.h"
#include "game/touch/worldspacebutton.h"

void game::AddTouchTypes() {
    // The names are plain literals, so renaming a class leaves its registered name as it was.
    engine::Add<ActionObjectsHighlighter>("ActionObjectsHighlighter");
    engine::Add<ActionOnClick>("ActionOnClick");
    engine::Add<CustomShadow>("CustomShadow");
    engine::Add<MapItemDataController>("MapItemDataController");
    engine::Add<ObjectBounce>("ObjectBounce");
    engine::Add<ObjectDragController>("ObjectDragController");
    engine::Add<ObjectHighlightController>("ObjectHighlightController");
    engine::Add<ObjectShake>("ObjectShake");
    engine::Add<RotateAccordingToMovement>("RotateAccordingToMovement");
    engine::Add<Shelf>("Shelf");
    engine::Add<ThrowableObject>("ThrowableObject");
    engine::Add<TriggerCollisionDetector>("TriggerCollisionDetector");
    engine::Add<WorldSpaceButton>("WorldSpaceButton");

    // Data assets go through AddData instead of Add, since they are not components.
    engine::AddData<SceneDragInfoSO>("SceneDragInfoSO");
}
