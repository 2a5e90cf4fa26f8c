#include "services/debug/contentstats.h"

#include "engine/core/format.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "services/ads/adservices.h"
#include "services/base/appconfig.h"
#include "services/debug/pagelayout.h"

namespace services {

void ContentStats::Init() {
    engine::GameObject& column = layout::Column(layout::Area(object(), "Content", {8, 8}, {8, 8}), "Column");
    const auto addLine = [&](const char* counted) {
        return &layout::Text(layout::Row(column), std::string(counted) + ": AdServices Not Initialized", 900);
    };
    forcedAdsTimeout = addLine("Forced Ads Timeout");
    interstitials = addLine("Interstitials Shown");
    interstitialVideos = addLine("Interstitial Videos Shown");
    rewardedVideos = addLine("Rewarded Videos Shown");
    total = addLine("Total Ads Shown");
    shortenTimers = &layout::Button(layout::Row(column), "Shorten Timers", 190, [this] { SetInterstitialTimer(); });
}

void ContentStats::Update() {
    if (AppConfig::GetState() != AppConfig::State::Loaded || AdServices::GetState() != AdServices::State::Enabled)
        return;
    const double seconds = AdServices::ForcedAdsTimeout();
    const AdServices::Shown& shown = AdServices::GetShown();
    forcedAdsTimeout->SetText("Forced Ads Timeout: " +
                              (seconds > 0 ? layout::ToShortText(seconds) : std::string("Ready To Show")));
    interstitials->SetText(engine::Format("Interstitials Shown: {}", shown.interstitials));
    interstitialVideos->SetText(engine::Format("Interstitial Videos Shown: {}", shown.interstitialVideos));
    rewardedVideos->SetText(engine::Format("Rewarded Videos Shown: {}", shown.rewardedVideos));
    total->SetText(engine::Format("Total Ads Shown: {}", shown.Total()));
}

// Short ones come with simulated ads; the configuration, read again, brings back the real ones.
void ContentStats::SetInterstitialTimer() {
    shortenedTimers = !shortenedTimers;
    layout::LabelOf(*shortenTimers).SetText(shortenedTimers ? "Restore Timers" : "Shorten Timers");
    if (!shortenedTimers) return AdServices::SetState(AdServices::State::LoadingConfig);
    AdServices::ShortenTimers();
    AdServices::SetupTestAds();
}

}  // namespace services
