/*
 * Exposes hideButton as a named field, and does nothing else.
 */
#include "game/ui/uihider.h"

#include "engine/core/fields.h"
#include "engine/ui/button.h"

namespace game {

void UiHider::Fields(engine::FieldList& f) {
    f("hideButton", hideButton);
}

}  // namespace game
