#include "game/dressup/dressupcompanionselectionbutton.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "game/dressup/dressupcontroller.h"
#include "game/economy/categorycontent.h"
#include "game/sanctuary/sanctuarydatacontroller.h"

namespace game {

void DressupCompanionSelectionButton::Created() {
    categoryContent->OnContentOpen.Add(this, &DressupCompanionSelectionButton::PrepareContent);
}

void DressupCompanionSelectionButton::PrepareContent() {
    isLocked = !IsUnlocked();
}

bool DressupCompanionSelectionButton::IsUnlocked() const {
    const SanctuaryDataController* garden = SanctuaryDataController::Instance();
    return garden && garden->IsCompanionUnlocked(companionBreed);
}

void DressupCompanionSelectionButton::ChooseCompanion() {
    if (isLocked)
        DressupController::Instance()->OnLockedCompanionClick();
    else
        DressupController::Instance()->SetCompanion(*this);
}

void DressupCompanionSelectionButton::SetSelectedByPet(engine::Sprite*) {}
void DressupCompanionSelectionButton::SetRemoveButtonActiveState(bool) {}

void DressupCompanionSelectionButton::Fields(engine::FieldList& f) {
    f("categoryContent", categoryContent);
    f("companionBreed", companionBreed);
}

void DressupCompanionSelectionButton::Operations(engine::OperationList& o) {
    o("ChooseCompanion", &DressupCompanionSelectionButton::ChooseCompanion);
}

}  // namespace game
