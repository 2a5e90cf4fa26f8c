#pragma once
// Whom the game asks for an ad. The configuration says which ads of which networks may be shown at a place; they are
// loaded ahead, and the ones that nobody asked for come only now and then.
//
//   if (!AdServices::ShowAd(AdLocation::KEYWORD_REWARD_COINS, [](bool completed) { ... })) -> say that there is none
//
// The callback runs at most once, in a later frame, and never for a show that was refused.

#include <functional>
#include <memory>
#include <set>
#include <vector>

#include "engine/core/enum.h"
#include "engine/core/event.h"
#include "services/ads/adlocation.h"

namespace engine {
class Camera;
}

namespace services {

class AdData;
class AdService;
class InGameAdUnit;
struct AdPreferences;

struct AdOffset {
    int x = 0, y = 0;
};

struct AdShowParameters {
    InGameAdUnit* in_game_ad_unit = nullptr;  // to be shown on this, while the game goes on
};

class AdServices {
public:
    using OnAdFinished = std::function<void(bool completed)>;

    ENGINE_NESTED_ENUM(State, Disabled, LoadingConfig, WaitingForPrivacySettings, Enabled, ShowingAd)

    // --- the game ---
    static bool CanShowAd(AdLocationKeyword location, bool skipNoFill = false);
    static bool ShowAd(AdLocationKeyword location, OnAdFinished finished = {}, AdShowParameters parameters = {});
    static bool IsShowing() { return GetState() == State::ShowingAd; }
    static void HidePanelAd(bool showAnimation);
    static void HideBannerAd();
    static bool RewardedAdsEnabled();

    // --- the app ---
    static void Register(std::unique_ptr<AdService> network);  // waits until the configuration names it
    static void Init();
    static void Update();  // every frame
    static void OnApplicationPause(bool paused);
    // There are no ads while this is true; asked until the configuration is read.
    static void AddInitBlocker(std::function<bool()> shouldBlock);

    // --- the testers' console, privacy and reports ---
    static State GetState();
    static void SetState(State state);  // LoadingConfig: reads the configuration again
    static inline engine::AppEvent<State> OnStateChange;
    static void SetupTestAds();            // from now on the simulated network shows all ads
    static void ShortenTimers();           // ads come unasked after seconds, until the configuration is read again
    static double ForcedAdsTimeout();      // seconds until one may
    static void ShowLoadedAd(AdData& ad);  // wherever the game is
    static bool IsInitialized();           // the configuration has been read, whatever it said

    struct Shown {  // since the start
        int interstitials = 0, interstitialVideos = 0, rewardedVideos = 0, playables = 0, inGameAds = 0;
        int Total() const { return interstitials + interstitialVideos + rewardedVideos; }
    };
    static Shown& GetShown();
    static const std::vector<std::unique_ptr<AdLocation>>& AdLocations();
    static const std::vector<std::shared_ptr<AdData>>& UniqueAds();
    static const std::vector<std::unique_ptr<AdService>>& Services();  // those in use
    static inline engine::AppEvent<> OnAdImpression;

    static void SetAdLoadPreferences(const AdPreferences& preferences);
    static void SetPanelAdOffset(AdOffset offset);
    static AdOffset GetPanelAdOffset();

    // --- surfaces in the scene ---
    static const std::set<InGameAdUnit*>& GetInGameAdUnits();
    static void AddInGameAdUnit(InGameAdUnit& unit);
    static void RemoveInGameAdUnit(InGameAdUnit& unit);
    static inline engine::AppEvent<InGameAdUnit&> OnAddInGameAdUnit;
    static inline engine::AppEvent<InGameAdUnit&> OnRemoveInGameAdUnit;
    static engine::Camera* MainCamera();  // through which the player sees them; the scene's unless another was set
    static void SetMainCamera(engine::Camera* camera);
    static inline engine::AppEvent<engine::Camera*> OnCameraChange;
};

}  // namespace services
