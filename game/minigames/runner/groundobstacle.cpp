/*
 * Dresses an obstacle by the theme at its x and remembers whether falling in splashes.
 */
#include "game/minigames/runner/groundobstacle.h"

#include "engine/core/fields.h"
#include "engine/render/sprite.h"
#include "engine/render/spriterenderer.h"
#include "game/minigames/runner/levelgenerator.h"

namespace game::runner {

void GroundObstacle::Started() {
    const Theme& theme = LevelGenerator::The().GetTheme(object().Position().x);
    // One flag of the theme settles three things together: the picture, the glints and what
    // Splashes() answers.
    splashes = theme.playSplash;
    Need<engine::SpriteRenderer>().sprite = theme.Picture(splashes ? pond : pit);
    glints->SetActive(splashes);
}

float GroundObstacle::HalfWidth() const {
    return Need<engine::SpriteRenderer>().Size().x / 2;
}

void GroundObstacle::Fields(engine::FieldList& f) {
    f("pond", pond);
    f("pit", pit);
    f("glints", glints);
}

}  // namespace game::runner
