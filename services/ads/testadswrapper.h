#pragma once
// A network for testers: it loads every ad in half a second and shows a card that says what would be shown where. The
// game goes on beneath it.

#include "services/ads/adservice.h"

namespace services {

class TestAdsWrapper final : public AdService {
public:
    TestAdsWrapper() : AdService(SERVICE_TEST_ADS) { title = "Test ads"; }

    void Init() override;  // needs a TestAdsController
    bool LoadAd(AdData& ad, const AdPreferences& preferences) override;
    bool ShowAd(AdData& ad) override;
    void HidePanelAd(bool showAnimation) override;
    void Update() override;
    static AppConfigAdNetwork GetAdnetworkParameters();  // as a configuration would name it

private:
    struct Load {
        AdData* ad;
        double due;
    };
    std::vector<Load> loads;
    bool tryShowAd = false;
};

}  // namespace services
