#include "services/types.h"

#include "engine/core/componenttype.h"
#include "services/base/appconfig.h"
#include "services/base/deeplinkingmanager.h"
#include "services/base/pexoverse.h"
#include "services/base/uiwebview.h"
#include "services/debug/console.h"
#include "services/debug/consolelock.h"
#include "services/debug/contentab.h"
#include "services/debug/contentgeneral.h"
#include "services/debug/contentsaveddata.h"
#include "services/debug/contentsdkdebugging.h"
#include "services/debug/contenttext.h"

namespace services {

void AddServiceTypes() {
    engine::Add<Console>("Console");
    engine::Add<ConsoleLock>("ConsoleLock");
    engine::Add<ContentAB>("ContentAB");
    engine::Add<ContentGeneral>("ContentGeneral");
    engine::Add<ContentSavedData>("ContentSavedData");
    engine::Add<ContentSDKDebugging>("ContentSDKDebugging");
    engine::Add<ContentText>("ContentText");
    engine::Add<DeepLinkingManager>("DeepLinkingManager");
    engine::Add<LogEntry>("LogEntry");
    engine::Add<Pexoverse>("Pexoverse");
    engine::Add<UIWebView>("UIWebView");
    engine::AddData<AppConfigObject>("AppConfigObject");
    engine::AddData<DeepLinkConfigObject>("DeepLinkConfigObject");
}

}  // namespace services
