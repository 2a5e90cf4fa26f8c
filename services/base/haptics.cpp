/*
 * Plays single vibrations and composed effects on the device's motor. Both kinds first pass Begin,
 * which checks the player's switch and the limit on effects running at once, and notes when the
 * new one ends. A composed effect is collected step by step, closed by Build and then played as a
 * row of delayed tweens that keep renewing a short vibration with the current strength.
 */
#include "services/base/haptics.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/core/appstatic.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/data/record.h"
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

double VibrationEffect::VibrationPoint::IntensityAt(double share) const {
    // LinearRise and LinearFall share one formula; the direction comes from the two intensities.
    // Thump reaches the end value halfway and returns: from 0.2 to 0.8, a share of 0.25 becomes
    // 0.5 and gives 0.5, and a share of 1 gives 0.2 again.
    if (pattern == CurvePattern::None) return startIntensity;
    if (pattern == CurvePattern::Thump) share = 1 - std::abs(2 * share - 1);  // there and back
    return startIntensity + (endIntensity - startIntensity) * share;
}

void VibrationEffect::VibrationPoint::Fields(engine::FieldList& f) {
    f("pattern", pattern);
    f("startIntensity", startIntensity);
    f("endIntensity", endIntensity);
    f("duration", duration);
    f("delay", delay);
}

VibrationEffect& VibrationEffect::AddComposition(CurvePattern pattern, double startIntensity, double endIntensity,
                                                 int duration, int delay) {
    if (built) throw std::logic_error("Adding effect to already built effect!");
    vibrationPoints.push_back({pattern, startIntensity, endIntensity, duration, delay});
    return *this;
}

VibrationEffect& VibrationEffect::Build() {
    if (built) throw std::logic_error("Vibration Effect is already built!");
    built = true;
    // The first step opens the list and later ones add a comma, so two steps give "[a,b]" and none
    // gives "[]".
    for (const VibrationPoint& point : vibrationPoints)
        effectJson += (effectJson.empty() ? "[" : ",") + engine::ToJson(point);
    effectJson += vibrationPoints.empty() ? "[]" : "]";
    return *this;
}

void VibrationEffect::Play() const {
    if (!built) throw std::logic_error("Vibration Effect is not built! Call Build() method on this object!");
    int length = 0;
    // An effect without steps has length 0, which Begin refuses.
    for (const VibrationPoint& point : vibrationPoints) length += point.delay + point.duration;
    if (!Haptics::Begin(length)) return;
    // Without a motor the steps are only logged, though Begin has already counted the effect as
    // running.
    if (!Haptics::SupportsHaptics()) return engine::LogInfo(effectJson);
    int start = 0;
    for (const VibrationPoint& point : vibrationPoints) {
        // Delays add up along the row: with steps of 100 ms and of 200 ms after a delay of 50, the
        // second starts at 150 and ends at 350, the length given to Begin.
        start += point.delay;
        // The point is captured by copy, so the effect may be gone while its tweens still run.
        // They use unscaled time, as Begin does for the ends.
        engine::tween::Value(nullptr, 0, 1, static_cast<float>(point.duration) / 1000,
                             [point](float share) {
                                 const auto intensity = static_cast<float>(point.IntensityAt(share));
                                 platform::Device::Vibrate(kShortest, intensity);
                             })
            .Delay(static_cast<float>(start) / 1000)
            .Unscaled();
        start += point.duration;
    }
}

// --- the device ------------------------------------------------------------------------------------------------------

bool Haptics::SupportsHaptics() {
    return platform::Device::CanVibrate();
}

// A motor that can vibrate can do so softly.
bool Haptics::HasAmplitudeControl() {
    return SupportsHaptics();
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
    // Ended effects must be dropped before counting, or they would go on filling the limit.
    std::erase_if(effects->ends, [now](double end) { return end <= now; });
    // A refused effect is not kept for later. The cast keeps the comparison signed, so a limit of
    // 0 or less refuses everything.
    if (static_cast<int>(effects->ends.size()) >= effects->limit) return false;
    effects->ends.push_back(now + milliseconds / 1000.0);
    return true;
}

void Haptics::SetEffectLimit(int limit) {
    // Effects already running go on when the limit is lowered; it counts from the next Begin.
    effects->limit = limit;
}

}  // namespace services
