#pragma once
// Hands each shown ad, each notice of its revenue and the first half hour of play to the reporters that registered.

#include <string>
#include <vector>

#include "services/ads/adlocation.h"

namespace services {

// One ad impression, as the network describes it.
struct ImpressionData {
    std::string impression_id, ad_placement, ad_platform, ad_source, ad_unit_id, ad_unit_name, ad_format, currency;
    double value = 0;  // revenue
};

// What a reporter listens to. A report reaches it when the mask holds its flag.
class Tracker {
public:
    enum Trackers { firebase = 1, singular = 2, vantel = 4 };
    struct Impression {
        std::string network, adType, count, location;  // count: shown since the installation
        const ImpressionData* data = nullptr;          // may be missing
    };

    virtual ~Tracker() = default;
    virtual int GetTracker() const = 0;
    virtual void TrackAdImpressionEvent(const Impression&) {}
    virtual void TrackAdRevenueEvent(const Impression&) {}
    virtual void TrackAdDayImpressionEvents(int /*daysSinceFirstLaunch*/, const Impression&) {}
    virtual void TrackFirst30MinutesGameplay() {}
};

class AnalyticsHelper {
public:
    static constexpr int ALL_TRACKERS = Tracker::firebase | Tracker::singular | Tracker::vantel;

    static void Register(Tracker& tracker);  // must live as long as the process
    static void IncreaseAdImpressionCounter();
    static void TrackAdImpressions(const std::string& network, const std::string& eventType,
                                   const AdLocationKeyword* location, const std::string& adType,
                                   const ImpressionData* data, int trackers = ALL_TRACKERS);
    static void TrackAdRevenueEvents(const std::string& network, const std::string& eventType,
                                     const AdLocationKeyword* location, const std::string& adType,
                                     const ImpressionData* data, int trackers = ALL_TRACKERS);
    static void TrackFirst30MinutesGameplay(int trackers = ALL_TRACKERS);
    static bool CheckAdType(const std::string& adType);  // full-screen
};

}  // namespace services
