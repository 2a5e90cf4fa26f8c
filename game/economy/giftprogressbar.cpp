#include "game/economy/giftprogressbar.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/ui/button.h"

namespace game {

void GiftProgressBar::OnGiftButtonPressed() {}

void GiftProgressBar::CollectGiftIfNotCollectedYet(std::function<void()> actionOnFinish) {
    actionOnFinish();
}

void GiftProgressBar::Fields(engine::FieldList& f) {
    f("animateOnGiftGained", animateOnGiftGained);
    f("delay", delay);
    f("homeButton", homeButton);
    f("nextLevelButton", nextLevelButton);
}

void GiftProgressBar::Operations(engine::OperationList& o) {
    o("OnGiftButtonPressed", &GiftProgressBar::OnGiftButtonPressed);
}

}  // namespace game
