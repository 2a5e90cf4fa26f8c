/*
 * Shows one companion in a list, with its lock, its owner's portrait and its remove button, and
 * passes taps to DressupController. Opening the category runs PrepareContent, which refreshes
 * visibility and the lock; ChooseCompanion then relies on that stored lock state.
 */
#include "game/dressup/dressupcompanionselectionbutton.h"

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/core/operations.h"
#include "engine/render/sprite.h"
#include "engine/ui/image.h"
#include "game/companions/sanctuarydatacontroller.h"
#include "game/dressup/dressupcontroller.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/wallet/dressupcategorycontent.h"

namespace game {

void DressupCompanionSelectionButton::Created() {
    // The category is optional; without one, this class does not subscribe and PrepareContent has
    // to be called by someone else.
    if (categoryContent) categoryContent->OnContentOpen.Add(this, &DressupCompanionSelectionButton::PrepareContent);
}

void DressupCompanionSelectionButton::PrepareContent() {
    // Any value of the stat other than 1 hides the button, so a stat of 0 does too.
    object().SetActive(SavedStats::GetStat(saved::kGardenShown) == 1);
    // Kept for ChooseCompanion, so a companion that hatches while the list is open can be chosen
    // after the next PrepareContent.
    isLocked = !IsUnlocked();
    lockedDisplay->SetActive(isLocked);
}

bool DressupCompanionSelectionButton::IsUnlocked() const {
    return SanctuaryDataController::The().IsCompanionUnlocked(companionBreed);
}

void DressupCompanionSelectionButton::ChooseCompanion() {
    DressupController& wardrobe = DressupController::The();
    // Returns before SetSeen, so tapping a locked companion does not mark it as seen.
    if (isLocked) return wardrobe.OnLockedCompanionClick();
    SetSeen();
    wardrobe.SetCompanion(*this);
}

void DressupCompanionSelectionButton::SetSelectedByPet(engine::Sprite* portrait) {
    petPortrait->SetActive(portrait != nullptr);
    // With null the old picture stays in petDisplay, but the portrait around it has just been
    // hidden.
    if (portrait) petDisplay->SetSprite(portrait);
}

void DressupCompanionSelectionButton::SetRemoveButtonActiveState(bool state) {
    removeButtonImg->SetActive(state);
    backgroundGlowImage->SetActive(state);
}

void DressupCompanionSelectionButton::Fields(engine::FieldList& f) {
    f("categoryContent", categoryContent);
    f("companionBreed", companionBreed);
    f("lockedDisplay", lockedDisplay);
    f("removeButtonImg", removeButtonImg);
    f("backgroundGlowImage", backgroundGlowImage);
    f("petPortrait", petPortrait);
    f("petDisplay", petDisplay);
}

void DressupCompanionSelectionButton::Operations(engine::OperationList& o) {
    o("ChooseCompanion", &DressupCompanionSelectionButton::ChooseCompanion);
}

}  // namespace game
