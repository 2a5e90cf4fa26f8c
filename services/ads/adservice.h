#pragma once
// An ad network as the game uses it. Each network derives its adapter from this, answers loads and shows, and tells
// here what its library reports; AdServices decides what is loaded and shown, and when.
//
// A show ends when the adapter leaves State::ShowingAd. Should the library never tell the end, the show counts as seen
// after five seconds in which the game ran: no frame of the game runs under a full-screen ad.

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "services/ads/addata.h"
#include "services/ads/adlocation.h"
#include "services/analytics/analyticshelper.h"
#include "services/base/appconfigdata.h"

namespace services {

class InGameAdUnit;

struct AdPreferences {
    enum class BannerSizeOptions { Small, Large, Smart };
    enum class BannerPositionOptions { Top, Bottom };
    BannerSizeOptions bannerSize = BannerSizeOptions::Small;
    BannerPositionOptions bannerPosition = BannerPositionOptions::Bottom;
};

class AdService {
public:
    static constexpr int SERVICE_IRONSOURCE = 7, SERVICE_PEXOADS = 17, SERVICE_TEST_ADS = 100;

    static constexpr std::string_view EVENT_REQUEST = "request", EVENT_LOADED = "load", EVENT_SHOW = "show",
                                      EVENT_REVENUE = "revenue", EVENT_CLICK = "click", EVENT_FINISHED = "finished";

    enum class State { Disabled, Enabled, ShowingAd };

    explicit AdService(int serviceId) : service_id(serviceId) {}
    virtual ~AdService() = default;
    AdService(const AdService&) = delete;
    AdService& operator=(const AdService&) = delete;

    virtual void SetData(const AppConfigAdNetwork& network);
    virtual void Init() {}
    virtual void OnApplicationPause(bool /*paused*/) {}
    virtual bool LoadAd(AdData& ad, const AdPreferences& preferences) = 0;
    virtual bool ShowAd(AdData& ad);  // overrides call this first
    virtual bool ShowInGameAd(AdData& ad, InGameAdUnit& unit);
    virtual void HidePanelAd(bool /*showAnimation*/) {}
    virtual void HideBannerAd() {}
    virtual void Update();

    // What the library reports, for the ad with this key or, without one, for all of the type.
    void SetAdLoaded(std::string_view type, std::string_view key = {}) { ForAll(type, key, &AdData::SetLoaded); }
    void SetAdCached(std::string_view type, std::string_view key = {}) { ForAll(type, key, &AdData::SetCached); }
    void SetAdEmpty(std::string_view type, std::string_view key = {}) { ForAll(type, key, &AdData::SetEmpty); }
    void AdCompleted(bool completed);
    void TrackEvent(std::string_view eventType, const std::string& adType, const ImpressionData* data = nullptr);
    void TrackAdLoaded(const AdData* ad, const std::string& failReason = {});

    std::optional<int> MaxAttempts(std::string_view adType) const;  // none: the type has no limit of its own
    std::optional<double> ImpressionRate(std::string_view adType) const;

    const int service_id;
    State state = State::Disabled;
    std::string title;
    std::vector<std::shared_ptr<AdData>> ads;
    const AdLocation* locationShowing = nullptr;  // or shown last, as is the ad
    AdData* adShowing = nullptr;
    bool adCompleted = false;  // the last one
    std::optional<AppConfigAdImpressionRate> adImpressionRate;

protected:
    static void UpdateSessionAdStats(std::string_view adType);

private:
    void ForAll(std::string_view type, std::string_view key, void (AdData::*report)());

    AppConfigAdNetworkSettings settings;
    float adFailedTimeout = 0;  // seconds
    double adShowStart = 0;
};

}  // namespace services
