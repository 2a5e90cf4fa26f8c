#pragma once
// Reports ads, their revenue and the first half hour of play to Firebase, in countries where the configuration allows
// it. Events of FirebaseAnalytics wait until it is known.

#include <string>
#include <string_view>

#include "engine/core/component.h"
#include "services/analytics/analyticshelper.h"

namespace services {

class FirebaseWrapper : public engine::Component {
public:
    static bool IsInitialized();
    static void TrackGenericEvent(const std::string& name);  // dropped before the start
    static void TrackEvent(const std::string& category, const std::string& action, const std::string& label,
                           double value);

    void Started() override;

private:
    engine::Routine Initialize();
};

class GoogleAnalytics {
public:
    static bool CanSendEvent();  // refuses when the configuration names no country at all
};

class FirebaseAdTrackingListener : public Tracker {
public:
    static void Init();
    static std::string GetFirebaseCurrency(std::string code);  // "USD" for one that Firebase does not know

    int GetTracker() const override { return firebase; }
    void TrackAdImpressionEvent(const Impression& impression) override;
    void TrackAdDayImpressionEvents(int daysSinceFirstLaunch, const Impression& impression) override;
    void TrackFirst30MinutesGameplay() override;
};

}  // namespace services
