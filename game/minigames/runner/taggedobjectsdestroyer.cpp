#include "game/minigames/runner/taggedobjectsdestroyer.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/physics/collider2d.h"

namespace game::runner {

void TaggedObjectsDestroyer::TriggerEnter2D(engine::Collider2D& other) {
    engine::GameObject& touched = other.object();
    if (!object().IsChildOf(touched) && std::ranges::find(tags, touched.tag) != tags.end()) touched.Destroy();
}

void TaggedObjectsDestroyer::Fields(engine::FieldList& f) {
    f("tags", tags);
}

}  // namespace game::runner
