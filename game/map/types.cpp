#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/map/mapmanager.h"

namespace game {

void AddMapTypes() {
    engine::Add<MapManager>("MapManager");
}

}  // namespace game
