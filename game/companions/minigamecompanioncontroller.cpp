/*
 * Sets up a companion for a minigame, where its looks, facing and layers come from a
 * SpawnCompanionInfo and questions about the pet's state are logged as errors. Hats work by
 * swapping skins: SetDefaultSkin keeps a copy of the skin worn at that moment, EnableHat wears a
 * copy with the hat added, and DisableHat goes back to the kept one. SetDefaultSkin therefore
 * belongs after Initialize and before the first hat, or the hat would become part of the default.
 */
#include "game/companions/minigamecompanioncontroller.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/layers.h"
#include "engine/core/log.h"
#include "engine/render/sortinggroup.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/skeleton/skin.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/skeletonslotattachment.h"

namespace game {

using engine::Vec3;

namespace {

constexpr int kBodyTrack = 0, kEmotionTrack = 3;

void LogWrongQuestion() {
    engine::LogError("Something went wrong. Minigame companion shouldn't need to reach this part of code!");
}

void Wear(engine::Skeleton& skeleton, std::shared_ptr<const engine::Skin> skin) {
    skeleton.SetSkin(std::move(skin));
    // Comes after the change of skin, so that the reset works with the new skin and not the old
    // one.
    skeleton.SetToSetup();
}

}  // namespace

Facing MinigameCompanionController::GetPetRotation() {
    LogWrongQuestion();
    // A harmless answer if it is passed on: SetRotation ignores None and leaves the facing as it
    // is.
    return Facing::None;
}
bool MinigameCompanionController::IsPetBusy() {
    LogWrongQuestion();
    return false;
}

void MinigameCompanionController::Initialize(CompanionBreed newBreed, const SpawnCompanionInfo& info) {
    SetBreedAndSkin(newBreed);
    animControl->SetAnimation("00idle", kBodyTrack).SetLoop(true);
    // Emotions have a track of their own, so this does not replace the idle animation just started
    // on the body track.
    SetEmotion(info.startingEmotion);
    SetRotation(info.startingRotation);
    // Scale and layer go to the object that carries the animation, which need not be the one this
    // component is on.
    engine::GameObject& visual = animControl->object();
    visual.SetLocalScale(Vec3(info.scale));
    visual.layer = engine::LayerIndex(info.gameObjectLayer);
    // An empty sortingLayer falls back to the name of the object layer, so a layer of that name
    // must exist for sorting too.
    SetSortingLayer(info.sortingLayer.empty() ? info.gameObjectLayer : info.sortingLayer);
    SetSortingOrder(info.sortingOrder);
}

void MinigameCompanionController::SetEmotion(CompanionEmotion newEmotion) {
    switch (newEmotion) {
        case CompanionEmotion::Happy:
            SetToHappy();
            break;
        case CompanionEmotion::Sad:
            SetToSad();
            break;
        case CompanionEmotion::Sleepy:
            SetToSleepy();
            break;
        // None ends up here as well: emptying the track takes away an emotion shown before.
        default:
            animControl->SetEmptyAnimation(kEmotionTrack);
    }
}

void MinigameCompanionController::SetRotation(Facing direction) {
    if (direction == Facing::None) return;
    // The figure faces left when unturned, so facing right is half a turn about the vertical axis.
    animControl->object().SetLocalEuler(Vec3(0, direction == Facing::Left ? 0 : 180, 0));
}

// --- hats ------------------------------------------------------------------------------------------------------------

void MinigameCompanionController::SetDefaultSkin() {
    auto skin = std::make_shared<engine::Skin>(
        engine::Existing(animControl->GetSkeletonAnimation().GetSkeleton().WornSkin().get()));
    skin->name = "Default skin";
    defaultSkin = skin;
}

void MinigameCompanionController::EnableHat(const std::string& hat) {
    // Part of a name is enough, and the first match in the list wins: "cap" would find "redcap" if
    // that came before "cap". Empty entries are skipped.
    auto item = std::find_if(minigamesHatsList.begin(), minigamesHatsList.end(),
                             [&](const auto& entry) { return entry && entry->name.find(hat) != std::string::npos; });
    if (item == minigamesHatsList.end()) {
        engine::LogError("Could not find " + hat + " hat in " + object().name + " minigame hats list");
        return;
    }
    engine::SkeletonAnimation& skeleton = animControl->GetSkeletonAnimation();
    auto attached = (*item)->GetAttachedSkin(*skeleton.rig);
    // Without a skin for this rig, the companion keeps on what it wears.
    if (!attached) return;
    // A copy, so the skin worn until now stays unchanged. It starts from the present skin, not the
    // default, so a second hat joins the first unless DisableHat is called between them.
    auto dressed = std::make_shared<engine::Skin>(engine::Existing(skeleton.GetSkeleton().WornSkin().get()));
    dressed->Add(*attached);
    Wear(skeleton.GetSkeleton(), dressed);
}

void MinigameCompanionController::DisableHat() {
    Wear(animControl->GetSkeletonAnimation().GetSkeleton(), defaultSkin);
}

void MinigameCompanionController::EnableMovement(engine::SkeletonAnimation& pet) {
    // Must come before the teleport, which needs the follow point. The bone's name ends in the
    // movement type, so the pet's skeleton needs one for each type that is used.
    EnableBoneFollower(pet, "companionFollowTarget" + ToString(movementType));
    TeleportToPet(false);
    // Walkers are only put in place here; their movement is not switched on by this call.
    if (!IsWalker()) CompanionControllerBase::EnableMovement();
}

// --- authored values -------------------------------------------------------------------------------------------------

void SpawnCompanionInfo::Fields(engine::FieldList& f) {
    f("flyPos", flyPos);
    f("sitPos", sitPos);
    f("startingEmotion", startingEmotion);
    f("startingRotation", startingRotation);
    f("scale", scale);
    f("gameObjectLayer", gameObjectLayer);
    f("sortingLayer", sortingLayer);
    f("sortingOrder", sortingOrder);
    f("shouldBeControlled", shouldBeControlled);
}

void MinigameCompanionController::Fields(engine::FieldList& f) {
    CompanionControllerBase::Fields(f);
    f("minigamesHatsList", minigamesHatsList);
    f("skateboardStickPos", skateboardStickPos);
}

}  // namespace game
