/*
 * Draws a small moving copy of a wardrobe pet and passes taps on it to the DressupController.
 * PrepareContent asks the controller whether the pet came and whether it is selected, then SetSkin
 * copies rig, clothes and growth from the live model. The copy does not follow later changes by
 * itself, so PrepareContent has to run again after them.
 */
#include "game/dressup/dressuppetselectionbutton.h"

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/core/operations.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/ui/scrollrect.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/growth.h"
#include "game/animation/skeletonslotattachment.h"
#include "game/dressup/dressupcontroller.h"
#include "game/pets/dressupcharacter.h"

namespace game {

void DressupPetSelectionButton::PrepareContent() {
    const DressupController& wardrobe = DressupController::The();
    DressupCharacter* pet = wardrobe.AvailablePet(petBreed);
    object().SetActive(pet != nullptr);
    if (!pet) return;
    const bool isChosen = wardrobe.GetSelectedPet().Get() == pet;
    chosenFrame->SetActive(isChosen);
    figure->timeScale = isChosen ? 1 : 0;
    SetSkin(*pet);
}

void DressupPetSelectionButton::SetSkin(DressupCharacter& pet) {
    engine::SkeletonAnimation& model = pet.GetAnimControl()->GetSkeletonAnimation();
    // A new rig means building the figure anew, so this is done only when it differs, and before
    // clothes and growth are put on.
    if (figure->rig != model.rig) {
        figure->rig = model.rig;
        figure->Initialize(true);
    }
    SkeletonSlotAttachment::Dress(*figure, pet.GetDefaultSkin(), pet.GetOriginAttachments());
    CopyGrowth(model.State(), figure->State());
    // A step of zero seconds applies the changes without moving the animation on, which matters
    // for figures whose timeScale is 0.
    figure->Step(0);
}

void DressupPetSelectionButton::ShowInList() const {
    if (auto* list = GetInParents<engine::ScrollRect>()) list->Show(object());
}

void DressupPetSelectionButton::ChoosePet() {
    DressupController::The().ChoosePetByBreed(petBreed);
}

void DressupPetSelectionButton::Fields(engine::FieldList& f) {
    f("petBreed", petBreed);
    f("chosenFrame", chosenFrame);
    f("figure", figure);
}

void DressupPetSelectionButton::Operations(engine::OperationList& o) {
    o("ChoosePet", &DressupPetSelectionButton::ChoosePet);
}

}  // namespace game
