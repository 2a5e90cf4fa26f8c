#pragma once
// A tab of the market: things for the room, or confetti.

#include "engine/tween/tween.h"
#include "game/market/raccoonmarketcontroller.h"
#include "game/wallet/categorybase.h"

namespace game {

class MarketCategory : public CategoryBase {
public:
    MarketPurchasableCategory GetMarketPurchasableCategory() const { return category; }
    void AnimateCategorySelection(float height, float duration);  // the picture on the tab moves there

    void Fields(engine::FieldList& f) override;

private:
    MarketPurchasableCategory category = MarketPurchasableCategory::Items;
    engine::Ref<engine::GameObject> visual;
    engine::Tween selectionAnimation;
};

}  // namespace game
