#include "game/minigames/stage/timercontroller.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace game {

void TimerController::StartTimer() {}
void TimerController::AddTime(float) {}
void TimerController::ResetTimer() {
    timer.Cancel();
}

void TimerController::RaiseTimerEnd() {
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
    o("RaiseTimerEnd", &TimerController::RaiseTimerEnd);
}

}  // namespace game
