/*
 * Fills and shows a panel with two pets, the present owner on the left and the new one on the
 * right, and the companion in question on both sides. Pets are spawned from prefabs for each
 * opening and destroyed by Close, while the companion pictures stay and are switched on or off.
 * Confirming hands the change to DressupController; cancelling just closes.
 */
#include "game/dressup/companionswitchpanel.h"

#include <utility>

#include "engine/core/fields.h"
#include "engine/core/gameobject.h"
#include "engine/core/operations.h"
#include "engine/data/prefab.h"
#include "game/animation/animationscontrollerui.h"
#include "game/dressup/dressupcontroller.h"
#include "game/shell/extensionmethods.h"

namespace game {

void CompanionSwitchPanel::EnableSwitchPanel(Breed from, bool fromIsAdult, Breed to, bool toIsAdult,
                                             CompanionBreed companion) {
    // EnablePet adds to the containers without emptying them, so the pets of the last opening must
    // have been removed by Close.
    EnablePet(from, fromIsAdult, *petContainerLeft);
    EnablePet(to, toIsAdult, *petContainerRight);
    const std::string skin = ToLowerFirst(engine::ToString(companion));
    EnableCompanions(leftSideCompanions, skin);
    EnableCompanions(rightSideCompanions, skin);
    object().SetActive(true);
}

void CompanionSwitchPanel::EnablePet(Breed breed, bool isAdult, engine::GameObject& container) {
    // The skin name joins breed and age: an adult whose breed is written "retriever" asks for
    // "retrieverAdult".
    const std::string skin = engine::ToString(breed) + (isAdult ? "Adult" : "Child");
    for (const auto& prefab : skeletonGraphicPrefabs) {
        engine::GameObject& picture = prefab->Instantiate(&container);
        auto& animations = engine::Existing(picture.GetInChildren<AnimationsControllerUI>(true));
        // Whether a prefab fits is known once its copy can be asked for the skin, so each is
        // spawned and those without it are destroyed at once. Fitting ones are remembered for
        // Close.
        if (!animations.HasSkin(skin)) {
            picture.Destroy();
            continue;
        }
        animations.SetSkin(skin);
        spawnedSkeletonGraphicObjects.emplace_back(&picture);
    }
}

void CompanionSwitchPanel::EnableCompanions(const Pictures& kinds, const std::string& skin) {
    for (const auto& kind : kinds) {
        const bool isMeant = kind->HasSkin(skin);
        if (isMeant) kind->SetSkin(skin);
        // Set both ways, so the kind shown at the last opening disappears when another is meant.
        kind->object().SetActive(isMeant);
    }
}

void CompanionSwitchPanel::OnConfirmButton() {
    DressupController& wardrobe = DressupController::The();
    // The old owner loses the companion before the pet on the podium gets it, so the two never
    // hold it together.
    wardrobe.RemoveCompanionFrom();
    wardrobe.ChangeCompanionConfirm();
    Close();
}

void CompanionSwitchPanel::OnCancelButton() {
    Close();
}

void CompanionSwitchPanel::Close() {
    // The exchange leaves the member empty for the next opening while the loop walks the old list.
    // Pictures that are already gone are skipped.
    for (const auto& picture : std::exchange(spawnedSkeletonGraphicObjects, {}))
        if (picture) picture->Destroy();
    object().SetActive(false);
}

void CompanionSwitchPanel::Fields(engine::FieldList& f) {
    f("leftSideCompanions", leftSideCompanions);
    f("rightSideCompanions", rightSideCompanions);
    f("petContainerLeft", petContainerLeft);
    f("petContainerRight", petContainerRight);
    f("skeletonGraphicPrefabs", skeletonGraphicPrefabs);
}

void CompanionSwitchPanel::Operations(engine::OperationList& o) {
    o("OnConfirmButton", &CompanionSwitchPanel::OnConfirmButton);
    o("OnCancelButton", &CompanionSwitchPanel::OnCancelButton);
}

}  // namespace game
