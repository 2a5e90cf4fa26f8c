#include "game/types.h"
#include "engine/core/componenttype.h"
#include "engine/data/dataasset.h"
#include "game/economy/coingiftboxentity.h"
#include "game/economy/giftboxprogresshandler.h"
#include "game/economy/holidaypasscontroller.h"
#include "game/economy/marketcontroller.h"
#include "game/economy/petpurchasable.h"
#include "game/economy/playercontroller.h"
#include "game/economy/shopcontroller.h"

namespace game {

void AddEconomyTypes() {
    using engine::Add;
    Add<CoinGiftBoxEntity>("CoinGiftBoxEntity");
    Add<GiftBoxProgressHandler>("GiftBoxProgressHandler");
    Add<HolidayPassController>("HolidayPassController");
    Add<MarketController>("MarketController");
    Add<PetPurchasable>("PetPurchasable");
    Add<PlayerController>("PlayerController");
    Add<ShopController>("ShopController");

    engine::AddData<MapObjectPurchasableInfoSO>("MapObjectPurchasableInfoSO");
    engine::AddData<PetPurchasableInfoSO>("PetPurchasableInfoSO");
}

}  // namespace game
