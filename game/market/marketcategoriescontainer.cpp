/*
 * Switches the market between its tabs. Opening the panel forgets the previous tab and selects the
 * first one. Each selection of another tab then opens it and closes the rest in one pass, and the
 * raccoon's animation and the list it watches follow the tab that opens.
 */
#include "game/market/marketcategoriescontainer.h"

#include "engine/core/fields.h"
#include "engine/ui/scrollrect.h"
#include "game/market/marketcategory.h"
#include "game/wallet/dressupcategorycontent.h"

namespace game {

void MarketCategoriesContainer::OnPanelOpen() {
    // Without this, a first tab left open last time would be dismissed as a repeat, and the
    // raccoon would change outfit instead of appearing.
    openedCategory = nullptr;
    for (const auto& category : categories) category->PrepareCategory();
    OnCategoryChanged(*firstSelection);
}

void MarketCategoriesContainer::OnCategoryChanged(CategoryBase& selected) {
    if (openedCategory.Get() == &selected) return;
    for (const auto& ref : categories) {
        auto& category = static_cast<MarketCategory&>(*ref);
        if (&category == &selected) {
            Open(category);
        } else {
            category.SetCategoryActiveState(false);
            category.AnimateCategorySelection(unselectedCategoryUIHeight, selectedCategoryAnimationDuration);
        }
    }
    // Set only after the loop, because Open reads the old value to tell a change of tab from the
    // first opening.
    openedCategory = &selected;
}

void MarketCategoriesContainer::Open(MarketCategory& category) {
    if (openedCategory)
        raccoonMarketController->SetOutfitAnimation(category.GetMarketPurchasableCategory());
    else
        raccoonMarketController->PlayAppearAnimation(category.GetMarketPurchasableCategory());
    category.SetCategoryActiveState(true);
    raccoonMarketController->SetMarketScrollRect(category.GetCategoryContent()->GetScrollRect());
    category.AnimateCategorySelection(selectedCategoryUIHeight, selectedCategoryAnimationDuration);
}

void MarketCategoriesContainer::Fields(engine::FieldList& f) {
    CategoriesContainerBase::Fields(f);
    f("raccoonMarketController", raccoonMarketController);
    f("unselectedCategoryUIHeight", unselectedCategoryUIHeight);
    f("selectedCategoryUIHeight", selectedCategoryUIHeight);
    f("selectedCategoryAnimationDuration", selectedCategoryAnimationDuration);
}

}  // namespace game
