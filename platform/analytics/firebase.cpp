/*
 * Turns each event into one log line once collection is switched on; LogEvent checks that switch
 * first, so an earlier event is lost, not kept. Event "win" with level 3 logs "Firebase: win
 * level=3".
 */
#include "platform/analytics/firebase.h"

#include "engine/core/appstatic.h"
#include "engine/core/log.h"

namespace platform {

namespace {
engine::AppStatic<bool> collects;

std::string Text(const Firebase::Value& value) {
    return std::visit([](const auto& v) { return engine::Format("{}", v); }, value);
}
}  // namespace

void Firebase::SetAnalyticsCollectionEnabled(bool enabled) {
    *collects = enabled;
}

void Firebase::LogEvent(const std::string& name, const Parameters& parameters) {
    if (!*collects) return;
    std::string line = "Firebase: " + name;
    for (const auto& [key, value] : parameters) line += " " + key + "=" + Text(value);
    engine::LogInfo(line);
}

}  // namespace platform
