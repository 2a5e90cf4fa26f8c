#pragma once
// The first companion in the garden's wardrobe. In the tutorial a hand points at it; choosing it ends the tutorial.

#include "game/dressup/dressupcompanionselectionbutton.h"

namespace game {

class SanctuaryTutorialDressupCompanionSelection : public DressupCompanionSelectionButton {
public:
    void ChooseCompanion() override;
    void Created() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<engine::GameObject> hintHand;
};

}  // namespace game
