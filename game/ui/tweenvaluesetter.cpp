/*
 * Writes authored values straight to the object, without a tween and without remembering what was
 * there before. Each setter works alone, and SetAll calls all three.
 */
#include "game/ui/tweenvaluesetter.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/render/spriterenderer.h"
#include "engine/ui/image.h"

namespace game {

using namespace engine;

void TweenValueSetter::SetPosition() {
    // A world position, unlike the local or anchored one in TweenData: below a moved parent the
    // same numbers mean another place.
    object().SetPosition(position);
}

void TweenValueSetter::SetScale() {
    object().SetLocalScale(scale);
}

void TweenValueSetter::SetColor() {
    // Both are coloured if both exist; with neither, nothing happens.
    if (auto* picture = Get<SpriteRenderer>()) picture->color = color;
    if (auto* image = Get<Image>()) image->color = color;
}

void TweenValueSetter::SetAll() {
    SetPosition();
    SetScale();
    SetColor();
}

void TweenValueSetter::Fields(FieldList& f) {
    Component::Fields(f);
    f("position", position);
    f("scale", scale);
    f("color", color);
}

void TweenValueSetter::Operations(OperationList& o) {
    Component::Operations(o);
    o("SetPosition", &TweenValueSetter::SetPosition);
    o("SetScale", &TweenValueSetter::SetScale);
    o("SetColor", &TweenValueSetter::SetColor);
    o("SetAll", &TweenValueSetter::SetAll);
}

}  // namespace game
