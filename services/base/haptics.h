#pragma once
// Vibrations of the device, while the player's switch for them is on.

namespace services {

class Haptics {
public:
    static bool SupportsHaptics();
    static void VibrateFor(int milliseconds, float intensity);  // 0..1
    static void SetEffectLimit(int limit);                      // effects at the same time
};

}  // namespace services
