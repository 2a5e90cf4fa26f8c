/*
 * Hands the services' types to the engine, each together with a text name, in one function that
 * has to be extended when a type is added. Types go in through Add or, for four of them, through
 * AddData. The order is mostly alphabetical, with a few entries out of line.
 */
#include "services/types.h"

#include "engine/core/componenttype.h"
#include "services/ads/contentpexoads.h"
#include "services/ads/ingameadunit.h"
#include "services/ads/ingameadunitclickhandler.h"
#include "services/ads/paneladcontroller.h"
#include "services/ads/testadscontroller.h"
#include "services/analytics/defaulteventstracker.h"
#include "services/analytics/firebasewrapper.h"
#include "services/analytics/singularwrapper.h"
#include "services/analytics/vanteltabcontroller.h"
#include "services/analytics/vantelwrapper.h"
#include "services/base/appconfig.h"
#include "services/base/deeplinkingmanager.h"
#include "services/base/pexoverse.h"
#include "services/base/uiwebview.h"
#include "services/debug/console.h"
#include "services/debug/consolelock.h"
#include "services/debug/contentab.h"
#include "services/debug/contentads.h"
#include "services/debug/contentgeneral.h"
#include "services/debug/contentintegrationtest.h"
#include "services/debug/contentsaveddata.h"
#include "services/debug/contentsdkdebugging.h"
#include "services/debug/contentstats.h"
#include "services/debug/contenttext.h"
#include "services/debug/integrationtestcontroller.h"
#include "services/performance/backgroundrenderer.h"
#include "services/performance/graph.h"
#include "services/performance/indicator.h"
#include "services/performance/performancemonitor.h"
#include "services/performance/performancepopup.h"
#include "services/performance/scenefpstracker.h"
#include "services/performance/uilinerenderer.h"

namespace services {

// The names are plain strings that happen to equal the class names. Renaming a class does not
// change its string, and whatever finds a type by that string depends on it staying the same.
void AddServiceTypes() {
    engine::Add<BackgroundRenderer>("BackgroundRenderer");
    engine::Add<Console>("Console");
    engine::Add<ConsoleLock>("ConsoleLock");
    engine::Add<ContentAB>("ContentAB");
    engine::Add<ContentAds>("ContentAds");
    engine::Add<ContentGeneral>("ContentGeneral");
    engine::Add<ContentIntegrationTest>("ContentIntegrationTest");
    engine::Add<ContentPexoAds>("ContentPexoAds");
    engine::Add<ContentSavedData>("ContentSavedData");
    engine::Add<ContentSDKDebugging>("ContentSDKDebugging");
    engine::Add<ContentStats>("ContentStats");
    engine::Add<ContentText>("ContentText");
    engine::Add<DeepLinkingManager>("DeepLinkingManager");
    // Has no header of its own in the list above; its declaration comes in through one of the
    // others.
    engine::Add<LogEntry>("LogEntry");
    engine::Add<DefaultEventsTracker>("DefaultEventsTracker");
    engine::Add<FirebaseWrapper>("FirebaseWrapper");
    engine::Add<Graph>("Graph");
    // An indicator refers to a graph, and that to a background and a line renderer; all four are
    // separate components, so each has its own entry.
    engine::Add<Indicator>("Indicator");
    engine::Add<InGameAdUnit>("InGameAdUnit");
    engine::Add<InGameAdUnitClickHandler>("InGameAdUnitClickHandler");
    engine::Add<PanelAdController>("PanelAdController");
    // Besides being placed in a scene, this one is also added from code, when Started puts the
    // working copy on its canvas.
    engine::Add<PerformanceMonitor>("PerformanceMonitor");
    // Its base PexoDragableUI has no entry here; only the derived panel is registered.
    engine::Add<PerformancePopUp>("PerformancePopUp");
    engine::Add<Pexoverse>("Pexoverse");
    engine::Add<SceneFPSTracker>("SceneFPSTracker");
    engine::Add<SingularWrapper>("SingularWrapper");
    engine::Add<TestAdsController>("TestAdsController");
    engine::Add<TestAdsEvents>("TestAdsEvents");
    engine::Add<TestAdsReferences>("TestAdsReferences");
    engine::Add<UILineRenderer>("UILineRenderer");
    engine::Add<UIWebView>("UIWebView");
    engine::Add<VantelTabController>("VantelTabController");
    engine::Add<VantelWrapper>("VantelWrapper");
    engine::AddData<AppConfigObject>("AppConfigObject");
    engine::Add<IntegrationTestController>("IntegrationTestController");
    engine::AddData<IntegrationTestObject>("IntegrationTestObject");
    engine::AddData<DeepLinkConfigObject>("DeepLinkConfigObject");
    engine::AddData<InGameAdUnitConfig>("InGameAdUnitConfig");
}

}  // namespace services
