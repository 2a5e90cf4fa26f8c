/*
 * Shows a theme by giving its sprite to a sprite renderer. The whole list of sprites can be
 * exchanged at run time, and a theme that is not listed leaves the present picture in place.
 */
#include "game/decor/decoratablesprite.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/render/sprite.h"
#include "engine/render/spriterenderer.h"

namespace game {

void DecoratableSprite::ChangeOutThemeSprites(std::vector<DecoratableSpriteData> replacements) {
    sprites = std::move(replacements);
    // Calls ChangeTheme directly, because the theme stays the same and only its picture is new;
    // this way there is no flash or bounce either.
    ChangeTheme(CurrentTheme());
}

bool DecoratableSprite::HasThemeSetup(Theme theme) const {
    return std::ranges::find(sprites, theme, &DecoratableSpriteData::theme) != sprites.end();
}

void DecoratableSprite::ChangeTheme(Theme theme) {
    for (const DecoratableSpriteData& data : sprites)
        if (data.theme == theme) spriteRenderer->sprite = data.sprite;
}

void DecoratableSprite::SetColor(engine::Color color) {
    // Replaces the renderer's colour outright; unlike DecoratableSkin, no colour of its own is
    // kept to multiply with.
    spriteRenderer->color = color;
}
engine::GameObject& DecoratableSprite::Shown() {
    return spriteRenderer->object();
}

void DecoratableSpriteData::Fields(engine::FieldList& f) {
    f("theme", theme);
    f("sprite", sprite);
}

void DecoratableSprite::Fields(engine::FieldList& f) {
    Decoratable::Fields(f);
    f("spriteRenderer", spriteRenderer);
    f("sprites", sprites);
}

}  // namespace game
