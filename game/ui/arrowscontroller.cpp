/*
 * Lights the arrows beside a sideways list anew on every frame, from how far it is scrolled and
 * whether it is longer than its window.
 */
#include "game/ui/arrowscontroller.h"

#include "engine/core/fields.h"
#include "engine/render/sprite.h"
#include "engine/ui/image.h"
#include "engine/ui/recttransform.h"
#include "engine/ui/scrollrect.h"

namespace game {

void ArrowsController::Update() {
    const float position = scrollRect->HorizontalNormalizedPosition();
    const bool isLong = scrollRect->content->Size().x > engine::Existing(engine::RectOf(scrollRect->object())).Size().x;
    // With bounds 0.01 and 0.99, position 0.005 lights the right arrow alone and 0.5 lights both.
    // A list that fits lights neither, whatever its position.
    leftArrow->SetSprite(isLong && position > bounds.x ? onSprite : offSprite);
    rightArrow->SetSprite(isLong && position < bounds.y ? onSprite : offSprite);
}

void ArrowsController::Fields(engine::FieldList& f) {
    Component::Fields(f);
    f("scrollRect", scrollRect);
    f("bounds", bounds);
    f("leftArrow", leftArrow);
    f("rightArrow", rightArrow);
    f("offSprite", offSprite);
    f("onSprite", onSprite);
}

}  // namespace game
