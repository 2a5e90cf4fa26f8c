/*
 * Registers the market's component types with the engine, each under a string that spells its
 * class name.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/market/confettimarketcontroller.h"
#include "game/market/marketcategoriescontainer.h"
#include "game/market/marketcategory.h"
#include "game/market/marketcontroller.h"
#include "game/market/marketitemanimationscontroller.h"
#include "game/market/marketuicontroller.h"
#include "game/market/raccoonmarketcontroller.h"

// The string and the template argument are independent, so renaming a class leaves its registered
// name as it was. A type needs both its header above and a line here.
void game::AddMarketTypes() {
    engine::Add<ConfettiMarketController>("ConfettiMarketController");
    engine::Add<MarketCategoriesContainer>("MarketCategoriesContainer");
    engine::Add<MarketCategory>("MarketCategory");
    engine::Add<MarketController>("MarketController");
    engine::Add<MarketItemAnimationsController>("MarketItemAnimationsController");
    engine::Add<MarketUIController>("MarketUIController");
    engine::Add<RaccoonMarketController>("RaccoonMarketController");
}
