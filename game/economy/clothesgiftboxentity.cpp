/*
 * Opens a present that holds clothes, coins or both. Show has to come first, because it stores the
 * coins that Unbox gives out.
 */
#include "game/economy/clothesgiftboxentity.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/render/sprite.h"
#include "game/economy/clothespurchasable.h"
#include "game/economy/shopcontroller.h"

namespace game {

void ClothesGiftBoxEntity::Show(const DynamicGiftBox& box) {
    DynamicGiftBoxEntity::Show(box);
    // The cast is unchecked, so the box must really be a ClothesGiftBox.
    coins = static_cast<const ClothesGiftBox&>(box).coinAmount;
}

void ClothesGiftBoxEntity::Unbox() {
    DynamicGiftBoxEntity::Unbox();
    if (coins > 0) GiveCoins(coins);
    ShopController& shop = ShopController::The();
    const ClothesPurchasable* item = shop.GetRandomLockedClothes();
    if (!item) {
        // Coins from the box were already given above, so no substitute is added.
        if (coins > 0) return;
        const engine::Vec2 range = coinsToGiveInsteadClothes;
        // The fraction is cut off: 22.7 gives 22 coins.
        GiveCoins(static_cast<int>(engine::Random::Range(range.x, range.y)));
        return;
    }
    // Takes no argument: the shop unlocks the item that GetRandomLockedClothes chose, so that call
    // must come first.
    shop.UnlockRewardedClothes();
    GiftBoxProgressHandler::The().AnimateClothesGiftUnbox(shop.GetRewardedClothesSprite(), item->GetPanelElementScale(),
                                                          object().Position());
}

void ClothesGiftBoxEntity::Fields(engine::FieldList& f) {
    DynamicGiftBoxEntity::Fields(f);
    f("coinsToGiveInsteadClothes", coinsToGiveInsteadClothes);
}

}  // namespace game
