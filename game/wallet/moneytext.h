#pragma once
// Shows the player's coins on a screen that covers the purse.

#include "engine/core/component.h"
#include "engine/tween/tween.h"

namespace game {

class MoneyText : public engine::Component {
public:
    void CountUpBy(int coins);  // they are the player's already, and just arrive

    void Created() override;
    void Enabled() override;

private:
    void Follow(int coins);

    engine::Tween counting;
};

}  // namespace game
