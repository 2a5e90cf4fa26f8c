/*
 * Holds back whoever awaits it until the player's fingers have settled. It remembers the place of
 * the last press and of every tap in the first half second, and counts down in unscaled time, so a
 * stopped game clock does not stop it. A new tap near a remembered place can lengthen the wait; a
 * tap elsewhere leaves it alone.
 */
#include "game/ui/calmfingers.h"

#include <algorithm>
#include <vector>

#include "engine/core/input.h"
#include "engine/core/time.h"
#include "engine/ui/pointers.h"

namespace game {

using namespace engine;

namespace {

constexpr float kTimeToTouch = 1, kTimeToSee = 0.5f, kPause = 1.5f;  // seconds
constexpr float kSamePlace = 0.2f;                                   // of the screen's height

std::vector<Vec2> NewTaps() {
    std::vector<Vec2> places;
    for (const Touch& touch : Input::Touches())
        if (touch.phase == TouchPhase::Began) places.push_back(touch.position);
    return places;
}

bool IsAmong(const std::vector<Vec2>& places, Vec2 tap) {
    // On a screen 1000 pixels high, taps less than 200 pixels apart count as the same place.
    const float near = kSamePlace * static_cast<float>(Screen::Height());
    return std::ranges::any_of(places, [&](Vec2 place) { return glm::distance(place, tap) < near; });
}

}  // namespace

Routine CalmFingers() {
    std::vector<Vec2> tappedBefore{PrimaryPointer().pressPosition};
    float left = kTimeToTouch;
    for (float passed = 0; left > 0; passed += Time::UnscaledDelta()) {
        co_await NextFrame();
        left -= Time::UnscaledDelta();
        for (const Vec2 tap : NewTaps()) {
            // An early tap is remembered before it is compared, so it matches itself and prolongs
            // the wait wherever it lands.
            if (passed < kTimeToSee) tappedBefore.push_back(tap);
            // The larger value wins, so a tap never shortens the wait: with 0.4 seconds left it
            // goes back up to 1.5.
            if (IsAmong(tappedBefore, tap)) left = std::max(left, kPause);
        }
    }
}

}  // namespace game
