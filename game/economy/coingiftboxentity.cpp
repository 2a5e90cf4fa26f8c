#include "game/economy/coingiftboxentity.h"

#include "game/party/birthdaysequencecontroller.h"

namespace game {

void CoinGiftBoxEntity::Show(const DynamicGiftBox& box) {
    DynamicGiftBoxEntity::Show(box);
    coinAmount = static_cast<const CoinGiftBox&>(box).coinAmount;
}

void CoinGiftBoxEntity::Unbox() {
    const BirthdaySequenceController* birthday = BirthdaySequenceController::Instance();
    if (birthday && birthday->IsBirthdayActive()) {
        Visual().PlayClickAnimation();
        return;
    }
    DynamicGiftBoxEntity::Unbox();
    GiveCoins(coinAmount);
}

}  // namespace game
