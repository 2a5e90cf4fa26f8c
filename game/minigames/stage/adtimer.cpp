/*
 * Runs a slider from full to empty and then raises an event. StartTimer only stores the times; the
 * countdown itself begins in Enabled, so StartTimer has to come before the object is enabled.
 */
#include "game/minigames/stage/adtimer.h"

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/ui/slider.h"

namespace game {

void AdTimer::StartTimer(float seconds, float delaySeconds) {
    time = seconds;
    delay = delaySeconds;
    shouldStart = true;
}

void AdTimer::Enabled() {
    if (shouldStart) Start(CountDown());
}

engine::Routine AdTimer::CountDown() {
    slider->SetValue(1);
    co_await engine::Seconds(delay);
    for (float counted = 0; counted < time;) {
        co_await engine::NextFrame();
        counted += engine::Time::Delta();
        // With a time of 10, 4 counted seconds leave the slider at 0.6. A time of 0 skips the loop
        // and with it the division.
        slider->SetValue(engine::Clamp01(1 - counted / time));
    }
    shouldStart = false;
    onFinishEvent.Raise();
}

void AdTimer::Fields(engine::FieldList& f) {
    f("slider", slider);
    f("onFinishEvent", onFinishEvent);
    f("time", time);
    f("delay", delay);
    f("shouldStart", shouldStart);
}

}  // namespace game
