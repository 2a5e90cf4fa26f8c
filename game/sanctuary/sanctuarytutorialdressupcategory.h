#pragma once
// The companions' tab of the garden's wardrobe. In the tutorial a hand points at it while it is closed.

#include "game/dressup/dressupcategory.h"

namespace game {

class SanctuaryTutorialDressupCategory : public DressupCategory {
public:
    void SetCategoryActiveState(bool active) override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::GameObject> hintHand;
};

}  // namespace game
