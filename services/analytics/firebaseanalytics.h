#pragma once
// The port to the Firebase library: an event is a name with parameters. Events wait for whoever sends them.

#include <functional>
#include <string>
#include <utility>
#include <variant>
#include <vector>

namespace services {

class FirebaseAnalytics {
public:
    using Value = std::variant<std::string, long long, double>;
    using Parameters = std::vector<std::pair<std::string, Value>>;
    using Sink = std::function<void(const std::string& name, const Parameters& parameters)>;

    static void LogEvent(std::string name, Parameters parameters = {});
    static void SetSink(Sink sink);  // gets what was logged before, too
};

}  // namespace services
