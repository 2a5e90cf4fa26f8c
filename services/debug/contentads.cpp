/*
 * Shows a row for every ad in AdServices::UniqueAds and lets a tester show an ad or switch its
 * service on and off. Update runs the whole page: it writes the head, has the rows rebuilt when
 * IsUpToDate finds a difference, then refreshes them through ShowRow. The rows and their buttons
 * hold the ads weakly, so this page doesn't keep an ad alive, and each use locks the pointer
 * first. Init has to come before Update and UpdateLastAdInfo.
 */
#include "services/debug/contentads.h"

#include <algorithm>
#include <array>
#include <utility>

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

constexpr float kHead = 76;

// A negative maxAttempts means no limit, and a negative attempt counts as none made: with a limit
// of 3, attempt -1 leaves 3 loads and attempt 2 leaves 1. An empty ad with loads left shows the
// time to its next load, one with none left shows "next session", and the other states show 0.00s.
std::string TitleOf(const AdData& ad) {
    const bool unlimited = ad.maxAttempts < 0;
    const int left = ad.maxAttempts - std::max(0, ad.attempt);
    std::string next = "0.00s";
    if (ad.state == AdData::State::Empty)
        next = unlimited || left > 0 ? layout::ToShortText(ad.preloadTimeout) + "s" : "next session";
    return engine::Format("{}, type: {}, max load attempts: {}, loads left: {}, next load: {}.",
                          ad.adService ? ad.adService->title : "", ad.type,
                          unlimited ? "unlimited" : std::to_string(ad.maxAttempts),
                          unlimited ? "unlimited" : std::to_string(left), next);
}

// Empty when there are ads to be listed.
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
    // Disabled is tested on its own first, because the next line goes by the order of the states:
    // whatever is declared before Enabled counts as still loading.
    if (AdServices::GetState() == AdServices::State::Disabled) return "Ad services are disabled.";
    return AdServices::GetState() < AdServices::State::Enabled ? "Loading ad services" : "";
}

const char* ToText(bool value) {
    return value ? "True" : "False";
}

}  // namespace

void ContentAds::Init() {
    engine::GameObject& row =
        layout::Row(layout::Column(layout::Area(object(), "Head", {4, 4}, {4, 4}), "Column"), kHead);
    layout::Button(row, "Enable Ads", 170, [] { AdServices::SetState(AdServices::State::LoadingConfig); });
    consentAgeInfo = &layout::Text(row, "", 400);
    lastAdInfo = &layout::Text(row, "", 400, 15);
    engine::MakeRect(lastAdInfo->object()).SetHeight(kHead);
    status = &layout::Text(row, "", 250);
    scrollRect = &layout::List(layout::Area(object(), "List", {4, 4}, {4, kHead + 10}));
}

void ContentAds::UpdateLastAdInfo(const std::string& text) {
    lastAdInfo->SetText(text);
}

void ContentAds::Update() {
    status->SetText(StatusText());
    consentAgeInfo->SetText(engine::Format("Age over kids protection limit: {}\nConsent to collect data: {}",
                                           ToText(PrivacySettings::AgeOverKidsProtectionLimit()),
                                           ToText(PrivacySettings::ConsentToCollectData())));
    if (!IsUpToDate()) GenerateAdServicesData();
    for (const Row& row : rows) ShowRow(row);
}

// Compares ad by ad in order, so an added, removed or moved ad leads to new rows. An ad that has
// gone locks to null and can't equal a living one.
bool ContentAds::IsUpToDate() const {
    return std::ranges::equal(rows, AdServices::UniqueAds(), {}, [](const Row& row) { return row.ad.lock(); });
}

void ContentAds::GenerateAdServicesData() {
    engine::GameObject& list = scrollRect->content->object();
    for (engine::GameObject* row : list.Children()) row->Destroy();
    // The old rows refer to labels and buttons just destroyed, so they go before new ones are
    // added.
    rows.clear();
    for (const std::shared_ptr<AdData>& ad : AdServices::UniqueAds()) {
        engine::GameObject& line = layout::Row(list);
        engine::Label& title = layout::Text(line, " ", 970);
        engine::Button& adState = layout::Button(line, "State", 130, [shown = std::weak_ptr(ad)] {
            if (const std::shared_ptr<AdData> data = shown.lock()) AdServices::ShowLoadedAd(*data);
        });
        engine::Button& service = layout::Button(line, "Network", 130, [shown = std::weak_ptr(ad)] {
            const std::shared_ptr<AdData> data = shown.lock();
            if (!data || !data->adService) return;
            // The state belongs to the service, so the rows of its other ads change with it in the
            // next Update. Any state but Enabled turns into Enabled.
            AdService::State& state = data->adService->state;
            state = state == AdService::State::Enabled ? AdService::State::Disabled : AdService::State::Enabled;
        });
        rows.push_back({ad, &title, &adState, &service});
    }
}

AdLocation ContentAds::GenerateDebugAdLocation(std::shared_ptr<AdData> ad) {
    AdLocation location;
    location.keyword = AdLocation::KEYWORD_DEBUG_CONSOLE.keyword;
    location.ad = std::move(ad);
    return location;
}

void ContentAds::ShowRow(const Row& row) {
    const std::shared_ptr<AdData> ad = row.ad.lock();
    if (!ad) return;
    // Indexed by the number of AdData::State, so the order here must follow that enum: 1 gives
    // Loading in yellow. A number past 2 makes at throw std::out_of_range.
    static constexpr std::array kStates{std::pair{"Empty", layout::kWhite}, std::pair{"Loading", layout::kYellow},
                                        std::pair{"Loaded", layout::kGreen}};
    const auto& [state, color] = kStates.at(static_cast<std::size_t>(ad->state));
    row.title->SetText(TitleOf(*ad));
    layout::LabelOf(*row.adState).SetText(state);
    layout::SetBackground(*row.adState, color);
    const bool enabled = ad->adService && ad->adService->state == AdService::State::Enabled;
    layout::LabelOf(*row.service).SetText(enabled ? "Disable" : "Enable");
    layout::SetBackground(*row.service, enabled ? layout::kWhite : layout::kRed);
}

}  // namespace services
