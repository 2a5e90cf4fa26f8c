#pragma once
// A tab of a catalogue: of the wardrobe, the market and the garden. It enters itself into its container.

#include "engine/core/component.h"

namespace game {

class CategoriesContainerBase;
class DressupCategoryContent;

class CategoryBase : public engine::Component {
public:
    void SelectCategory();                             // its tap
    virtual void SetCategoryActiveState(bool active);  // shows its list and its mark
    void PrepareCategory();                            // a tab without anything to show hides
    bool IsCategoryOpen() const;
    const engine::Ref<DressupCategoryContent>& GetCategoryContent() const { return categoryContent; }

    void Created() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

protected:
    engine::Ref<engine::GameObject> activeSelectionImage;  // shown while it is selected
    engine::Ref<CategoriesContainerBase> categoriesContainer;
    engine::Ref<DressupCategoryContent> categoryContent;
};

}  // namespace game
