/*
 * Turns a tap into an open list: SelectCategory shows this tab's content and mark, then tells the
 * container, which calls SetCategoryActiveState(false) on its other tabs.
 */
#include "game/wallet/categorybase.h"

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/core/operations.h"
#include "game/wallet/categoriescontainerbase.h"
#include "game/wallet/dressupcategorycontent.h"

namespace game {

void CategoryBase::Created() {
    categoriesContainer->AssignCategory(*this);
}

void CategoryBase::SelectCategory() {
    SetCategoryActiveState(true);
    categoriesContainer->OnCategoryChanged(*this);
}

void CategoryBase::SetCategoryActiveState(bool active) {
    if (active)
        categoryContent->OpenCategoryContent();
    else
        categoryContent->CloseCategoryContent();
    activeSelectionImage->SetActive(active);
}

void CategoryBase::PrepareCategory() {
    categoryContent->PrepareContent();
    // Asked after PrepareContent, so that it counts the elements as they stand once prepared. A
    // hidden tab comes back at a later opening that finds an active element.
    object().SetActive(categoryContent->HasActiveElements());
}

bool CategoryBase::IsCategoryOpen() const {
    return categoryContent->object().IsActiveInHierarchy();
}

void CategoryBase::Fields(engine::FieldList& f) {
    f("activeSelectionImage", activeSelectionImage);
    f("categoriesContainer", categoriesContainer);
    f("categoryContent", categoryContent);
}

void CategoryBase::Operations(engine::OperationList& o) {
    o("SelectCategory", &CategoryBase::SelectCategory);
}

}  // namespace game
