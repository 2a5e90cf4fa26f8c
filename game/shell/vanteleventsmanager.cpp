/*
 * Writes each analytics event to two logs, hands it to the tracking service and counts it for the
 * session.
 */
#include "game/shell/vanteleventsmanager.h"

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "game/shell/customcolors.h"
#include "game/shell/log.h"
#include "services/analytics/vantel.h"
#include "services/base/saveddata.h"

namespace game {

namespace {
constexpr int kMaxSessionEvents = 450;
constexpr const char* kLine = "Sending {0} event in {1} category, {2} sub category with a stat {3} value of {4}.";
engine::AppStatic<int> sessionEventsCounter;
}  // namespace

int VantelEventsManager::TotalPlayTime() {
    return static_cast<int>(services::SavedData::TotalPlayTime());
}

void VantelEventsManager::SendCustomEvent(const std::string& eventName, const std::string& category,
                                          const std::string& subCategory, const std::string& statName, int value) {
    engine::LogInfo(Log::FormatString(kLine, {eventName, category, subCategory, statName, value}));
    // Here each value is followed by its colour, so ten entries serve the five placeholders of the
    // line.
    Log::MessageFormat(LogArea::VantelEvents, kLine,
                       {eventName, kRed, category, kRed, subCategory, kRed, statName, kRed, value, kRed});
    services::Vantel::TrackEvent({eventName, category, subCategory, statName, value});
    // Event 451 sends one more to report the limit. That call counts 452, and since the test is
    // for equality it neither recurses again nor repeats the report. The counter holds no event
    // back.
    if (++*sessionEventsCounter == kMaxSessionEvents + 1)
        SendCustomEvent("Others", "Misc", "Events", "max_events_per_session_reached");
}

}  // namespace game
