#include "game/ui/scrollrectresetonenable.h"

#include "engine/core/fields.h"
#include "engine/ui/scrollrect.h"

namespace game {

void ScrollRectResetOnEnable::SetToScrollStartPos() {
    auto& list = Need<engine::ScrollRect>();
    list.SetVerticalNormalizedPosition(1);
    if (resetHorizontally) list.SetHorizontalNormalizedPosition(1);
}

void ScrollRectResetOnEnable::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("resetHorizontally", resetHorizontally);
}

}  // namespace game
