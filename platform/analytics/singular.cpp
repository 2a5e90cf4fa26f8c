/*
 * Writes reports to the log, each line headed "Singular: ". Events and ad revenue pass through
 * LogTracked, which drops them while tracking is stopped; settings go straight to Log and show up
 * regardless. The stop flag and the credentials flag sit together in `library`, but neither
 * depends on the other: tracking runs from the start, even before Init.
 */
#include "platform/analytics/singular.h"

#include "engine/core/appstatic.h"
#include "engine/core/log.h"

namespace platform {

namespace {

struct Library {
    bool stopped = false, hasCredentials = false;
};
engine::AppStatic<Library> library;

void Log(const std::string& text) {
    engine::LogInfo("Singular: " + text);
}

// The line comes by value because it is extended in place. An attribute without a value is skipped
// whole: currency "EUR" with an empty network adds " currency=EUR" and no "network=".
void LogTracked(std::string line, const Singular::Attributes& attributes) {
    if (library->stopped) return;
    for (const auto& [name, value] : attributes)
        if (!value.empty()) line += " " + name + "=" + value;
    Log(line);
}

}  // namespace

void Singular::SetSessionTimeout(int seconds) {
    Log(engine::Format("sessions end after {} s", seconds));
}
bool Singular::IsAllTrackingStopped() {
    return library->stopped;
}
void Singular::StopAllTracking() {
    library->stopped = true;
    Log("all tracking stopped");
}
void Singular::ResumeAllTracking() {
    library->stopped = false;
}
void Singular::SetGlobalProperty(const std::string& name, const std::string& value, bool overrideExisting) {
    Log(engine::Format("property {}={}{}", name, value, overrideExisting ? "" : " unless it has one"));
}
void Singular::LimitDataSharing(bool limit) {
    Log(limit ? "data sharing limited" : "data sharing free");
}
void Singular::TrackingUnder13() {
    Log("the player is under 13");
}
void Singular::Init(const std::string& key, const std::string& secret) {
    // Only the fact that both were given is kept. A later call with one of them empty turns the
    // answer back to false.
    library->hasCredentials = !key.empty() && !secret.empty();
}
bool Singular::HasCredentials() {
    return library->hasCredentials;
}

void Singular::Event(const std::string& name, const Attributes& attributes) {
    LogTracked("event " + name, attributes);
}

void Singular::AdRevenue(const SingularAdData& data) {
    LogTracked("revenue", {{"platform", data.mediationPlatform},
                           {"currency", data.currency},
                           {"revenue", engine::ToText(data.revenue)},
                           {"unit_id", data.adUnitId},
                           {"unit_name", data.adUnitName},
                           {"impression", data.impressionId},
                           {"network", data.networkName},
                           {"placement", data.placementName},
                           {"type", data.adType}});
}

}  // namespace platform
