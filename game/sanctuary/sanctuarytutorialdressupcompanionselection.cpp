#include "game/sanctuary/sanctuarytutorialdressupcompanionselection.h"

#include "engine/core/fields.h"
#include "game/sanctuary/sanctuarymanager.h"

namespace game {

void SanctuaryTutorialDressupCompanionSelection::Created() {
    DressupCompanionSelectionButton::Created();
    hintHand->SetActive(!SanctuaryManager::IsTutorialFinished());
}

void SanctuaryTutorialDressupCompanionSelection::ChooseCompanion() {
    DressupCompanionSelectionButton::ChooseCompanion();
    hintHand->SetActive(false);
    SanctuaryManager::Instance()->IncreaseTutorialProgress(SanctuaryTutorial::ChooseCompanion, true);
}

void SanctuaryTutorialDressupCompanionSelection::Fields(engine::FieldList& f) {
    DressupCompanionSelectionButton::Fields(f);
    f("hintHand", hintHand);
}

}  // namespace game
