/*
 * Slides the panel left in step with the dog's x between the start and the end of the level.
 */
#include "game/minigames/runner/distancepanelcontroller.h"

#include "engine/core/fields.h"
#include "game/minigames/runner/levelgenerator.h"
#include "game/minigames/runner/movementcontroller.h"

namespace game::runner {

void DistancePanelController::LateUpdate() {
    const Vec2 range = LevelGenerator::The().GetCurrentLevelInfo().range;
    // On a level from 100 to 300, a dog at 150 has a share of 0.25, which puts the panel at -113.
    const float share = engine::InverseLerp(range.x, range.y, MovementController::The().object().Position().x);
    engine::Vec3 place = distancePanelsParent->LocalPosition();
    place.x = -length * share;
    distancePanelsParent->SetLocalPosition(place);
}

void DistancePanelController::Fields(engine::FieldList& f) {
    f("distancePanelsParent", distancePanelsParent);
    f("length", length);
}

}  // namespace game::runner
