/*
 * Passes shown ads and their revenue on to DefaultEvents, each with the total that AdServices
 * gives at that moment. Init registers one static tracker, which outlives the call.
 */
#include "services/analytics/vanteladtracker.h"

#include "services/ads/adservices.h"
#include "services/analytics/defaultevents.h"

namespace services {

void VantelAdTracker::Init() {
    static VantelAdTracker tracker;
    AnalyticsHelper::Register(tracker);
}

void VantelAdTracker::TrackAdImpressionEvent(const Impression& impression) {
    DefaultEvents::TrackAdImpression(impression, AdServices::GetShown().Total());
}
void VantelAdTracker::TrackAdRevenueEvent(const Impression& impression) {
    DefaultEvents::TrackAdRevenue(impression, AdServices::GetShown().Total());
}

}  // namespace services
