/*
 * Runs five kinds of ads with one class, which takes its functions, names and types from a table.
 * A load or show goes through HouseAd to the kind's function; the library answers with named
 * events, and OnEvent turns these into ad states and tracking at the network. Listen must have
 * been called for the answers to arrive. Between events, lastAdData ties an answer to the latest
 * load, and completed carries the outcome from the opening to the closing.
 */
#include "services/ads/houseads.h"

#include "services/ads/pexoads.h"
#include "services/debug/sdkdebug.h"

namespace services {

namespace {

void LogHouseAd(const std::string& text) {
    SDKDebug::Log(ServiceName::PexoAds, "PexoAds: " + text);
}

void ShowPanel() {
    PexoAds::ShowPanel(true);
}

// The first letter is lowered by plain arithmetic, so the event must not be empty and must begin
// with a capital: "Closed" becomes "closed". Both spellings of no fill are taken out before that,
// as they would come out as one word.
std::string InWords(std::string_view event) {
    if (event == "NoFill" || event == "Nofill") return "no fill";
    std::string words(event);
    words.front() = static_cast<char>(words.front() - 'A' + 'a');
    return words;
}

}  // namespace

std::span<const HouseAdKind> HouseAdKind::All() {
    // Both video kinds name both video types, so when one is loaded or cached, the state of the
    // other changes with it.
    static const std::vector<std::string_view> kVideos{AdData::TYPE_VIDEO, AdData::TYPE_INTERSTITIAL_VIDEO};
    static const HouseAdKind kinds[] = {
        {AdData::TYPE_PANEL,
         "panel",
         "addPanelAdListener",
         "panel",
         PexoAds::LoadPanel,
         ShowPanel,
         ShowPanel,
         {AdData::TYPE_PANEL}},
        {AdData::TYPE_PLAYABLE,
         "playable",
         "addPlayableAdListener",
         "playable",
         PexoAds::LoadPlayable,
         PexoAds::ShowPlayable,
         PexoAds::ShowCachedPlayable,
         {AdData::TYPE_PLAYABLE}},
        {AdData::TYPE_INTERSTITIAL,
         "interstitial",
         "addStaticAdListener",
         "static",
         PexoAds::LoadInterstitial,
         PexoAds::ShowInterstitial,
         PexoAds::ShowCachedInterstitial,
         {AdData::TYPE_INTERSTITIAL}},
        {AdData::TYPE_VIDEO, "video", "addVideoAdListener", "video", PexoAds::LoadRewardedVideo,
         PexoAds::ShowRewardedVideo, PexoAds::ShowCachedRewardedVideo, kVideos},
        {AdData::TYPE_INTERSTITIAL_VIDEO, "interstitial video", "addVideoInterstitialAdListener", "videoInterstitial",
         PexoAds::LoadInterstitialVideo, PexoAds::ShowInterstitialVideo, PexoAds::ShowCachedInterstitialVideo, kVideos},
    };
    return kinds;
}

// --- loads and shows -------------------------------------------------------------------------------------------------

bool HouseAd::LoadAd(AdData& ad) {
    // An ad that is loading or loaded is refused, and lastAdData keeps pointing to the load still
    // under way.
    if (ad.state != AdData::State::Empty) return false;
    lastAdData = &ad;
    LogHouseAd("Load " + std::string(kind->word) + " ad");
    // The state is set before the library is called, so an answer given during the call is not
    // overwritten.
    ad.SetStartedLoading();
    kind->load();
    return true;
}

bool HouseAd::ShowAd(AdData& ad) {
    // A freshly loaded ad goes before the stored one: Loaded and cached uses show, Empty and
    // cached uses showCached.
    const bool cached = ad.state != AdData::State::Loaded && ad.isAdCached;
    if (!IsStatic()) LogHouseAd("Show " + std::string(kind->word) + " ad");
    if (!IsPanel()) network->state = AdService::State::ShowingAd;
    // A show that is not from the store uses up the load. An interstitial empties just the given
    // ad, the playable and the videos empty their twin types at the network, and a panel keeps its
    // state.
    if (IsStatic() && !cached) ad.SetEmpty();
    if (!IsStatic() && !IsPanel() && !cached)
        for (const std::string_view type : kind->twins) network->SetAdEmpty(type);
    cached ? kind->showCached() : kind->show();
    return true;
}

// --- what the library says -------------------------------------------------------------------------------------------

void HouseAd::Listen() {
    // The callback holds this, so the object must stay at its address for as long as the library
    // may call.
    PexoAds::Listen(kind->registration, kind->callbacks,
                    [this](std::string_view event, const std::string& text) { OnEvent(event, text); });
}

// Some events have two spellings, which are treated alike. An event that no test matches is only
// logged.
void HouseAd::OnEvent(std::string_view event, const std::string& text) {
    const std::string line = "Event " + std::string(kind->word) + " ad ";
    if (event == "Error") {
        LogHouseAd(line + (IsPanel() ? "error: " : "error with message: ") + text);
        return OnError(text);
    }
    LogHouseAd(line + InWords(event));
    if (event == "Loaded") return OnLoaded();
    if (event == "Cached")
        for (const std::string_view type : kind->twins) network->SetAdCached(type);
    if (event == "Opened" || event == "Show") OnOpened();
    if (event == "Completed") completed = true;
    if (event == "Closed") OnClosed();
    if (event == "Clicked" || event == "Click") network->TrackEvent(AdService::EVENT_CLICK, kind->type);
    if (event == "NoFill" || event == "Nofill") OnNoFill();
}

void HouseAd::OnLoaded() {
    for (const std::string_view type : kind->twins) network->SetAdLoaded(type);
    network->TrackEvent(AdService::EVENT_LOADED, kind->type);
    network->TrackAdLoaded(lastAdData);
}

void HouseAd::OnOpened() {
    // The other kinds start unseen and need "Completed" before "Closed" to count as seen.
    completed = IsStatic();  // nothing more can be seen of it
    const std::optional<ImpressionData> impression = GetImpressionData();
    network->TrackEvent(AdService::EVENT_SHOW, kind->type, impression ? &*impression : nullptr);
}

void HouseAd::OnClosed() {
    // The show is ended first, with the outcome gathered since the opening, and the finished event
    // is tracked after it.
    EndShow(completed);
    network->TrackEvent(AdService::EVENT_FINISHED, kind->type);
}

void HouseAd::OnNoFill() {
    network->SetAdEmpty(kind->type);
    network->TrackAdLoaded(lastAdData, "nofill");
}

void HouseAd::OnError(const std::string& text) {
    // A timeout leaves a running show alone; another error ends it as unseen if the ad on screen
    // is of this kind. Either way the text is tracked as the result of the last load.
    if (!IsPanel() && text.find("TIMEOUT_ERROR") == text.npos) EndShow(false);
    network->TrackAdLoaded(lastAdData, text);
}

// Another kind may be on the screen while this one tells that it could not be loaded.
void HouseAd::EndShow(bool seen) {
    if (network->adShowing && network->adShowing->type == kind->type) network->AdCompleted(seen);
}

std::optional<ImpressionData> HouseAd::GetImpressionData() const {
    const std::optional<double> rate = network->ImpressionRate(kind->type);
    // Without a known rate the show is still tracked, but with no impression.
    if (!rate) return std::nullopt;
    return ImpressionData{.ad_platform = "PexoAds", .ad_format = kind->type, .currency = "USD", .value = *rate};
}

}  // namespace services
