#pragma once
// Tells the analytics client of each shown ad and of its revenue.

#include "services/analytics/analyticshelper.h"

namespace services {

class VantelAdTracker : public Tracker {
public:
    static void Init();

    int GetTracker() const override { return vantel; }
    void TrackAdImpressionEvent(const Impression& impression) override;
    void TrackAdRevenueEvent(const Impression& impression) override;
};

}  // namespace services
