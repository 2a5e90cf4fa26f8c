#pragma once
// One ad that a network can load, shared by all places that name it. A load that fails is tried again after 3 seconds,
// then after 6, 12, 24 ...

#include <string>

namespace services {

struct AdLocation;
class AdService;

class AdData {
public:
    static constexpr const char* TYPE_INTERSTITIAL = "interstitial";
    static constexpr const char* TYPE_INTERSTITIAL_VIDEO = "interstitial_video";
    static constexpr const char* TYPE_STATIC = "static";
    static constexpr const char* TYPE_VIDEO = "video";  // seen for a reward
    static constexpr const char* TYPE_BANNER = "banner";
    static constexpr const char* TYPE_MORE_APPS = "more_apps";
    static constexpr const char* TYPE_PANEL = "panel";
    static constexpr const char* TYPE_PLAYABLE = "playable";
    static constexpr const char* TYPE_IN_GAME = "in_game";

    enum class State { Empty, Loading, Loaded };

    AdData(int networkId, std::string key, std::string keyNoComp, std::string type, const AdLocation& location);

    void SetAdService(AdService& service);
    void SetStartedLoading();
    void SetLoaded();
    void SetCached() { isAdCached = true; }
    void SetEmpty();  // shown, or a load has failed
    bool CanLoadAd() const { return maxAttempts < 0 || attempt < maxAttempts; }
    bool IsReady() const;  // its network can show it now

    int ad_network_id;
    std::string key, key_no_comp, type;
    const AdLocation* adLocation;  // where it was shown last
    AdService* adService = nullptr;
    State state = State::Empty;
    bool isAdCached = false;    // by the network, and for good
    double preloadTimeout = 0;  // seconds until a load counts as failed, or until the next one
    int loadTime = 0;           // milliseconds, of the last load
    int maxAttempts = -1;       // in a row; below 0: no limit
    int attempt = 0;            // failed ones in a row; -1 after a success, so that a shown ad is loaded at once

private:
    static int GetTimeoutLength(int attempt);
    void MeasureLoad();

    double loadStart = 0;
};

}  // namespace services
