/*
 * Dresses the pet and its companion for the show, each on top of what the shared skin controllers
 * do. A pet whose rig lacks the outfit stays as it is, while a companion without the magician's
 * hat skin gets the plain one.
 */
#include "game/minigames/findbunnies/skins.h"

#include "engine/skeleton/skeletonanimation.h"
#include "engine/ui/skeletongraphic.h"
#include "game/animation/animationscontroller.h"

namespace game::findbunnies {

namespace {

void WearOutfit(engine::SkeletonAnimation& skeleton) {
    const engine::SkinRef outfit = skeleton.rig->FindSkin("MinigameOutfitMagician");
    if (!outfit) return;
    skeleton.GetSkeleton().AddSkin(*outfit);
    skeleton.GetSkeleton().SetToSetup();
    // A step of no time: the animation does not move on.
    skeleton.Step(0);
}

}  // namespace

void FindBunniesPetsSkinController::Created() {
    BasePetsSkinController::Created();
    for (const auto& skeleton : skeletonAnimationList) WearOutfit(*skeleton);
    for (const auto& graphic : skeletonGraphicList) WearOutfit(graphic->Source());
}

void FindBunniesCompanionsSkinController::SetMinigameHat(MinigameCompanionController& companion) {
    const engine::Ref<engine::Rig> rig = companion.Animations().GetSkeletonDataAsset();
    Dress(companion, {rig->FindSkin(kMagicianHatSkin) ? kMagicianHatSkin : kHatSkin});
    companion.EnableHat("Magician");
}

}  // namespace game::findbunnies
