/*
 * Registers the companion components and the garden's asset types with the engine, each under its
 * class name. NavmeshMovable has no entry, since it is abstract and cannot be created by itself.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/companions/companionflying.h"
#include "game/companions/companionwalking.h"
#include "game/companions/minigamecompanioncontroller.h"
#include "game/companions/sanctuarydata.h"
#include "game/companions/sanctuarydatacontroller.h"

void game::AddCompanionTypes() {
    engine::Add<CompanionFlying>("CompanionFlying");
    engine::Add<CompanionWalking>("CompanionWalking");
    engine::Add<MinigameCompanionController>("MinigameCompanionController");
    engine::Add<SanctuaryDataController>("SanctuaryDataController");
    // Recipes and seeds are data assets rather than components, hence the separate call.
    engine::AddData<RecipeInfoSO>("RecipeInfoSO");
    engine::AddData<SeedPurchasableInfoSO>("SeedPurchasableInfoSO");
}
