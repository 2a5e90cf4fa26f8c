#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/sanctuary/sanctuarydatacontroller.h"

void game::AddSanctuaryTypes() {
    engine::Add<SanctuaryDataController>("SanctuaryDataController");
}
