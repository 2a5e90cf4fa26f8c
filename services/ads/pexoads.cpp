/*
 * Carries calls to HouseAds and brings its callbacks back as tasks. One shared Library record
 * holds the ready flag and the queue: before Init, loads and shows are dropped, while filter and
 * campaign requests are kept. Init starts the library, raises the flag and posts what was kept.
 */
#include "services/ads/pexoads.h"

#include <utility>

#include "engine/core/appstatic.h"
#include "engine/data/record.h"
#include "engine/net/tasks.h"
#include "services/ads/adservices.h"

namespace services {

using platform::HouseAds;

namespace {

struct Library {
    bool isInitialized = false;
    std::vector<std::function<void()>> waiting;
};
engine::AppStatic<Library> library;

// Once the library is ready, the call runs inside the caller, so an answer can arrive before the
// asking function returns.
void AfterInit(std::function<void()> call) {
    library->isInitialized ? call() : library->waiting.push_back(std::move(call));
}

}  // namespace

void ConversionLevel::Fields(engine::FieldList& f) {
    f("keyword", keyword);
    f("link", link);
}

void ConversionModel::Fields(engine::FieldList& f) {
    f("name", name);
    f("keyword", keyword);
    f("ad_type", ad_type);
    f("levels", levels);
}

void PexoAds::Init() {
    if (library->isInitialized) return;
    HouseAds::Call("init");
    library->isInitialized = true;
    // The queue is swapped for an empty one as it is read, so each kept call is posted once and in
    // the order it was made.
    for (std::function<void()>& call : std::exchange(library->waiting, {})) engine::Tasks::Post(std::move(call));
}

void PexoAds::Listen(std::string_view registration, std::string prefix, Listener listener) {
    HouseAds::AddListener(registration, [prefix = std::move(prefix), listener = std::move(listener)](
                                            const std::string& callback, const std::string& text) {
        // "videoInterstitialLoaded" is no event of "video".
        if (!callback.starts_with(prefix) || callback.find("Interstitial", prefix.size()) != callback.npos) return;
        // The task takes its own copies of the listener, event and text: the references end with
        // this callback, and the listener is needed again for the next one.
        engine::Tasks::Post([listener, event = callback.substr(prefix.size()), text] { listener(event, text); });
    });
}

void PexoAds::CallWhenReady(std::string_view operation, const HouseAds::Arguments& arguments) {
    if (library->isInitialized) HouseAds::Call(operation, arguments);
}

void PexoAds::ShowPanel(bool animated) {
    // Read anew for each show, so a changed offset counts from the next panel on.
    const AdOffset offset = AdServices::GetPanelAdOffset();
    CallWhenReady("showPanel", {animated, offset.x, offset.y});
}

void PexoAds::AddFilter(const std::string& filter) {
    AfterInit([filter] { Call("addFilter", filter); });
}
void PexoAds::RemoveFilter(const std::string& filter) {
    AfterInit([filter] { Call("removeFilter", filter); });
}
void PexoAds::GetFilters(std::function<void(const std::vector<std::string>& filters)> answer) {
    AfterInit([answer = std::move(answer)] { answer(HouseAds::Call("getFilters")); });
}
void PexoAds::SetTargetAdCampaign(const std::string& campaignId) {
    AfterInit([campaignId] { Call("setTargetAdCampaign", campaignId); });
}
void PexoAds::GetTargetAdCampaign(std::function<void(const std::string& campaignId)> answer) {
    AfterInit([answer = std::move(answer)] {
        const HouseAds::Answer campaign = HouseAds::Call("getTargetAdCampaign");
        answer(campaign.empty() ? std::string() : campaign.front());
    });
}

std::optional<ConversionModel> PexoAds::GetConversionModel() {
    const HouseAds::Answer json = HouseAds::Call("getConversionModelJson");
    ConversionModel model;
    // The checks run from left to right: front() may be read only once the answer is known to hold
    // something. No answer, an empty text and unreadable JSON all give nullopt.
    if (json.empty() || json.front().empty() || !engine::FromJson(json.front(), model)) return std::nullopt;
    return model;
}

}  // namespace services
