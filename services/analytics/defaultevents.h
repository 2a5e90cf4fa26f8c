/*
 * Offers the vocabulary of analytics events as static operations, so callers need no object and
 * don't deal with event names or parameter keys. The listeners and trackers of this folder call it
 * when something has happened, and it passes the finished event to the client. Custom events
 * travel as a CustomEventData, which carries its own callback.
 */
#pragma once
// All events that the analytics client knows by itself, and the game's own: one operation each.

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "services/analytics/analyticshelper.h"
#include "services/analytics/vantelevent.h"

namespace services {

// Used by reference alone, so a declaration is enough here. Code that reads its members must
// include the definition.
struct InstallTrackerData;

// Only the name is required. Empty texts and a missing value are left out of the event, and
// overlong fields are cut when it is tracked.
struct CustomEventData {
    std::string eventName, category, action, label;
    std::optional<double> value;
    // May be empty if the caller doesn't care about the result.
    VantelEvent::ResultAction callback;
};

class DefaultEvents {
public:
    static void TrackAppOpen();
    static void TrackFirstOpen(VantelEvent::ResultAction sent);
    static void TrackSessionStart();
    static void TrackFirstSession30Minute();
    static void TrackGameplayTime(double sessionSeconds);
    static void TrackPingEvent(double sessionSeconds);
    static void TrackVantelConfigLoaded(const std::string& address, std::int64_t milliseconds);
    static void TrackConfigLoaded(const std::string& source, int milliseconds);
    static void TrackFPS(int seconds, float total, float lastMinute);
    static void TrackLocationFPS(const std::string& location, float fps);
    static void TrackAdLoaded(int milliseconds, bool success, const std::string& reason, int attempt,
                              const std::string& network, const std::string& format);
    static void TrackInstall(const InstallTrackerData& data);
    static void TrackAdFinishedEvent(const std::string& network, const std::string& source, const std::string& format,
                                     const std::string& location);
    static void TrackAdClickEvent(const std::string& network, const std::string& source, const std::string& format,
                                  const std::string& location);
    static void TrackAdMisconfigurationEvent(const std::string& location, const std::vector<std::string>& campaigns);
    // The session count is the caller's to keep; nothing here counts impressions.
    static void TrackAdImpression(const Tracker::Impression& impression, int shownThisSession);
    static void TrackAdRevenue(const Tracker::Impression& impression, int shownThisSession);

    static void TrackPageView(const std::string& label, std::optional<int> seconds);  // none: since the last one
    static void TrackCustomEvent(const CustomEventData& event);                       // throws for one without a name
    static void TrackCustomEvents(const std::vector<CustomEventData>& events);        // in one request
};

}  // namespace services
