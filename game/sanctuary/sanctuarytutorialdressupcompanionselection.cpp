/*
 * Lets the base button make the choice, then checks on the selected pet whether it took effect
 * before the tutorial moves on. The hand is switched on at creation and off after the first choice
 * that passes this check.
 */
#include "game/sanctuary/sanctuarytutorialdressupcompanionselection.h"

#include "engine/core/fields.h"
#include "game/dressup/dressupcontroller.h"
#include "game/pets/dressupcharacter.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/sanctuary/sanctuarymanager.h"

namespace game {

void SanctuaryTutorialDressupCompanionSelection::Created() {
    DressupCompanionSelectionButton::Created();
    if (SanctuaryManager::IsTutorialFinished()) return;
    hintHand->SetActive(true);
}

void SanctuaryTutorialDressupCompanionSelection::ChooseCompanion() {
    DressupCompanionSelectionButton::ChooseCompanion();
    // The base call returns nothing, so success is read from the pet itself: the companion
    // attached to it must have this button's breed.
    const auto& pet = DressupController::The().GetSelectedPet();
    const PetCompanionController* companion = pet ? pet->GetAttachedCompanion() : nullptr;
    if (!companion || companion->GetCompanionBreed() != GetBreed()) return;  // the podium was not ready for it
    hintHand->SetActive(false);
    SanctuaryManager::The().IncreaseTutorialProgress(SanctuaryTutorial::ChooseCompanion, true);
}

void SanctuaryTutorialDressupCompanionSelection::Fields(engine::FieldList& f) {
    DressupCompanionSelectionButton::Fields(f);
    f("hintHand", hintHand);
}

}  // namespace game
