#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/market/marketcontroller.h"

void game::AddMarketTypes() {
    engine::Add<MarketController>("MarketController");
}
