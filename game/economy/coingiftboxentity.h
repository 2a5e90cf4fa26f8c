#pragma once
// A present with coins.

#include "game/economy/dynamicgiftboxentity.h"

namespace game {

class CoinGiftBoxEntity : public DynamicGiftBoxEntity {
public:
    void Show(const DynamicGiftBox& box) override;

protected:
    void Unbox() override;  // during a birthday it only gives way

private:
    int coinAmount = 0;
};

}  // namespace game
