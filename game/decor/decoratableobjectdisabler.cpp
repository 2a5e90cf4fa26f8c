/*
 * Switches the part's own object on or off by a list that pairs a theme with an active state; a
 * theme that is not listed leaves the object as it was.
 */
#include "game/decor/decoratableobjectdisabler.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"

namespace game {

bool DecoratableObjectDisabler::HasThemeSetup(Theme theme) const {
    return std::ranges::find(states, theme, &DecoratableEnableData::theme) != states.end();
}

void DecoratableObjectDisabler::ChangeTheme(Theme theme) {
    // The loop runs to the end, so if a theme is listed twice the later entry decides.
    for (const DecoratableEnableData& data : states)
        if (data.theme == theme) object().SetActive(data.state);
}

void DecoratableObjectDisabler::DecoratableEnableData::Fields(engine::FieldList& f) {
    f("theme", theme);
    f("state", state);
}

void DecoratableObjectDisabler::Fields(engine::FieldList& f) {
    Decoratable::Fields(f);
    f("states", states);
}

}  // namespace game
