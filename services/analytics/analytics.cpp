/*
 * Starts the analytics at launch by calling, one after the other, the set-up step of each
 * listener, tracker and package, and registers their self-tests last. It keeps no state; whatever
 * a step sets up lives in that step's own class.
 */
#include "services/analytics/analytics.h"

#include "services/analytics/analyticstests.h"
#include "services/analytics/basepackageconnector.h"
#include "services/analytics/firebasewrapper.h"
#include "services/analytics/fpstrackerlistener.h"
#include "services/analytics/packageversions.h"
#include "services/analytics/singularwrapper.h"
#include "services/analytics/vanteladtracker.h"

namespace services {

void ConnectAnalytics() {
    BasePackageConnector::Init();
    FPSTrackerListener::Init();
    VantelAdTracker::Init();
    FirebaseAdTrackingListener::Init();
    SingularAdTracking::Init();
    SingularWrapper::AddInitEvent();
    AddAnalyticsPackageVersions();
    RegisterAnalyticsTests();
}

}  // namespace services
