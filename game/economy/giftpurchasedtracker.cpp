#include "game/economy/giftpurchasedtracker.h"

#include "engine/core/fields.h"
#include "engine/tween/tween.h"
#include "engine/ui/label.h"

namespace game {

void GiftPurchasedTracker::SetupTrackerOnMarketOpen() {
    purchasedItemsCount = 0;
    container->SetActive(false);
}

void GiftPurchasedTracker::OnGiftPurchase() {
    giftCountText->SetNumber(++purchasedItemsCount);
    container->SetActive(true);
    if (engine::tween::IsTweening(marketHomeButton)) return;
    engine::tween::Scale(*marketHomeButton, marketHomeButton->LocalScale() * 1.25f, 0.2f)
        .PingPong(2)
        .Ease(engine::Ease::OutCubic);
}

void GiftPurchasedTracker::Fields(engine::FieldList& f) {
    f("container", container);
    f("giftCountText", giftCountText);
    f("marketHomeButton", marketHomeButton);
}

}  // namespace game
