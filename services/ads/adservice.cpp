/*
 * Holds what the ad networks have in common: the course of a show, the reports from their
 * libraries, and the settings per ad type. ShowAd records the ad, its place and the start time but
 * leaves the state alone; once the state is ShowingAd, Update counts down until AdCompleted
 * settles the result and returns the state to Enabled. TrackEvent passes reports on with the place
 * noted by the last ShowAd, so that call has to come before the events of a show.
 */
#include "services/ads/adservice.h"

#include "engine/core/time.h"
#include "services/ads/adservices.h"
#include "services/analytics/vantellistener.h"
#include "services/base/appconfig.h"
#include "services/base/timeutils.h"
#include "services/debug/debugconsole.h"

namespace services {

namespace {

constexpr float AD_FAILED_TIMEOUT = 5;  // seconds of running frames

// Without a configuration, requests are not tracked.
bool TracksRequests() {
    const AppConfigData* config = AppConfig::Data();
    return config && config->settings.ad_requests_tracker_enabled;
}

float RewardTime() {
    const AppConfigData* config = AppConfig::Data();
    // Falls back on the default that a fresh settings object carries.
    return config ? config->settings.ad_reward_time : AppConfigSettings().ad_reward_time;
}

}  // namespace

void AdService::SetData(const AppConfigAdNetwork& network) {
    title = network.title;
    settings = network.settings;
}

// --- shows -----------------------------------------------------------------------------------------------------------

bool AdService::ShowAd(AdData& ad) {
    adFailedTimeout = AD_FAILED_TIMEOUT;
    adShowing = &ad;
    adCompleted = false;
    adShowStart = engine::Time::Device();
    // Copied now, because the ad is shared by several places and its adLocation can change later.
    locationShowing = ad.adLocation;
    return true;
}

bool AdService::ShowInGameAd(AdData& ad, InGameAdUnit&) {
    // A virtual call, so an adapter's override of ShowAd runs here too.
    ShowAd(ad);
    return true;
}

void AdService::Update() {
    if (state != State::ShowingAd) return;
    adFailedTimeout -= TimeUtils::CappedUnscaledDeltaTime();
    // AdCompleted changes the state, so the next Update returns early and the timeout fires once
    // per show.
    if (adFailedTimeout <= 0) AdCompleted(true);
}

void AdService::AdCompleted(bool completed) {
    // A show reported as broken off still counts if it lasted longer than the reward time: with 20
    // seconds set, 25 are enough and exactly 20 are not. The result is written before the state
    // changes, so whoever sees the show end finds it in place.
    adCompleted = completed || engine::Time::Device() - adShowStart > RewardTime();
    state = State::Enabled;
    if (adShowing) DebugConsole::UpdateLastAdInfo(title, adShowing->type, adCompleted);
}

// --- reports ---------------------------------------------------------------------------------------------------------

void AdService::ForAll(std::string_view type, std::string_view key, void (AdData::*report)()) {
    for (const std::shared_ptr<AdData>& ad : ads)
        if (ad->type == type && (key.empty() || ad->key == key)) (*ad.*report)();
}

void AdService::TrackEvent(std::string_view eventType, const std::string& adType, const ImpressionData* data) {
    if (eventType == EVENT_REQUEST && !TracksRequests()) return;
    const std::string event(eventType);
    const AdLocationKeyword keyword{locationShowing ? std::string_view(locationShowing->keyword) : std::string_view()};
    // Points at a local that only views the keyword, so it is good for this call alone. Null means
    // that no place is known.
    const AdLocationKeyword* location = locationShowing ? &keyword : nullptr;
    if (eventType == EVENT_SHOW) {
        UpdateSessionAdStats(adType);
        AnalyticsHelper::IncreaseAdImpressionCounter();
    }
    AnalyticsHelper::TrackAdImpressions(title, event, location, adType, data);
    if (eventType == EVENT_REVENUE) AnalyticsHelper::TrackAdRevenueEvents(title, event, location, adType, data);
    // The listeners below are given locationShowing->keyword, which cannot be read without a
    // place.
    if (!location) return;
    const std::string source = data ? data->ad_source : "";
    if (eventType == EVENT_CLICK)
        VantelListener::Tell(&IVantelBaseListener::TrackAdClick, title, source, adType, locationShowing->keyword);
    if (eventType == EVENT_FINISHED)
        VantelListener::Tell(&IVantelBaseListener::TrackAdFinished, title, source, adType, locationShowing->keyword);
}

void AdService::TrackAdLoaded(const AdData* ad, const std::string& failReason) {
    if (!ad) return;
    // State and attempt are read from the ad, so SetAdLoaded or SetAdEmpty has to run first; after
    // a success attempt is -1.
    VantelListener::Tell(&IVantelBaseListener::TrackAdLoaded, ad->loadTime, ad->state == AdData::State::Loaded,
                         failReason, ad->attempt, title, ad->type);
}

void AdService::UpdateSessionAdStats(std::string_view adType) {
    AdServices::Shown& shown = AdServices::GetShown();
    // Banners, panels, static ads and "more_apps" have no counter and change nothing.
    if (adType == AdData::TYPE_INTERSTITIAL) ++shown.interstitials;
    if (adType == AdData::TYPE_INTERSTITIAL_VIDEO) ++shown.interstitialVideos;
    if (adType == AdData::TYPE_VIDEO) ++shown.rewardedVideos;
    if (adType == AdData::TYPE_PLAYABLE) ++shown.playables;
    if (adType == AdData::TYPE_IN_GAME) ++shown.inGameAds;
}

// --- what the configuration says about a type ------------------------------------------------------------------------

std::optional<int> AdService::MaxAttempts(std::string_view adType) const {
    if (adType == AdData::TYPE_INTERSTITIAL) return settings.max_interstitial_attempts;
    if (adType == AdData::TYPE_INTERSTITIAL_VIDEO) return settings.max_interstitial_video_attempts;
    if (adType == AdData::TYPE_VIDEO) return settings.max_rewarded_video_attempts;
    if (adType == AdData::TYPE_PANEL) return settings.max_panel_attempts;
    if (adType == AdData::TYPE_BANNER) return settings.max_banner_attempts;
    if (adType == AdData::TYPE_IN_GAME) return settings.max_in_game_attempts;
    // Reached by "static", "more_apps" and "playable", among others; AdData::SetAdService then
    // leaves the ad's limit as it was.
    return std::nullopt;
}

std::optional<double> AdService::ImpressionRate(std::string_view adType) const {
    // Having no rates at all is answered like an unknown type, with nullopt, which a caller can
    // tell from a rate of 0.
    if (!adImpressionRate) return std::nullopt;
    const AppConfigAdImpressionRate& rate = *adImpressionRate;
    if (adType == AdData::TYPE_INTERSTITIAL) return rate.interstitial;
    if (adType == AdData::TYPE_INTERSTITIAL_VIDEO) return rate.interstitial_video;
    if (adType == AdData::TYPE_STATIC) return rate.static_;
    if (adType == AdData::TYPE_VIDEO) return rate.video;
    if (adType == AdData::TYPE_BANNER) return rate.banner;
    if (adType == AdData::TYPE_MORE_APPS) return rate.more_apps;
    if (adType == AdData::TYPE_PANEL) return rate.panel;
    if (adType == AdData::TYPE_PLAYABLE) return rate.playable;
    return std::nullopt;
}

}  // namespace services
