#pragma once
// The mediation library as an ad network: films that come unasked, films seen for a reward, banners.

#include <memory>

#include "services/ads/adservice.h"
#include "services/ads/mediationads.h"

namespace services {

class IronSourceWrapper final : public AdService {
public:
    IronSourceWrapper() : AdService(SERVICE_IRONSOURCE) {}
    static void RegisterAdService();

    void SetData(const AppConfigAdNetwork& network) override;
    void Init() override;
    bool LoadAd(AdData& ad, const AdPreferences& preferences) override;
    bool ShowAd(AdData& ad) override;
    void HideBannerAd() override;
    void Update() override;

private:
    void OnInitialized(const std::string& error);
    AdImplementation* UnitFor(const AdData& ad) const;  // null: the library is not ready, or has no such ads

    std::string appKey, interstitialAdUnitKey, rewardedAdUnitKey;
    std::unique_ptr<FullScreenAd> interstitialAd, rewardedVideoAd;  // once the library is ready
    std::unique_ptr<BannerAd> bannerAd;
};

// What the library and its networks may know about the player and do with it.
class IronsourcePrivacySettings {
public:
    static void SetPrivacyMetaData(bool kids, bool consent);
};

}  // namespace services
