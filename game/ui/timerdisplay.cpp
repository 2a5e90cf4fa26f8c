/*
 * Turns a remaining time into a text and the filled part of a bar.
 */
#include "game/ui/timerdisplay.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/shell/extensionmethods.h"

namespace game {

void TimerDisplay::Show(float secondsLeft, float secondsTotal) {
    const float left = std::max(secondsLeft, 0.f);
    timerLeftText->SetText(TimerText(left));
    // With 30 of 120 seconds left the bar is at 0.75; without a positive total it is full.
    timerBarImage->SetFillAmount(secondsTotal > 0 ? 1 - left / secondsTotal : 1);
}

void TimerDisplay::Fields(engine::FieldList& f) {
    f("timerLeftText", timerLeftText);
    f("timerBarImage", timerBarImage);
}

}  // namespace game
