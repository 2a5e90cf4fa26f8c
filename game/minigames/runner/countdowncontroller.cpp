/*
 * Holds the run back until the pictures are through, then releases MovementController. With four
 * steps and a frequency of 1 they come up at about 0, 1, 2 and 3 seconds.
 */
#include "game/minigames/runner/countdowncontroller.h"

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "game/minigames/runner/movementcontroller.h"

namespace game::runner {

void CountdownController::Started() {
    steps.at(0)->SetActive(true);
    currentStep = 1;
}

void CountdownController::Update() {
    if (pause || countdownFinished) return;
    timeSinceLastStep += engine::Time::Delta();
    if (currentStep == steps.size()) {
        // Must be set before the next call, since SetGamePause(false) refuses to resume without
        // it.
        countdownFinished = true;
        MovementController::The().SetGamePause(false);
    } else if (timeSinceLastStep >= frequency) {
        steps[currentStep++]->SetActive(true);
        timeSinceLastStep = 0;
    }
}

void CountdownController::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("steps", steps);
    f("frequency", frequency);
}

}  // namespace game::runner
