/*
 * Dresses the pet in the hat of the present world and, while it is active, the magnet, and keeps
 * the companion's hat in step. The pet's controller stores the environment and the magnet state,
 * and each change dresses the skeletons anew from both, so neither change loses the other. The
 * companion listens to the bunny's environment changes instead.
 */
#include "game/minigames/jumper/skins.h"

#include "engine/core/fields.h"
#include "engine/core/operations.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/ui/skeletongraphic.h"
#include "game/animation/petlook.h"
#include "game/minigames/jumper/bunny.h"

namespace game::jumper {

// --- the bunny -------------------------------------------------------------------------------------------------------

void JumperPetsSkinController::SetHatSkin(const std::string& environment) {
    latestEnvironmentName = environment;
    DressPet();
    // These graphics are dressed without the magnet even while it is active, so the magnet's
    // methods leave them alone.
    for (const auto& graphic : skeletonGraphicList) Dress(graphic->Source(), false);
}

void JumperPetsSkinController::SetMagnetSkin() {
    magnetIsActive = true;
    DressPet();
}
void JumperPetsSkinController::RemoveMagnetSkin() {
    magnetIsActive = false;
    DressPet();
}

void JumperPetsSkinController::DressPet() const {
    for (const auto& skeleton : skeletonAnimationList) Dress(*skeleton, magnetIsActive);
}

void JumperPetsSkinController::Dress(engine::SkeletonAnimation& skeleton, bool withMagnet) const {
    engine::Skeleton& pet = skeleton.GetSkeleton();
    // Starts again from the pet's own skin, which drops the former hat and magnet; the parts are
    // then added on top.
    pet.SetSkin(petSkin);
    PetLook(petSkin).Dress(skeleton, petSkin);
    const auto wear = [&](const std::string& part) {
        // A part that the rig doesn't have is left out, so an environment without a hat of its own
        // is allowed.
        if (const engine::SkinRef skin = skeleton.rig->FindSkin(part)) pet.AddSkin(*skin);
    };
    // For the environment "Dirt" this looks for "MinigameHatDirt".
    wear("MinigameHat" + latestEnvironmentName);
    if (withMagnet) wear(kMagnetPowerupSkin);
    pet.SetToSetup();
    // A step of no time shows the new parts at once without moving the animation on.
    skeleton.Step(0);
}

void JumperPetsSkinController::Operations(engine::OperationList& o) {
    BasePetsSkinController::Operations(o);
    o("RemoveMagnetSkin", &JumperPetsSkinController::RemoveMagnetSkin);
}

// --- its companion ---------------------------------------------------------------------------------------------------

void JumperCompanionSkinController::SetActiveCompanion(MinigameCompanionController& companion) {
    // A walker is left as it is; others are set to move with the pet.
    if (!companion.IsWalker()) companion.EnableMovement(*activePet);
    bunnyMovementController->SetCompanion(companion);
}

void JumperCompanionSkinController::SetMinigameHat(MinigameCompanionController& companion) {
    if (companion.IsWalker())
        Dress(companion, {kHatSkin, kMinigameSkin});
    else
        Dress(companion, {kHatSkin});
    // The listener holds a reference to the companion, which therefore has to live as long as the
    // listener can be called.
    bunnyMovementController->OnEnvironmentChange.Add(&companion, [&companion](const std::string& environment) {
        companion.DisableHat();
        companion.EnableHat(environment);
    });
}

void JumperCompanionSkinController::Fields(engine::FieldList& f) {
    BaseCompanionsSkinController::Fields(f);
    f("activePet", activePet);
    f("bunnyMovementController", bunnyMovementController);
}

}  // namespace game::jumper
