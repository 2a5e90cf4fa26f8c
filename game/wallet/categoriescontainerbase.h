#pragma once
// The tabs of a catalogue, of which one is open.

#include <vector>

#include "engine/core/component.h"

namespace game {

class CategoryBase;

class CategoriesContainerBase : public engine::Component {
public:
    void AssignCategory(CategoryBase& category);
    virtual void OnPanelOpen();  // before the first frame, and whenever it is shown again
    virtual void OnCategoryChanged(CategoryBase& selected);

    void Enabled() override;
    void Started() override;
    void Fields(engine::FieldList& f) override;

protected:
    engine::Ref<CategoryBase> firstSelection;
    std::vector<engine::Ref<CategoryBase>> categories;
};

}  // namespace game
