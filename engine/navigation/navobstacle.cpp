/*
 * Keeps the obstacle in TheCrowd's list while it is switched on; the list holds bare pointers, so
 * Disabled must take it out before the obstacle is gone.
 */
#include "engine/navigation/navobstacle.h"

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/navigation/crowd.h"

namespace engine {

Vec3 NavObstacle::Center() const {
    return object().ToWorld({offset.x, 0, offset.y});
}

void NavObstacle::Enabled() {
    TheCrowd().obstacles.push_back(this);
}
void NavObstacle::Disabled() {
    std::erase(TheCrowd().obstacles, this);
}

void NavObstacle::Fields(FieldList& f) {
    Component::Fields(f);
    f("radius", radius);
    f("offset", offset);
}

}  // namespace engine
