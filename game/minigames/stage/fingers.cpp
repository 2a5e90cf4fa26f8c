/*
 * Sorts the touches of a frame into wipes and taps. Follow keeps a record of each finger that came
 * down beside the buttons, Move decides when it has become a wipe and picks the longest step, and
 * Lift decides whether its end is a tap. A finger that has wiped no longer taps.
 */
#include "game/minigames/stage/fingers.h"

#include "engine/core/input.h"
#include "engine/core/time.h"
#include "engine/ui/pointers.h"
#include "game/shell/extendedstandaloneinputmodule.h"

namespace game {

using engine::Touch;
using engine::TouchPhase;
using engine::Vec2;

namespace {

constexpr float kTapTime = 0.4f;   // seconds; a longer touch is deliberate
constexpr float kCareful = 0.28f;  // of the way that a quick one may slip

}  // namespace

void Fingers::Follow() {
    way = Vec2(0);
    tapped = false;
    const auto touches = engine::Input::Touches();
    for (const Touch& touch : touches) {
        if (touch.phase == TouchPhase::Began && !ExtendedStandaloneInputModule::IsOnUI(engine::Pointer(touch.id)))
            down[touch.id] = {};
        // A finger that began on a button, or before Ignore, has no record and is passed over
        // until it comes down anew.
        const auto found = down.find(touch.id);
        if (found == down.end()) continue;
        Finger& finger = found->second;
        finger.alone &= touches.size() == 1;
        Move(finger, touch);
        if (touch.phase != TouchPhase::Ended && touch.phase != TouchPhase::Canceled) continue;
        Lift(finger, touch);
        down.erase(found);
    }
}

void Fingers::Move(Finger& finger, const Touch& touch) {
    finger.seconds += engine::Time::UnscaledDelta();
    Vec2 step = touch.delta;
    if (!finger.wipes) {
        const engine::PointerEvent& pointer = engine::Pointer(touch.id);
        step = touch.position - pointer.pressPosition;
        // With a threshold of 10 pixels, a touch younger than 0.4 seconds must move more than 10,
        // an older one only more than 2.8.
        finger.wipes = glm::length(step) > pointer.dragThreshold * (finger.seconds < kTapTime ? 1 : kCareful);
    }
    // The longest step wins. A step of zero length never does, so a finger that stops for a moment
    // stays the one in wiping.
    if (!finger.wipes || glm::length(step) <= glm::length(way)) return;
    way = step;
    wiping = touch.id;
}

// Of several fingers, only one that comes and goes taps: the others rest there.
void Fingers::Lift(const Finger& finger, const Touch& touch) {
    if (wiping == touch.id) wiping = -1;
    if (touch.phase == TouchPhase::Canceled || finger.wipes) return;
    if (!finger.alone && finger.seconds > kTapTime) return;
    tapped = true;
}

}  // namespace game
