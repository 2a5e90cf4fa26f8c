/*
 * On a first run, starts a routine on the given component that compares the session's playing time
 * with 30 minutes frame by frame, tells the trackers once when it is reached, and ends.
 */
#include "services/analytics/firstsessiontracker.h"

#include "services/analytics/analyticshelper.h"
#include "services/base/saveddata.h"
#include "services/base/timeutils.h"

namespace services {

namespace {
constexpr double THIRTY_MINUTES_IN_SECONDS = 1800;
}

void FirstSessionTracker::Init(engine::Component& owner) {
    if (SavedData::FirstRun()) owner.Start(Wait());
}

engine::Routine FirstSessionTracker::Wait() {
    while (TimeUtils::SessionPlaytime() < THIRTY_MINUTES_IN_SECONDS) co_await engine::NextFrame();
    AnalyticsHelper::TrackFirst30MinutesGameplay();
}

}  // namespace services
