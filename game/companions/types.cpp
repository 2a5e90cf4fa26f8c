#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/companions/companionflying.h"
#include "game/companions/companionwalking.h"
#include "game/companions/minigamecompanioncontroller.h"

void game::AddCompanionTypes() {
    engine::Add<CompanionFlying>("CompanionFlying");
    engine::Add<CompanionWalking>("CompanionWalking");
    engine::Add<MinigameCompanionController>("MinigameCompanionController");
}
