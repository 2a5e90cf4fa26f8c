#pragma once
// Vibrations of the device, while the player's switch for them is on.

#include <vector>

#include "engine/core/enum.h"

namespace services {

// Steps that follow one another:
//
//   VibrationEffect().AddComposition(CurvePattern::LinearRise, 0.1f, 0.5f, 500).Play();
class VibrationEffect {
public:
    ENGINE_NESTED_ENUM(CurvePattern, None, LinearRise, LinearFall, Thump)

    struct VibrationPoint {
        CurvePattern pattern;
        float startIntensity, endIntensity;  // 0..1
        int duration, delay;                 // milliseconds; the delay comes first
        float IntensityAt(float share) const;
    };

    VibrationEffect& AddComposition(CurvePattern pattern, float startIntensity, float endIntensity, int duration,
                                    int delay = 0);
    void Play() const;

private:
    std::vector<VibrationPoint> vibrationPoints;
};

class Haptics {
public:
    static bool SupportsHaptics();
    static void SimpleClick();
    static void SoftClick();
    static void VibrateFor(int milliseconds, float intensity);  // every device has one strength for it
    static void SetEffectLimit(int limit);                      // effects at the same time

private:
    friend class VibrationEffect;
    static bool Begin(int milliseconds);  // false: switched off, or too many at once
};

}  // namespace services
