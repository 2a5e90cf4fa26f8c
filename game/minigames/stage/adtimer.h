#pragma once
// Shows on a slider how long an offer stands. The countdown begins when its object is shown next.

#include "engine/core/component.h"
#include "engine/core/wiredevent.h"

namespace engine {
class Slider;
}

namespace game {

class AdTimer : public engine::Component {
public:
    void StartTimer(float seconds, float delaySeconds);

    void Enabled() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Routine CountDown();

    engine::Ref<engine::Slider> slider;
    engine::WiredEvent onFinishEvent;
    float time = 0, delay = 0;
    bool shouldStart = false;
};

}  // namespace game
