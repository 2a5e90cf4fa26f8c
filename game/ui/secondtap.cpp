#include "game/ui/secondtap.h"

#include <utility>

#include "engine/core/appstatic.h"
#include "engine/ui/pointers.h"
#include "game/shell/extensionmethods.h"

namespace game {

namespace {
constexpr double kDoubleTapPause = 0.5;  // seconds
constexpr float kDoubleTapWay = 90;      // pixels of the interface: less than from one card to the next
engine::AppStatic<engine::PointerPress> heard;
}  // namespace

bool IsSecondTap() {
    const engine::PointerPress tap = engine::LastPress(), first = std::exchange(*heard, tap);
    return tap.time - first.time < kDoubleTapPause &&
           engine::Distance(tap.place, first.place) < kDoubleTapWay * InterfaceScale();
}

}  // namespace game
