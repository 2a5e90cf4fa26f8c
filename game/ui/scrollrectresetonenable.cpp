/*
 * Sets the list on its own object to normalised position 1 along the chosen axes, at the start and
 * at each disabling. Resetting while it goes away means the next showing finds it already in
 * place. The same reset can be called as an operation.
 */
#include "game/ui/scrollrectresetonenable.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/ui/scrollrect.h"

namespace game {

void ScrollRectResetOnEnable::SetToScrollStartPos() {
    auto& list = Need<engine::ScrollRect>();
    if (resetVertically) list.SetVerticalNormalizedPosition(1);
    if (resetHorizontally) list.SetHorizontalNormalizedPosition(1);
}

void ScrollRectResetOnEnable::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("resetVertically", resetVertically);
    f("resetHorizontally", resetHorizontally);
}

void ScrollRectResetOnEnable::Operations(engine::OperationList& o) {
    Component::Operations(o);
    o("SetToScrollStartPos", &ScrollRectResetOnEnable::SetToScrollStartPos);
}

}  // namespace game
