/*
 * Turns typed static methods into named operations of platform::HouseAds. A call takes one of
 * three routes: settings go through Call at once, loads and shows through CallWhenReady, which
 * drops them before Init, and the testers' requests into a queue that Init empties. None of the
 * loads and shows returns a result, so what became of them is heard through Listen.
 */
#pragma once
// The way to the maker's own ad library. Settings pass at any time; loads and shows only after Init, and what the
// testers' page asks for waits until then.

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields.h"
#include "platform/ads/houseads.h"

namespace services {

// One entry of ConversionModel::levels; Fields gives its members their names in the JSON text.
struct ConversionLevel {
    std::string keyword, link;
    void Fields(engine::FieldList& f);
};

// Filled by GetConversionModel from the library's JSON. Fields ties each member to its key, so the
// strings there must match what the library writes.
struct ConversionModel {
    std::string name, keyword, ad_type;
    std::vector<ConversionLevel> levels;
    void Fields(engine::FieldList& f);
};

class PexoAds {
public:
    using Listener = std::function<void(std::string_view event, const std::string& text)>;

    // Calling it again does nothing. Settings sent earlier have already gone to the library and
    // are not repeated here.
    static void Init();

    // Hears, on the main thread, all callbacks whose names begin so: of "videoError" the event is "Error".
    static void Listen(std::string_view registration, std::string prefix, Listener listener);

    // --- settings ---
    static void SetDebugMode(bool state) { Call("setDebugMode", state); }
    // This and the other limits go over as given: no range is checked and no unit converted on the
    // way.
    static void SetCacheIdleTimeout(int limit) { Call("setCacheIdleTimeout", limit); }
    static void SetCacheFailedTimeout(int limit) { Call("setCacheFailedTimeout", limit); }
    static void SetCacheHandleTimeout(int limit) { Call("setCacheHandleTimeout", limit); }
    static void SetConnectionTimeout(int limit) { Call("setConnectionTimeout", limit); }
    static void SetVastUrl(const std::string& url) { Call("setVastUrl", url); }
    static void SetCacheStaticLimit(int limit) { Call("setCacheStaticLimit", limit); }
    static void SetCacheVideoLimit(int limit) { Call("setCacheVideoLimit", limit); }
    static void SetCachePanelLimit(int limit) { Call("setCachePanelLimit", limit); }
    static void SetCachedAdsQueueLimit(int limit) { Call("setCachedAdsQueueLimit", limit); }
    // Separate from the cache limits above: each method sends its own operation and leaves the
    // other values alone.
    static void SetAutoCacheStaticState(bool state) { Call("setAutoCacheStaticState", state); }
    static void SetAutoCacheVideoState(bool state) { Call("setAutoCacheVideoState", state); }
    static void SetAutoCachePanelState(bool state) { Call("setAutoCachePanelState", state); }
    static void SetCachedAdsQueueState(bool state) { Call("setCachedAdsQueueState", state); }
    static void SetInstallTrackingUrl(const std::string& url) { Call("setInstallTrackingUrl", url); }
    static void SetCloseableVideo(bool state) { Call("setCloseableVideo", state); }
    // Unlike its neighbours, neither the method nor the operation begins with "set".
    static void InterstitialVideoDuration(int duration) { Call("interstitialVideoDuration", duration); }
    static void SetSingularEnabled(bool enabled) { Call("setSingularEnabled", enabled); }
    // The operation is "setInstallAppTracking", without the "ed" of the method's name. The string
    // is what the library receives, so renaming the method must not change it.
    static void SetInstalledAppTracking(bool value) { Call("setInstallAppTracking", value); }

    // Builds its own argument list because Call takes a single value. Like the settings, it does
    // not wait for Init.
    static void Print(const std::string& tag, const std::string& message) {  // into the library's own log
        platform::HouseAds::Call("print", {tag, message});
    }

