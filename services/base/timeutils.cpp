#include "services/base/timeutils.h"

#include <algorithm>
#include <limits>

#include "engine/core/appstatic.h"
#include "engine/core/time.h"
#include "services/analytics/numbertext.h"
#include "services/base/appconfig.h"
#include "services/base/saveddata.h"

namespace services {

namespace {
constexpr float kLongestFrame = 0.1f;
constexpr float kShortestFrame = std::numeric_limits<float>::min();
constexpr float DEFAULT_UNSCALED_DELTA_TIME_CAP = 5;
engine::AppStatic<double> sessionPlaytime;
}  // namespace

float TimeUtils::CappedUnscaledDeltaTime() {
    return std::clamp(engine::Time::UnscaledDelta(), kShortestFrame, kLongestFrame);
}

float TimeUtils::UnscaledDeltaTime() {
    const AppConfigData* config = AppConfig::Data();
    const float cap = config ? config->settings.unscaled_delta_time_cap : DEFAULT_UNSCALED_DELTA_TIME_CAP;
    return std::max(std::min(engine::Time::UnscaledDelta(), cap), kShortestFrame);
}

int TimeUtils::FramesPerSecond(float frameSeconds) {
    constexpr float kRounding = 0.001f;  // 60 frames a second are a hair less to a float
    return WholeNumber(1 / frameSeconds + kRounding);
}

double TimeUtils::TotalPlaytime() {
    return SavedData::TotalPlayTime();
}
double TimeUtils::SessionPlaytime() {
    return *sessionPlaytime;
}
void TimeUtils::Update() {
    *sessionPlaytime += CappedUnscaledDeltaTime();
}

}  // namespace services
