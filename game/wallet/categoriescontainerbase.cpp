/*
 * Keeps the tabs that enter themselves through AssignCategory, and on each opening prepares every
 * one and selects firstSelection; a selection then comes back through OnCategoryChanged, which
 * closes the others.
 */
#include "game/wallet/categoriescontainerbase.h"

#include "engine/core/fields.h"
#include "game/wallet/categorybase.h"

namespace game {

void CategoriesContainerBase::AssignCategory(CategoryBase& category) {
    categories.emplace_back(&category);
}

void CategoriesContainerBase::Started() {
    OnPanelOpen();
}

void CategoriesContainerBase::Enabled() {
    // The first opening is left to Started; without this check it would be prepared twice.
    if (HasStarted()) OnPanelOpen();
}

void CategoriesContainerBase::OnPanelOpen() {
    for (const auto& category : categories) {
        category->PrepareCategory();
        if (category == firstSelection) category->SelectCategory();
    }
}

void CategoriesContainerBase::OnCategoryChanged(CategoryBase& selected) {
    for (const auto& category : categories)
        if (category.Get() != &selected) category->SetCategoryActiveState(false);
}

void CategoriesContainerBase::Fields(engine::FieldList& f) {
    f("firstSelection", firstSelection);
}

}  // namespace game
