#include "game/types.h"
#include "engine/core/componenttype.h"
#include "engine/data/dataasset.h"
#include "game/sanctuary/sanctuarycompanioncontroller.h"
#include "game/sanctuary/sanctuarydata.h"
#include "game/sanctuary/sanctuarydatacontroller.h"
#include "game/sanctuary/sanctuarymanager.h"

void game::AddSanctuaryTypes() {
    engine::Add<SanctuaryCompanionController>("SanctuaryCompanionController");
    engine::Add<SanctuaryDataController>("SanctuaryDataController");
    engine::Add<SanctuaryManager>("SanctuaryManager");

    engine::AddData<RecipeInfoSO>("RecipeInfoSO");
    engine::AddData<SeedPurchasableInfoSO>("SeedPurchasableInfoSO");
}
