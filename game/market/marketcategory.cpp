/*
 * Slides a tab's picture to a given local height, replacing a slide that is still under way.
 */
#include "game/market/marketcategory.h"

#include "engine/core/fields.h"

namespace game {

void MarketCategory::AnimateCategorySelection(float height, float duration) {
    // Otherwise two slides could pull one picture to different heights.
    selectionAnimation.Cancel();
    selectionAnimation = engine::tween::MoveLocalY(*visual, height, duration).Ease(engine::Ease::OutQuart);
}

void MarketCategory::Fields(engine::FieldList& f) {
    CategoryBase::Fields(f);
    f("category", category);
    f("visual", visual);
}

}  // namespace game
