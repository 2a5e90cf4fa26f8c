#include "services/base/haptics.h"

#include <algorithm>
#include <vector>

#include "engine/core/appstatic.h"
#include "engine/core/time.h"
#include "platform/device/device.h"
#include "services/base/indicators.h"

namespace services {

namespace {
struct Effects {
    int limit = 1;
    std::vector<double> ends;  // of the running ones, on the unscaled clock
};
engine::AppStatic<Effects> effects;
}  // namespace

bool Haptics::SupportsHaptics() {
    return platform::Device::CanVibrate();
}

void Haptics::VibrateFor(int milliseconds, float intensity) {
    if (milliseconds <= 0 || !IndicatorManager::GetController(IndicatorType::Vibration).Value()) return;
    const double now = engine::Time::UnscaledNow();
    std::erase_if(effects->ends, [now](double end) { return end <= now; });
    if (static_cast<int>(effects->ends.size()) >= effects->limit) return;
    effects->ends.push_back(now + milliseconds / 1000.0);
    platform::Device::Vibrate(milliseconds, intensity);
}

void Haptics::SetEffectLimit(int limit) {
    effects->limit = limit;
}

}  // namespace services
