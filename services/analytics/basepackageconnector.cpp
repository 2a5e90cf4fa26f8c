/*
 * Implements the listener interface through which other services report, and forwards each report
 * to the matching operation of DefaultEvents. Init creates the single connector and sets it as the
 * listener. The methods add no state and no filtering, so limits on text length and the handling
 * of missing values are applied further down. Only the custom event needs converting, because its
 * callback takes a plain number here and a SendResult there.
 */
#include "services/analytics/basepackageconnector.h"

#include "services/analytics/defaultevents.h"

namespace services {

void BasePackageConnector::Init() {
    // The listener is set by pointer, so the object has to outlive Init. Being a function-local
    // static, it is built at the first call and then stays until the process ends; a later Init
    // sets the same object again.
    static BasePackageConnector connector;
    VantelListener::SetListener(&connector);
}

void BasePackageConnector::TrackConfigLoaded(const std::string& source, int milliseconds) {
    DefaultEvents::TrackConfigLoaded(source, milliseconds);
}
void BasePackageConnector::TrackFPS(int secondsOfPlay, float totalAverage, float lastMinute) {
    DefaultEvents::TrackFPS(secondsOfPlay, totalAverage, lastMinute);
}
void BasePackageConnector::TrackLocationFPS(const std::string& location, float fps) {
    DefaultEvents::TrackLocationFPS(location, fps);
}
void BasePackageConnector::TrackCustomEvent(const std::string& name, const std::string& category,
                                            const std::string& action, const std::string& label,
                                            std::optional<double> value, std::function<void(int)> sent) {
    VantelEvent::ResultAction callback;
    // An empty function is left empty instead of being wrapped. A wrapper would look like a real
    // callback and throw std::bad_function_call when the result came in.
    if (sent) callback = [sent = std::move(sent)](SendResult result) { sent(static_cast<int>(result)); };
    DefaultEvents::TrackCustomEvent({name, category, action, label, value, std::move(callback)});
}
void BasePackageConnector::TrackPageView(const std::string& label, std::optional<int> seconds) {
    DefaultEvents::TrackPageView(label, seconds);
}
void BasePackageConnector::TrackAdLoaded(int milliseconds, bool success, const std::string& reason, int attempt,
                                         const std::string& network, const std::string& format) {
    DefaultEvents::TrackAdLoaded(milliseconds, success, reason, attempt, network, format);
}
void BasePackageConnector::TrackInstall(const InstallTrackerData& data) {
    DefaultEvents::TrackInstall(data);
}
void BasePackageConnector::TrackAdFinished(const std::string& network, const std::string& source,
                                           const std::string& format, const std::string& location) {
    DefaultEvents::TrackAdFinishedEvent(network, source, format, location);
}
void BasePackageConnector::TrackAdClick(const std::string& network, const std::string& source,
                                        const std::string& format, const std::string& location) {
    DefaultEvents::TrackAdClickEvent(network, source, format, location);
}
void BasePackageConnector::TrackAdMisconfiguration(const std::string& keyword, const std::vector<std::string>& ads) {
    DefaultEvents::TrackAdMisconfigurationEvent(keyword, ads);
}

}  // namespace services
