/*
 * Picks the look of an obstacle once, when it starts. The theme at its x position decides which
 * pictures and puppets qualify, and one of them is drawn at random. Only a drawn puppet is
 * remembered, so the trigger ignores an obstacle that is just a picture.
 */
#include "game/minigames/runner/obstacle.h"

#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/physics/collider2d.h"
#include "engine/render/sprite.h"
#include "engine/render/spriterenderer.h"
#include "engine/tween/tween.h"
#include "game/animation/animationscontroller.h"
#include "game/minigames/runner/levelgenerator.h"

namespace game::runner {

namespace {
struct Look {
    engine::Ref<engine::Sprite> picture;
    engine::Ref<engine::GameObject> puppet;
};
}  // namespace

void Obstacle::Started() {
    const Theme& theme = LevelGenerator::The().GetTheme(object().Position().x);
    auto& picture = Need<engine::SpriteRenderer>();
    std::vector<Look> looks;
    for (const std::string& name : sprites)
        if (theme.HasPicture(name)) looks.push_back({theme.Picture(name), nullptr});
    for (const Breakable& breakable : breakables)
        if (breakable.folder == theme.folder) looks.push_back({nullptr, breakable.puppet});
    // Pictures and puppets lie in one draw: three fitting pictures and one fitting puppet make
    // four entries.
    const Look& look = engine::Random::Any(looks);
    // For a puppet this is null, which also takes away the sprite that was set before.
    picture.sprite = look.picture;
    standing = look.puppet;
    if (standing) standing->SetActive(true);
}

void Obstacle::TriggerEnter2D(engine::Collider2D& other) {
    if (!standing || other.object().tag != "Dog") return;
    standing->Need<AnimationsController>().SetAnimation("break", 0);
    engine::tween::Call(standing, timeToDestroy, [this] { standing->Destroy(); });  // a lesson about it may go on
}

void Obstacle::Breakable::Fields(engine::FieldList& f) {
    f("folder", folder);
    f("puppet", puppet);
}

void Obstacle::Fields(engine::FieldList& f) {
    f("sprites", sprites);
    f("breakables", breakables);
    f("timeToDestroy", timeToDestroy);
}

}  // namespace game::runner
