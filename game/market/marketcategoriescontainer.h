#pragma once
// The tabs of the market. The raccoon dresses for the one that is open, and follows its list with its eyes.

#include "game/wallet/categoriescontainerbase.h"

namespace game {

class MarketCategory;
class RaccoonMarketController;

class MarketCategoriesContainer : public CategoriesContainerBase {
public:
    void OnPanelOpen() override;
    void OnCategoryChanged(CategoryBase& selected) override;

    void Fields(engine::FieldList& f) override;

private:
    void Open(MarketCategory& category);

    engine::Ref<RaccoonMarketController> raccoonMarketController;
    float unselectedCategoryUIHeight = 0, selectedCategoryUIHeight = 0;  // of the pictures on the tabs
    float selectedCategoryAnimationDuration = 0.3f;
    engine::Ref<CategoryBase> openedCategory;
};

}  // namespace game
