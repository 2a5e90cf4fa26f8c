/*
 * Turns each kind of report into an event name with short text parameters and hands it to
 * VantelWrapper. Built-in events mostly go through Track, while the game's own go through
 * TrackCustom, which requires a name, leaves out empty fields and shortens long ones. Custom
 * events can be sent singly or first collected in the cache and then sent together. The only state
 * kept here is the time of the last page view, from which the duration of the next is worked out.
 */
#include "services/analytics/defaultevents.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "services/analytics/numbertext.h"
#include "services/analytics/vantelwrapper.h"
#include "services/base/installtrackers.h"
#include "services/base/timeutils.h"

namespace services {

namespace {

// The limit applies to each text field of a custom event by itself, not to their sum.
constexpr std::size_t EVENT_FIELDS_LENGTH_LIMIT = 80;  // characters
constexpr std::size_t MAXIMUM_ALLOWED_DOUBLE_CHARACTERS = 12;

engine::AppStatic<double> lastPageViewEventTime;

// Drops the fraction instead of rounding: 59.9 becomes "59".
std::string WholeSeconds(double seconds) {
    return std::to_string(static_cast<std::int64_t>(seconds));
}

// Passes default options, so these events have no callback and aren't marked as mandatory.
void Track(const char* eventName, const EventParameters& parameters = {}) {
    VantelWrapper::TryTrackEvent(eventName, parameters, EventType::defaultEvent, {});
}

EventParameters AdParameters(const std::string& network, const std::string& source, const std::string& format,
                             const std::string& location) {
    return {{"n", network}, {"s", source}, {"f", format}, {"l", location}};
}

// Impression and revenue events share these parameters. The network's own data may be missing;
// source, revenue and currency are then left out altogether, so that a missing revenue can't be
// mistaken for a revenue of 0.
EventParameters ImpressionParameters(const Tracker::Impression& impression, int shownThisSession) {
    EventParameters parameters{{"n", impression.network}};
    if (impression.data) parameters.emplace_back("s", impression.data->ad_source);
    parameters.insert(parameters.end(), {{"f", impression.adType},
                                         {"i", std::to_string(shownThisSession)},
                                         {"t", impression.count},
                                         {"st", WholeSeconds(TimeUtils::SessionPlaytime())},
                                         {"tt", WholeSeconds(TimeUtils::TotalPlaytime())},
                                         {"l", impression.location}});
    if (impression.data) {
        parameters.emplace_back("r", NumberText(impression.data->value));
        parameters.emplace_back("c", impression.data->currency);
    }
    return parameters;
}

// True if the text was too long.
bool Trim(std::string& text, std::size_t most) {
    // Walks whole characters and adds up their bytes, so that the cut never falls inside a
    // multi-byte character. The minimum of 1 keeps the walk moving if a length of 0 is reported.
    std::size_t end = 0;
    for (std::size_t count = 0; count < most && end < text.size(); ++count)
        end += std::max<std::size_t>(engine::CharacterLength(std::string_view(text).substr(end)), 1);
    // Reaching the end means the text fits, also if it has exactly the permitted number of
    // characters. With a limit of 12, a plain text of 12 gives end = 12 and stays whole, while one
    // of 13 is cut to 12. The check also keeps resize from ever lengthening the text.
    if (end >= text.size()) return false;
    text.resize(end);
    return true;
}

// True if something had to be cut.
bool PopulateDictionary(const CustomEventData& event, EventParameters& parameters) {
    bool trimmed = false;
    // No value gives an empty text, which the loop below leaves out. A value of 0 is a real one
    // and still goes through NumberText.
    std::string value = event.value ? NumberText(*event.value) : "";
    if (Trim(value, MAXIMUM_ALLOWED_DOUBLE_CHARACTERS)) {
        trimmed = true;
        engine::LogWarning(
            engine::Format("VantelWrapper::DoubleToString - {}, Name 'value' exceeds {} characters. Trimming...",
                           event.eventName, MAXIMUM_ALLOWED_DOUBLE_CHARACTERS));
    }
    // The value is at most 12 characters long by now, so the limit of 80 in the loop can only
    // affect the three texts.
    const std::pair<const char*, const std::string*> texts[] = {
        {"c", &event.category}, {"a", &event.action}, {"l", &event.label}, {"v", &value}};
    for (const auto& [key, text] : texts) {
        if (text->empty()) continue;
        parameters.emplace_back(key, *text);
        // Cuts the copy in the parameters; the caller's event is const and keeps its full text.
        if (!Trim(parameters.back().second, EVENT_FIELDS_LENGTH_LIMIT)) continue;
        trimmed = true;
        engine::LogWarning(
            engine::Format("VantelWrapper::AddEventParameter - {}, Name '{}' exceeds {} characters. Trimming...",
                           event.eventName, key, EVENT_FIELDS_LENGTH_LIMIT));
    }
    return trimmed;
}

// The common path of single and collected events. The name is checked before anything is built or
// handed over, so a nameless event leaves no trace in the client. Whether something was cut
// travels along in isTrimmed.
void TrackCustom(const CustomEventData& event, bool addToCacheOnly) {
    if (event.eventName.empty()) throw std::invalid_argument("Event name cannot be null or empty!");
    EventParameters parameters;
    const bool trimmed = PopulateDictionary(event, parameters);
    VantelWrapper::TryTrackEvent(event.eventName, parameters, EventType::customEvent,
                                 {.sent = event.callback, .isTrimmed = trimmed, .addToCacheOnly = addToCacheOnly});
}

}  // namespace

// --- play ------------------------------------------------------------------------------------------------------------

void DefaultEvents::TrackAppOpen() {
    Track("app_open");
}
void DefaultEvents::TrackFirstOpen(VantelEvent::ResultAction sent) {
    // Bypasses Track because this event needs two options: the callback, by which the caller
    // learns whether it arrived, and the mandatory mark.
    VantelWrapper::TryTrackEvent("first_open", {}, EventType::defaultEvent,
                                 {.sent = std::move(sent), .mandatory = true});
}
void DefaultEvents::TrackSessionStart() {
    Track("session_start");
}
void DefaultEvents::TrackFirstSession30Minute() {
    Track("first_session_30min");
}
void DefaultEvents::TrackGameplayTime(double sessionSeconds) {
    Track("gameplay_time", {{"t", WholeSeconds(TimeUtils::TotalPlaytime())}, {"c", WholeSeconds(sessionSeconds)}});
}
void DefaultEvents::TrackPingEvent(double sessionSeconds) {
    Track("ping", {{"t", WholeSeconds(TimeUtils::TotalPlaytime())}, {"c", WholeSeconds(sessionSeconds)}});
}

// --- the app ---------------------------------------------------------------------------------------------------------

void DefaultEvents::TrackVantelConfigLoaded(const std::string& address, std::int64_t milliseconds) {
    Track("vantel_config", {{"u", address}, {"t", std::to_string(milliseconds)}});
}
void DefaultEvents::TrackConfigLoaded(const std::string& source, int milliseconds) {
    Track("app_config", {{"u", source}, {"t", std::to_string(milliseconds)}});
}
void DefaultEvents::TrackFPS(int seconds, float total, float lastMinute) {
    Track("fps", {{"t", std::to_string(seconds)}, {"sf", NumberText(total)}, {"mf", NumberText(lastMinute)}});
}
void DefaultEvents::TrackLocationFPS(const std::string& location, float fps) {
    Track("fps_location", {{"n", location}, {"f", NumberText(fps)}});
}

// The first five parameters are put in for every install, even when empty. The others are added
// only if the install data holds a usable number.
void DefaultEvents::TrackInstall(const InstallTrackerData& data) {
    EventParameters parameters{{"t", std::to_string(data.timestamp)},
                               {"k", data.keyword},
                               {"sa", data.SourceBundleId()},
                               {"ta", data.target},
                               {"r", data.referrer}};
    // For the test, variant and version, 0 stands for none and the parameter is left out.
    if (const int id = data.SourceABTestId()) parameters.emplace_back("sabid", std::to_string(id));
    if (const int id = data.SourceABTestVariantId()) parameters.emplace_back("sabv", std::to_string(id));
    if (const int version = data.SourceVersion()) parameters.emplace_back("sv", std::to_string(version));
    // Icons are numbered from 0, so here only a negative number means none. Using the check of the
    // lines above would lose icon 0.
    if (const int id = data.SourceIconId(); id >= 0) parameters.emplace_back("ic", std::to_string(id));
    Track("crosspromo_install", parameters);
}

// --- ads -------------------------------------------------------------------------------------------------------------

void DefaultEvents::TrackAdLoaded(int milliseconds, bool success, const std::string& reason, int attempt,
                                  const std::string& network, const std::string& format) {
    Track("ad_load", {{"t", std::to_string(milliseconds)},
                      {"s", success ? "1" : "0"},
                      {"e", reason},
                      {"a", std::to_string(attempt)},
                      {"n", network},
                      {"f", format}});
}
void DefaultEvents::TrackAdFinishedEvent(const std::string& network, const std::string& source,
                                         const std::string& format, const std::string& location) {
    Track("ad_finished", AdParameters(network, source, format, location));
}
void DefaultEvents::TrackAdClickEvent(const std::string& network, const std::string& source, const std::string& format,
                                      const std::string& location) {
    Track("ad_click", AdParameters(network, source, format, location));
}

// Lists the campaigns with a semicolon after each, and marks empty ones once however many there
// are. The count still includes them all: "a", "", "b", "" give "a;hasNullCampaign;b;" with a
// count of 4.
void DefaultEvents::TrackAdMisconfigurationEvent(const std::string& location,
                                                 const std::vector<std::string>& campaigns) {
    std::string list;
    bool oneMissing = false;
    for (const std::string& campaign : campaigns) {
        if (!campaign.empty())
            list += campaign + ";";
        else if (!std::exchange(oneMissing, true))
            list += "hasNullCampaign;";
    }
    Track("ad_misconfiguration", {{"l", location}, {"ta", std::to_string(campaigns.size())}, {"acd", list}});
}

void DefaultEvents::TrackAdImpression(const Tracker::Impression& impression, int shownThisSession) {
    Track("ad_impression", ImpressionParameters(impression, shownThisSession));
}
void DefaultEvents::TrackAdRevenue(const Tracker::Impression& impression, int shownThisSession) {
    Track("ad_revenue", ImpressionParameters(impression, shownThisSession));
}

// --- the game's own --------------------------------------------------------------------------------------------------

void DefaultEvents::TrackPageView(const std::string& label, std::optional<int> seconds) {
    if (!seconds) {  // the clock begins anew when the client hears from its service
        // The exchange stores the present time and returns the previous one, so each call without
        // a duration starts the next interval. With the last view at 12.0 and now at 20.7, 8
        // seconds are reported. If the clock has begun anew, the difference can be negative and is
        // raised to 0. A duration given by the caller leaves the stored time untouched.
        const double now = VantelWrapper::RealtimeSinceStartup();
        seconds = static_cast<int>(std::max(now - std::exchange(*lastPageViewEventTime, now), 0.0));
    }
    Track("page_view", {{"l", label}, {"t", std::to_string(*seconds)}});
}

void DefaultEvents::TrackCustomEvent(const CustomEventData& event) {
    TrackCustom(event, false);
}

// Every event goes to the cache only, and one call afterwards sends what is cached. A nameless
// event throws out of the loop: those before it have already been handed over, those after it have
// not, and the sending below isn't reached.
void DefaultEvents::TrackCustomEvents(const std::vector<CustomEventData>& events) {
    for (const CustomEventData& event : events) TrackCustom(event, true);
    // Before the client is initialised there is no attempt to send, and the events are left to the
    // cache.
    if (VantelWrapper::IsInitialized()) VantelWrapper::TrySendCachedEvents();
}

}  // namespace services
