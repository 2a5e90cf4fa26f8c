#pragma once
// One event on its way to the analytics service, with all that the service wants to know beside it.

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/enum.h"
#include "engine/core/event.h"

namespace services {

ENGINE_ENUM(SendResult, Success, SuccessTrimmed, FailedSessionTooLong, FailedEventTypeDisabled,
            FailedEventConfigDoesNotExist, FailedEventDisabled, FailedEventPercentage, FailedEventTrackLimitsReached,
            FailedThrottleLimitsReached, FailedParameterCountExceeded, FailedServerError)

enum class EventType { defaultEvent, customEvent };

// In the order in which they are written. One with an empty value is left out.
using EventParameters = std::vector<std::pair<std::string_view, std::string>>;

// Appends the members of one JSON object. All values are written as texts: the service expects it so.
class StaticJsonBuilder {
public:
    explicit StaticJsonBuilder(std::string& text) : text(text) { text += '{'; }
    ~StaticJsonBuilder() { text += '}'; }
    StaticJsonBuilder(const StaticJsonBuilder&) = delete;

    void AddKeyValuePair(std::string_view key, std::string_view value);  // nothing for an empty one
    void AddKeyValuePair(std::string_view key, std::int64_t value);
    void AddKeyValuePair(std::string_view key, std::optional<int> value);
    void AddJsonString(std::string_view key, std::string_view json);  // the same

private:
    void AddKey(std::string_view key);
    std::string& text;
    bool isFirst = true;
};

struct VantelEvent {
    using ResultAction = std::function<void(SendResult)>;

    std::string eventName;
    std::int64_t timeStamp = 0;    // milliseconds since 1970
    std::string installTimeStamp;  // the same
    std::int64_t userID = 0;
    int sessionNumber = 0;
    std::string appID;
    int appVersionCode = 0;
    std::string country;
    int platform = 0;
    std::string deviceID;
    int majorVersion = 0, minorVersion = 0;  // of the analytics client
    std::string installSourceName, installSourceMedium, installSourceSource;
    std::optional<int> abTestId, abTestVariantId;
    std::string deviceType;
    std::string eventParametersJson, userParameters;  // JSON objects

    double realtimeSinceStartup = 0;  // when it was tracked
    int eventParametersCount = 0;
    EventType eventType = EventType::defaultEvent;
    bool mandatoryEvent = false, isTrimmed = false;
    engine::Event<SendResult> resultAction;

    void SetEventParameters(const EventParameters& parameters);
    void AppendJson(std::string& text) const;
    void Dispose();  // as new, but with the memory that it has
};

}  // namespace services
