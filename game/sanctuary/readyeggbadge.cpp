/*
 * Shows the badge while an egg is ready in some basket and the room of the baskets lies in this
 * arrow's direction, checking again when either changes.
 */
#include "game/sanctuary/readyeggbadge.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/world.h"
#include "game/sanctuary/basket.h"
#include "game/sanctuary/module.h"
#include "game/sanctuary/roommodules.h"

namespace game {

void ReadyEggBadge::Listen() {
    Basket::OnReadyChanged().Add(this, [this] { Refresh(); });
    RoomModules::The().OnModuleChanged().Add(this, [this] { Refresh(); });
}

bool ReadyEggBadge::ShouldShow() const {
    // The signs must agree: -2 steps times a way of -1 gives 2. Zero steps hide it.
    return RoomModules::The().StepsTo(baskets) * way > 0 &&
           std::ranges::any_of(engine::World::FindAll<Basket>(), &Basket::IsReady);
}

void ReadyEggBadge::Fields(engine::FieldList& f) {
    Badge::Fields(f);
    f("baskets", baskets);
    f("way", way);
}

}  // namespace game
