/*
 * Lends the common present its coins: it remembers the amount when shown and pays it out after the
 * common unboxing has run.
 */
#include "game/economy/coingiftboxentity.h"

#include "game/shell/activebranch.h"

namespace game {

void CoinGiftBoxEntity::Show(const DynamicGiftBox& box) {
    DynamicGiftBoxEntity::Show(box);
    // The cast is unchecked, so the box passed in has to be a CoinGiftBox.
    coinAmount = static_cast<const CoinGiftBox&>(box).coinAmount;
}

void CoinGiftBoxEntity::Unbox() {
    // Returning before the base call leaves the box unopened and its record in place, so it can be
    // tapped again later.
    if (ActiveBranch::Is(Branch::Birthday)) {
        Visual().PlayClickAnimation();
        return;
    }
    DynamicGiftBoxEntity::Unbox();
    GiveCoins(coinAmount);
}

}  // namespace game
