#include "engine/core/componenttype.h"
#include "game/sanctuary/sanctuarydatacontroller.h"
#include "game/types.h"

void game::AddSanctuaryTypes() {
    engine::Add<SanctuaryDataController>("SanctuaryDataController");
}