    // How often the same campaign, creative or game may come.
    static void SetCampaignCappingState(bool state) { Call("setCampaignCappingState", state); }
    static void SetCreativeCappingState(bool state) { Call("setCreativeCappingState", state); }
    static void SetGameCappingState(bool state) { Call("setGameCappingState", state); }
    // The in-a-row switches are operations of their own, apart from the plain capping switches
    // above.
    static void SetCampaignInRowCappingState(bool state) { Call("setCampaignInRowCappingState", state); }
    static void SetCreativeInRowCappingState(bool state) { Call("setCreativeInRowCappingState", state); }
    static void SetGameInRowCappingState(bool state) { Call("setGameInRowCappingState", state); }
    static void SetCampaignMaxLoadsCappingState(bool state) { Call("setCampaignMaxLoadsCappingState", state); }
    static void SetCreativeMaxLoadsCappingState(bool state) { Call("setCreativeMaxLoadsCappingState", state); }
    static void SetGameMaxLoadsCappingState(bool state) { Call("setGameMaxLoadsCappingState", state); }
    static void SetCampaignsCappedByAdType(bool state) { Call("setCampaignsCappedByAdType", state); }
    static void SetCreativeCappedByAdType(bool state) { Call("setCreativeCappedByAdType", state); }
    static void SetGamesCappedByAdType(bool state) { Call("setGamesCappedByAdType", state); }
    // A limit travels without its switch: SetCampaignsInRowLimit(3) sends the 3 and does not call
    // SetCampaignInRowCappingState.
    static void SetCampaignsInRowLimit(int limit) { Call("setCampaignsInRowLimit", limit); }
    static void SetCreativeInRowLimit(int limit) { Call("setCreativeInRowLimit", limit); }
    static void SetGameInRowLimit(int limit) { Call("setGameInRowLimit", limit); }
    static void SetCappingPerCampaign(int limit) { Call("setCappingPerCampaign", limit); }
    static void SetCappingPerCreative(int limit) { Call("setCappingPerCreative", limit); }
    static void SetCappingPerGame(int limit) { Call("setCappingPerGame", limit); }

    // --- ads; dropped before Init ---
    static void LoadInterstitial() { CallWhenReady("loadInterstitial"); }
    static void ShowInterstitial() { CallWhenReady("showInterstitial"); }
    // Interstitials, videos and playables each have a load, a show and a show from the cache; the
    // panel has no cached variant.
    static void ShowCachedInterstitial() { CallWhenReady("showCachedInterstitial"); }
    static void LoadInterstitialVideo() { CallWhenReady("loadInterstitialVideo"); }
    static void ShowInterstitialVideo() { CallWhenReady("showInterstitialVideo"); }
    static void ShowCachedInterstitialVideo() { CallWhenReady("showCachedInterstitialVideo"); }
    static void LoadRewardedVideo() { CallWhenReady("loadRewardedVideo"); }
    static void ShowRewardedVideo() { CallWhenReady("showRewardedVideo"); }
    static void ShowCachedRewardedVideo() { CallWhenReady("showCachedRewardedVideo"); }
    static void LoadPlayable() { CallWhenReady("loadPlayable"); }
    static void ShowPlayable() { CallWhenReady("showPlayable"); }
    static void ShowCachedPlayable() { CallWhenReady("showCachedPlayable"); }
    static void LoadPanel() { CallWhenReady("loadPanel"); }
    // Adds the panel offset from AdServices to the flag, so it sends three arguments where
    // HidePanel sends one.
    static void ShowPanel(bool animated);
    static void HidePanel(bool animated) { CallWhenReady("hidePanel", {animated}); }

    // --- testers; wait for Init ---
    static void AddFilter(const std::string& filter);
    // The testers' requests share one queue, so AddFilter, RemoveFilter and GetFilters called
    // before Init are posted in that same order.
    static void RemoveFilter(const std::string& filter);
    // The answer may come during this call or, if asked before Init, later from a task. What it
    // captures must live that long.
    static void GetFilters(std::function<void(const std::vector<std::string>& filters)> answer);
    static void SetTargetAdCampaign(const std::string& campaignId);
    static void GetTargetAdCampaign(std::function<void(const std::string& campaignId)> answer);  // empty: none is set

    // Returns its result directly and so cannot wait for Init as the requests above do; callers
    // must be ready for nullopt.
    static std::optional<ConversionModel> GetConversionModel();

private:
    // Wraps one value in an argument list and sends it without looking at the ready flag. Value
    // must be something HouseAds::Arguments can hold; bool, int and string are used here.
    template <class Value>
    static void Call(std::string_view operation, const Value& value) {
        platform::HouseAds::Call(operation, {value});
    }
    // A call dropped before Init leaves no trace and is not made up for later, so whoever needs
    // the ad has to ask again.
    static void CallWhenReady(std::string_view operation, const platform::HouseAds::Arguments& arguments = {});
};

}  // namespace services
