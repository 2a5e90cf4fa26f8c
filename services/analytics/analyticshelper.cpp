/*
 * Passes ad impressions, ad revenue and the half-hour mark of play to the registered trackers that
 * a bit mask selects. Callers give the raw event type, and each method drops the types it isn't
 * meant for, so one notice can be offered to both ad methods. The impression handed on is put
 * together once per call and shared by the trackers. The running total of ads comes from saved
 * data and is raised by a separate call, not by tracking an impression.
 */
#include "services/analytics/analyticshelper.h"

#include "engine/core/appstatic.h"
#include "services/ads/adservices.h"
#include "services/base/saveddata.h"
#include "services/base/systemutils.h"

namespace services {

namespace {

constexpr double kDay = 86400;  // seconds
constexpr const char* TOTAL_ADS_SHOWED_SAVE_KEY = "total_ads_finished";

engine::AppStatic<std::vector<Tracker*>> trackersOfAll;

// A tracker is called only if all its flags are in the mask. With mask 5 (firebase and vantel),
// singular gives 2 & ~5 = 2 and is passed over, while vantel gives 4 & ~5 = 0 and is called.
template <class Call>
void ForAll(int mask, Call call) {
    for (Tracker* tracker : *trackersOfAll)
        if ((tracker->GetTracker() & ~mask) == 0) call(*tracker);
}

// The result keeps the data pointer as it is, so it must not outlive the caller's data. A null
// location becomes an empty text.
Tracker::Impression ImpressionOf(const std::string& network, const AdLocationKeyword* location,
                                 const std::string& adType, const ImpressionData* data) {
    return {network, adType, SavedData::GetString(TOTAL_ADS_SHOWED_SAVE_KEY),
            location ? std::string(location->keyword) : std::string(), data};
}

}  // namespace

void AnalyticsHelper::Register(Tracker& tracker) {
    trackersOfAll->push_back(&tracker);
}

void AnalyticsHelper::IncreaseAdImpressionCounter() {
    SavedData::SetInt(TOTAL_ADS_SHOWED_SAVE_KEY, SavedData::GetInt(TOTAL_ADS_SHOWED_SAVE_KEY) + 1);
}

bool AnalyticsHelper::CheckAdType(const std::string& adType) {
    return adType == "interstitial" || adType == "interstitial_video" || adType == "video" || adType == "playable";
}

void AnalyticsHelper::TrackAdImpressions(const std::string& network, const std::string& eventType,
                                         const AdLocationKeyword* location, const std::string& adType,
                                         const ImpressionData* data, int trackers) {
    if (adType == "panel" || eventType != "show") return;
    const Tracker::Impression impression = ImpressionOf(network, location, adType, data);
    ForAll(trackers, [&](Tracker& tracker) { tracker.TrackAdImpressionEvent(impression); });
    // The notice to the ad services goes out for full-screen types alone, whatever the mask is,
    // and before the checks below can end the method.
    if (CheckAdType(adType)) AdServices::OnAdImpression()();
    const double firstLaunch = SavedData::FirstLaunchTimestamp();
    if (firstLaunch <= 0) return;
    // The cast drops the fraction, so these are full days of 24 hours and not calendar days:
    // 180000 seconds after the first launch give 180000 / 86400 = 2.08, hence day 2.
    const int days = static_cast<int>((static_cast<double>(SystemUtils::GetUnixTime()) - firstLaunch) / kDay);
    if (days < 0) return;  // the clock was set back
    ForAll(trackers, [&](Tracker& tracker) { tracker.TrackAdDayImpressionEvents(days, impression); });
}

void AnalyticsHelper::TrackAdRevenueEvents(const std::string& network, const std::string& eventType,
                                           const AdLocationKeyword* location, const std::string& adType,
                                           const ImpressionData* data, int trackers) {
    if (eventType != "revenue" || !data) return;
    const Tracker::Impression impression = ImpressionOf(network, location, adType, data);
    ForAll(trackers, [&](Tracker& tracker) { tracker.TrackAdRevenueEvent(impression); });
}

void AnalyticsHelper::TrackFirst30MinutesGameplay(int trackers) {
    ForAll(trackers, [](Tracker& tracker) { tracker.TrackFirst30MinutesGameplay(); });
}

}  // namespace services
