/*
 * Settles which pet skin a small game shows and puts it on the game's skeletons. Created prefers
 * the skin from the player's room, falls back to the default and hands the result to SetPetSkins.
 * From then on petSkin holds the choice for other components to read.
 */
#include "game/minigames/stage/basepetsskincontroller.h"

#include "engine/core/fields.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/ui/skeletongraphic.h"
#include "game/animation/petlook.h"
#include "game/economy/giftprogresshandlercontroller.h"
#include "game/shell/scenesmanagement.h"

namespace game {

std::string SkinOfPlayersPet() {
    const Scenes ownRoom = GiftProgressHandlerController::The().GetCorrespondingSceneName();
    const bool fromOwnRoom = engine::ToString(ownRoom) == ScenesManagement::GetPreviousRoomName();
    return fromOwnRoom ? ScenesManagement::The().GetMiniGamePetSkin() : "";
}

std::string AnimationOfAge(const std::string& skin, const std::string& motion) {
    return (skin.ends_with("Child") ? "child" : "adult") + motion;
}

void BasePetsSkinController::Created() {
    if (const std::string brought = SkinOfPlayersPet(); !brought.empty()) petSkin = brought;
    // When the player brought no pet, this tests the petSkin that was there before. The default is
    // taken without such a test.
    if (petSkin.empty() || !SkinExists(petSkin, nullptr)) petSkin = defaultPetSkin;
    SetPetSkins(petSkin);
}

// Without a skeleton, PetLook derives the rig's name from the skin. A rig that comes back null
// counts as not having the skin.
bool BasePetsSkinController::SkinExists(const std::string& skin, engine::SkeletonAnimation* skeleton) const {
    const engine::Ref<engine::Rig> rig =
        skeleton ? skeleton->rig : engine::Assets::Load<engine::Rig>(PetLook(skin).RigName());
    return rig && rig->FindSkin(skin);
}

void BasePetsSkinController::SetPetSkins(const std::string& skin) {
    const PetLook look(skin);
    const auto show = [&look](engine::SkeletonAnimation& skeleton) {
        look.Wear(skeleton);
        // Shown only after dressing, so that a hidden skeleton does not appear in its former look.
        skeleton.object().SetActive(true);
    };
    for (const auto& skeleton : skeletonAnimationList) show(*skeleton);
    for (const auto& graphic : skeletonGraphicList) show(graphic->Source());
}

void BasePetsSkinController::Fields(engine::FieldList& f) {
    f("skeletonAnimationList", skeletonAnimationList);
    f("skeletonGraphicList", skeletonGraphicList);
    f("defaultPetSkin", defaultPetSkin);
    f("petSkin", petSkin);
}

}  // namespace game
