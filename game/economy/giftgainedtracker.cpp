/*
 * Hides its container when enabled, then asks GiftStatus for the room's count and shows the number
 * if it is above zero; calling TryToShowGainedGifts again refreshes the number but does not hide
 * it.
 */
#include "game/economy/giftgainedtracker.h"

#include "engine/core/fields.h"
#include "engine/ui/label.h"
#include "game/shell/giftstatus.h"

namespace game {

void GiftGainedTracker::Enabled() {
    container->SetActive(false);
    TryToShowGainedGifts();
}

void GiftGainedTracker::TryToShowGainedGifts() {
    const int count = GiftStatus::GetGiftGainedCount(room);
    if (count <= 0) return;
    container->SetActive(true);
    giftCountText->SetNumber(count);
}

void GiftGainedTracker::Fields(engine::FieldList& f) {
    f("room", room);
    f("container", container);
    f("giftCountText", giftCountText);
}

}  // namespace game
