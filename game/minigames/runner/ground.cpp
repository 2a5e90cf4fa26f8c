/*
 * Picks a tile's picture once, by the theme at the place where the tile stands.
 */
#include "game/minigames/runner/ground.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/render/sprite.h"
#include "engine/render/spriterenderer.h"
#include "game/minigames/runner/levelgenerator.h"

namespace game::runner {

void Ground::Started() {
    auto& picture = Need<engine::SpriteRenderer>();
    const float x = object().Position().x;
    const LevelGenerator& way = LevelGenerator::The();
    const Theme& theme = way.GetTheme(x);
    // Addresses can be compared because GetTheme returns references into one list: another theme
    // one tile width back makes this the transition tile.
    const bool isFirst = &way.GetTheme(x - picture.Size().x) != &theme;
    picture.sprite = theme.Picture(isFirst ? transitionSprite : engine::Random::Any(sprites));
}

void Ground::Fields(engine::FieldList& f) {
    f("sprites", sprites);
    f("transitionSprite", transitionSprite);
}

}  // namespace game::runner
