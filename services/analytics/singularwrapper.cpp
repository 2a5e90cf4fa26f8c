/*
 * Starts Singular with the key from the configuration and sends it app openings, shown ads and ad
 * revenue. AddInitEvent waits for the configuration and calls Init, which sets the library's
 * options, starts it and sets the shared flag that lets TrackEvent through. Update sends
 * first_open some seconds later on a first run.
 */
#include "services/analytics/singularwrapper.h"

#include <algorithm>
#include <cmath>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "platform/analytics/singular.h"
#include "platform/device/device.h"
#include "services/analytics/milestones.h"
#include "services/base/appconfig.h"
#include "services/base/saveddata.h"

namespace services {

using platform::Singular;

namespace {

// That is 12 hours.
constexpr int SESSION_TIMEOUT = 43200;  // seconds

// Kept for the whole app and not in the component, as the static methods need it too.
struct Wrapper {
    bool initialized = false, firstOpenTracked = false;
    engine::Subscription configApplied = 0;
};
engine::AppStatic<Wrapper> wrapper;

}  // namespace

void SingularWrapper::AddInitEvent() {
    wrapper->configApplied = AppConfig::OnConfigInitialized().Add([] {
        // The handler removes itself by the stored subscription, so only the first configuration
        // reaches Init from here.
        AppConfig::OnConfigInitialized().Remove(wrapper->configApplied);
        const AppConfigSettings& settings = AppConfig::Data()->settings;
        Init(settings.singular_api_key, settings.singular_api_secret);
    });
}

void SingularWrapper::Init(const std::string& key, const std::string& secret) {
    if (wrapper->initialized) return;
    // Without both texts the library is not started and initialized stays false, so a later call
    // with both can still start it. Tracking may then have to be resumed first.
    if (key.empty() || secret.empty()) return Singular::StopAllTracking();
    Singular::SetSessionTimeout(SESSION_TIMEOUT);
    if (Singular::IsAllTrackingStopped()) Singular::ResumeAllTracking();
    Singular::SetGlobalProperty("ram", MemoryText(platform::Device::TotalMemory()), true);
    Singular::LimitDataSharing(true);
    Singular::TrackingUnder13();
    Singular::Init(key, secret);
    // Must be set before TrackEvent, which drops events while it is false; app_open would be lost.
    wrapper->initialized = true;
    engine::LogInfo("Singular initialized");
    TrackEvent("app_open");
}

bool SingularWrapper::IsInitialized() {
    return wrapper->initialized;
}

void SingularWrapper::TrackEvent(const std::string& name) {
    if (wrapper->initialized) Singular::Event(name);
}
void SingularWrapper::OnConversionValueUpdated(int value) {
    engine::LogInfo(engine::Format("Singular updated conversion value to {}", value));
}

std::string SingularWrapper::MemoryText(int megabytes) {
    // 3500 MB are about 3.42 GB and give "3"; 300 MB would round to 0 and give "1" instead.
    return std::to_string(std::max(static_cast<int>(std::nearbyint(megabytes / 1024.0)), 1));
}

void SingularWrapper::Update() {
    if (!wrapper->initialized || wrapper->firstOpenTracked || !SavedData::FirstRun()) return;
    // The 5 seconds begin to run only when Singular is initialized, because the check above
    // returns before that.
    if (first_open_timeout >= 0) {
        first_open_timeout -= engine::Time::Delta();
        return;
    }
    TrackEvent("first_open");
    // The flag is shared, so a second component does not send first_open again.
    wrapper->firstOpenTracked = true;
}

void SingularAdTracking::Init() {
    static SingularAdTracking listener;
    AnalyticsHelper::Register(listener);
}

void SingularAdTracking::TrackAdImpressionEvent(const Impression& impression) {
    if (SingularWrapper::IsInitialized()) {
        Singular::Event(
            "ad_finished",
            {{"ad_network", impression.network}, {"ad_type", impression.adType}, {"finished_count", impression.count}});
        // Adds an event of its own at 10, 20, 30, 40 and 50 ads: a count of "30" sends
        // ad_finished_30.
        TrackAdImpressionMilestoneEvents(impression.count, SingularWrapper::TrackEvent);
    }
    const ImpressionData* data = impression.data;
    // The revenue is part of the impression data, so without it there is none to report.
    if (!data) return;
    Singular::AdRevenue({.mediationPlatform = data->ad_platform,
                         .currency = data->currency,
                         .revenue = data->value,
                         .adUnitId = data->ad_unit_id,
                         .adUnitName = data->ad_unit_name,
                         .impressionId = data->impression_id,
                         .networkName = data->ad_source,
                         .placementName = data->ad_placement,
                         .adType = data->ad_format});
}

void SingularAdTracking::TrackAdDayImpressionEvents(int daysSinceFirstLaunch, const Impression& impression) {
    if (SingularWrapper::IsInitialized())
        TrackAdFirst24hImpressions(daysSinceFirstLaunch, impression.count, SingularWrapper::TrackEvent);
}

void SingularAdTracking::TrackFirst30MinutesGameplay() {
    Singular::Event("first_session_30min");
}

}  // namespace services
