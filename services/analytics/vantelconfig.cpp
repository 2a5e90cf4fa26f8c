#include "services/analytics/vantelconfig.h"

#include <algorithm>

#include "services/analytics/numbertext.h"
#include "services/base/systemutils.h"

namespace services {

void EventConfig::KeyValue::Fields(engine::FieldList& f) {
    f("k", k);
    f("v", v);
}

void EventConfig::Fields(engine::FieldList& f) {
    f("ev", ev);
    f("en", en);
    f("mts", mts);
    f("mp", mp);
    f("p", p);
    f("pr", pr);
}

void VantelConfig::Fields(engine::FieldList& f) {
    f("country", country);
    f("trackingEndpoint", trackingEndpoint);
    f("defaultEventsEnabled", defaultEventsEnabled);
    f("customEventsEnabled", customEventsEnabled);
    f("maxSessionLength", maxSessionLength);
    f("value_schema", value_schema);
    f("platformId", platformId);
    f("timestamp", timestamp);
    f("eventThrottlingEnabled", eventThrottlingEnabled);
    f("eventThrottlingWindow", eventThrottlingWindow);
    f("eventThrottlingThreshold", eventThrottlingThreshold);
    f("sessionEventCachingEnabled", sessionEventCachingEnabled);
    f("defaultEvents", defaultEvents);
    f("customEvents", customEvents);
}

const std::string* EventConfig::Find(std::string_view key) const {
    const auto found = std::ranges::find(pr, key, &KeyValue::k);
    return found != pr.end() ? &found->v : nullptr;
}
int EventConfig::GetInt(std::string_view key, int otherwise) const {
    const std::string* text = Find(key);
    return text ? ParseInt(*text).value_or(otherwise) : otherwise;
}
float EventConfig::GetFloat(std::string_view key, float otherwise) const {
    const std::string* text = Find(key);
    return text ? MathUtils::ParseFloat(*text, otherwise) : otherwise;
}

bool EventConfig::UpdateThrottling(double trackedAt, double now) {
    lastEvents.push_back(trackedAt);
    while (!lastEvents.empty() && lastEvents.front() + eventThrottlingWindow < now) lastEvents.pop_front();
    if (static_cast<int>(lastEvents.size()) < eventThrottlingThreshold) return false;
    en = false;
    eventThrottlingReached = true;
    return true;
}

void VantelConfig::UpdateEventThrottling() {
    if (!eventThrottlingEnabled) return;
    for (auto* events : {&defaultEvents, &customEvents})
        for (EventConfig& event : *events) {
            event.eventThrottlingEnabled = true;
            event.eventThrottlingWindow = eventThrottlingWindow;
            event.eventThrottlingThreshold = eventThrottlingThreshold;
        }
}

EventConfig* VantelConfig::Find(std::string_view eventName) {
    for (auto* events : {&defaultEvents, &customEvents})
        if (const auto found = std::ranges::find(*events, eventName, &EventConfig::ev); found != events->end())
            return &*found;
    return nullptr;
}

}  // namespace services
