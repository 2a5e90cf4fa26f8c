/*
 * Drives the other services from one component. Created claims the static instance, prepares the
 * overlay and runs Init once; after that Update, AppPaused and AppQuit pass the engine's calls on.
 * Each of these three first checks that it runs on the claimed instance, so that a second copy of
 * the component cannot advance or save the services twice.
 */
#include "services/base/pexoverse.h"

#include "engine/core/gameobject.h"
#include "engine/core/log.h"
#include "services/ads/adservices.h"
#include "services/ads/adsperminutetracker.h"
#include "services/analytics/firstsessiontracker.h"
#include "services/base/abtesting.h"
#include "services/base/appconfig.h"
#include "services/base/hapticstest.h"
#include "services/base/installtrackers.h"
#include "services/base/saveddata.h"
#include "services/base/systemutils.h"
#include "services/base/timeutils.h"
#include "services/base/urlopener.h"
#include "services/debug/console.h"
#include "services/debug/debugconsole.h"
#include "services/debug/gamesnapshotcontroller.h"
#include "services/debug/sdkdebug.h"
#include "services/performance/fpstrackercontroller.h"

namespace services {

namespace {
constexpr const char* AD_OVERLAY_NAME = "AdOverlay";
const PackageVersion kBaseVersion{"Pexoverse Base", "2.1.173", engine::Date{2026, 10, 19}};
const PackageVersion kHapticsVersion{"Pexoverse PexoHaptics", "1.1.2", engine::Date{2026, 7, 30}};
}  // namespace

void Pexoverse::Created() {
    // When the scene brings a second copy, it removes its own object before it touches the overlay
    // or starts a service again.
    if (instance) return object().DestroyNow();
    instance = this;
    adOverlay = object().Child(AD_OVERLAY_NAME);
    // Needs adOverlay from the line before; the overlay stays hidden until Update sees an ad
    // showing.
    SetOverlay(false);
    object().Persist();
    Init();
    FirstSessionTracker::Init(*this);
    Console::Create(object());
}

void Pexoverse::Init() {
    engine::LogInfo("Bundle ID: " + SystemUtils::GetBundleID() +
                    ", platform: " + SystemUtils::GetCurrentPlatformName());
    GameSnapshotController::FinishRestoring();
    // Comes before the services that depend on stored values. InstallTrackers::Init, for one, does
    // nothing unless SavedData has found this to be the first run.
    SavedData::Init();
    AppConfig::Init();
    ABTesting::Init();
    AdServices::Init();
    AdsPerMinuteTracker::Init();
    InstallTrackers::Init();
    DebugConsole::AddSDKVersion({kBaseVersion});
    DebugConsole::AddSDKVersion({kHapticsVersion});
    DebugConsole::AddCommand("privacy_policy",
                             {"Opens the privacy policy", [](const std::string&) { PrivacyPolicyController::Show(); }});
    DebugConsole::AddCommand("terms_of_use", {"Opens the terms of use",
                                              [](const std::string&) { TermsController::OpenTermsOfServicePage(); }});
    RegisterHapticsTest();
    SDKDebug::InitDebugService(ServiceName::StatsTracker);
    SDKDebug::InitDebugService(ServiceName::PexoTools);
}

void Pexoverse::Update() {
    if (instance.Get() != this) return;
    // Adds the frame's time to the total play time and saves when a change has waited long enough,
    // so it must run just once a frame.
    SavedData::Update();
    AppConfig::Update();
    AdServices::Update();
    AdsPerMinuteTracker::Update();
    FPSTrackerController::Update();
    TimeUtils::Update();
    // Asked after AdServices::Update, so the overlay follows the state that this frame left
    // behind.
    SetOverlay(AdServices::IsShowing());
}

void Pexoverse::SetOverlay(bool show) {
    // The reference may be empty, if there is no such child or it was destroyed; then there is
    // nothing to show.
    if (adOverlay) adOverlay->SetActive(show);
}

void Pexoverse::AppPaused(bool paused) {
    if (instance.Get() != this) return;
    // Runs for both values of `paused`, on leaving and on coming back.
    AdsPerMinuteTracker::SaveData();
    AdServices::OnApplicationPause(paused);
}

void Pexoverse::AppQuit() {
    if (instance.Get() != this) return;
    AdsPerMinuteTracker::SaveData();
    // Last, so that values set before it are part of the text that Save queues.
    SavedData::Save();
}

}  // namespace services
