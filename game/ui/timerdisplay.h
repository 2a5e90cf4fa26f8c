#pragma once
// How long something still takes: "3 min", "20 h", and a bar that fills. On timers in the scene and in the columns of
// the pop-ups that offer to shorten a wait.

#include "engine/core/component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class TimerDisplay : public engine::Component {
public:
    void Show(float secondsLeft, float secondsTotal);

    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::Label> timerLeftText;
    engine::Ref<engine::Image> timerBarImage;
};

}  // namespace game
