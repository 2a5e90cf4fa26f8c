#pragma once
// Sends the frame rate at the moments of a session for which the analytics service asks.

#include <vector>

#include "services/performance/fpstrackercontroller.h"

namespace services {

class FPSTrackerListener : public IFPSTrackerListener {
public:
    static void Init();

    bool CanSendEvent() const override { return currentlyTrackedIndex < trackedOn.size(); }
    void Track(int seconds, int totalFps, int minuteFps) override;

private:
    void Activate();

    std::vector<int> trackedOn;  // seconds of play
    std::size_t currentlyTrackedIndex = 0;
};

}  // namespace services
