#pragma once
// The countdown ring of the offer to go on after a loss. Each offer ends once: with ResetTimer, when the player goes
// on, or with the end event, when the time is up or the offer was declined.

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
    void ResetTimer();     // cancelled, full again
    void RaiseTimerEnd();  // the offer was declined or its film not seen to the end; stops the countdown
    bool IsOffered() const { return offered; }

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void Show(float share);

    float timerDuration = 5;  // seconds
    engine::Ref<engine::Image> timerImage;
    engine::Ref<engine::Label> timerText;  // may be missing
    engine::WiredEvent timerEndEvent;
    engine::Tween timer;
    bool offered = false;
};

}  // namespace game
