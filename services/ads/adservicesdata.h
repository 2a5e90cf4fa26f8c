#pragma once
// What AdServices keeps between its calls; for its own files only.

#include <map>
#include <set>
#include <string>

#include "engine/core/appstatic.h"
#include "engine/render/camera.h"
#include "services/ads/adservice.h"
#include "services/ads/adservices.h"

namespace services {

struct AdServicesData {
    AdServices::State state = AdServices::State::Disabled;

    std::vector<std::function<bool()>> initBlockers;

    // From the configuration.
    std::vector<std::unique_ptr<AdService>> unintializedAdServices, adServices;
    std::vector<std::unique_ptr<AdLocation>> adLocations;  // never removed while an ad may name them
    std::vector<std::shared_ptr<AdData>> uniqueAds;        // these are loaded
    std::map<std::string, std::vector<int>> adPriorities;  // networks by ad type: each entry counts for one show
    bool initialized = false;                              // by the configuration, whatever it said
    int readings = 0;
    std::set<std::string, std::less<>> reportedKeywords;  // since the last reading
    int nextAdDelay = 0;                                  // seconds

    double forcedAdsTimeout = 0;  // seconds until an ad may come unasked
    AdService* activeService = nullptr;
    AdServices::OnAdFinished onAdFinished;
    bool adCompleted = false;
    float showingTimeout = 0;  // seconds

    AdServices::Shown shown;
    AdPreferences loadPreferences;
    AdOffset panelOffset;
    std::set<InGameAdUnit*> inGameAdUnits;
    engine::Ref<engine::Camera> mainCamera;

    void ReadAppConfig();
    void AddLocations();
};

extern engine::AppStatic<AdServicesData> ads;

}  // namespace services
