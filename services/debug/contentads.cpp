#include "services/debug/contentads.h"

#include <array>
#include <cstdio>

#include "engine/core/log.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/scrollrect.h"
#include "services/ads/adservice.h"
#include "services/ads/adservices.h"
#include "services/base/appconfig.h"
#include "services/base/privacysettings.h"
#include "services/debug/pagelayout.h"

namespace services {

namespace {

constexpr float kHead = 150;

std::string TextOf(const AdData& ad) {
    const bool unlimited = ad.maxAttempts < 0;
    const int left = ad.maxAttempts - std::max(0, ad.attempt);
    char next[32] = "0.00s";
    if (ad.state == AdData::State::Empty && (unlimited || left > 0))
        std::snprintf(next, sizeof next, "%.2fs", ad.preloadTimeout);
    else if (ad.state == AdData::State::Empty)
        std::snprintf(next, sizeof next, "next session");
    static constexpr std::array kStates{"Empty", "Loading", "Loaded"};
    return engine::Format(
        "{}, type: {}, max load attempts: {}, loads left: {}, next load: {}.  {}",
        ad.adService ? ad.adService->title : "", ad.type, unlimited ? "unlimited" : std::to_string(ad.maxAttempts),
        unlimited ? "unlimited" : std::to_string(left), next, kStates.at(static_cast<std::size_t>(ad.state)));
}

std::string StatusText() {
    switch (AppConfig::GetState()) {
        case AppConfig::State::Loading:
            return "Loading AppConfig...";
        case AppConfig::State::Failed:
            return "Failed to load AppConfig.";
        case AppConfig::State::Disabled:
            return "AppConfig is disabled.";
        case AppConfig::State::Loaded:
            break;
    }
    if (AdServices::GetState() == AdServices::State::Disabled) return "Ad services are disabled.";
    if (AdServices::GetState() < AdServices::State::Enabled) return "Loading ad services";
    const AdServices::Shown& shown = AdServices::GetShown();
    return engine::Format(
        "Interstitials Shown: {}   Interstitial Videos Shown: {}   Rewarded Videos Shown: {}   Total Ads Shown: {}",
        shown.interstitials, shown.interstitialVideos, shown.rewardedVideos, shown.Total());
}

}  // namespace

void ContentAds::Init() {
    engine::GameObject& head = layout::Column(layout::Area(object(), "Head", {4, 4}, {4, 4}), "Column");
    status = &layout::Text(layout::Row(head), "", 1260);
    engine::GameObject& row = layout::Row(head, 90);
    layout::Button(row, "Enable Ads", 170, [] { AdServices::SetState(AdServices::State::LoadingConfig); });
    testAds = &layout::Button(row, "Test Ads", 170, [this] { SwitchTestAds(); });
    consentAgeInfo = &layout::Text(row, "", 380);
    lastAdInfo = &layout::Text(row, "", 480, 15);
    engine::MakeRect(lastAdInfo->object()).SetHeight(90);
    scrollRect = &layout::List(layout::Area(object(), "List", {4, 4}, {4, kHead}));
}

void ContentAds::UpdateLastAdInfo(const std::string& text) {
    lastAdInfo->SetText(text);
}

void ContentAds::Update() {
    ShowInfo();
    if (rows.size() != AdServices::UniqueAds().size()) GenerateAdServicesData();
    for (const Row& row : rows) ShowRow(row);
}

void ContentAds::ShowInfo() {
    status->SetText(StatusText());
    const auto text = [](bool value) { return value ? "True" : "False"; };
    consentAgeInfo->SetText(engine::Format("Age over kids protection limit: {}\nConsent to collect data: {}",
                                           text(PrivacySettings::AgeOverKidsProtectionLimit()),
                                           text(PrivacySettings::ConsentToCollectData())));
}

void ContentAds::GenerateAdServicesData() {
    engine::GameObject& list = scrollRect->content->object();
    for (engine::GameObject* row : list.Children()) row->Destroy();
    rows.clear();
    for (const std::shared_ptr<AdData>& ad : AdServices::UniqueAds()) {
        engine::GameObject& line = layout::Row(list);
        engine::Label& title = layout::Text(line, " ", 1090);
        engine::Button& button = layout::Button(line, "", 130, [shown = std::weak_ptr(ad)] {
            const std::shared_ptr<AdData> data = shown.lock();
            if (!data || !data->adService) return;
            AdService::State& state = data->adService->state;
            state = state == AdService::State::Enabled ? AdService::State::Disabled : AdService::State::Enabled;
        });
        rows.push_back({ad, &title, &button});
    }
}

void ContentAds::ShowRow(const Row& row) const {
    const std::shared_ptr<AdData> ad = row.ad.lock();
    if (!ad) return;
    static constexpr std::array kColors{layout::kWhite, layout::kYellow, layout::kGreen};
    row.title->SetText(TextOf(*ad));
    row.title->color = kColors.at(static_cast<std::size_t>(ad->state));
    const bool enabled = ad->adService && ad->adService->state == AdService::State::Enabled;
    layout::LabelOf(*row.service).SetText(enabled ? "Disable" : "Enable");
    layout::SetBackground(*row.service, enabled ? layout::kWhite : layout::kRed);
}

void ContentAds::SwitchTestAds() {
    showsTestAds = !showsTestAds;
    layout::LabelOf(*testAds).SetText(showsTestAds ? "Normal Ads" : "Test Ads");
    if (showsTestAds)
        AdServices::SetupTestAds();
    else
        AdServices::SetState(AdServices::State::LoadingConfig);
}

}  // namespace services
