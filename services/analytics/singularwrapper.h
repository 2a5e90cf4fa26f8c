#pragma once
// Reports the first opening, ads and their revenue to Singular, with the key that the configuration carries and in the
// mode for children.

#include <string>

#include "engine/core/component.h"
#include "services/analytics/analyticshelper.h"

namespace services {

class SingularWrapper : public engine::Component {
public:
    static void AddInitEvent();  // starts with the app's configuration
    static void Init(const std::string& key, const std::string& secret);
    static bool IsInitialized();
    static void TrackEvent(const std::string& name);  // dropped before the start
    static void OnConversionValueUpdated(int value);
    static std::string MemoryText(int megabytes);  // whole gigabytes

    void Update() override;

private:
    double first_open_timeout = 5;  // seconds
};

class SingularAdTracking : public Tracker {
public:
    static void Init();

    int GetTracker() const override { return singular; }
    void TrackAdImpressionEvent(const Impression& impression) override;
    void TrackAdDayImpressionEvents(int daysSinceFirstLaunch, const Impression& impression) override;
    void TrackFirst30MinutesGameplay() override;
};

}  // namespace services
