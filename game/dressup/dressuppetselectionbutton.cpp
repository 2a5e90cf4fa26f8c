#include "game/dressup/dressuppetselectionbutton.h"

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/core/operations.h"
#include "game/dressup/dressupcharacter.h"
#include "game/dressup/dressupcontroller.h"

namespace game {

void DressupPetSelectionButton::PrepareContent() {
    const DressupController& wardrobe = DressupController::The();
    const auto& onPodium = wardrobe.GetSelectedPet();
    object().SetActive(wardrobe.IsPetAvailable(petBreed));
    chosenFrame->SetActive(onPodium && onPodium->GetBreed() == petBreed);
}

void DressupPetSelectionButton::ChoosePet() {
    DressupController::The().ChoosePetByBreed(petBreed);
}

void DressupPetSelectionButton::Fields(engine::FieldList& f) {
    f("petBreed", petBreed);
    f("chosenFrame", chosenFrame);
}

void DressupPetSelectionButton::Operations(engine::OperationList& o) {
    o("ChoosePet", &DressupPetSelectionButton::ChoosePet);
}

}  // namespace game
