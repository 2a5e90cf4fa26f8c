/*
 * Passes named events to a sink, or keeps them in order until one is set. LogEvent and SetSink
 * share one port, whose queue fills only while it has no sink.
 */
#include "services/analytics/firebaseanalytics.h"

#include "engine/core/appstatic.h"

namespace services {

namespace {
// Once this many wait, later events are dropped and the earliest are kept.
constexpr std::size_t kMostWaiting = 100;
struct Port {
    FirebaseAnalytics::Sink sink;
    std::vector<std::pair<std::string, FirebaseAnalytics::Parameters>> waiting;
};
engine::AppStatic<Port> port;
}  // namespace

void FirebaseAnalytics::LogEvent(std::string name, Parameters parameters) {
    if (port->sink)
        port->sink(name, parameters);
    else if (port->waiting.size() < kMostWaiting)
        port->waiting.emplace_back(std::move(name), std::move(parameters));
}

void FirebaseAnalytics::SetSink(Sink sink) {
    port->sink = std::move(sink);
    if (!port->sink) return;
    // The queue is emptied before the sink runs, so no event is delivered twice.
    for (const auto& [name, parameters] : std::exchange(port->waiting, {})) port->sink(name, parameters);
}

}  // namespace services
