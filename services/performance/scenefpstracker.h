#pragma once
// Measures the frame rate of its scene for ten seconds, soon after the scene has begun, and reports it once for each
// place and installation. While the testers' console is open it shows the figure instead.

#include <string>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/ui/label.h"

namespace services {

class SceneFPSTracker : public engine::Component {
public:
    static constexpr float DEFAULT_DELAY = 5, DEFAULT_MEASURE_DURATION = 10,
                           DEFAULT_TEXT_SHOW_DURATION = 10;  // seconds

    bool autoStart = true;
    std::string locationName = "default";  // that is the scene's name
    engine::Event<int> FpsTracked;

    void StartMeasuring(float delay = DEFAULT_DELAY);
    void StartMeasuring(float delay, std::string location);
    void StopMeasuring(bool shouldTrack);

    bool IsAlreadyTracked() const;
    std::string GetTrackingLocation() const;
    std::string GetFormattedSaveKey() const;

    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);
    void Created() override;
    void Started() override;
    void Update() override;

private:
    void Begin();
    void Report();
    void ShowOnScreen(int average);

    static inline engine::Ref<SceneFPSTracker> instance;
    int framesElapsed = 0;
    float measureTime = 0;
    bool measuringInProgress = false;
    engine::Ref<engine::Label> debugText;
};

}  // namespace services
