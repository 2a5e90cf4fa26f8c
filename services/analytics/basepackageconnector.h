/*
 * Declares the link between the reporting interface of the base services and the analytics events.
 * Code that reports needs to know just the interface, while this class knows DefaultEvents and
 * passes the calls on. Init has to run before reports can arrive through it.
 */
#pragma once
// Hands the reports of the other services and of the game to the analytics client.

#include "services/analytics/vantellistener.h"

namespace services {

// Has no fields, so one shared instance serves all reporters.
class BasePackageConnector : public IVantelBaseListener {
public:
    static void Init();

    void TrackConfigLoaded(const std::string& source, int milliseconds) override;
    void TrackFPS(int secondsOfPlay, float totalAverage, float lastMinute) override;
    void TrackLocationFPS(const std::string& location, float fps) override;
    // The number given to the callback is the SendResult cast to int, so the values of that enum
    // are part of this interface.
    void TrackCustomEvent(const std::string& name, const std::string& category, const std::string& action,
                          const std::string& label, std::optional<double> value,
                          std::function<void(int)> sent) override;
    void TrackPageView(const std::string& label, std::optional<int> seconds) override;
    void TrackAdLoaded(int milliseconds, bool success, const std::string& reason, int attempt,
                       const std::string& network, const std::string& format) override;
    void TrackInstall(const InstallTrackerData& data) override;
    void TrackAdFinished(const std::string& network, const std::string& source, const std::string& format,
                         const std::string& location) override;
    void TrackAdClick(const std::string& network, const std::string& source, const std::string& format,
                      const std::string& location) override;
    void TrackAdMisconfiguration(const std::string& keyword, const std::vector<std::string>& ads) override;
};

}  // namespace services
