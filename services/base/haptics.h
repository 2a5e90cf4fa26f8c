#pragma once
// Vibrations of the device, while the player's switch for them is on.

#include <string>
#include <vector>

#include "engine/core/enum.h"
#include "engine/core/fields.h"

namespace services {

// Steps that follow one another:
//
//   VibrationEffect effect;
//   effect.AddComposition(CurvePattern::LinearRise, 0.1, 0.5, 500).Build();
//   effect.Play();
//
// Steps can be added until it is built, and it can be played from then on: anything else throws std::logic_error.
class VibrationEffect {
public:
    ENGINE_NESTED_ENUM(CurvePattern, None, LinearRise, LinearFall, Thump)

    struct VibrationPoint {
        CurvePattern pattern;
        double startIntensity, endIntensity;  // 0..1
        int duration, delay;                  // milliseconds; the delay comes first
        double IntensityAt(double share) const;
        void Fields(engine::FieldList& f);
    };

    VibrationEffect& AddComposition(CurvePattern pattern, double startIntensity, double endIntensity, int duration,
                                    int delay = 0);
    VibrationEffect& Build();
    void Play() const;
    const std::string& EffectJson() const { return effectJson; }  // the list of its steps, once it is built

private:
    std::vector<VibrationPoint> vibrationPoints;
    bool built = false;
    std::string effectJson;
};

class Haptics {
public:
    static bool SupportsHaptics();
    static bool HasAmplitudeControl();
    static void SimpleClick();
    static void SoftClick();
    static void VibrateFor(int milliseconds, float intensity);  // every device has one strength for it
    static void SetEffectLimit(int limit);                      // effects at the same time

private:
    friend class VibrationEffect;
    static bool Begin(int milliseconds);  // false: switched off, or too many at once
};

}  // namespace services
