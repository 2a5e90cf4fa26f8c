/*
 * Keeps a label at the player's money: at once when enabled, counting when OnMoneyChanged is
 * raised.
 */
#include "game/wallet/moneytext.h"

#include "engine/ui/label.h"
#include "game/ui/countto.h"
#include "game/wallet/playercontroller.h"

namespace game {

void MoneyText::Created() {
    PlayerController::OnMoneyChanged().Add(this, &MoneyText::Follow);
}

void MoneyText::Enabled() {
    // A count still running would write over the number set here.
    counting.Cancel();
    if (const Player* player = PlayerController::GetPlayer()) Need<engine::Label>().SetNumber(player->GetMoney());
}

void MoneyText::CountUpBy(int coins) {
    const int money = PlayerController::GetPlayer()->GetMoney();
    // With 120 in the record and 20 arriving, the label counts from 100 to 120.
    Need<engine::Label>().SetNumber(money - coins);
    Follow(money);
}

void MoneyText::Follow(int coins) {
    counting.Cancel();
    counting = CountTo(this, Need<engine::Label>(), coins, 1);
}

}  // namespace game
