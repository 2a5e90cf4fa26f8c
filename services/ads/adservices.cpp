/*
 * Decides whether the game gets an ad, picks one, hands it to its network and follows the show to
 * its end, all on the shared state in ads. A request passes through CanShowAd, SelectLocations and
 * Show, which keeps the network and the callback. Update must then run in each frame: only there
 * do the timers fall, the configuration get read, ads get preloaded and finished shows get their
 * callback. The networks themselves come from ReadAppConfig, which StepState calls once nothing
 * holds it back.
 */
#include "services/ads/adservices.h"

#include <algorithm>
#include <utility>

#include "engine/audio/audio.h"
#include "engine/core/log.h"
#include "services/ads/adservicesdata.h"
#include "services/analytics/vantellistener.h"
#include "services/base/appconfig.h"
#include "services/base/privacysettings.h"
#include "services/base/timeutils.h"
#include "services/debug/debugerrortext.h"

namespace services {

engine::AppStatic<AdServicesData> ads;

namespace {

constexpr int kFirstNextAdDelay = 90;                         // seconds, until the configuration says it
constexpr int kShortNextAdDelay = 1, kShortFirstAdDelay = 5;  // seconds, for testers
constexpr float kLongestShow = 60;                            // seconds of running frames

// The catch stands inside the loop, so a network that throws is logged and the next ones still get
// their call. The operation must not add or remove services, as the loop runs over the vector
// itself.
template <class Operation>
void ForAllServices(Operation operation) {
    for (const std::unique_ptr<AdService>& service : ads->adServices) {
        try {
            operation(*service);
        } catch (...) {
            engine::LogException("Ad service " + service->title);
        }
    }
}

// --- may it be shown? ------------------------------------------------------------------------------------------------

bool CanShowForcedAd(std::string_view keyword) {
    // Only forced places wait for the timer, and it must have fallen below zero: 0.01 less a step
    // of 0.02 gives -0.01 and opens them, exactly 0 does not.
    return !AdLocation::IsLocationForced(keyword) || ads->forcedAdsTimeout < 0;
}

bool IsTypeEnabled(std::string_view type) {
    const AppConfigSettings& settings = AppConfig::Data()->settings;
    if (type == AdData::TYPE_VIDEO) return settings.rewarded_ads_enabled;
    const bool interstitial =
        type == AdData::TYPE_INTERSTITIAL || type == AdData::TYPE_INTERSTITIAL_VIDEO || type == AdData::TYPE_STATIC;
    return !interstitial || settings.interstitial_ads_enabled;
}

// Callers ask in every frame: one report for each configuration.
void CheckIfLocationIsCorrect(std::string_view keyword) {
    const auto& configured = AppConfig::Data()->ads;
    const auto location = std::ranges::find(configured, keyword, &AppConfigLocation::keyword);
    // A keyword that the configuration does not know is passed over in silence. One with an empty
    // list of ads is reported, because any_of is false for an empty range.
    if (location == configured.end() || std::ranges::any_of(location->ad, &AppConfigAd::enabled)) return;
    if (!ads->reportedKeywords.insert(location->keyword).second) return;
    engine::LogError("App config does not contain any enabled ads for '" + location->keyword + "' keyword");
    DebugErrorText::Show("Ad Services Error. Check Console!");
    std::vector<std::string> campaigns;
    for (const AppConfigAd& ad : location->ad) campaigns.push_back(std::to_string(ad.campaign_id));
    VantelListener::Tell(&IVantelBaseListener::TrackAdMisconfiguration, location->keyword, campaigns);
}

// --- which one? ------------------------------------------------------------------------------------------------------

// Takes the first network of the type's list that has one ready: [7, 17, 7] sends the first show to network 7, the
// second to 17, the third to 7, and all later ones go by priority alone.
void PreferNetwork(std::vector<AdLocation*>& locations) {
    // The list is looked up by the type of the front candidate, so the vector has to be sorted
    // before and must not be empty.
    const auto priorities = ads->adPriorities.find(locations.front()->ad->type);
    if (priorities == ads->adPriorities.end()) return;
    std::vector<int>& networks = priorities->second;
    for (auto network = networks.begin(); network != networks.end(); ++network) {
        const auto match = std::ranges::find(locations, *network, [](AdLocation* l) { return l->ad->ad_network_id; });
        // An entry whose network has nothing ready stays for a later show: with [7, 17] and only
        // 17 ready, 17 is used up and [7] remains.
        if (match == locations.end()) continue;
        networks.erase(network);
        std::iter_swap(locations.begin(), match);
        return;
    }
}

std::vector<AdLocation*> SelectLocations(std::string_view keyword) {
    std::vector<AdLocation*> ready;
    for (const std::unique_ptr<AdLocation>& location : ads->adLocations)
        if (location->keyword == keyword && location->ad->IsReady()) ready.push_back(location.get());
    if (ready.size() < 2) return ready;
    // The smaller priority comes first, and at equal priority the later reading, since its number
    // is negated. Priorities 1, 1, 0 with readings 1, 2, 1 give the keys (1,-1), (1,-2), (0,-1),
    // so the third leads, then the second, then the first. Full ties keep the order of the
    // configuration.
    std::ranges::stable_sort(ready, {}, [](AdLocation* l) { return std::pair(l->priority, -l->reading); });
    PreferNetwork(ready);
    return ready;
}

// The callback is moved away only after the network has agreed, so a refusal or an exception
// leaves it intact for the next candidate. A show on a unit changes neither the state nor
// activeService and does not take the callback, since the game goes on meanwhile.
bool Show(AdLocation& location, AdServices::OnAdFinished& finished, InGameAdUnit* unit) {
    AdData& ad = *location.ad;
    AdService& service = *ad.adService;
    // Several locations can share one AdData, so it has to name the one it is shown for before the
    // network is called.
    ad.adLocation = &location;
    if (unit) return service.ShowInGameAd(ad, *unit);
    if (!service.ShowAd(ad)) return false;
    engine::LogInfo(engine::Format("AdServices.ShowAd, service: {}, no_comp: {}, data: {}", service.service_id,
                                   PrivacySettings::AgeOverKidsProtectionLimit(),
                                   PrivacySettings::ConsentToCollectData()));
    ads->activeService = &service;
    ads->onAdFinished = std::move(finished);
    AdServices::SetState(AdServices::State::ShowingAd);
    return true;
}

// --- the steps of a frame --------------------------------------------------------------------------------------------

bool IsServiceShowing() {
    // Asks the network and not ads->state: after WatchShow has given up on a show, this can still
    // be true.
    return ads->activeService && ads->activeService->state == AdService::State::ShowingAd;
}

bool MayReadAppConfig() {
    return AppConfig::GetState() == AppConfig::State::Loaded &&
           std::ranges::none_of(ads->initBlockers, [](const auto& shouldBlock) { return shouldBlock(); });
}

void InvokeAdFinishedCallback() {
    // Taken out before the call, so the callback cannot run a second time, even if it throws.
    const AdServices::OnAdFinished finished = std::exchange(ads->onAdFinished, {});
    if (!finished) return;
    try {
        finished(ads->adCompleted);
    } catch (...) {
        engine::LogException("What follows an ad");
    }
}

void FinishShow() {
    ads->adCompleted = ads->activeService->adCompleted;
    // A longer wait is kept: with a delay of 90, a timeout of -20 becomes 90, but one of 200 stays
    // 200.
    ads->forcedAdsTimeout = std::max(ads->forcedAdsTimeout, static_cast<double>(ads->nextAdDelay));
    InvokeAdFinishedCallback();
    ads->activeService = nullptr;
    AdServices::SetState(AdServices::State::Enabled);
}

// A network that never tells the end of its ad must not keep all others from being shown.
void WatchShow(float step) {
    if (ads->state != AdServices::State::ShowingAd) {
        ads->showingTimeout = 0;
    } else if (ads->showingTimeout <= 0) {
        // Zero means that no time is running yet. This frame only sets the 60 seconds; at steps of
        // 0.5 they are used up 120 frames later.
        ads->showingTimeout = kLongestShow;
    } else if ((ads->showingTimeout -= step) <= 0) {
        // activeService and the callback are left in place, so that StepState can still finish the
        // show when the network reports its end.
        AdServices::SetState(AdServices::State::Enabled);
    }
}

void Preload(AdData& ad, float step) {
    if (ad.state == AdData::State::Loaded || (ad.preloadTimeout -= step) > 0) return;
    // The time ran out during loading: this try is given up, and a new one starts in a later frame
    // at the earliest.
    if (ad.state == AdData::State::Loading) return ad.SetEmpty();
    if (!ad.CanLoadAd()) return;
    try {
        ad.adService->LoadAd(ad, ads->loadPreferences);
    } catch (const std::exception& error) {
        engine::LogError("Failed to load ad from ad service ID: " + ad.adService->title +
                         " with error: " + error.what());
    }
}

void StepState(float step) {
    switch (ads->state) {
        // Ads can be switched off while a callback still waits; it is run here, and later frames
        // find none.
        case AdServices::State::Disabled:
            return InvokeAdFinishedCallback();
        case AdServices::State::LoadingConfig:
            if (MayReadAppConfig()) ads->ReadAppConfig();
            return;
        case AdServices::State::WaitingForPrivacySettings:
            if (!PrivacySettings::IsPrivacyInitLocked() && PrivacySettings::IsPrivacySettingsCollected() &&
                MayReadAppConfig())
                ads->ReadAppConfig();
            return;
        case AdServices::State::Enabled:
        case AdServices::State::ShowingAd:
            // Also a show that outlived its time, if no other one has begun: its reward is still due.
            if (ads->activeService && !IsServiceShowing()) FinishShow();
            // Asked again because FinishShow may just have set Enabled; preloading then goes on in
            // the same frame. During a show nothing is loaded.
            if (ads->state != AdServices::State::Enabled) return;
            for (const std::shared_ptr<AdData>& ad : ads->uniqueAds) Preload(*ad, step);
    }
}

}  // namespace

// --- the game --------------------------------------------------------------------------------------------------------

bool AdServices::CanShowAd(AdLocationKeyword location, bool) {
    if (ads->state != State::Enabled || !CanShowForcedAd(location.keyword)) return false;
    for (const std::unique_ptr<AdLocation>& configured : ads->adLocations)
        if (configured->keyword == location.keyword && IsTypeEnabled(configured->ad->type) && configured->ad->IsReady())
            return true;
    CheckIfLocationIsCorrect(location.keyword);
    return false;
}

bool AdServices::ShowAd(AdLocationKeyword location, OnAdFinished finished, AdShowParameters parameters) {
    if (!CanShowAd(location)) return false;
    for (AdLocation* candidate : SelectLocations(location.keyword)) {
        try {
            if (Show(*candidate, finished, parameters.in_game_ad_unit)) return true;
        } catch (const std::exception& error) {
            engine::LogError("Failed to show ad from ad service ID: " + candidate->ad->adService->title +
                             " with error: " + error.what());
        }
    }
    return false;
}

void AdServices::HidePanelAd(bool showAnimation) {
    ForAllServices([&](AdService& service) { service.HidePanelAd(showAnimation); });
}
void AdServices::HideBannerAd() {
    ForAllServices([](AdService& service) { service.HideBannerAd(); });
}

bool AdServices::RewardedAdsEnabled() {
    const AppConfigData* config = AppConfig::Data();
    // Before the configuration arrives the answer is yes, unless the state is Disabled.
    return ads->state != State::Disabled && (!config || config->settings.rewarded_ads_enabled);
}

// --- the app ---------------------------------------------------------------------------------------------------------

void AdServices::Register(std::unique_ptr<AdService> network) {
    ads->unintializedAdServices.push_back(std::move(network));
}

void AdServices::Init() {
    ads->forcedAdsTimeout = 0;
    ads->nextAdDelay = kFirstNextAdDelay;
    // A wait for the privacy settings that was set earlier is kept, because LoadingConfig reads
    // the configuration without asking for them.
    if (ads->state != State::WaitingForPrivacySettings) SetState(State::LoadingConfig);
}

void AdServices::Update() {
    const float step = TimeUtils::CappedUnscaledDeltaTime();
    ads->forcedAdsTimeout -= step;
    // Set anew in each frame, so the sound returns without further help once the network no longer
    // shows its ad.
    engine::Audio::SetVolume(IsServiceShowing() ? 0 : 1);
    if (ads->state != State::Disabled && ads->state != State::LoadingConfig)
        ForAllServices([](AdService& service) { service.Update(); });
    // The order matters. The networks have been updated by now, so a show that ended there is
    // finished by StepState in this frame; and a show that WatchShow gives up on lets StepState
    // preload again at once.
    WatchShow(step);
    StepState(step);
}

void AdServices::OnApplicationPause(bool paused) {
    ForAllServices([&](AdService& service) { service.OnApplicationPause(paused); });
}

void AdServices::AddInitBlocker(std::function<bool()> shouldBlock) {
    ads->initBlockers.push_back(std::move(shouldBlock));
}

// --- testers ---------------------------------------------------------------------------------------------------------

void AdServices::ShortenTimers() {
    ads->nextAdDelay = kShortNextAdDelay;
    ads->forcedAdsTimeout = kShortFirstAdDelay;
}

double AdServices::ForcedAdsTimeout() {
    return ads->forcedAdsTimeout;
}

// Passes by the timer, the locations and the type settings. The state stays as it is;
// activeService alone lets Update mute the sound and finish the show.
void AdServices::ShowLoadedAd(AdData& ad) {
    if (ad.state == AdData::State::Loaded && !IsServiceShowing() && ad.adService->ShowAd(ad))
        ads->activeService = ad.adService;
}

bool AdServices::IsInitialized() {
    return ads->initialized;
}

// --- what others read and set ----------------------------------------------------------------------------------------

AdServices::State AdServices::GetState() {
    return ads->state;
}
void AdServices::SetState(State state) {
    // The new state is stored before the event, so listeners that call GetState() see it. Setting
    // the same state again raises nothing.
    if (std::exchange(ads->state, state) != state) OnStateChange().Raise(state);
}
AdServices::Shown& AdServices::GetShown() {
    return ads->shown;
}
const std::vector<std::unique_ptr<AdLocation>>& AdServices::AdLocations() {
    return ads->adLocations;
}
const std::vector<std::shared_ptr<AdData>>& AdServices::UniqueAds() {
    return ads->uniqueAds;
}
const std::vector<std::unique_ptr<AdService>>& AdServices::Services() {
    return ads->adServices;
}
void AdServices::SetAdLoadPreferences(const AdPreferences& preferences) {
    ads->loadPreferences = preferences;
}
void AdServices::SetPanelAdOffset(AdOffset offset) {
    ads->panelOffset = offset;
}
AdOffset AdServices::GetPanelAdOffset() {
    return ads->panelOffset;
}

// --- surfaces in the scene -------------------------------------------------------------------------------------------

const std::set<InGameAdUnit*>& AdServices::GetInGameAdUnits() {
    return ads->inGameAdUnits;
}
void AdServices::AddInGameAdUnit(InGameAdUnit& unit) {
    // The set holds plain pointers and owns nothing, so a unit has to be removed before it is
    // destroyed. Adding it twice raises one event.
    if (ads->inGameAdUnits.insert(&unit).second) OnAddInGameAdUnit().Raise(unit);
}
void AdServices::RemoveInGameAdUnit(InGameAdUnit& unit) {
    if (ads->inGameAdUnits.erase(&unit)) OnRemoveInGameAdUnit().Raise(unit);
}
engine::Camera* AdServices::MainCamera() {
    return ads->mainCamera ? ads->mainCamera.Get() : engine::Camera::Main();
}
void AdServices::SetMainCamera(engine::Camera* camera) {
    ads->mainCamera = camera;
    // Listeners get the argument as it is, null included, and not the camera that MainCamera()
    // falls back to.
    OnCameraChange().Raise(camera);
}

}  // namespace services
