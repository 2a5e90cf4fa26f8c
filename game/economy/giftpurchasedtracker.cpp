/*
 * Counts purchases and shows the number from the first one on; SetupTrackerOnMarketOpen must run
 * at each opening, or the count of the last visit goes on.
 */
#include "game/economy/giftpurchasedtracker.h"

#include "engine/core/fields.h"
#include "engine/ui/label.h"
#include "game/ui/pulse.h"

namespace game {

void GiftPurchasedTracker::SetupTrackerOnMarketOpen() {
    purchasedItemsCount = 0;
    container->SetActive(false);
}

void GiftPurchasedTracker::OnGiftPurchase() {
    giftCountText->SetNumber(++purchasedItemsCount);
    container->SetActive(true);
    Pulse(*marketHomeButton, 1.25f, 0.2f, engine::Ease::OutCubic);
}

void GiftPurchasedTracker::Fields(engine::FieldList& f) {
    f("container", container);
    f("giftCountText", giftCountText);
    f("marketHomeButton", marketHomeButton);
}

}  // namespace game
