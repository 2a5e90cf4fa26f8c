// Which pet has which companion. A companion belongs to one pet in the whole game.

#include "engine/render/sprite.h"
#include "game/dressup/companionswitchpanel.h"
#include "game/dressup/dressupcompanionselectionbutton.h"
#include "game/dressup/dressupcontroller.h"
#include "game/pets/dressupcharacter.h"
#include "game/pets/petcompanioncontroller.h"
#include "game/records/petdata.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/shell/datahandler.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/secondtap.h"

namespace game {

using namespace engine;

namespace {
// The panel is told this of both the owner and the taker.
bool IsGrownUp(Breed breed) {
    return SavedStats::GetStat(saved::OfPet(ToString(breed), saved::kGrownUp)) == 1;
}
}  // namespace

DressupCompanionSelectionButton* DressupController::ButtonOf(CompanionBreed companion) const {
    if (companion == CompanionBreed::None) return nullptr;
    for (const auto& button : companionSelectionButtons)
        if (button->GetBreed() == companion) return button.Get();
    return nullptr;
}

// The first entry for the breed wins. A breed without an entry gives null, which its companion's
// button then receives just as when RemoveCompanion clears it.
Sprite* DressupController::PortraitOf(Breed breed) const {
    for (const PetSpritePair& pair : petSprites)
        if (pair.petBreed == breed) return pair.petSprite.Get();
    return nullptr;
}

// A tap has three outcomes. The pet's own companion comes off, one that no record names goes on at
// once, and one that a record names opens the switch panel and changes nothing yet.
void DressupController::SetCompanion(DressupCompanionSelectionButton& button) {
    if (!selectedPet || blockInput || IsSecondTap()) return;
    const CompanionBreed companion = button.GetBreed();
    const PetCompanionController* own = selectedPet->GetAttachedCompanion();
    if (own && own->GetCompanionBreed() == companion) return RemoveCompanion();

    selectedCompanion = &button;
    // The search below reads the saved records and not the live pets, so the present state has to
    // be written first, or a companion given a moment ago would be missed.
    DataHandler::Save(SaveStep::PetsElsewhere);
    DataHandler::Save(SaveStep::Pets);
    for (int i = 0; i < Count<Breed>(); ++i) {
        const auto owner = static_cast<Breed>(i);
        const auto record = DataHandler::LoadPetData(owner);
        if (!record || record->attachedCompanion != companion) continue;
        // Kept for RemoveCompanionFrom, which takes the companion from this owner.
        // ChangeCompanionConfirm clears only the selected pet and its button.
        companionSelectedBy = owner;
        const Breed taker = selectedPet->GetBreed();
        switchPanel->EnableSwitchPanel(owner, IsGrownUp(owner), taker, IsGrownUp(taker), companion);
        return;
    }
    ChangeCompanionConfirm();
}

void DressupController::RemoveCompanion() {
    const PetCompanionController* companion = selectedPet ? selectedPet->GetAttachedCompanion() : nullptr;
    if (!companion) return;
    // The breed is read from the companion while the pet still holds it, so the button is cleared
    // before the pet lets go.
    if (auto* button = ButtonOf(companion->GetCompanionBreed())) {
        button->SetSelectedByPet(nullptr);
        button->SetRemoveButtonActiveState(false);
    }
    selectedPet->RemoveAttachedCompanion();
}

void DressupController::ChangeCompanionConfirm() {
    if (!selectedPet || !selectedCompanion) return;
    // The pet's former companion goes first, so its button has lost the portrait and the remove
    // button before the new one gets them.
    RemoveCompanion();
    selectedCompanion->SetSelectedByPet(PortraitOf(selectedPet->GetBreed()));
    selectedCompanion->SetRemoveButtonActiveState(true);
    const CompanionBreed breed = selectedCompanion->GetBreed();
    selectedPet->SetAttachedCompanion(breed);
    VantelEventsManager::SendCustomEvent("Player Behavior", "Progress", "Companions Chosen",
                                         ToString(breed) + "_chosen", VantelEventsManager::kNoValue);
    PetCompanionController* companion = selectedPet->GetAttachedCompanion();
    if (!companion) return;
    companion->PrepareForDressup();
    // Same rule as in ShowPet: a pet that faces left came from the right, and its companion takes
    // that side.
    PlaceCompanion(*companion, selectedPet->GetRotationEnum() == Facing::Left ? Side::Right : Side::Left);
}

void DressupController::RemoveCompanionFrom() {
    // A pet that is in the wardrobe is changed directly. For the others the saved record is
    // loaded, emptied of its companion and written back.
    if (DressupCharacter* pet = AvailablePet(companionSelectedBy)) return pet->RemoveAttachedCompanion();
    auto record = DataHandler::LoadPetData(companionSelectedBy);
    if (!record) return;
    record->attachedCompanion = CompanionBreed::None;
    DataHandler::SavePetData(companionSelectedBy, *record);
}

void DressupController::OnLockedCompanionClick() {
    if (getMorePanel) getMorePanel->SetActive(true);
}

}  // namespace game
