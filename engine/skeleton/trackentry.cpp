#include "engine/skeleton/trackentry.h"

#include <algorithm>
#include <cmath>

namespace engine {

// Cycles that ended before `time`; one that ends just then is still to be reported.
static int CyclesBefore(double time, float duration) {
    return duration > 0 ? std::max(0, static_cast<int>(std::ceil(time / duration)) - 1) : 0;
}

void TrackEntry::SetLoop(bool value) {
    if (looping == value) return;
    if (value) {
        cycles = std::max(cycles, CyclesBefore(trackTime, duration));
    } else {
        trackTime = AnimationTime();
        cycles = 0;
    }
    looping = value;
}

void TrackEntry::SetTrackTime(float seconds) {
    trackTime = std::max(seconds, 0.0f);
    cycles = looping ? CyclesBefore(trackTime, duration) : 0;
    begun = false;
}

float TrackEntry::AnimationTime() const {
    if (trackTime < duration || duration <= 0) return duration > 0 ? TrackTime() : 0;
    return looping ? static_cast<float>(std::fmod(trackTime, duration)) : duration;
}

bool TrackEntry::IsComplete() const {
    return IsMissing() ? cycles > 0 : trackTime >= duration;
}

float TrackEntry::MixShare() const {
    if (IsMissing()) return 0;  // keeps the pose of the one before
    if (mixTime >= mixDuration) return 1;
    float t = mixTime / mixDuration, share = t * t * (3 - 2 * t);
    return share == 0.5f ? std::nextafter(0.5f, 1.0f) : share;  // half way over is one of the two, never neither
}

}  // namespace engine
