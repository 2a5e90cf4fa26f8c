/*
 * Remembers where recent taps fell, and catches new ones near those places until the player
 * pauses. Created starts the list with the last press, Update drops what has expired and adds what
 * continues, and IsHit decides from the same list what the pane swallows. Times are unscaled, so a
 * paused game doesn't hold the pane up.
 */
#include "game/ui/straytaps.h"

#include <algorithm>

#include "engine/core/input.h"
#include "engine/core/time.h"
#include "engine/core/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/pointers.h"
#include "game/shell/extensionmethods.h"

namespace game {

using namespace engine;

namespace {
constexpr double kTimeToSee = 0.5, kTimeToTouch = 1, kPause = 1.5, kLongest = 4;  // seconds
constexpr float kSamePlace = 144;                                                 // pixels of the interface
}  // namespace

StrayTaps& StrayTaps::Catch(bool everywhere) {
    GameObject& pane = GameObject::Create("Stray Taps");
    auto& canvas = pane.Add<Canvas>();
    canvas.mode = CanvasMode::Overlay;
    auto& taps = pane.Add<StrayTaps>();
    taps.everywhere = everywhere;
    return taps;
}

bool StrayTaps::AreComing() {
    return World::FindFirst<StrayTaps>();
}

bool StrayTaps::IsThisOne() {
    const StrayTaps* pane = World::FindFirst<StrayTaps>();
    const PointerPress tap = LastPress();
    // Created remembers the last press too, so without the time test the tap that brought the pane
    // would count as stray.
    return pane && tap.time > pane->came && pane->Continues(tap.place);
}

void StrayTaps::Created() {
    came = Time::UnscaledNow();
    const PointerPress last = LastPress();
    // Came at 10 after a press at 9.8: watched until 11.3. After a press at 5: until 10.5.
    taps.push_back({last.place, std::max(came + kTimeToSee, last.time + kPause)});
}

void StrayTaps::Update() {
    const double now = Time::UnscaledNow();
    // Expired places go first, so that a tap after a long enough pause continues nothing.
    std::erase_if(taps, [now](const Tap& tap) { return tap.until <= now; });
    const bool isAnyStray = everywhere && now < came + kTimeToSee;
    for (const Touch& touch : Input::Touches())
        if (touch.phase == TouchPhase::Began && (isAnyStray || Continues(touch.position)))
            taps.push_back({touch.position, now + kPause});
    // A pane for everywhere outlives kLongest while taps go on: IsHit lets them through, but
    // IsThisOne still knows them.
    const bool isButtonKnown = !everywhere && now >= came + kLongest;
    if (isButtonKnown || (taps.empty() && now >= came + kTimeToTouch)) object().Destroy();
}

bool StrayTaps::Continues(Vec2 place) const {
    const float near = kSamePlace * InterfaceScale();
    return std::ranges::any_of(taps, [&](const Tap& tap) { return Distance(tap.place, place) < near; });
}

bool StrayTaps::IsHit(Vec2 localPoint) const {
    const double age = Time::UnscaledNow() - came;
    const bool isAnyCaught = everywhere && age < kTimeToTouch;
    return isAnyCaught || (age < kLongest && Continues(Vec2(object().ToWorld(Vec3(localPoint, 0)))));
}

}  // namespace game
