#include "game/ui/guidinghand.h"

#include "engine/core/world.h"

namespace game {

bool GuidingHand::IsAnySeen() {
    return !engine::World::FindAll<GuidingHand>().empty();
}

}  // namespace game
