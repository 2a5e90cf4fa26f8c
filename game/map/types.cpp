#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/map/mapmanager.h"

void game::AddMapTypes() {
    engine::Add<MapManager>("MapManager");
}
