/*
 * Registers the wallet's component classes with the engine, each under a string that equals its
 * class name. Purchasable and PrepareableContentElement are not in the list: both are abstract, so
 * no object can be made of them directly.
 */
#include "game/types.h"
#include "engine/core/componenttype.h"
#include "game/wallet/categoriescontainerbase.h"
#include "game/wallet/coin.h"
#include "game/wallet/coincontroller.h"
#include "game/wallet/dressupcategorycontent.h"
#include "game/wallet/moneypanel.h"
#include "game/wallet/moneytext.h"
#include "game/wallet/playercontroller.h"
#include "game/wallet/pricetag.h"

void game::AddWalletTypes() {
    engine::Add<CategoriesContainerBase>("CategoriesContainerBase");
    engine::Add<Coin>("Coin");
    engine::Add<CoinController>("CoinController");
    engine::Add<DressupCategoryContent>("DressupCategoryContent");
    engine::Add<MoneyPanel>("MoneyPanel");
    engine::Add<MoneyText>("MoneyText");
    engine::Add<PlayerController>("PlayerController");
    engine::Add<PriceTag>("PriceTag");
}
