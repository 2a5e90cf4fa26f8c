/*
 * Switches a button's picture between two sprites. It remembers no state, so whoever changes the
 * setting must call SetButtonImage again, with true for off.
 */
#include "game/shell/buttonstatehandler.h"

#include "engine/core/fields.h"
#include "engine/render/sprite.h"
#include "engine/ui/image.h"

namespace game {

void ButtonStateHandler::SetButtonImage(bool disabled) {
    buttonImage->SetSprite(disabled ? disabledSprite : enabledSprite);
}

void ButtonStateHandler::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("buttonImage", buttonImage);
    f("enabledSprite", enabledSprite);
    f("disabledSprite", disabledSprite);
}

}  // namespace game
