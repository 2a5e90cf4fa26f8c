#include "game/ui/arrowscontroller.h"

#include "engine/core/fields.h"
#include "engine/render/sprite.h"
#include "engine/ui/image.h"
#include "engine/ui/scrollrect.h"

namespace game {

void ArrowsController::Update() {
    const float position = scrollRect->HorizontalNormalizedPosition();
    leftArrow->SetSprite(position > bounds.x ? onSprite : offSprite);
    rightArrow->SetSprite(position < bounds.y ? onSprite : offSprite);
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
