#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/companions/companiondragcontroller.h"
#include "game/companions/companionflying.h"
#include "game/companions/companionspawner.h"
#include "game/companions/companionwalking.h"
#include "game/companions/minigamecompanioncontroller.h"
#include "game/companions/petcompanioncontroller.h"

void game::AddCompanionTypes() {
    engine::Add<CompanionDragController>("CompanionDragController");
    engine::Add<CompanionFlying>("CompanionFlying");
    engine::Add<CompanionSpawner>("CompanionSpawner");
    engine::Add<CompanionWalking>("CompanionWalking");
    engine::Add<MinigameCompanionController>("MinigameCompanionController");
    engine::Add<PetCompanionController>("PetCompanionController");
}
