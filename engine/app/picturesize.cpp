#include "engine/app/picturesize.h"

#include <algorithm>
#include <utility>

namespace engine {

namespace {

constexpr float kScales[] = {1, 0.7f, 0.5f};  // less of a step saves no more than the enlarging costs
constexpr int kSmallest = 2;
constexpr int kSecond = 60;                            // frames
constexpr double kLate = 1 / 62.0, kRoom = 1 / 120.0;  // seconds of work; a step up costs twice as much
constexpr double kHitch = 1 / 30.0;                    // a longer one, as something loads, counts no more
constexpr int kLongestPatience = 120;                  // seconds

}  // namespace

float PictureSize::After(double seconds) {
    work += std::min(seconds, kHitch);
    quick += seconds < kRoom;
    if (++frames < kSecond) return kScales[step];
    const bool isLate = std::exchange(work, 0) > kSecond * kLate, hasRoom = std::exchange(quick, 0) > kSecond * 9 / 10;
    frames = 0;
    secondsWithRoom = hasRoom ? secondsWithRoom + 1 : 0;
    if (isLate && step < kSmallest) {
        ++step;
        if (std::exchange(hasGrown, false)) patience = std::min(patience * 2, kLongestPatience);
    } else if (secondsWithRoom >= patience && step > 0) {
        --step;
        secondsWithRoom = 0;
        hasGrown = true;
    }
    return kScales[step];
}

}  // namespace engine
