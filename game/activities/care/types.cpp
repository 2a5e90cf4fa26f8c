/*
 * Registers the care components with the engine, each under a string equal to its class name.
 * FeederController itself is not among them: it is abstract, so only its water and food versions
 * can be made.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/activities/care/bathcontroller.h"
#include "game/activities/care/bathsponge.h"
#include "game/activities/care/feeders.h"
#include "game/activities/care/needobjectonclick.h"
#include "game/activities/care/toilets.h"

void game::AddCareTypes() {
    engine::Add<BathController>("BathController");
    engine::Add<BathSponge>("BathSponge");
    engine::Add<CatBunnyWCController>("CatBunnyWCController");
    engine::Add<DogWCController>("DogWCController");
    engine::Add<FoodFeederController>("FoodFeederController");
    engine::Add<NeedObjectOnClick>("NeedObjectOnClick");
    engine::Add<WaterFeederController>("WaterFeederController");
}
