/*
 * Imitates an ad network with a clock and a card. LoadAd notes when a load falls due and Update
 * then reports it as loaded; ShowAd only marks the show, and the next Update puts up the card. The
 * tester's choice comes back through the controller's close callback to AdCompleted.
 */
#include "services/ads/testadswrapper.h"

#include <algorithm>
#include <utility>

#include "engine/core/log.h"
#include "engine/core/time.h"
#include "services/ads/testadscontroller.h"

namespace services {

namespace {

constexpr double RandomLoadTime = 0.5;  // seconds

bool IsFullScreen(const std::string& type) {
    return type == AdData::TYPE_INTERSTITIAL || type == AdData::TYPE_INTERSTITIAL_VIDEO || type == AdData::TYPE_VIDEO;
}

}  // namespace

void TestAdsWrapper::Init() {
    const auto controller = TestAdsController::Instance();
    if (!controller) return engine::LogError("There is no TestAdsController: the test ads stay off");
    // The callback holds this wrapper's address, so the wrapper must live as long as the
    // controller may call it.
    controller->SetCloseCallback([this](bool completed) { AdCompleted(completed); });
    state = State::Enabled;
}

bool TestAdsWrapper::LoadAd(AdData& ad, const AdPreferences&) {
    if (ad.state != AdData::State::Empty) return false;
    ad.SetStartedLoading();
    if (!IsFullScreen(ad.type) && ad.type != AdData::TYPE_PANEL) return false;
    // Started at 10.0, a load is due at 10.5 and is reported by the first Update from then on. The
    // ad is kept by address and must still exist.
    loads.push_back({&ad, engine::Time::Device() + RandomLoadTime});
    return true;
}

bool TestAdsWrapper::ShowAd(AdData& ad) {
    const auto controller = TestAdsController::Instance();
    if (!controller) return false;
    AdService::ShowAd(ad);
    if (ad.type == AdData::TYPE_PANEL) controller->ShowPanelAd();
    // A panel ends here with true, leaving the state and session counts untouched.
    if (!IsFullScreen(ad.type)) return ad.type == AdData::TYPE_PANEL;
    state = State::ShowingAd;
    tryShowAd = true;
    // Only an Empty ad is accepted by LoadAd, so this lets the next load begin.
    ad.SetEmpty();
    UpdateSessionAdStats(ad.type);
    return true;
}

void TestAdsWrapper::HidePanelAd(bool) {
    if (const auto controller = TestAdsController::Instance()) controller->HidePanelAd();
}

AppConfigAdNetwork TestAdsWrapper::GetAdnetworkParameters() {
    return {.ad_network_id = SERVICE_TEST_ADS,
            .keyword = "testads",
            .title = "Test Ads",
            .settings = {.enabled = true, .allow_no_comp = true}};
}

// Without the base's step: the card stays until the tester closes it.
void TestAdsWrapper::Update() {
    // The flag is cleared as it is read, so each show brings up one card.
    if (std::exchange(tryShowAd, false)) {
        const auto controller = TestAdsController::Instance();
        if (controller)
            controller->ShowAd(adShowing->type, locationShowing->keyword);
        else
            AdCompleted(false);
    }
    // Nothing called in here may add to loads while erase_if walks it.
    std::erase_if(loads, [this](const Load& load) {
        if (engine::Time::Device() < load.due) return false;
        SetAdLoaded(load.ad->type);
        TrackAdLoaded(load.ad);
        return true;
    });
}

}  // namespace services
