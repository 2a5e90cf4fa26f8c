#pragma once
// The countdown ring of the offer to go on after a loss.

#include "engine/core/wiredevent.h"
#include "engine/tween/tween.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class TimerController : public MonoSingleton<TimerController> {
public:
    void StartTimer();
    void PauseTimer() { timer.Pause(); }
    void ResumeTimer() { timer.Resume(); }
    void AddTime(float seconds);
    void ResetTimer();     // cancelled, full again
    void RaiseTimerEnd();  // the offer was declined or its film not seen to the end; stops the countdown

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    float timerDuration = 5;  // seconds
    engine::Ref<engine::Image> timerImage;
    engine::Ref<engine::Label> timerText;  // may be missing
    engine::WiredEvent timerEndEvent;
    engine::Tween timer;
};

}  // namespace game
