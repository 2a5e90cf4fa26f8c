#pragma once
// The maker's own ads as an ad network: panels, playables, interstitials and videos.

#include "engine/core/event.h"
#include "services/ads/adservice.h"
#include "services/ads/houseads.h"

namespace services {

struct ConversionModel;

class PexoAdsWrapper final : public AdService {
public:
    PexoAdsWrapper();
    static void RegisterAdService();
    static inline engine::AppEvent<const std::optional<ConversionModel>&> ConversionModelUpdatedEvent;

    void Init() override;
    bool LoadAd(AdData& ad, const AdPreferences& preferences) override;
    bool ShowAd(AdData& ad) override;
    void HidePanelAd(bool showAnimation) override;

private:
    void SendSettings();
    HouseAd* KindOf(const AdData& ad);

    std::vector<HouseAd> kinds;
};

}  // namespace services
