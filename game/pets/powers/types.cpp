/*
 * Registers the component classes of the powers with the engine, each under a string equal to its
 * class name. The string is written out separately, so renaming a class does not change the name
 * it is registered under. A new power needs both its include and its line here.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/pets/powers/chocegg.h"
#include "game/pets/powers/choceggspawnspecialaction.h"
#include "game/pets/powers/flyingcontroller.h"
#include "game/pets/powers/huskyruncontroller.h"
#include "game/pets/powers/huskyspecialpower.h"
#include "game/pets/powers/invisibilitycontroller.h"
#include "game/pets/powers/moodcloudcontroller.h"
#include "game/pets/powers/multibunnyclone.h"
#include "game/pets/powers/multibunnycontroller.h"
#include "game/pets/powers/teleportcontroller.h"

void game::AddPowerTypes() {
    engine::Add<ChocEggAction>("ChocEggAction");
    engine::Add<ChocEggSpawnSpecialAction>("ChocEggSpawnSpecialAction");
    engine::Add<ChocEggWrapper>("ChocEggWrapper");
    engine::Add<FlyingController>("FlyingController");
    engine::Add<HuskyRunController>("HuskyRunController");
    engine::Add<HuskySpecialPower>("HuskySpecialPower");
    engine::Add<InvisibilityController>("InvisibilityController");
    // The base MoodCloud has no entry of its own: Cat is pure virtual there, so no object of it
    // can exist.
    engine::Add<MapMoodCloudController>("MapMoodCloudController");
    engine::Add<MoodCloudController>("MoodCloudController");
    engine::Add<MoodCloudNeedBubbleEvents>("MoodCloudNeedBubbleEvents");
    engine::Add<MultiBunnyClone>("MultiBunnyClone");
    engine::Add<MultiBunnyController>("MultiBunnyController");
    engine::Add<TeleportController>("TeleportController");
}
