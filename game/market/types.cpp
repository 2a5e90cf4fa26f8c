#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/market/marketcontroller.h"
#include "game/market/racoonroomcontroller.h"

void game::AddMarketTypes() {
    engine::Add<MarketController>("MarketController");
    engine::Add<RacoonRoomController>("RacoonRoomController");
}
