/*
 * Brings the first platform in from beyond the left edge to the centre, where it stops and starts
 * the hints.
 */
#include "game/minigames/jumper/tutorialplatform.h"

#include "engine/core/fields.h"
#include "game/minigames/jumper/levelgenerator.h"
#include "game/minigames/jumper/tutorialmanager.h"

namespace game::jumper {

void TutorialPlatform::SetFirstMoveTarget() {
    engine::Vec3 place = object().Position();
    // With the bound at -6 its centre starts at -7.25, so its right edge just touches the bound.
    place.x = LevelGenerator::The().GetLeftMaxBound() - kPlatformWidth / 2;
    object().SetPosition(place);
}

void TutorialPlatform::Move() {
    // The flag keeps the hints from being started again in each later frame.
    if (reachedCenter || !MoveTowards(0, speed)) return;
    reachedCenter = true;
    TutorialManager::The().EnableHints();
}

void TutorialPlatform::Fields(engine::FieldList& f) {
    PlatformBase::Fields(f);
    f("speed", speed);
}

}  // namespace game::jumper
