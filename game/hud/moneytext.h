#pragma once
// Shows the player's coins on a screen that covers the purse.

#include "engine/core/component.h"

namespace game {

class MoneyText : public engine::Component {
public:
    void Created() override;
    void Enabled() override;

private:
    void Show(int coins);
};

}  // namespace game
