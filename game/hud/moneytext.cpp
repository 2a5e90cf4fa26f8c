/*
 * Writes the player's coins on the label at each change of the money, and when enabled if there is
 * a player.
 */
#include "game/hud/moneytext.h"

#include "engine/ui/label.h"
#include "game/economy/playercontroller.h"

namespace game {

void MoneyText::Created() {
    PlayerController::OnMoneyChanged().Add(this, &MoneyText::Show);
}

void MoneyText::Enabled() {
    if (const Player* player = PlayerController::GetPlayer()) Show(player->GetMoney());
}

void MoneyText::Show(int coins) {
    Need<engine::Label>().SetNumber(coins);
}

}  // namespace game
