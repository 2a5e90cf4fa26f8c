/*
 * Holds the service's settings for each event and decides whether an event may be sent. The Fields
 * methods list what is stored; the session's counters are not among it. CanSend gives the answer,
 * UpdateStats counts a send, and UpdateThrottling switches an event off when too many come within
 * its window.
 */
#include "services/analytics/vantelconfig.h"

#include <algorithm>

#include "engine/core/format.h"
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

// Null if the key is absent; of equal keys the first counts. The pointer leads into pr, so it must
// not be kept when pr changes.
const std::string* EventConfig::Find(std::string_view key) const {
    const auto found = std::ranges::find(pr, key, &KeyValue::k);
    return found != pr.end() ? &found->v : nullptr;
}
std::string EventConfig::GetString(std::string_view key, const std::string& otherwise) const {
    const std::string* text = Find(key);
    return text ? *text : otherwise;
}
int EventConfig::GetInt(std::string_view key, int otherwise) const {
    const std::string* text = Find(key);
    // The fallback serves both an absent key and a text that is no whole number.
    return text ? ParseInt(*text).value_or(otherwise) : otherwise;
}
float EventConfig::GetFloat(std::string_view key, float otherwise) const {
    const std::string* text = Find(key);
    return text ? MathUtils::ParseFloat(*text, otherwise) : otherwise;
}

bool EventConfig::GetBool(std::string_view key) const {
    // An absent key reads as "" and so as false. "TRUE" and "T" are true, "yes" is not.
    const std::string text = engine::LowerCase(GetString(key, ""));
    return text == "true" || text == "t" || text == "1";
}

SendResult EventConfig::CanSend(double userPercentage) {
    // Throttling clears en as well, so eventThrottlingReached tells that case from an event that
    // the configuration disables.
    if (!en) return eventThrottlingReached ? SendResult::FailedThrottleLimitsReached : SendResult::FailedEventDisabled;
    // With p at 0.25, a device at 0.2 passes and one at 0.3 does not.
    if (!CheckPercentage(userPercentage)) return SendResult::FailedEventPercentage;
    return CheckEventTrackCount() ? SendResult::Success : SendResult::FailedEventTrackLimitsReached;
}
bool EventConfig::CheckEventTrackCount() {
    if (mts < 0) return true;
    // The first check fills the counter from mts. With mts at 0 it stays at 0 and nothing may be
    // sent.
    if (leftEvents < 0) leftEvents = mts;
    return leftEvents > 0;
}
void EventConfig::UpdateStats() {
    // Count a send only after CanSend allowed it: a counter below 0 reads as not counted yet and
    // would be filled again.
    if (mts >= 0) --leftEvents;
}

void EventConfig::SetThrottlingParameters(double window, int threshold) {
    eventThrottlingEnabled = true;
    eventThrottlingWindow = window;
    eventThrottlingThreshold = threshold;
}
bool EventConfig::UpdateThrottling(double trackedAt, double now) {
    // Times must not go backwards from call to call, as old ones are removed only from the front.
    // With a window of 10 and a threshold of 3, events at 0, 4 and 9 seconds reach the limit; at
    // 0, 4 and 12 the first has left the window.
    lastEvents.push_back(trackedAt);
    while (!lastEvents.empty() && lastEvents.front() + eventThrottlingWindow < now) lastEvents.pop_front();
    // The parameters must be set before: with a threshold of 0 the first call would switch the
    // event off.
    if (static_cast<int>(lastEvents.size()) < eventThrottlingThreshold) return false;
    en = false;
    eventThrottlingReached = true;
    return true;
}

// Copies the limits into the events present now, so it must run after they are loaded.
void VantelConfig::UpdateEventThrottling() {
    if (!eventThrottlingEnabled) return;
    for (auto* events : {&defaultEvents, &customEvents})
        for (EventConfig& event : *events)
            event.SetThrottlingParameters(eventThrottlingWindow, eventThrottlingThreshold);
}

// A default event wins over a custom one of the same name. The pointer leads into the vectors and
// must not outlast a change to them.
EventConfig* VantelConfig::Find(std::string_view eventName) {
    for (auto* events : {&defaultEvents, &customEvents})
        if (const auto found = std::ranges::find(*events, eventName, &EventConfig::ev); found != events->end())
            return &*found;
    return nullptr;
}

}  // namespace services
