#include "game/ui/scrollrectresetonenable.h"

#include "engine/core/fields.h"
#include "engine/ui/scrollrect.h"

namespace game {

void ScrollRectResetOnEnable::SetToScrollStartPos() {
    auto& list = myScrollRect ? *myScrollRect : Need<engine::ScrollRect>();
    if (resetVertically) list.SetVerticalNormalizedPosition(1);
    if (resetHorizontally) list.SetHorizontalNormalizedPosition(1);
}

void ScrollRectResetOnEnable::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("myScrollRect", myScrollRect);
    f("resetVertically", resetVertically);
    f("resetHorizontally", resetHorizontally);
}

}  // namespace game
