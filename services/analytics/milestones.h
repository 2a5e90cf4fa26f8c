#pragma once
// The numbers of shown ads that the reporters count by an event of their own.

#include <string>

#include "services/analytics/numbertext.h"

namespace services {

// Calls back with the event's name.
template <class LogEvent>
void TrackAdImpressionMilestoneEvents(const std::string& count, LogEvent logEvent) {
    const int number = ParseInt(count).value_or(0);
    for (const int milestone : {10, 20, 30, 40, 50})
        if (number == milestone) logEvent("ad_finished_" + std::to_string(number));
}

template <class LogEvent>
void TrackAdFirst24hImpressions(int daysSinceInstall, const std::string& count, LogEvent logEvent) {
    if (daysSinceInstall > 0) return;
    const int number = ParseInt(count).value_or(0);
    for (const int milestone : {2, 4, 6, 8, 10, 15, 20, 25})
        if (number == milestone) logEvent("ad_finished_24h_" + std::to_string(number));
}

}  // namespace services
