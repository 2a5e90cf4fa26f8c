#include "game/wallet/moneytext.h"

#include "engine/ui/label.h"
#include "game/wallet/playercontroller.h"

namespace game {

void MoneyText::Created() {
    PlayerController::OnMoneyChanged().Add(this, &MoneyText::CountTo);
}

void MoneyText::Enabled() {
    counting.Cancel();
    if (const Player* player = PlayerController::GetPlayer()) Show(player->GetMoney());
}

void MoneyText::CountUpBy(int coins) {
    const int money = PlayerController::GetPlayer()->GetMoney();
    Show(money - coins);
    CountTo(money);
}

void MoneyText::CountTo(int coins) {
    counting.Cancel();
    counting = engine::tween::Value(this, static_cast<float>(shown), static_cast<float>(coins), 1,
                                    [this](float now) { Show(static_cast<int>(now)); });
}

void MoneyText::Show(int coins) {
    shown = coins;
    Need<engine::Label>().SetNumber(coins);
}

}  // namespace game
