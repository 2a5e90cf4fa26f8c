/*
 * Shows the badge while at least one NewItem of the list says that it is new, and looks again
 * whenever a change is reported.
 */
#include "game/hud/newitemsbadge.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "game/shell/newitem.h"

namespace game {

void NewItemsBadge::Listen() {
    NewItem::OnChanged().Add(this, [this] { Refresh(); });
}

bool NewItemsBadge::ShouldShow() const {
    return std::ranges::any_of(list->GetAllInChildren<NewItem>(true), &NewItem::IsNew);
}

void NewItemsBadge::Fields(engine::FieldList& f) {
    Badge::Fields(f);
    f("list", list);
}

}  // namespace game
