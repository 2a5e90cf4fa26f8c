#pragma once
// How many things were bought during this visit of the market, on its way out.

#include "engine/core/component.h"

namespace engine {
class Label;
}

namespace game {

class GiftPurchasedTracker : public engine::Component {
public:
    void SetupTrackerOnMarketOpen();
    void OnGiftPurchase();

    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::GameObject> container;  // only shown with something bought
    engine::Ref<engine::Label> giftCountText;
    engine::Ref<engine::GameObject> marketHomeButton;
    int purchasedItemsCount = 0;
};

}  // namespace game
