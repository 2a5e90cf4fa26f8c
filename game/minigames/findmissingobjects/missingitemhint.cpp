/*
 * Switches one place between its question mark and the picture of the found thing, and keeps
 * isRevealed in step so that CanBeRevealed tells which places are still free.
 */
#include "game/minigames/findmissingobjects/missingitemhint.h"

#include "engine/core/fields.h"
#include "engine/render/sprite.h"
#include "engine/ui/image.h"

namespace game::findmissingobjects {

void MissingItemHint::ResetHint() {
    isRevealed = false;
    hintImage->SetEnabled(true);
    actualItemImage->object().SetActive(false);
}

// Does not look at isRevealed: a second call replaces the picture, so ask CanBeRevealed first.
void MissingItemHint::RevealItem(engine::Ref<engine::Sprite> picture) {
    isRevealed = true;
    hintImage->SetEnabled(false);
    actualItemImage->SetSprite(picture);
    actualItemImage->object().SetActive(true);
}

void MissingItemHint::Fields(engine::FieldList& f) {
    f("hintImage", hintImage);
    f("actualItemImage", actualItemImage);
}

}  // namespace game::findmissingobjects
