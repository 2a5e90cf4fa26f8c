#include "services/base/haptics.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/core/appstatic.h"
#include "engine/core/time.h"
#include "engine/tween/tween.h"
#include "platform/device/device.h"
#include "services/base/indicators.h"

namespace services {

namespace {

constexpr int kShortest = 30;      // milliseconds; outlasts a frame, in which the next strength comes
constexpr int kClick = 15;         // milliseconds
constexpr float kStrength = 0.5f;  // of the motor

struct Effects {
    int limit = 1;
    std::vector<double> ends;  // of the running ones, on the unscaled clock
};
engine::AppStatic<Effects> effects;

}  // namespace

// --- effects ---------------------------------------------------------------------------------------------------------

float VibrationEffect::VibrationPoint::IntensityAt(float share) const {
    if (pattern == CurvePattern::None) return startIntensity;
    if (pattern == CurvePattern::Thump) share = 1 - std::abs(2 * share - 1);  // there and back
    return startIntensity + (endIntensity - startIntensity) * share;
}

VibrationEffect& VibrationEffect::AddComposition(CurvePattern pattern, float startIntensity, float endIntensity,
                                                 int duration, int delay) {
    vibrationPoints.push_back({pattern, startIntensity, endIntensity, duration, delay});
    return *this;
}

void VibrationEffect::Play() const {
    int length = 0;
    for (const VibrationPoint& point : vibrationPoints) length += point.delay + point.duration;
    if (!Haptics::Begin(length)) return;
    int start = 0;
    for (const VibrationPoint& point : vibrationPoints) {
        start += point.delay;
        engine::tween::Value(nullptr, 0, 1, static_cast<float>(point.duration) / 1000,
                             [point](float share) { platform::Device::Vibrate(kShortest, point.IntensityAt(share)); })
            .Delay(static_cast<float>(start) / 1000)
            .Unscaled();
        start += point.duration;
    }
}

// --- the device ------------------------------------------------------------------------------------------------------

bool Haptics::SupportsHaptics() {
    return platform::Device::CanVibrate();
}

void Haptics::SimpleClick() {
    if (Begin(kClick)) platform::Device::Vibrate(kClick, kStrength);
}
void Haptics::SoftClick() {
    if (Begin(kClick)) platform::Device::Vibrate(kClick, kStrength / 2);
}

void Haptics::VibrateFor(int milliseconds, float) {
    if (Begin(milliseconds)) platform::Device::Vibrate(milliseconds, kStrength);
}

bool Haptics::Begin(int milliseconds) {
    if (milliseconds <= 0 || !IndicatorManager::GetController(IndicatorType::Vibration).Value()) return false;
    const double now = engine::Time::UnscaledNow();
    std::erase_if(effects->ends, [now](double end) { return end <= now; });
    if (static_cast<int>(effects->ends.size()) >= effects->limit) return false;
    effects->ends.push_back(now + milliseconds / 1000.0);
    return true;
}

void Haptics::SetEffectLimit(int limit) {
    effects->limit = limit;
}

}  // namespace services
