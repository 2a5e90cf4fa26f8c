#include "engine/core/componenttype.h"
#include "game/map/mapmanager.h"
#include "game/types.h"

namespace game {

void AddMapTypes() { engine::Add<MapManager>("MapManager"); }

}  // namespace game
