/*
 * Presents the house ad library to AdServices as one more network. The constructor makes a HouseAd
 * for each entry of HouseAdKind::All, and Init starts the library, sends it the configuration and
 * attaches the listeners. From then on LoadAd and ShowAd pick the HouseAd by the ad's type and
 * leave the work to it. News of the conversion model takes another path, from the library's
 * callback to an event that other code can subscribe to.
 */
#include "services/ads/pexoadswrapper.h"

#include <algorithm>

#include "services/ads/adservices.h"
#include "services/ads/contentpexoads.h"
#include "services/ads/pexoads.h"
#include "services/base/appconfig.h"
#include "services/debug/debugconsole.h"
#include "services/debug/sdkdebug.h"

namespace services {

namespace {

// Handed to the debug console at registration. These are plain texts, so they must be changed by
// hand along with the libraries; only the first entry carries a date.
const std::vector<PackageVersion> kPexoAdsVersions{{"Pexoverse PexoAds", "2.2.1", engine::Date{2026, 7, 31}},
                                                   {"AndroidX Media3 ExoPlayer", "1.8.0", {}},
                                                   {"Android GIF Drawable", "1.2.24", {}}};

void LogPexoAds(const std::string& text) {
    SDKDebug::Log(ServiceName::PexoAds, text);
}

// The callback's own text is not used: the model is fetched anew, and only if somebody subscribes,
// which otherwise saves the call and the parsing. Subscribers get nullopt when the model cannot be
// read.
void OnConversionUpdate() {
    LogPexoAds("PexoAds: Conversion model updated");
    if (!PexoAdsWrapper::ConversionModelUpdatedEvent().IsEmpty())
        PexoAdsWrapper::ConversionModelUpdatedEvent().Raise(PexoAds::GetConversionModel());
}

}  // namespace

// The list grows here and nowhere else, so the pointers that KindOf returns stay good for the
// wrapper's life. Each HouseAd is given this wrapper but starts listening only in Init, when the
// list no longer moves its elements.
PexoAdsWrapper::PexoAdsWrapper() : AdService(SERVICE_PEXOADS) {
    for (const HouseAdKind& kind : HouseAdKind::All()) kinds.emplace_back(kind, *this);
}

void PexoAdsWrapper::RegisterAdService() {
    // Ownership passes to AdServices; the wrapper is built on the heap and its address does not
    // change with the move.
    AdServices::Register(std::make_unique<PexoAdsWrapper>());
    DebugConsole::AddSDKVersion(kPexoAdsVersions);
}

void PexoAdsWrapper::Init() {
    SDKDebug::InitDebugService(ServiceName::PexoAds);
    // Attached before PexoAds::Init, so that what the library logs while starting is caught too.
    PexoAds::Listen("setLoggerListener", "onLog",
                    [](std::string_view, const std::string& text) { LogPexoAds("PexoAds (native): " + text); });
    PexoAds::Init();
    // Sent before the state becomes Enabled, so the caps and timeouts are with the library by the
    // time this service reports itself ready.
    SendSettings();
    for (HouseAd& kind : kinds) kind.Listen();
    PexoAds::Listen("setConversionModelListener", "onConversionUpdate",
                    [](std::string_view, const std::string&) { OnConversionUpdate(); });
    LogPexoAds("PexoAds: Initialization sucessful");
    ContentPexoAds::AddTab();
    state = State::Enabled;
}

// Copies the configuration to the library once, from Init. It must be loaded by then, and later
// changes to it do not reach the library by themselves.
void PexoAdsWrapper::SendSettings() {
    const AppConfigSettings& s = AppConfig::Data()->settings;
    // Either source is enough: the service's test mode or the configuration's own flag.
    PexoAds::SetDebugMode(SDKDebug::IsServiceInTestMode(ServiceName::PexoAds) || s.pexo_ads_debug_enabled);
    PexoAds::SetCacheIdleTimeout(s.pexo_ads_cache_idle_timeout);
    PexoAds::SetCacheFailedTimeout(s.pexo_ads_cache_failed_timeout);
    PexoAds::SetCacheHandleTimeout(s.pexo_ads_cache_handle_timeout);
    PexoAds::SetConnectionTimeout(s.pexo_ads_connection_timeout);
    PexoAds::SetVastUrl(s.pexo_ads_get_vast_url);
    PexoAds::SetCacheStaticLimit(s.pexo_ads_cache_static_limit);
    PexoAds::SetCacheVideoLimit(s.pexo_ads_cache_video_limit);
    PexoAds::SetCachePanelLimit(s.pexo_ads_cache_panel_limit);
    PexoAds::SetCachedAdsQueueLimit(s.pexo_ads_queue_limit);
    PexoAds::SetAutoCacheStaticState(s.pexo_ads_auto_cache_static_enabled);
    PexoAds::SetAutoCacheVideoState(s.pexo_ads_auto_cache_video_enabled);
    PexoAds::SetAutoCachePanelState(s.pexo_ads_auto_cache_panel_enabled);
    PexoAds::SetCachedAdsQueueState(s.pexo_ads_queue_enabled);
    PexoAds::SetInstallTrackingUrl(s.pexo_ads_install_tracking_url);
    PexoAds::SetCloseableVideo(s.pexo_ads_closable_video_enabled);
    PexoAds::InterstitialVideoDuration(s.pexo_ads_video_interstitial_duration);
    PexoAds::SetSingularEnabled(s.pexo_ads_singular_enabled);
    // The caps follow in groups: first the switches, then whether each cap counts by ad type, then
    // the limits as numbers.
    PexoAds::SetCampaignCappingState(s.pexo_ads_capping_campaign_capping_enabled);
    PexoAds::SetCreativeCappingState(s.pexo_ads_capping_creative_capping_enabled);
    PexoAds::SetGameCappingState(s.pexo_ads_capping_game_capping_enabled);
    // This field lacks the "capping" prefix that its creative and game counterparts have, so match
    // the names one by one when adding a setting.
    PexoAds::SetCampaignInRowCappingState(s.pexo_ads_campaigns_in_a_row_capping_enabled);
    PexoAds::SetCreativeInRowCappingState(s.pexo_ads_capping_creative_in_a_row_capping_enabled);
    PexoAds::SetGameInRowCappingState(s.pexo_ads_capping_game_in_a_row_capping_enabled);
    // What the configuration calls a maximum per session goes to the library's switch for maximum
    // loads.
    PexoAds::SetCampaignMaxLoadsCappingState(s.pexo_ads_capping_max_campaigns_per_session_capping_enabled);
    PexoAds::SetCreativeMaxLoadsCappingState(s.pexo_ads_capping_max_creatives_per_session_capping_enabled);
    PexoAds::SetGameMaxLoadsCappingState(s.pexo_ads_capping_max_game_per_session_capping_enabled);
    PexoAds::SetCampaignsCappedByAdType(s.pexo_ads_capping_campaigns_capped_by_ad_type);
    PexoAds::SetCreativeCappedByAdType(s.pexo_ads_capping_creatives_capped_by_ad_type);
    PexoAds::SetGamesCappedByAdType(s.pexo_ads_capping_games_by_ad_type);
    PexoAds::SetCampaignsInRowLimit(s.pexo_ads_capping_limit_campaigns_in_a_row);
    PexoAds::SetCreativeInRowLimit(s.pexo_ads_capping_limit_creatives_in_a_row);
    PexoAds::SetGameInRowLimit(s.pexo_ads_capping_limit_games_in_row);
    PexoAds::SetCappingPerCampaign(s.pexo_ads_capping_by_campaign_limit);
    PexoAds::SetCappingPerCreative(s.pexo_ads_capping_by_creative_limit);
    PexoAds::SetCappingPerGame(s.pexo_ads_capping_by_game_limit);
    PexoAds::SetInstalledAppTracking(s.pexo_ads_installed_apps_tracking_enabled);
}

// Gives the first HouseAd of the ad's type, or null if there is none, which LoadAd and ShowAd turn
// into false.
HouseAd* PexoAdsWrapper::KindOf(const AdData& ad) {
    const auto kind = std::ranges::find(kinds, ad.type, [](const HouseAd& house) { return house.Type(); });
    return kind == kinds.end() ? nullptr : &*kind;
}

bool PexoAdsWrapper::LoadAd(AdData& ad, const AdPreferences&) {
    HouseAd* kind = KindOf(ad);
    return kind && kind->LoadAd(ad);
}

bool PexoAdsWrapper::ShowAd(AdData& ad) {
    // The base class does its part first, before the HouseAd is asked to start the show.
    AdService::ShowAd(ad);
    HouseAd* kind = KindOf(ad);
    return kind && kind->ShowAd(ad);
}

void PexoAdsWrapper::HidePanelAd(bool showAnimation) {
    LogPexoAds("PexoAds: Hide panel ad");
    // Dropped if the library is not initialized, though the line above is logged either way.
    PexoAds::HidePanel(showAnimation);
}

}  // namespace services
