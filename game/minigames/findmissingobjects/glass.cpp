/*
 * Colours the juice and switches it on, the colour first so that it doesn't appear in its old one.
 */
#include "game/minigames/findmissingobjects/glass.h"

#include "engine/core/fields.h"
#include "engine/render/spriterenderer.h"

namespace game::findmissingobjects {

void Glass::Fill(engine::Color color) {
    SetColor(color);
    fill->SetActive(true);
}

void Glass::SetColor(engine::Color color) {
    fill->Need<engine::SpriteRenderer>().color = color;
}

void Glass::Fields(engine::FieldList& f) {
    f("fill", fill);
}

}  // namespace game::findmissingobjects
