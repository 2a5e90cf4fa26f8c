/*
 * Runs the countdown of an offer and raises its end at most once for each start. StartTimer sets
 * offered, and either ResetTimer or RaiseTimerEnd clears it; after that, RaiseTimerEnd does
 * nothing.
 */
#include "game/minigames/stage/timercontroller.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace game {

void TimerController::StartTimer() {
    offered = true;
    timer.Cancel();
    // The countdown begins at the picture's present fill, which ResetTimer leaves at 1.
    timer = engine::tween::Value(this, timerImage->FillAmount(), 0, timerDuration, [this](float share) {
                Show(share);
            }).OnComplete([this] { RaiseTimerEnd(); });
}

void TimerController::Show(float share) {
    timerImage->SetFillAmount(share);
    // Rounding up keeps 0 for the very end: with 10 seconds, a share of 0.55 shows 6 and one of
    // 0.01 still shows 1.
    if (timerText) timerText->SetNumber(static_cast<int>(std::ceil(share * timerDuration)));
}

void TimerController::ResetTimer() {
    offered = false;
    timer.Cancel();
    Show(1);
}

void TimerController::RaiseTimerEnd() {
    if (!offered) return;
    // Cleared before the event is raised, so a listener that comes back here returns at once.
    offered = false;
    timer.Cancel();
    timerEndEvent.Raise();
}

void TimerController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("timerDuration", timerDuration);
    f("timerImage", timerImage);
    f("timerText", timerText);
    f("timerEndEvent", timerEndEvent);
}

void TimerController::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("StartTimer", &TimerController::StartTimer);
    o("ResetTimer", &TimerController::ResetTimer);
    o("RaiseTimerEnd", &TimerController::RaiseTimerEnd);
}

}  // namespace game
