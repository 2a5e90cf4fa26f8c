/*
 * Reports the frame rate when a session passes set moments. Init gives the shared listener to the
 * controller; when the analytics client is initialized, Activate reads the moments from the "fps"
 * event's configuration. Each report moves on to the next one.
 */
#include "services/analytics/fpstrackerlistener.h"

#include "engine/core/appstatic.h"
#include "engine/core/format.h"
#include "services/analytics/defaultevents.h"
#include "services/analytics/numbertext.h"
#include "services/analytics/vantelwrapper.h"

namespace services {

namespace {
engine::AppStatic<FPSTrackerListener> listener;
}

void FPSTrackerListener::Init() {
    FPSTrackerController::SetFpsTracker(&*listener);
    VantelWrapper::OnInitialized().Add([] { listener->Activate(); });
}

void FPSTrackerListener::Activate() {
    const EventConfig* config = VantelWrapper::GetConfigForEvent("fps");
    const std::string moments = config ? config->GetString("tracked_on", "") : "";
    // "60;300" asks for reports at 60 and 300 seconds; parts that are no number are skipped. The
    // order is kept, so the moments should ascend.
    for (const std::string_view part : engine::Split(moments, ";"))
        if (const auto seconds = ParseInt(part)) trackedOn.push_back(*seconds);
}

// Call this only while CanSendEvent is true, as the index is not checked here.
void FPSTrackerListener::Track(int seconds, int totalFps, int minuteFps) {
    if (seconds < trackedOn[currentlyTrackedIndex]) return;
    ++currentlyTrackedIndex;
    DefaultEvents::TrackFPS(seconds, static_cast<float>(totalFps), static_cast<float>(minuteFps));
}

}  // namespace services
