#pragma once
// A steady breathing size that asks to be pressed. Pressing holds it; it goes on afterwards.

#include "engine/core/component.h"
#include "engine/core/math.h"

namespace game {

class Pulsate : public engine::Component {
public:
    void StartPulsate(bool useDelay);
    void StopPulsate();  // back to the size at rest; one that still waits for its delay is not stopped
    void PausePulsate() { isPaused = true; }
    void UnpausePulsate();
    void ResetScaleStartPoint();
    void InitializePulsate();

    void Enabled() override;
    void Disabled() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    engine::Routine BeginPulsating(bool useDelay);

    float frequency = 5;     // radians per second
    float amplitude = 0.1f;  // share of the size at rest
    float delay = 0;         // seconds
    bool autoStart = false;
    engine::Ref<engine::GameObject> pulsateContainer;  // the object to scale; its own unless set

    engine::Ref<engine::GameObject> transformToScale;  // once its size at rest is known
    engine::Vec3 initialScale{1};
    bool shouldPulsate = false, isPaused = false;
    double startTime = 0;  // unscaled
    engine::RoutineHandle pulsatingCoroutine;
};

}  // namespace game
