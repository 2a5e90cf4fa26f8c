#pragma once
// A present with a piece of clothing that the player does not own yet, or with coins for who owns them all.

#include "game/economy/dynamicgiftboxentity.h"

namespace game {

class ClothesGiftBoxEntity : public DynamicGiftBoxEntity {
public:
    void Show(const DynamicGiftBox& box) override;
    void Fields(engine::FieldList& f) override;

protected:
    void Unbox() override;

private:
    int coins = 0;                                   // that lie beside the clothes
    engine::Vec2 coinsToGiveInsteadClothes{15, 30};  // from x to y
};

}  // namespace game
