#pragma once
// Three, two, one, go: shows one picture after another, then lets the dog ride.

#include <vector>

#include "game/shell/monosingleton.h"

namespace game::runner {

class CountdownController : public MonoSingleton<CountdownController> {
public:
    bool GetCountdownFinished() const { return countdownFinished; }
    void SetCountdownPause(bool state) { pause = state; }

    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    std::vector<engine::Ref<engine::GameObject>> steps;  // they vanish by themselves
    float frequency = 1;                                 // seconds between two
    std::size_t currentStep = 0;
    float timeSinceLastStep = 0;
    bool countdownFinished = false, pause = false;
};

}  // namespace game::runner
