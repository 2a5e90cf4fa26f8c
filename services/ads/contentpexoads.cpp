/*
 * Builds the testers' page for one ad library and keeps it in step with what that library reports.
 * Created lays out the widgets and then asks for the stored campaign and filters. The buttons for
 * these go through the same two readers after a change, so the page shows the library's answer
 * rather than the typed text. Update waits until the ad services have started, picks out this
 * library's ads once, and from then on colours the buttons of the cached ads.
 */
#include "services/ads/contentpexoads.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/core/format.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/textfield.h"
#include "services/ads/adservice.h"
#include "services/ads/adservices.h"
#include "services/ads/pexoads.h"
#include "services/base/appconfig.h"
#include "services/debug/debugconsole.h"
#include "services/debug/pagelayout.h"

namespace services {

namespace {

constexpr const char* kTab = "PexoAds";
constexpr float kWide = 300, kButton = 150;

// The two video types count as one, so an ad of either type colours both video buttons.
bool IsVideo(std::string_view type) {
    return type == AdData::TYPE_VIDEO || type == AdData::TYPE_INTERSTITIAL_VIDEO;
}

// An empty list gives an empty text, which clears the label when the last filter is gone.
std::string InLines(const std::vector<std::string>& entries) {
    std::string text;
    for (const std::string& entry : entries) text += entry + "\n";
    return text;
}

}  // namespace

void ContentPexoAds::AddTab() {
    // Dropping a tab of the same name first lets this be called again without leaving two pages.
    DebugConsole::RemoveTab(kTab);
    if (engine::GameObject* page = DebugConsole::AddTab(kTab)) page->Add<ContentPexoAds>();
}

void ContentPexoAds::Created() {
    engine::GameObject& column = layout::Column(layout::Area(object(), "Content", {8, 8}, {8, 8}), "Column");
    const AppConfigSettings& settings = AppConfig::Data()->settings;
    engine::GameObject& capping = layout::Row(column);
    AddCapping(capping, "Campaign capping", settings.pexo_ads_capping_campaign_capping_enabled,
               PexoAds::SetCampaignCappingState);
    AddCapping(capping, "Creative capping", settings.pexo_ads_capping_creative_capping_enabled,
               PexoAds::SetCreativeCappingState);
    AddCapping(capping, "Game capping", settings.pexo_ads_capping_game_capping_enabled, PexoAds::SetGameCappingState);

    engine::GameObject& cached = layout::Row(column);
    AddCachedAd(cached, "Cached interstitial", AdData::TYPE_INTERSTITIAL, PexoAds::ShowCachedInterstitial);
    AddCachedAd(cached, "Cached interstitial video", AdData::TYPE_INTERSTITIAL_VIDEO,
                PexoAds::ShowCachedInterstitialVideo);
    AddCachedAd(cached, "Cached rewarded video", AdData::TYPE_VIDEO, PexoAds::ShowCachedRewardedVideo);
    AddCachedAd(cached, "Cached playable", AdData::TYPE_PLAYABLE, PexoAds::ShowCachedPlayable);

    engine::GameObject& campaign = layout::Row(column);
    inputTargetCampaign = &layout::Field(campaign, "campaign", kWide);
    layout::Button(campaign, "Set campaign", kButton, [this] { SetTargetCampaign(); });
    layout::Button(campaign, "Clear campaign", kButton, [this] { ClearTargetCampaign(); });
    targetCampaign = &layout::Text(campaign, " ", kWide);

    engine::GameObject& filter = layout::Row(column);
    inputAdFilter = &layout::Field(filter, "filter", kWide);
    layout::Button(filter, "Add filter", kButton,
                   [this] { ChangeFilters(PexoAds::AddFilter, "Successfully added filter."); });
    layout::Button(filter, "Remove filter", kButton,
                   [this] { ChangeFilters(PexoAds::RemoveFilter, "Successfully removed filter."); });
    actionMessage = &layout::Text(filter, " ", 2 * kWide);
    adFiltersList = &layout::Paragraph(column, "");

    // These come last because both copy a label ref at the moment of the call. Called before the
    // labels exist, they would copy empty refs and the answers would be dropped.
    ShowTargetCampaign();
    ShowFilters();
}

// The state of the switch lives in its click handler: it starts from the configured value and is
// not read back from the library. With enabled true the button begins as ": on", and the first
// press shows ": off" and calls set(false).
void ContentPexoAds::AddCapping(engine::GameObject& row, const std::string& what, bool enabled, void (*set)(bool)) {
    engine::Button& button = layout::Button(row, "", kWide, {});
    // This lambda outlives the call inside the click handler. It therefore copies the text, which
    // is a temporary of the caller, and refers to the button itself.
    const auto show = [&button, what](bool on) {
        layout::LabelOf(button).SetText(what + (on ? ": on" : ": off"));
        layout::SetBackground(button, on ? layout::kGreen : layout::kWhite);
    };
    show(enabled);
    // The handler must be mutable, since it flips its own copy of the state between presses.
    button.onClick.Add([show, set, on = enabled]() mutable {
        on = !on;
        show(on);
        set(on);
    });
}

// The type is kept as a pointer and not copied, so it must outlive the page. Update later compares
// it with the types of the ads to find the button to colour.
void ContentPexoAds::AddCachedAd(engine::GameObject& row, const char* title, const char* type, void (*show)()) {
    cachedAds.push_back({type, &layout::Button(row, title, kWide, show)});
}

// --- what the library has stored -------------------------------------------------------------------------------------

void ContentPexoAds::Update() {
    // The exchange stores the new answer and returns the old one, so the copy runs on the update
    // in which the services turn ready and not on those after it. The right-hand test reads the
    // value just stored, so the order of the two operands matters.
    if (!std::exchange(adServicesInitialized, AdServices::IsInitialized()) && adServicesInitialized)
        std::ranges::copy_if(AdServices::UniqueAds(), std::back_inserter(ads),
                             [](const auto& ad) { return ad->adService->service_id == AdService::SERVICE_PEXOADS; });
    // Where several ads match one button, the last of them in the list decides its colour.
    for (const std::shared_ptr<AdData>& ad : ads)
        for (const CachedAd& cached : cachedAds)
            if (ad->type == cached.type || (IsVideo(ad->type) && IsVideo(cached.type)))
                layout::SetBackground(*cached.button, ad->isAdCached ? layout::kGreen : layout::kWhite);
}

// --- filters and the campaign ----------------------------------------------------------------------------------------

void ContentPexoAds::ChangeFilters(void (*change)(const std::string&), const char* success) {
    // The list is read again even when the input was refused; in that case only the message has
    // changed.
    const std::string& input = inputAdFilter->Text();
    if (ValidateInput(input, success, "Ad Filter cannot be empty.")) change(input);
    ShowFilters();
}

void ContentPexoAds::SetTargetCampaign() {
    const std::string& input = inputTargetCampaign->Text();
    if (ValidateInput(input, "Successfully set the target campaign.", "Ad Campaign cannot be empty."))
        PexoAds::SetTargetAdCampaign(input);
    ShowTargetCampaign();
}

void ContentPexoAds::ClearTargetCampaign() {
    // The empty text stands for no campaign. That is why SetTargetCampaign refuses blank input and
    // clearing has a button of its own.
    PexoAds::SetTargetAdCampaign("");
    ShowMessage("Cleared target ad campaign.", true);
    ShowTargetCampaign();
}

void ContentPexoAds::ShowFilters() {
    // The answer may come later, so the callback holds a copy of the ref instead of the page and
    // tests it before use. An answer for a label that is gone does nothing.
    PexoAds::GetFilters([list = adFiltersList](const std::vector<std::string>& filters) {
        if (list) list->SetText(InLines(filters));
    });
}

void ContentPexoAds::ShowTargetCampaign() {
    PexoAds::GetTargetAdCampaign([text = targetCampaign](const std::string& campaign) {
        if (text) text->SetText(campaign);
    });
}

bool ContentPexoAds::ValidateInput(const std::string& input, const char* success, const char* failure) {
    // Trimming serves the test alone: two spaces are refused, but " abc" passes and reaches the
    // library with its space.
    const bool valid = !engine::Trimmed(input).empty();
    ShowMessage(valid ? success : failure, valid);
    return valid;
}

// The filter row and the campaign row share this one label, so a new message replaces the last one
// from either.
void ContentPexoAds::ShowMessage(const char* text, bool success) {
    actionMessage->SetText(text);
    actionMessage->color = success ? layout::kGreen : layout::kRed;
}

}  // namespace services
