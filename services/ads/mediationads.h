#pragma once
// The ad units of the mediation library: each starts loads and shows, and tells its network what became of them.

#include <optional>
#include <string>

#include "platform/ads/mediation.h"
#include "services/ads/adservice.h"

namespace services {

class AdImplementation {
public:
    virtual ~AdImplementation() = default;
    virtual bool LoadAd(AdData& ad, const AdPreferences& preferences) = 0;
    virtual bool ShowAd(AdData& ad) = 0;
};

// An interstitial counts as seen however it ends, a rewarded video only when the library granted the reward.
//
// Each show is reported once: with what it was worth if the library says so within a second, else without.
class FullScreenAd final : public AdImplementation {
public:
    FullScreenAd(AdService& service, std::string type, const std::string& unitId);
    bool LoadAd(AdData& ad, const AdPreferences& preferences) override;
    bool ShowAd(AdData& ad) override;
    void Update();

private:
    using Event = platform::MediationAdUnit::Event;

    bool IsRewarded() const { return adType == AdData::TYPE_VIDEO; }
    void OnEvent(Event event, const std::string& information);
    void OnClosed();
    void OnImpression(const platform::MediationImpression& impression);
    void TryTrackShow();
    const ImpressionData* Impression() const { return impressionData ? &*impressionData : nullptr; }

    AdService& adService;
    std::string adType;
    platform::MediationAdUnit adUnit;
    AdData* lastLoadData = nullptr;
    std::optional<ImpressionData> impressionData;  // of the present show
    bool canTrackImpressionEvent = false;
    double reportDue = 0;
    bool completed = false;
};

// Shown beside the game: never counts as a show of its own.
class BannerAd final : public AdImplementation {
public:
    BannerAd(AdService& service, std::string unitId) : adService(service), adUnitId(std::move(unitId)) {}
    bool LoadAd(AdData& ad, const AdPreferences& preferences) override;
    bool ShowAd(AdData& ad) override;
    void Hide();

private:
    void OnEvent(platform::MediationAdUnit::Event event, const std::string& information);

    AdService& adService;
    std::string adUnitId;
    std::optional<platform::MediationAdUnit> adUnit;  // anew for each load
    std::optional<ImpressionData> impressionData;     // the last one
};

}  // namespace services
