/*
 * Destroys an object that enters its trigger when the object's tag equals an entry in tags; an
 * empty list destroys nothing.
 */
#include "game/minigames/runner/taggedobjectsdestroyer.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/physics/collider2d.h"

namespace game::runner {

void TaggedObjectsDestroyer::TriggerEnter2D(engine::Collider2D& other) {
    if (std::ranges::find(tags, other.object().tag) != tags.end()) other.object().Destroy();
}

void TaggedObjectsDestroyer::Fields(engine::FieldList& f) {
    f("tags", tags);
}

}  // namespace game::runner
