#pragma once
// Which events the analytics service wants from this app, and how many of them.

#include <cstdint>
#include <deque>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/fields.h"
#include "services/analytics/vantelevent.h"

namespace services {

struct EventConfig {
    struct KeyValue {
        std::string k, v;
        void Fields(engine::FieldList& f);
    };

    std::string ev;            // the event's name
    bool en = false;           // enabled
    int mts = 0;               // most sends in a session; below 0: no limit
    int mp = 0;                // most parameters; below 0: no limit
    double p = 0;              // share of the devices that send it, of 1
    std::vector<KeyValue> pr;  // for whoever tracks the event
    void Fields(engine::FieldList& f);

    // Of this session:
    int leftEvents = -1;  // below 0: not counted yet
    bool eventThrottlingEnabled = false, eventThrottlingReached = false;
    double eventThrottlingWindow = 0;  // seconds
    int eventThrottlingThreshold = 0;
    std::deque<double> lastEvents;

    // The free parameters.
    std::string GetString(std::string_view key, const std::string& otherwise) const;
    int GetInt(std::string_view key, int otherwise) const;
    float GetFloat(std::string_view key, float otherwise) const;
    bool GetBool(std::string_view key) const;

    SendResult CanSend(double userPercentage);
    bool CheckPercentage(double userPercentage) const { return p >= userPercentage; }
    bool CheckEventTrackCount();
    void UpdateStats();  // one was sent
    void SetThrottlingParameters(double window, int threshold);

    // An event passed that was tracked at this time. True if it was one too many: the next ones are refused.
    bool UpdateThrottling(double trackedAt, double now);

private:
    const std::string* Find(std::string_view key) const;
};

struct VantelConfig {
    std::string country;
    std::string trackingEndpoint;
    bool defaultEventsEnabled = false, customEventsEnabled = false;
    double maxSessionLength = 0;  // seconds
    std::string value_schema;
    int platformId = 0;
    std::int64_t timestamp = 0;  // milliseconds since 1970, by the service's clock
    bool eventThrottlingEnabled = false;
    int eventThrottlingWindow = 0;  // seconds
    int eventThrottlingThreshold = 0;
    bool sessionEventCachingEnabled = true;  // what could not be sent is tried again
    std::vector<EventConfig> defaultEvents, customEvents;
    void Fields(engine::FieldList& f);

    void UpdateEventThrottling();
    EventConfig* Find(std::string_view eventName);
};

}  // namespace services
