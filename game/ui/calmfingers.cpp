#include "game/ui/calmfingers.h"

#include <algorithm>

#include "engine/core/input.h"
#include "engine/core/time.h"

namespace game {

using namespace engine;

namespace {

constexpr float kTimeToNotice = 1, kTimeAfterTouch = 0.5f, kLongestWait = 4;  // seconds

bool WasTouched() {
    return std::ranges::any_of(Input::Touches(), [](const Touch& t) { return t.phase == TouchPhase::Began; });
}

}  // namespace

Routine CalmFingers() {
    float left = kTimeToNotice;
    for (float passed = 0; left > 0 && passed < kLongestWait; passed += Time::UnscaledDelta()) {
        co_await NextFrame();
        left -= Time::UnscaledDelta();
        if (WasTouched()) left = std::max(left, kTimeAfterTouch);
    }
}

}  // namespace game
