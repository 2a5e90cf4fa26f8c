/*
 * Adds up frames and unscaled time, once since the start and once for the current minute. When the
 * total passes the next full minute, Update works out both rates, stores them for the getters,
 * raises the event and then tells the listener, if there is one. All of this lives in one shared
 * state, so Update must be called just once a frame.
 */
#include "services/performance/fpstrackercontroller.h"

#include <cmath>

#include "engine/core/appstatic.h"
#include "services/base/timeutils.h"

namespace services {

namespace {

constexpr double SECONDS_IN_MINUTE = 60;

struct Measure {
    double time = 0;
    std::int64_t frames = 0;
    void Add(double seconds) {
        time += seconds;
        ++frames;
    }
    // The time must be above zero. 3540 frames in 60 seconds give 59.
    int Fps() const { return static_cast<int>(std::nearbyint(static_cast<double>(frames) / time)); }
};

struct Controller {
    Measure total, lastMinute;
    std::int64_t minutesPassed = 0;
    int lastTotalFps = 0, lastMinuteFps = 0;
    IFPSTrackerListener* fpsTracker = nullptr;
};
engine::AppStatic<Controller> controller;

}  // namespace

void FPSTrackerController::SetFpsTracker(IFPSTrackerListener* listener) {
    // The listener is not owned and has to outlive the updates.
    if (!controller->fpsTracker) controller->fpsTracker = listener;
}

void FPSTrackerController::Update() {
    const double time = TimeUtils::UnscaledDeltaTime();
    controller->total.Add(time);
    controller->lastMinute.Add(time);
    // A call counts one minute at most: after a single frame of 150 seconds the second minute
    // follows with the next frame.
    if (controller->total.time < static_cast<double>(controller->minutesPassed + 1) * SECONDS_IN_MINUTE) return;
    const std::int64_t minutes = ++controller->minutesPassed;
    const int total = controller->lastTotalFps = controller->total.Fps();
    const int minute = controller->lastMinuteFps = controller->lastMinute.Fps();
    // Emptied only after its rate has been taken, so the next minute starts from zero.
    controller->lastMinute = {};
    FpsTracked().Raise(minutes, total, minute);
    // The listener is asked anew each minute, and a report it declines is not kept for later.
    if (controller->fpsTracker && controller->fpsTracker->CanSendEvent())
        controller->fpsTracker->Track(static_cast<int>(minutes * 60), total, minute);
}

std::int64_t FPSTrackerController::MinutesPassed() {
    return controller->minutesPassed;
}
int FPSTrackerController::LastTotalFps() {
    return controller->lastTotalFps;
}
int FPSTrackerController::LastMinuteFps() {
    return controller->lastMinuteFps;
}

}  // namespace services
