/*
 * Chooses one of two pictures by comparing the price of the Purchasable among its parents with the
 * coins. The money event keeps it current; enabling it reads the coins anew, or changes nothing
 * while no player is loaded.
 */
#include "game/wallet/pricetag.h"

#include "engine/core/fields.h"
#include "engine/render/sprite.h"
#include "engine/ui/image.h"
#include "game/wallet/playercontroller.h"
#include "game/wallet/purchasable.h"

namespace game {

void PriceTag::Created() {
    PlayerController::OnMoneyChanged().Add(this, &PriceTag::Follow);
}

void PriceTag::Enabled() {
    if (const Player* player = PlayerController::GetPlayer()) Follow(player->GetMoney());
}

void PriceTag::Follow(int coins) {
    const int price = engine::Existing(GetInParents<Purchasable>(true)).GetPrice();
    Need<engine::Image>().SetSprite(coins < price ? dear : affordable);
}

void PriceTag::Fields(engine::FieldList& f) {
    f("affordable", affordable);
    f("dear", dear);
}

}  // namespace game
