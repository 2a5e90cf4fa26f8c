#include "services/types.h"

#include "engine/core/componenttype.h"
#include "services/ads/ingameadunit.h"
#include "services/ads/ingameadunitclickhandler.h"
#include "services/ads/paneladcontroller.h"
#include "services/ads/testadscontroller.h"
#include "services/base/appconfig.h"
#include "services/base/deeplinkingmanager.h"
#include "services/base/pexoverse.h"
#include "services/base/uiwebview.h"

namespace services {

void AddServiceTypes() {
    engine::Add<DeepLinkingManager>("DeepLinkingManager");
    engine::Add<InGameAdUnit>("InGameAdUnit");
    engine::Add<InGameAdUnitClickHandler>("InGameAdUnitClickHandler");
    engine::Add<PanelAdController>("PanelAdController");
    engine::Add<Pexoverse>("Pexoverse");
    engine::Add<TestAdsController>("TestAdsController");
    engine::Add<TestAdsEvents>("TestAdsEvents");
    engine::Add<TestAdsReferences>("TestAdsReferences");
    engine::Add<UIWebView>("UIWebView");
    engine::AddData<AppConfigObject>("AppConfigObject");
    engine::AddData<DeepLinkConfigObject>("DeepLinkConfigObject");
    engine::AddData<InGameAdUnitConfig>("InGameAdUnitConfig");
}

}  // namespace services
