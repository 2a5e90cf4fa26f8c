/*
 * Swings an object's scale around its size at rest along a sine wave. StartPulsate launches a
 * coroutine that waits out the delay, measures the size at rest and sets shouldPulsate; from then
 * on Update derives the scale from the time since startTime. Starting and unpausing both reset
 * startTime, so the wave sets in at phase 0, which is the size at rest.
 */
#include "game/ui/pulsate.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/core/time.h"

namespace game {

using namespace engine;

void Pulsate::StartPulsate(bool useDelay) {
    if (!shouldPulsate) pulsatingCoroutine = Start(BeginPulsating(useDelay));
}

Routine Pulsate::BeginPulsating(bool useDelay) {
    if (useDelay) co_await Seconds(delay);
    if (!isPaused) InitializePulsate();  // under a finger it is not at rest
    ResetScaleStartPoint();
    shouldPulsate = true;
}

void Pulsate::InitializePulsate() {
    // Measured once only: a second reading could catch the object in mid-swing and take that for
    // its size at rest.
    if (transformToScale) return;
    transformToScale = pulsateContainer ? pulsateContainer : Ref<GameObject>(&object());
    initialScale = transformToScale->LocalScale();
}

void Pulsate::StopPulsate() {
    if (!shouldPulsate) return;
    Stop(pulsatingCoroutine);
    if (transformToScale) transformToScale->SetLocalScale(initialScale);
    shouldPulsate = false;
}

void Pulsate::UnpausePulsate() {
    isPaused = false;
    // A start that fell into the pause has skipped the measuring. It is made up for here, before
    // Update needs transformToScale.
    if (shouldPulsate) InitializePulsate();
    ResetScaleStartPoint();
}

void Pulsate::ResetScaleStartPoint() {
    startTime = Time::UnscaledNow();
}

void Pulsate::Enabled() {
    if (autoStart) StartPulsate(true);
}

void Pulsate::Disabled() {
    shouldPulsate = false;
    if (transformToScale) transformToScale->SetLocalScale(initialScale);
}

void Pulsate::Update() {
    if (!shouldPulsate || isPaused) return;
    // Subtracted as doubles and narrowed afterwards, which keeps the phase fine after long
    // running. With frequency 5 and amplitude 0.1, 0.314 s give a phase of 1.57, a sine of 1 and
    // 1.1 times the size at rest.
    const auto phase = static_cast<float>(frequency * (Time::UnscaledNow() - startTime));
    transformToScale->SetLocalScale(initialScale * (1 + amplitude * std::sin(phase)));
}

void Pulsate::Fields(FieldList& f) {
    Component::Fields(f);
    f("frequency", frequency);
    f("amplitude", amplitude);
    f("delay", delay);
    f("autoStart", autoStart);
    f("pulsateContainer", pulsateContainer);
}

void Pulsate::Operations(OperationList& o) {
    Component::Operations(o);
    o("StartPulsate", &Pulsate::StartPulsate);
    o("StopPulsate", &Pulsate::StopPulsate);
    o("PausePulsate", &Pulsate::PausePulsate);
    o("UnpausePulsate", &Pulsate::UnpausePulsate);
}

}  // namespace game
