#pragma once
// The Firebase library: counts events for the makers.
//
// Linux has no such library. Here it writes to the log what it was given.

#include <string>
#include <utility>
#include <variant>
#include <vector>

namespace platform {

class Firebase {
public:
    using Value = std::variant<std::string, long long, double>;
    using Parameters = std::vector<std::pair<std::string, Value>>;

    static void SetAnalyticsCollectionEnabled(bool enabled);                           // at first: no
    static void LogEvent(const std::string& name, const Parameters& parameters = {});  // dropped while switched off
};

}  // namespace platform
