#include "game/ui/secondtap.h"

#include <algorithm>
#include <utility>

#include "engine/core/appstatic.h"
#include "engine/core/input.h"
#include "engine/ui/pointers.h"

namespace game {

namespace {
constexpr double kDoubleTapPause = 0.5;    // seconds
constexpr float kDoubleTapWay = 1 / 8.0f;  // of the interface's height: less than from one card to the next
engine::AppStatic<engine::PointerPress> heard;

// It is laid out for 16:9, and as large as fits into the window.
float InterfaceHeight() {
    return static_cast<float>(std::min(engine::Screen::Height(), engine::Screen::Width() * 9 / 16));
}
}  // namespace

bool IsSecondTap() {
    const engine::PointerPress tap = engine::LastPress(), first = std::exchange(*heard, tap);
    return tap.time - first.time < kDoubleTapPause &&
           engine::Distance(tap.place, first.place) < kDoubleTapWay * InterfaceHeight();
}

}  // namespace game
