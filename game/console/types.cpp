/*
 * Registers the console's component classes with the engine, each under a text name. The name is a
 * literal apart from the class, so renaming a class leaves it as it was until the literal is
 * changed too. A new console component needs its header and its line here.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/console/agechangercanvas.h"
#include "game/console/cameratestingcanvas.h"
#include "game/console/cheatscontroller.h"
#include "game/console/decortestcontroller.h"
#include "game/console/fpscounter.h"
#include "game/console/fpstrackingcanvas.h"
#include "game/console/skeletonanimscanvas.h"
#include "game/console/testcanvas.h"
#include "game/console/testpetsperformance.h"

void game::AddConsoleTypes() {
    engine::Add<AgeChangerCanvas>("AgeChangerCanvas");
    engine::Add<CameraTestingCanvas>("CameraTestingCanvas");
    engine::Add<CheatsController>("CheatsController");
    engine::Add<DecorTestController>("DecorTestController");
    engine::Add<FpsCounter>("FpsCounter");
    engine::Add<FpsTrackingCanvas>("FpsTrackingCanvas");
    engine::Add<SkeletonAnimsCanvas>("SkeletonAnimsCanvas");
    engine::Add<TestCanvas>("TestCanvas");
    engine::Add<TestPetsPerformance>("TestPetsPerformance");
}
