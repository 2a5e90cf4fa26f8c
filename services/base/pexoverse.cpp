#include "services/base/pexoverse.h"

#include "engine/core/gameobject.h"
#include "engine/core/log.h"
#include "services/ads/adservices.h"
#include "services/ads/adsperminutetracker.h"
#include "services/base/abtesting.h"
#include "services/base/appconfig.h"
#include "services/base/installtrackers.h"
#include "services/base/saveddata.h"
#include "services/base/systemutils.h"
#include "services/base/timeutils.h"
#include "services/debug/sdkdebug.h"

namespace services {

void Pexoverse::Created() {
    if (instance) return object().DestroyNow();
    instance = this;
    object().Persist();
    adOverlay = object().Child("AdOverlay");
    Init();
}

void Pexoverse::Init() {
    engine::LogInfo("Bundle ID: " + SystemUtils::GetBundleID() +
                    ", platform: " + SystemUtils::GetCurrentPlatformName());
    SavedData::Init();
    AppConfig::Init();
    ABTesting::Init();
    AdServices::Init();
    AdsPerMinuteTracker::Init();
    InstallTrackers::Init();
    SDKDebug::InitDebugService(ServiceName::StatsTracker);
}

void Pexoverse::Update() {
    if (instance.Get() != this) return;
    SavedData::Update();
    AppConfig::Update();
    AdServices::Update();
    AdsPerMinuteTracker::Update();
    TimeUtils::Update();
    if (adOverlay) adOverlay->SetActive(AdServices::IsShowing());
}

void Pexoverse::AppPaused(bool paused) {
    if (instance.Get() != this) return;
    AdsPerMinuteTracker::SaveData();
    AdServices::OnApplicationPause(paused);
}

void Pexoverse::AppQuit() {
    if (instance.Get() != this) return;
    AdsPerMinuteTracker::SaveData();
    SavedData::Save();
}

}  // namespace services
