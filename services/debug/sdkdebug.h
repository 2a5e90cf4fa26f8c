#pragma once
// Each service enters itself by name, asks whether testers have switched it to its test mode, and leaves lines for the
// testers' console.

#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "engine/core/enum.h"
#include "engine/core/event.h"
#include "engine/core/time.h"

namespace services {

ENGINE_ENUM(ServiceName, PexoAds, Chartboost, SuperAwesome, Kidoz, IronSourceMediation, AdMobMediation, StatsTracker,
            HuaweiAds, PexoTools, ZundraMediation, IronSourceAnalytics, DeepLinking, GraviteMediation, ZundraAnalytics,
            Mintegral, OdeeoPlayOn, Playwire, Vantel, Adverty, Gadsme, MetaMediation, Aurion, Mdn11)

struct SDKLog {
    ServiceName service_name;
    std::string message;
    std::function<std::string()> formattedMessage;  // instead of the message
    engine::DateTime date;
    std::string Message() const { return formattedMessage ? formattedMessage() : message; }
};

class SDKDebug {
public:
    static void InitDebugService(ServiceName service);
    static void Log(ServiceName service, std::string message);
    static void LogFormattedString(ServiceName service, std::function<std::string()> message);  // made when it is shown
    static bool IsServiceInTestMode(ServiceName service);  // as it was set at the last launch's end
    static std::string SwitchKey(ServiceName service);

    // For the console.
    static bool ShowsLinesOf(ServiceName service);  // it has entered itself and is switched on
    static const std::vector<ServiceName>& ActivatedServices();
    static inline engine::AppEvent<ServiceName> OnServiceActivated;
    static std::deque<SDKLog>& LogQueue();  // the newest first; old lines go
};

}  // namespace services
